export function renderPhaseStrip(): void {
  // stub
}
export function checkPhasePromotion(): void {
  // stub
}
