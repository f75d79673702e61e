export function getGoldMultiplier(): number {
  // stub
  return 1;
}
