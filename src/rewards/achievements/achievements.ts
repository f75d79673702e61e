export function checkAchievements(streak?: number): void {
  // stub
}
