export function _advanceConstruction(units: number): void {
  // stub
}
export function renderBuilderProgressHUD(): void {
  // stub
}
