import { setImmediate as othersHaveBeenHeard, setTimeout as pause } from 'node:timers/promises';
import type { FastifyInstance } from 'fastify';
import { networkOf } from './access/throttle';

/** In bytes. A save is longer, and what is shorter does not wait for saves. */
const SHORT_TEXT = 16 * 1024;
/** In bytes. While texts of this length wait, no further ones of their network are read. */
const MOST_WAITING = 25_000_000;
/** Requests of one network. A school of 1000 never has as many, and without an end they would fill the memory. */
const LONGEST_LINE = 5000;
/** Then it is everybody else's turn. A usual save takes about as long. */
const LONGEST_WORK_MS = 25;
/** Node takes in one new connection each time, and a school opens hundreds. */
const HEARINGS = 20;

export type Pace = ReturnType<typeof makePace>;

interface Line {
  /** What begins each piece that waits. */
  pieces: (() => void)[];
  /** In bytes: the texts of these. */
  waiting: number;
  /** What lets each further text be read. */
  unread: Set<() => void>;
}

/**
 * What comes from one network is worked on piece by piece, with pauses in which everybody else
 * comes in. So a huge save keeps others waiting once, and a school that is alone waits for nobody.
 */
export function makePace(app: FastifyInstance) {
  const lines = new Map<string, Line>();
  let isClosing = false;
  app.addHook('preClose', async () => {
    isClosing = true;
  });

  app.addHook('preParsing', async ({ ip, headers, raw }) => {
    // A text in chunks does not tell its length.
    const isLong = headers['transfer-encoding'] || Number(headers['content-length']) > SHORT_TEXT;
    const line = isLong && lines.get(lineName(ip, true));
    if (!line || (line.waiting < MOST_WAITING && line.unread.size === 0)) return;
    if (line.unread.size === LONGEST_LINE) throw refusal(429);
    await new Promise<void>(read => {
      line.unread.add(read);
      raw.once('close', () => line.unread.delete(read));
    });
  });

  function letRead({ unread }: Line, most: number): void {
    for (const read of [...unread].slice(0, most)) {
      unread.delete(read);
      read();
    }
  }

  async function workOff(name: string, line: Line): Promise<void> {
    let workedMs = 0;
    for (let begin = line.pieces.shift(); begin; begin = line.pieces.shift()) {
      const start = performance.now();
      await begin();
      // Comes after all that the piece does at once.
      await new Promise<void>(done => process.nextTick(done));
      workedMs += performance.now() - start;
      // Two, since one may come slowly.
      if (line.waiting < MOST_WAITING) letRead(line, 2);
      if (workedMs < LONGEST_WORK_MS) continue;
      for (let i = 0; i < HEARINGS; i++) await othersHaveBeenHeard();
      // After a huge piece, others get the time for more than one request.
      await pause((workedMs - LONGEST_WORK_MS) / 3);
      workedMs = 0;
    }
    lines.delete(name);
    letRead(line, LONGEST_LINE);
  }

  /** Answers when it is the turn of a request, which may have brought a text of some length. */
  return async (address: string, length = 0): Promise<void> => {
    const name = lineName(address, length > SHORT_TEXT);
    const line = lines.get(name) ?? { pieces: [], waiting: 0, unread: new Set() };
    if (line.pieces.length === LONGEST_LINE) throw refusal(429);
    line.waiting += length;
    await new Promise<void>(begin => {
      line.pieces.push(begin);
      if (lines.has(name)) return;
      lines.set(name, line);
      workOff(name, line);
    });
    line.waiting -= length;
    if (isClosing) throw refusal(503);
  };
}

const lineName = (address: string, isLong: boolean) => `${networkOf(address)} ${isLong}`;

const refusal = (statusCode: number) => Object.assign(new Error('Too much to do'), { statusCode });
