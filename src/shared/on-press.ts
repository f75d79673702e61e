/**
 * A listener for both `pointerdown` and `click` of a button that acts on the press itself. Where
 * two thumbs overlap, browsers make a click of neither.
 * Keys and screen readers put no pointer down, so their click counts as the press. A mouse's other
 * buttons press nothing.
 */
export const onPress =
  (action: (button: HTMLElement) => void) =>
  (event: PointerEvent): void => {
    const isEcho = event.type === 'click' && event.detail > 0 && event.pointerId !== -1;
    if (event.button !== 0) return;
    event.preventDefault();
    if (isEcho) return;
    action(event.currentTarget as HTMLElement);
  };
