const WINDOW_MS = 600_000;

export type Throttle = ReturnType<typeof makeThrottle>;

/** Counts wrong guesses by household, so that codes and keys cannot be tried out one after another. */
export function makeThrottle(limit: number, now: () => number) {
  const households = new Map<string, { guesses: Set<unknown>; until: number }>();

  const entryOf = (address: string) => {
    const entry = households.get(householdOf(address));
    return entry && entry.until > now() ? entry : undefined;
  };

  function count(address: string, guess: unknown): void {
    const entry = entryOf(address);
    if (entry) {
      entry.guesses.add(guess);
      return;
    }
    for (const [old, { until }] of households) if (until <= now()) households.delete(old);
    households.set(householdOf(address), { guesses: new Set([guess]), until: now() + WINDOW_MS });
  }

  return {
    /** Answers false once the household is at its limit. The same miss counts once, however often it is made. */
    admit(address: string, guess: unknown = {}, isHit = false): boolean {
      if ((entryOf(address)?.guesses.size ?? 0) >= limit) return false;
      if (!isHit) count(address, guess);
      return true;
    },
    /** How long a household at its limit has to wait; 0 for any other. */
    secondsLeft(address: string): number {
      const entry = entryOf(address);
      return entry && entry.guesses.size >= limit ? Math.ceil((entry.until - now()) / 1000) : 0;
    },
  };
}

/** A device can take any IPv6 address of its net, so the first half of the address names the household. */
function householdOf(address: string): string {
  if (!address.includes(':') || address.includes('.')) return address;
  const [start = ''] = address.split('::');
  return start.split(':').slice(0, 4).join(':');
}
