export function startBlitz(): void {
  // stub
}
export function closeBlitzResult(): void {
  // stub
}
