export function _pushClassStats(): void {
  // stub
}
