import { html } from 'lit-html';
import { coinText } from '../../shell/ground/hud/coin-text';
import { centerParticles, flashScreen } from '../../shell/ground/hud/effects';
import { updateHUD } from '../../shell/ground/hud/hud';
import { showDispatch } from '../../shell/ground/hud/toasts';
import { hideFeast, showFeast } from '../../shell/ground/overlays/feast';
import { state } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import { saveState } from '../../shell/ground/state/save';
import { view } from '../../shell/ground/view';
import { type ChestPrize, rollPrize } from './chest-prizes';

/** The chest of this offer that the player opened. */
let opened: number | null = null;
let hideTimer: ReturnType<typeof setTimeout> | undefined;

/** Every offer begins with a roll, so nobody sees a skipped prize again. */
export function rollChestPrizes(): void {
  run.chestPrizes = Array.from({ length: 3 }, () => rollPrize(Math.random));
}

export function showMysteryChest(): void {
  // An earlier offer may still be waiting to close; that would take this one along.
  clearTimeout(hideTimer);
  opened = null;
  draw();
}

function draw(): void {
  showFeast(
    'mystery-overlay',
    html`<div class="feast" data-unasked>
      <img class="crown" src="img/ui/crown.svg" alt="">
      <h1>⚡ HIDDEN PRIZE!</h1>
      <p>Any chest may hold a legendary reward. Choose wisely, ${state.name || 'Ruler'}.</p>
      <div class="chests">${['I', 'II', 'III'].map(chest)}</div>
      <button class="link" @click=${closeMysteryOverlay}>SKIP</button>
    </div>`,
    // A back button or an Escape too many would throw a closed prize away: only SKIP does.
    opened === null ? undefined : closeMysteryOverlay,
  );
}

function chest(number: string, index: number) {
  const prize = opened === null ? undefined : run.chestPrizes[index];
  const look = prize ? `${index === opened ? 'opened' : 'revealed'} ${prize.rarity}` : '';
  return html`<button class="chest ${look}" ?disabled=${prize} @click=${() => openChest(index)}>
    <span class="niche">${prize ? picture(prize) : '📦'}</span>
    <b>CHEST ${number}</b>
    <em>${prize && coinText(prize.amount)}</em>
  </button>`;
}

/** A build without the picture shows the icon. */
const picture = ({ img, icon }: ChestPrize) =>
  html`<img src=${img} alt="" @error=${(event: Event) => (event.target as Element).replaceWith(icon)}>`;

/** Opens one chest of three and pays it. An offer allows one pick. */
export function openChest(index: number): void {
  const prize = run.chestPrizes[index];
  if (!prize || opened !== null) return;
  opened = index;
  draw();
  state.money += prize.amount;
  saveState();
  updateHUD();
  view.SoundEngine?.correct();
  centerParticles('#FCD34D', 25);
  CELEBRATE[prize.rarity](`+${coinText(prize.amount)}!`);
  hideTimer = setTimeout(closeMysteryOverlay, 1800);
}

const CELEBRATE: Record<ChestPrize['rarity'], (gain: string) => void> = {
  legendary(gain) {
    flashScreen();
    centerParticles('#A855F7', 40);
    view.SoundEngine?.fanfare();
    view.Voice?.play('levelup');
    showDispatch(`⚡ LEGENDARY! ${gain}`, '⚡');
  },
  rare(gain) {
    centerParticles('#10B981', 20);
    showDispatch(`🐲 RARE FIND! ${gain}`, '🐲');
  },
  common: gain => showDispatch(`💰 ${gain}`, '💰'),
};

/** Closing without a pick pays nothing. */
export const closeMysteryOverlay = (): void => hideFeast('mystery-overlay');
