export function showHelpPanel(): void {
  // stub
}
export function closeHelpPanel(): void {
  // stub
}
