export function _checkFarmProduction(): void {
  // stub
}
