const WINDOW_MS = 600_000;

/** How many groups of an IPv6 address tell its owner: anybody gets all addresses behind them for nothing. */
const OWNER_GROUPS = 3;

export type Throttle = ReturnType<typeof makeThrottle>;

interface Entry {
  guesses: Set<unknown>;
  until: number;
}

/** Counts guesses by their origin, so that codes and keys cannot be tried out one after another. */
export function makeThrottle(limit: number, now: () => number) {
  const origins = new Map<string, Entry>();

  /** A clock that has been put right does not lengthen the window. */
  const isOver = ({ until }: Entry) => until <= now() || until > now() + WINDOW_MS;

  const entryOf = (address: string) => {
    const entry = origins.get(networkOf(address));
    return entry && !isOver(entry) ? entry : undefined;
  };

  function count(address: string, guess: unknown): void {
    const entry = entryOf(address);
    if (entry) {
      entry.guesses.add(guess);
      return;
    }
    for (const [origin, old] of origins) if (isOver(old)) origins.delete(origin);
    origins.set(networkOf(address), { guesses: new Set([guess]), until: now() + WINDOW_MS });
  }

  /**
   * Answers false once the origin is at its limit, also for what a neighbour has just asked.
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
    forget(address: string, guess: unknown): void {
      entryOf(address)?.guesses.delete(guess);
    },
    /** How long an address at its limit has to wait; 0 for any other. */
    secondsLeft(address: string): number {
      const entry = entryOf(address);
      return entry && entry.guesses.size >= limit ? Math.ceil((entry.until - now()) / 1000) : 0;
    },
  };
}

/** All addresses of one owner, as far as they tell. */
export function networkOf(address: string): string {
  // Some proxies name the port as well, which is another one with each connection.
  const host = address.replace(/^\[(.*)\](:\d+)?$/, '$1').replace(/(\.\d+):\d+$/, '$1');
  if (!host.includes(':') || host.includes('.')) return host;
  const [start = ''] = host.split('::');
  return [...start.split(':'), '0', '0', '0'].slice(0, OWNER_GROUPS).join(':');
}
