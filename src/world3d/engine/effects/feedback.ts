import { $ } from '../../../shared/element';
import { replay } from '../messages';
import { isShown } from '../visibility';

const CONFETTI_COLOURS = ['#ffffff', '#ffd23d', '#7fd14a', '#ff9d6b', '#5ec8e6'];
const CONFETTI_SECONDS = 1.35;
/** The arc of a flake is given to the browser in this many straight pieces. */
const ARC_STEPS = 18;

export const cssColour = (colour: number | string): string =>
  typeof colour === 'number' ? `#${colour.toString(16).padStart(6, '0')}` : colour;

/** Milliseconds, or a list of them for on and off. */
export function buzz(pattern: number | number[]): void {
  try {
    if (isShown()) navigator.vibrate?.(pattern);
  } catch {
    // Many devices cannot vibrate.
  }
}

export function comboPop(count: number): void {
  const pill = $('combo-pill');
  if (!pill) return;
  pill.textContent = `✦ COMBO ×${count} ✦`;
  replay(pill, 'show');
}

/** The browser moves the piece by itself, so it flies smoothly also while the world is busy. */
function launch(className: string, path: Keyframe[], ms: number, easing = 'linear'): HTMLElement {
  const piece = Object.assign(document.createElement('i'), { className, ariaHidden: 'true' });
  document.body.append(piece);
  piece.animate(path, { duration: ms, easing, fill: 'both' });
  setTimeout(() => piece.remove(), ms + 20);
  return piece;
}

const mayFly = () => isShown() && !matchMedia('(prefers-reduced-motion: reduce)').matches;

export function confettiBurst(colour: number | string, count: number): void {
  if (!mayFly()) return;
  const palette = [cssColour(colour), ...CONFETTI_COLOURS];
  for (let i = 0; i < count; i++) {
    const angle = Math.random() * 2 * Math.PI;
    const speed = 130 + 280 * Math.random();
    const arc = Array.from({ length: ARC_STEPS + 1 }, (_, step) => {
      const t = (step / ARC_STEPS) * CONFETTI_SECONDS;
      const x = speed * Math.cos(angle) * t;
      const y = (speed * Math.sin(angle) - 180) * t + 540 * t * t;
      return {
        transform: `translate(${x}px, ${y}px) rotate(${560 * t}deg)`,
        opacity: 1 - step / ARC_STEPS,
      };
    });
    launch('flake', arc, CONFETTI_SECONDS * 1000).style.background = palette[i % palette.length];
  }
}

/** Flies icons from the middle of the screen to a counter. */
export function coinFly(icon: string, counter: Element | null | undefined, count: number): void {
  // A counter that is not laid out has no place to fly to.
  if (!counter?.getClientRects().length || !mayFly()) return;
  const box = counter.getBoundingClientRect();
  const x = box.left + box.width / 2 - innerWidth / 2;
  const y = box.top + box.height / 2 - innerHeight * 0.46;
  const fly = () => {
    const from = `${(Math.random() - 0.5) * 90}px, ${(Math.random() - 0.5) * 40}px`;
    const path = [
      { transform: `translate(${from}) scale(1.15)`, opacity: 1 },
      { opacity: 1, offset: 0.9 },
      { transform: `translate(${x}px, ${y}px) scale(0.4)`, opacity: 0 },
    ];
    launch('loot', path, 720, 'ease-out').textContent = icon;
  };
  for (let i = 0; i < count; i++) setTimeout(fly, i * 70);
}
