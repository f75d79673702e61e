export function showSettings(): void {
  // stub
}
export function hideSettings(): void {
  // stub
}
export function renderSettings(): void {
  // stub
}
