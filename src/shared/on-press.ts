/**
 * A listener for both `pointerdown` and `click` of a button that acts on the press itself. Where
 * two thumbs overlap, browsers make a click of neither.
 * Keys and screen readers put no pointer down, so their click counts as the press.
 */
export const onPress =
  (action: (button: HTMLElement) => void) =>
  (event: PointerEvent): void => {
    if (event.type === 'click' && event.detail > 0 && event.pointerId !== -1) return;
    event.preventDefault();
    action(event.currentTarget as HTMLElement);
  };
