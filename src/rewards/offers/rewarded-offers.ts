export function watchAdForCoins(): void {
  // stub
}
export function _offerStreakSave(brokenStreak: number): void {
  // stub
}
