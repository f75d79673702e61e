export function renderShop(): void {
  // stub
}
