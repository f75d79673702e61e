export function _checkStreakRecovery(right: boolean): void {
  // stub
}
