export function tickDailyGoal(): void {
  // stub
}
export function renderDailyGoal(): void {
  // stub
}
