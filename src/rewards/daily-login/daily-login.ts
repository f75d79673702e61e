export function checkDailyLogin(): void {
  // stub
}
export function getDailyReward(day: number): number {
  // stub
  return day;
}
