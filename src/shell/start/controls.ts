export function bindControls(): void {
  // stub
}
