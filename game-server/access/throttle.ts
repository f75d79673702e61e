const WINDOW_MS = 600_000;

export type Throttle = ReturnType<typeof makeThrottle>;

/** Counts wrong guesses by household, so that codes and keys cannot be tried out one after another. */
export function makeThrottle(limit: number, now: () => number) {
  const households = new Map<string, { guesses: Set<unknown>; until: number }>();

  const guessesFrom = (address: string) => {
    const entry = households.get(householdOf(address));
    return entry && entry.until > now() ? entry.guesses : undefined;
  };

  function count(address: string, guess: unknown): void {
    const guesses = guessesFrom(address);
    if (guesses) {
      guesses.add(guess);
      return;
    }
    for (const [old, { until }] of households) if (until <= now()) households.delete(old);
    households.set(householdOf(address), { guesses: new Set([guess]), until: now() + WINDOW_MS });
  }

  return {
    /** Answers false once the household is at its limit. The same miss counts once, however often it is made. */
    admit(address: string, guess: unknown = {}, isHit = false): boolean {
      if ((guessesFrom(address)?.size ?? 0) >= limit) return false;
      if (!isHit) count(address, guess);
      return true;
    },
  };
}

/** A device can take any IPv6 address of its net, so the first half of the address names the household. */
function householdOf(address: string): string {
  if (!address.includes(':') || address.includes('.')) return address;
  const [start = ''] = address.split('::');
  return start.split(':').slice(0, 4).join(':');
}
