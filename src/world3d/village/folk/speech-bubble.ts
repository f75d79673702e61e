import { MathUtils, type Object3D } from 'three';
import { vScreen } from '../../engine/screen-points';

const SECONDS = 4;
const FADE_MS = 220;
const TAIL_INSET_PX = 16;

export interface Bubble {
  element: HTMLElement;
  halfWidth: number;
  secondsLeft: number;
}

export function openBubble(line: string): Bubble {
  const element = Object.assign(document.createElement('p'), {
    className: 'bark',
    role: 'status',
    textContent: `“${line}”`,
  });
  document.body.append(element);
  return { element, halfWidth: element.offsetWidth / 2, secondsLeft: SECONDS };
}

export function fadeBubble({ element }: Bubble): void {
  element.animate({ opacity: 0 }, { duration: FADE_MS, fill: 'forwards' });
  setTimeout(() => element.remove(), FADE_MS);
}

/** Keeps a bubble over its speaker. Answers false when it is over, and fades it. */
export function carryBubble(bubble: Bubble, speaker: Object3D, dt: number): boolean {
  bubble.secondsLeft -= dt;
  const { x, y, vis } = vScreen(speaker);
  if (bubble.secondsLeft <= 0 || !vis) {
    fadeBubble(bubble);
    return false;
  }
  // At the screen's edge the words move in, as far as the tail can still point at the speaker.
  const { element, halfWidth } = bubble;
  const inward = MathUtils.clamp(x, halfWidth, innerWidth - halfWidth) - x;
  const shift = MathUtils.clamp(inward, TAIL_INSET_PX - halfWidth, halfWidth - TAIL_INSET_PX);
  element.style.setProperty('--shift', `${shift}px`);
  element.style.left = `${x + shift}px`;
  element.style.top = `${y - 6}px`;
  return true;
}
