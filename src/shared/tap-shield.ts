/** A finger that was on its way has landed by then. */
export const SHIELD_MS = 400;
const FINGER_PX = 56;

/** For a moment no tap reaches the page. */
export function raiseShield(): HTMLElement {
  const shield = document.createElement('div');
  shield.className = 'tap-shield';
  // A press on it would take the focus from what has just opened.
  shield.addEventListener('mousedown', event => event.preventDefault());
  document.body.append(shield);
  setTimeout(() => shield.remove(), SHIELD_MS);
  return shield;
}

export const isShieldUp = (): boolean => document.querySelector('.tap-shield') !== null;

/**
 * For whoever changes what lies under the finger: the second half of a double tap would
 * press what is there now. Does nothing unless a tap is being handled.
 */
export function catchSecondTap(): void {
  const tap = window.event;
  // A key that presses a button counts no clicks.
  const isTap =
    tap instanceof MouseEvent &&
    (tap.type === 'pointerup' || (tap.type === 'click' && tap.detail > 0));
  if (!isTap) return;
  Object.assign(raiseShield().style, {
    inset: `${tap.clientY - FINGER_PX / 2}px auto auto ${tap.clientX - FINGER_PX / 2}px`,
    width: `${FINGER_PX}px`,
    height: `${FINGER_PX}px`,
  });
}
