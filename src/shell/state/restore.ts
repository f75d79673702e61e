export function showRestoreScreen(): void {
  // stub
}
export function hideRestoreScreen(): void {
  // stub
}
export function performRestore(): void {
  // stub
}
