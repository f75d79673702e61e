import { setImmediate as othersHaveBeenHeard, setTimeout as pause } from 'node:timers/promises';
import type { FastifyInstance } from 'fastify';
import { networkOf } from './access/throttle';

/** In bytes. A save is longer, and what is shorter does not wait for saves. */
const SHORT_TEXT = 16 * 1024;
/** In bytes: half as long again as a save after a year of daily practice. */
const LONG_TEXT = 600_000;
/** In bytes. Beyond this, texts are worked on as they come, and nothing more is read meanwhile. */
const MOST_WAITING = 50_000_000;
/** Then it is everybody else's turn. A usual save takes about as long. */
const LONGEST_WORK_MS = 25;

export type Pace = ReturnType<typeof makePace>;

interface Line {
  /** When the next piece may begin. */
  next: Promise<void>;
  /** Since the last pause. */
  workedMs: number;
}

/**
 * What comes from one network is worked on piece by piece, with pauses in which everybody else
 * comes in. So a huge save keeps others waiting once, and a school that is alone waits for nobody.
 */
export function makePace(app: FastifyInstance) {
  const lines = new Map<string, Line>();
  let waiting = 0;
  let isClosing = false;
  app.addHook('preClose', async () => {
    isClosing = true;
  });

  async function workAndRest(line: Line, turn: Promise<void>): Promise<void> {
    await turn;
    const start = performance.now();
    // Comes after all that the piece does at once.
    await new Promise<void>(done => process.nextTick(done));
    line.workedMs += performance.now() - start;
    if (line.workedMs < LONGEST_WORK_MS) return;
    await othersHaveBeenHeard();
    await pause(line.workedMs / 3);
    line.workedMs = 0;
  }

  /** Answers when it is the turn of a request, which may have brought a text of some length. */
  return async (address: string, length = 0): Promise<void> => {
    if (waiting > MOST_WAITING) {
      if (length > LONG_TEXT) throw refusal(429);
      return;
    }
    const name = `${networkOf(address)} ${length > SHORT_TEXT}`;
    const line = lines.get(name) ?? { next: Promise.resolve(), workedMs: 0 };
    lines.set(name, line);
    const turn = line.next;
    const next = workAndRest(line, turn).then(() => {
      if (line.next === next) lines.delete(name);
    });
    line.next = next;
    waiting += length;
    await turn;
    waiting -= length;
    if (isClosing) throw refusal(503);
  };
}

const refusal = (statusCode: number) => Object.assign(new Error('Too much to do'), { statusCode });
