export function getMaxGold(): number {
  // stub
  return 5000;
}
export function getMaxKP(): number {
  // stub
  return 500;
}
