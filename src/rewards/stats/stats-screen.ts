export function renderStats(): void {
  // stub
}
export function toggleHardMode(): void {
  // stub
}
