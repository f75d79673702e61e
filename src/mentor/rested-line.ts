import type { Random } from '../shared/random';

/** No line comes again sooner. */
const REST_MS = 60_000;

/** When each line was used last, the latest at the end. */
const usedAt = new Map<string, number>();

/** A moment with few lines keeps silent for longer, so that they are spread over the minute. */
export const pauseBetween = (lines: readonly string[]): number => REST_MS / lines.length;

/**
 * Draws one of a moment's lines that has rested, but not the one or two before. Answers
 * nothing if there is none, or if the moment's last line came less than `pauseMs` ago.
 */
export function drawLine(
  lines: readonly string[],
  { now, random, pauseMs }: { now: number; random: Random; pauseMs: number },
): string | undefined {
  const age = (line: string) => now - (usedAt.get(line) ?? Number.NEGATIVE_INFINITY);
  const latest = [...usedAt.keys()].filter(line => lines.includes(line)).reverse();
  if (latest[0] !== undefined && age(latest[0]) < pauseMs) return undefined;
  const barred = latest.slice(0, Math.min(2, lines.length - 1));
  const rested = lines.filter(line => !barred.includes(line) && age(line) >= REST_MS);
  const line = rested[Math.floor(random() * rested.length)];
  if (line === undefined) return undefined;
  usedAt.delete(line);
  usedAt.set(line, now);
  return line;
}
