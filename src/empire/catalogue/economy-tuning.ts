export function econGold(amount: number): number {
  // stub
  return Math.round(amount * 0.6);
}
