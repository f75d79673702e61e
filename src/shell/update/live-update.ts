export function checkForUpdate(): void {
  // stub
}
export function forceUpdate(): void {
  // stub
}
