import { isRecord, readStored, writeStored } from './stored';

/**
 * How much has been done in a copy of a game, by the device that did it: 1 for each change,
 * and 1 for each coin that came or went. This is a version vector: a copy that lacks none of
 * another's deeds goes on from it.
 * What the game did of its own accord is counted under marks of its own.
 */
export type Deeds = Record<string, number>;

interface Copy {
  deeds?: unknown;
}

const DEVICE = 'zq_device_mark';

/** Ends the marks of what the game did by itself. */
const BY_ITSELF = '~';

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
export function deedsBeyond(copy: Copy, other: Copy, isMeant = (_mark: string) => true): number {
  const known = deedsOf(other);
  return Object.entries(deedsOf(copy))
    .filter(([mark]) => isMeant(mark))
    .reduce((sum, [mark, count]) => sum + Math.max(0, count - (known[mark] ?? 0)), 0);
}

/** The same without what the game did by itself, which any other copy will see done again. */
export const playedBeyond = (copy: Copy, other: Copy): number =>
  deedsBeyond(copy, other, mark => !mark.endsWith(BY_ITSELF));

export function countDeed(copy: Copy, coins = 0, mark = deviceMark()): void {
  const deeds = deedsOf(copy);
  copy.deeds = { ...deeds, [mark]: (deeds[mark] ?? 0) + 1 + Math.abs(coins) };
}

/** The game has changed something by itself. This tells the newer copy, but outweighs nothing that a player did. */
export function countOwnChange(copy: Copy, coins = 0): void {
  // Whatever happened before deeds were counted, a player did.
  if (!isCounted(copy)) countDeed(copy);
  countDeed(copy, coins, deviceMark() + BY_ITSELF);
}

/**
 * A full store kept an older copy. After a restart that one counts on from where it stands,
 * so what was done since is counted under another mark.
 */
export function countApart(copy: Copy, stored: Copy): void {
  const mark = deviceMark();
  if (freshMark) return;
  const [deeds, before] = [deedsOf(copy), deedsOf(stored)];
  const later = newMark();
  for (const end of ['', BY_ITSELF]) {
    const known = before[mark + end] ?? 0;
    const since = (deeds[mark + end] ?? 0) - known;
    if (since <= 0) continue;
    deeds[mark + end] = known;
    deeds[later + end] = since;
    freshMark = later;
  }
  copy.deeds = deeds;
}

/**
 * This page goes on from the stored copy, as after a restart. Where that lacks deeds of the
 * copy which is left, the server may know them already, so no later ones may be taken for them.
 */
export function countOn(left: Copy, stored: Copy): void {
  freshMark = '';
  if (deedsBeyond(left, stored) > 0) writeStored(DEVICE, newMark());
}

/** The copy was chosen over another: from now on it goes on from both. */
export function outdo(copy: Copy, other: Copy): void {
  if (!isCounted(copy)) countDeed(copy);
  const deeds = deedsOf(copy);
  for (const [mark, count] of Object.entries(deedsOf(other))) {
    deeds[mark] = Math.max(count, deeds[mark] ?? 0);
  }
  copy.deeds = deeds;
  countOwnChange(copy);
}
