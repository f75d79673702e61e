import { setImmediate as othersHaveBeenHeard, setTimeout as pause } from 'node:timers/promises';
import type { FastifyInstance } from 'fastify';
import { networkOf } from './access/throttle';

/** In bytes. A save is longer, and what is shorter does not wait for saves. */
const SHORT_TEXT = 16 * 1024;
/** In bytes: half as long again as a save after a year of daily practice. */
const LONG_TEXT = 600_000;
/** In bytes. Beyond this, texts are worked on as they come, and nothing more is read meanwhile. */
const MOST_WAITING = 50_000_000;
/** Requests of one network. A school of 1000 never has as many, and without an end they would fill the memory. */
const LONGEST_LINE = 5000;
/** Then it is everybody else's turn. A usual save takes about as long. */
const LONGEST_WORK_MS = 25;

export type Pace = ReturnType<typeof makePace>;

/**
 * What comes from one network is worked on piece by piece, with pauses in which everybody else
 * comes in. So a huge save keeps others waiting once, and a school that is alone waits for nobody.
 */
export function makePace(app: FastifyInstance) {
  /** What begins each piece that waits. */
  const lines = new Map<string, (() => void)[]>();
  let waiting = 0;
  let isClosing = false;
  app.addHook('preClose', async () => {
    isClosing = true;
  });

  async function workOff(name: string, line: (() => void)[]): Promise<void> {
    lines.set(name, line);
    let workedMs = 0;
    for (let begin = line.shift(); begin; begin = line.shift()) {
      const start = performance.now();
      await begin();
      // Comes after all that the piece does at once.
      await new Promise<void>(done => process.nextTick(done));
      workedMs += performance.now() - start;
      if (workedMs < LONGEST_WORK_MS) continue;
      await othersHaveBeenHeard();
      await pause(workedMs / 3);
      workedMs = 0;
    }
    lines.delete(name);
  }

  /** Answers when it is the turn of a request, which may have brought a text of some length. */
  return async (address: string, length = 0): Promise<void> => {
    if (waiting > MOST_WAITING) {
      if (length > LONG_TEXT) throw refusal(429);
      return;
    }
    const name = `${networkOf(address)} ${length > SHORT_TEXT}`;
    const line = lines.get(name);
    if (line?.length === LONGEST_LINE) throw refusal(429);
    waiting += length;
    await new Promise<void>(begin => (line ? line.push(begin) : workOff(name, [begin])));
    waiting -= length;
    if (isClosing) throw refusal(503);
  };
}

const refusal = (statusCode: number) => Object.assign(new Error('Too much to do'), { statusCode });
