import { isRecord } from '../../../shared/stored';

export interface WeaknessRecord {
  /** Misses and slow answers. */
  failCount: number;
  /** Seconds. */
  responseTimeAvg: number;
  /** Attempts. */
  n: number;
}

/** By pair key, the smaller number first: `7+12`, `0.45+0.67`. */
export type WeaknessMap = Record<string, WeaknessRecord>;

const SLOW_SECONDS = 4;
const PAIR_KEY = /^\d+(\.\d+)?\+\d+(\.\d+)?$/;

const amount = (value: unknown) => (Number.isFinite(value) ? Math.max(0, value as number) : 0);

/** What can be used of a map from the store or the server. */
function readWeaknesses(stored: unknown): WeaknessMap {
  const map: WeaknessMap = {};
  for (const [key, entry] of Object.entries(isRecord(stored) ? stored : {})) {
    if (!PAIR_KEY.test(key) || !isRecord(entry)) continue;
    map[key] = {
      failCount: amount(entry.failCount),
      responseTimeAvg: amount(entry.responseTimeAvg),
      n: amount(entry.n),
    };
  }
  return map;
}

export function logAttempt(
  map: WeaknessMap,
  [a, b]: [number, number],
  failed: boolean,
  seconds: number,
): WeaknessRecord {
  const key = `${Math.min(a, b)}+${Math.max(a, b)}`;
  const record = (map[key] ??= { failCount: 0, responseTimeAvg: 0, n: 0 });
  record.n++;
  record.responseTimeAvg = (record.responseTimeAvg * (record.n - 1) + seconds) / record.n;
  if (failed || seconds > SLOW_SECONDS) record.failCount++;
  return record;
}

/**
 * The pad has room for four digits and shows two places. A pair of single digits was
 * never a sum: a comparison of fractions is kept under its two denominators.
 */
function fitsThePad([a, b]: [number, number]): boolean {
  if (Number.isInteger(a) && Number.isInteger(b)) return Math.max(a, b) > 9 && a + b < 10_000;
  return a + b < 100 && [a, b].every(value => Number(value.toFixed(2)) === value);
}

/** The pair that most needs practice; of equals, the one met first. */
export function weakestPairOf(map: WeaknessMap): [number, number] | null {
  let weakest: [number, number] | null = null;
  let highest = 0;
  for (const [key, record] of Object.entries(map)) {
    const score = record.failCount * 10 + (record.responseTimeAvg > SLOW_SECONDS ? 2 : 0);
    const pair = key.split('+').map(Number) as [number, number];
    if (score <= highest || !fitsThePad(pair)) continue;
    weakest = pair;
    highest = score;
  }
  return weakest;
}

/** Takes every record that stems from more attempts than ours. Answers whether any did. */
export function takeFurther(map: WeaknessMap, incoming: unknown): boolean {
  const further = Object.entries(readWeaknesses(incoming)).filter(
    ([key, record]) => record.n > (map[key]?.n ?? -1),
  );
  Object.assign(map, Object.fromEntries(further));
  return further.length > 0;
}
