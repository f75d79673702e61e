import { setTimeout as pause } from 'node:timers/promises';
import { networkOf } from './access/throttle';

/** In bytes: twice the save of a player of the last rank. */
const LONG_TEXT = 250_000;
/** The worst text of this length takes the server a quarter of that time. */
const BYTES_A_MS = 2000;
const LONGEST_WAIT_MS = 20_000;

export type Pace = ReturnType<typeof makePace>;

/**
 * Long texts of one network are worked on one after another, with pauses in which everybody
 * else comes in. Whoever has a usual game waits for nothing.
 */
export function makePace() {
  const freeAt = new Map<string, number>();

  return async (address: string, length: number): Promise<void> => {
    if (length < LONG_TEXT) return;
    const now = performance.now();
    for (const [network, time] of freeAt) if (time <= now) freeAt.delete(network);
    const network = networkOf(address);
    const start = freeAt.get(network) ?? now;
    if (start - now > LONGEST_WAIT_MS) {
      throw Object.assign(new Error('Too many long texts'), { statusCode: 429 });
    }
    freeAt.set(network, start + length / BYTES_A_MS);
    await pause(start - now);
  };
}
