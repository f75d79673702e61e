export function showDailyBonusCalendar(streak: number, earned: number): void {
  // stub
}
export function closeStreakMilestone(): void {
  // stub
}
export function closeDailyBonus(): void {
  // stub
}
