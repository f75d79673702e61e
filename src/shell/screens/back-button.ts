export function handleBackButton(): void {
  // stub
}
export function leaveGameScreen(): void {
  // stub
}
export function _confirmExit(): void {
  // stub
}
