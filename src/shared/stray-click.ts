/**
 * For what acts as the finger lands. It may open a panel under that finger, and the click
 * that the browser sends when the finger lifts would then press the panel's button.
 */
export function preventStrayClick(element: HTMLElement | null): void {
  element?.addEventListener('touchend', event => event.cancelable && event.preventDefault());
}
