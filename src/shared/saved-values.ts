/**
 * One reader for each kind of value in a save. What was stored can be damaged or foreign,
 * so they take anything, and none throws.
 */
import { isRecord } from './stored';

/** Beyond it nothing is counted exactly, and sums could grow out of all numbers. */
const MOST = Number.MAX_SAFE_INTEGER;

export const isNumber = (value: unknown): value is number => Number.isFinite(value);

/** A number, brought within its bounds; undefined for anything else. */
export const amountOf = (value: unknown, low = 0, high = MOST): number | undefined =>
  isNumber(value) ? Math.min(high, Math.max(low, value)) : undefined;

/** A whole number within its bounds; the lowest for anything that is no number. */
export const countOf = (value: unknown, low = 0, high = MOST): number =>
  Math.trunc(amountOf(value, low, high) ?? low);

export const textOf = (value: unknown, longest = 200): string =>
  typeof value === 'string' && value.length <= longest ? value : '';

export const fieldsOf = (value: unknown): Record<string, unknown> => (isRecord(value) ? value : {});

export const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);

export const recordsOf = (value: unknown): Record<string, unknown>[] =>
  listOf(value).filter(isRecord);
