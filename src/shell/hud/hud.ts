export function updateHUD(): void {
  // stub
}
export function _updateStreakVisual(streak: number): void {
  // stub
}
export function applyZenTheme(): void {
  // stub
}
export function toggleSound(): void {
  // stub
}
export function _initMuteBtn(): void {
  // stub
}
