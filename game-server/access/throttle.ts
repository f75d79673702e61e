const WINDOW_MS = 600_000;

export type Throttle = ReturnType<typeof makeThrottle>;

/** Counts wrong guesses by address, so that codes and keys cannot be tried out one after another. */
export function makeThrottle(limit: number, now: () => number) {
  const guesses = new Map<string, { count: number; until: number }>();

  const countOf = (address: string) => {
    const entry = guesses.get(address);
    return entry && entry.until > now() ? entry.count : 0;
  };

  return {
    isFull: (address: string): boolean => countOf(address) >= limit,
    count(address: string): void {
      const count = countOf(address);
      if (count > 0) {
        (guesses.get(address) as { count: number }).count++;
        return;
      }
      for (const [old, { until }] of guesses) if (until <= now()) guesses.delete(old);
      guesses.set(address, { count: 1, until: now() + WINDOW_MS });
    },
  };
}
