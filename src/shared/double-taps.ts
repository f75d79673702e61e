const DOUBLE_TAP_MS = 400;
const SAME_PLACE_PX = 24;

const controlOf = ({ target }: Event) => (target as Element).closest('button, a') ?? target;

/**
 * A tap often brings another control under the finger, such as the way out under a menu's card.
 * The second half of a double tap is not meant for that one.
 */
export function ignoreStrayTaps(): void {
  let last: PointerEvent | undefined;
  let isStray = false;

  function press(event: PointerEvent): void {
    isStray =
      last !== undefined &&
      event.timeStamp - last.timeStamp < DOUBLE_TAP_MS &&
      Math.hypot(event.clientX - last.clientX, event.clientY - last.clientY) < SAME_PLACE_PX &&
      controlOf(event) !== controlOf(last);
  }

  function click(event: MouseEvent): void {
    // A click without a count comes from the keyboard.
    if (!isStray || event.detail === 0) return;
    event.preventDefault();
    event.stopPropagation();
  }

  addEventListener('pointerdown', press, true);
  addEventListener('pointerup', event => (last = event), true);
  addEventListener('click', click, true);
  // A map does not wait for the click.
  for (const type of ['touchstart', 'mousedown']) {
    addEventListener(type, event => isStray && event.stopPropagation(), true);
  }
}
