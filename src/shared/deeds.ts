import { isRecord, readStored, writeStored } from './stored';

/**
 * How much has been done in a copy of a game, by the device that did it: 1 for each change,
 * and 1 for each coin that came or went. A copy that lacks none of another's deeds goes on from it.
 */
export type Deeds = Record<string, number>;

interface Copy {
  deeds?: unknown;
}

const DEVICE = 'zq_device_mark';

/** Under a fresh mark, deeds can never be taken for others that were counted before. */
let freshMark = '';

const newMark = () => Math.random().toString(36).slice(2, 8);

function deviceMark(): string {
  const mark = freshMark || readStored(DEVICE);
  if (mark) return mark;
  freshMark = newMark();
  if (writeStored(DEVICE, freshMark)) freshMark = '';
  return readStored(DEVICE) || freshMark;
}

const deedsOf = ({ deeds }: Copy): Deeds =>
  isRecord(deeds)
    ? Object.fromEntries(Object.entries(deeds).map(([mark, count]) => [mark, Number(count) || 0]))
    : {};

/** Copies from before deeds were counted say nothing about their past. */
export const isCounted = ({ deeds }: Copy): boolean => isRecord(deeds);

/** How much was done in a copy that another one lacks. */
export function deedsBeyond(copy: Copy, other: Copy): number {
  const known = deedsOf(other);
  return Object.entries(deedsOf(copy)).reduce(
    (sum, [mark, count]) => sum + Math.max(0, count - (known[mark] ?? 0)),
    0,
  );
}

export function countDeed(copy: Copy, coins = 0, mark = deviceMark()): void {
  const deeds = deedsOf(copy);
  copy.deeds = { ...deeds, [mark]: (deeds[mark] ?? 0) + 1 + Math.abs(coins) };
}

/**
 * A full store kept an older copy. After a restart that one counts on from where it stands,
 * so what was done since is counted under another mark.
 */
export function countApart(copy: Copy, stored: Copy): void {
  const mark = deviceMark();
  if (freshMark) return;
  const deeds = deedsOf(copy);
  const before = deedsOf(stored)[mark] ?? 0;
  const since = (deeds[mark] ?? 0) - before;
  if (since <= 0) return;
  freshMark = newMark();
  copy.deeds = { ...deeds, [mark]: before, [freshMark]: since };
}

/** The copy was chosen over another: from now on it goes on from both. */
export function outdo(copy: Copy, other: Copy): void {
  const deeds = deedsOf(copy);
  for (const [mark, count] of Object.entries(deedsOf(other))) {
    deeds[mark] = Math.max(count, deeds[mark] ?? 0);
  }
  copy.deeds = deeds;
  countDeed(copy);
}
