export function celebrateCoinReward(
  amount: number,
  opts?: { label?: string; hudEl?: string; durationMs?: number; coins?: number },
): void {
  // stub
}
