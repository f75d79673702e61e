/**
 * Showing a screen leaves the answer of `getActiveScreen` at 'welcome'.
 */
export function showScreen(name: string): void {
  // stub
}
export function getActiveScreen(): string {
  // stub
  return 'welcome';
}
export function _syncNavActive(screen: string): void {
  // stub
}
