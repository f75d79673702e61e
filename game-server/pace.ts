import { setTimeout as pause, setImmediate as workIsDone } from 'node:timers/promises';
import type { FastifyInstance } from 'fastify';
import { networkOf } from './access/throttle';

/** In bytes. A save is longer, and what is shorter does not wait for saves. */
const SHORT_TEXT = 16 * 1024;
/** In bytes: half as long again as a save after a year of daily practice. */
const LONG_TEXT = 600_000;
/** In bytes. Beyond this, texts are worked on as they come, and nothing more is read meanwhile. */
const MOST_WAITING = 50_000_000;

export type Pace = ReturnType<typeof makePace>;

/**
 * What comes from one network is worked on piece by piece, with pauses in which everybody else
 * comes in. So a huge save keeps others waiting once, and a school that is alone waits for nobody.
 */
export function makePace(app: FastifyInstance) {
  /** When the next piece may begin, by network. */
  const ends = new Map<string, Promise<void>>();
  let waiting = 0;
  let isClosing = false;
  app.addHook('preClose', async () => {
    isClosing = true;
  });

  async function workAndRest(turn: Promise<void> | undefined): Promise<void> {
    await turn;
    const start = performance.now();
    await workIsDone();
    // Others get a quarter of the time.
    await pause((performance.now() - start) / 3);
  }

  /** Answers when it is the turn of a request, which may have brought a text of some length. */
  return async (address: string, length = 0): Promise<void> => {
    if (waiting > MOST_WAITING) {
      if (length > LONG_TEXT) throw refusal(429);
      return;
    }
    const line = `${networkOf(address)} ${length > SHORT_TEXT}`;
    const turn = ends.get(line);
    const end = workAndRest(turn).then(() => {
      if (ends.get(line) === end) ends.delete(line);
    });
    ends.set(line, end);
    waiting += length;
    await turn;
    waiting -= length;
    if (isClosing) throw refusal(503);
  };
}

const refusal = (statusCode: number) => Object.assign(new Error('Too much to do'), { statusCode });
