/** Runs an action once the next frame is on the screen, so that it never delays what the player waits for. */
export function afterPaint(action: () => void): void {
  requestAnimationFrame(() => setTimeout(action));
}
