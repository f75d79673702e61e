const WINDOW_MS = 600_000;

export type Throttle = ReturnType<typeof makeThrottle>;

interface Household {
  guesses: Set<unknown>;
  until: number;
}

/** Counts guesses by household, so that codes and keys cannot be tried out one after another. */
export function makeThrottle(limit: number, now: () => number) {
  const households = new Map<string, Household>();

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

  /**
   * Answers false once the household is at its limit, also for what a neighbour has just asked.
   * The same guess counts once, however often it is made, and not at all if it is known. That is
   * looked up only for a guess that is admitted: the time of a refusal would tell.
   */
  function admit(address: string, guess: unknown = {}, isKnown = () => false): boolean {
    if ((entryOf(address)?.guesses.size ?? 0) >= limit) return false;
    if (!isKnown()) count(address, guess);
    return true;
  }

  return {
    admit,
    /** For what is made under a name, each time anew. To have asked for the name counts no more then. */
    admitNew(address: string, name: string): boolean {
      const isAdmitted = admit(address);
      if (isAdmitted) entryOf(address)?.guesses.delete(name);
      return isAdmitted;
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
  // Some proxies name the port as well, which is another one with each connection.
  const host = address.replace(/^\[(.*)\](:\d+)?$/, '$1').replace(/(\.\d+):\d+$/, '$1');
  if (!host.includes(':') || host.includes('.')) return host;
  const [start = ''] = host.split('::');
  return [...start.split(':'), '0', '0', '0'].slice(0, 4).join(':');
}
