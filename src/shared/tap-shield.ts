import { afterPaint } from './after-paint';

/** A finger that was on its way has landed by then. */
export const SHIELD_MS = 400;
const FINGER_PX = 56;

/** For a moment no tap reaches the page. */
export function raiseShield(): HTMLElement {
  const shield = document.createElement('div');
  shield.className = 'tap-shield';
  // A press on it would take the focus from what has just opened.
  shield.addEventListener('mousedown', event => event.preventDefault());
  // A finger that is still down when the shield goes would press what lies below as it lifts.
  shield.addEventListener('touchstart', event => event.preventDefault());
  document.body.append(shield);
  // A slow phone can take that long to show what has changed, and nobody can heed it sooner.
  afterPaint(() => setTimeout(() => shield.remove(), SHIELD_MS));
  return shield;
}

export const isShieldUp = (): boolean => document.querySelector('.tap-shield') !== null;

/**
 * For whoever changes what lies under the finger: the second half of a double tap would press
 * what is there now. Where the change does not come with the tap itself, `tap` says which one it was.
 */
export function catchSecondTap(tap = handledTap()): void {
  if (!tap) return;
  Object.assign(raiseShield().style, {
    inset: `${tap.clientY - FINGER_PX / 2}px auto auto ${tap.clientX - FINGER_PX / 2}px`,
    width: `${FINGER_PX}px`,
    height: `${FINGER_PX}px`,
  });
}

function handledTap(): MouseEvent | undefined {
  const { event } = window;
  // A key that presses a button counts no clicks.
  const isTap =
    event instanceof MouseEvent &&
    (event.type === 'pointerup' || (event.type === 'click' && event.detail > 0));
  return isTap ? event : undefined;
}
