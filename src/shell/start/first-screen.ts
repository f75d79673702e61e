/**
 * Takes nothing, returns nothing and leaves the screen as it is.
 */
export function showInitialScreen(): void {
  // stub
}
