export function getThisMonday(now?: Date): string {
  // stub
  return String(now);
}
export function checkWeeklyReset(): void {
  // stub
}
