/**
 * Accepts an optional scope and returns without drawing anything.
 */
export function renderLeaderboard(scope?: string): void {
  // stub
}
