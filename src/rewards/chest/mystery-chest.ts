export function rollChestPrizes(): void {
  // stub
}
export function showMysteryChest(): void {
  // stub
}
export function openChest(index: number): void {
  // stub
}
export function closeMysteryOverlay(): void {
  // stub
}
export function openMysteryChestShop(): void {
  // stub
}
