import { html, render } from 'lit-html';
import { $ } from '../../../shared/element';
import { state } from '../state/player-state';
import { view } from '../view';
import { formatCoins } from './coin-text';

export interface CoinAwardOptions {
  /** Stands under the counter. */
  label?: string;
  /** Id of the readout that counts up with the award; by default the first one on view. */
  hudEl?: string;
  durationMs?: number;
  /** How many coins rain down. */
  coins?: number;
}

const READOUTS = ['tb-coins', 'game-gold', 'wm-gold'];
const SHOWN_MS = 2800;
const FADE_MS = 380;
const TICK_MS = 110;

/** Celebrates coins that are already in the purse: a big coin, a counter and a shower. */
export function celebrateCoinReward(amount: number, options: CoinAwardOptions = {}): void {
  const coins = Math.round(amount || 0);
  if (coins <= 0) return;
  const ramp = makeRamp(options.durationMs || 1400);
  const overlay = makeOverlay(options.label || 'A+ COINS', options.coins || 18);
  const counter = overlay.querySelector('.cfx-count')!;
  sound(() => view.SoundEngine?.sfx('coin', 0.4));

  requestAnimationFrame(() => setTimeout(countUp, 250, counter, coins, ramp));
  const readout = findReadout(options.hudEl);
  if (readout) requestAnimationFrame(() => rampReadout(readout, coins, ramp));
}

/** The part of the way done, from 0 to 1: fast at first, then slower. */
type Ramp = () => number;

function makeRamp(durationMs: number): Ramp {
  const start = performance.now();
  return () => 1 - (1 - Math.min(1, (performance.now() - start) / durationMs)) ** 3;
}

function makeOverlay(label: string, coinCount: number): HTMLElement {
  const overlay = document.createElement('div');
  overlay.className = 'coin-fx-overlay';
  overlay.tabIndex = -1;
  overlay.setAttribute('role', 'dialog');
  overlay.setAttribute('aria-label', 'Coins earned');
  // Falling pictures are what a struggling phone can do without.
  const shower = view.SafeMode?.isSafeMode() ? [] : Array.from({ length: coinCount }, fallingCoin);
  render(
    html`${shower}
      <div class="cfx-stage">
        <img class="cfx-hero" src="img/ui/acoin.png" alt="">
        <b>+<span class="cfx-count">0</span></b>
        <p class="cfx-label">${label.toUpperCase()}</p>
      </div>
      <p class="cfx-hint">TAP TO CONTINUE</p>`,
    overlay,
  );

  const focused = document.activeElement;
  const dismiss = () => {
    clearTimeout(timer);
    overlay.removeEventListener('click', dismiss);
    overlay.removeEventListener('keydown', dismiss);
    overlay.classList.add('cfx-out');
    setTimeout(() => overlay.remove(), FADE_MS);
    if (focused instanceof HTMLElement) focused.focus();
  };
  const timer = setTimeout(dismiss, SHOWN_MS);
  overlay.addEventListener('click', dismiss);
  overlay.addEventListener('keydown', dismiss);
  document.body.append(overlay);
  overlay.focus();
  return overlay;
}

function fallingCoin() {
  const sizePx = 28 + Math.floor(Math.random() * 28);
  const style = [
    `left:${2 + Math.random() * 90}vw`,
    `width:${sizePx}px`,
    `animation-duration:${1.8 + Math.random() * 1.2}s`,
    `animation-delay:${Math.random()}s`,
  ];
  return html`<img class="cfx-coin" src="img/ui/acoin.png" alt="" style=${style.join(';')}>`;
}

function countUp(counter: Element, coins: number, ramp: Ramp): void {
  let shown = 0;
  let lastTick = Number.NEGATIVE_INFINITY;
  const step = () => {
    const done = ramp();
    const count = Math.round(coins * done);
    if (count !== shown) counter.textContent = count.toLocaleString();
    shown = count;
    if (performance.now() - lastTick > TICK_MS) {
      lastTick = performance.now();
      sound(() => view.SoundEngine?.sfx('coin', 0.25));
    }
    if (done < 1) requestAnimationFrame(step);
    else finish();
  };
  const finish = () => {
    sound(() => view.SoundEngine?.sfx('achievement', 0.55));
    sound(() => view.SoundEngine?.fanfare());
  };
  step();
}

function findReadout(id: string | undefined): HTMLElement | null {
  if (id) return $(id);
  return READOUTS.map(name => $(name)).find(element => element?.getClientRects().length) ?? null;
}

/** The purse fills in step with the counter. The next refresh gives the readout its usual form. */
function rampReadout(readout: HTMLElement, coins: number, ramp: Ramp): void {
  const to = state.money || coins;
  const from = Math.max(0, state.money - coins);
  readout.classList.add('hud-coin-tween');
  const step = () => {
    const done = ramp();
    readout.textContent = formatCoins(from + (to - from) * done);
    if (done < 1) requestAnimationFrame(step);
    else readout.classList.remove('hud-coin-tween');
  };
  step();
}

/** The show goes on without its sounds. */
function sound(play: () => void): void {
  try {
    play();
  } catch {
    // A broken speaker is no reason to stop counting.
  }
}
