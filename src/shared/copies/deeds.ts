import { isRecord } from '../stored';
import { countUnderNewMark, deviceMark, hasPageMark, newMark, setPageMark } from './device';
import { countSumsApart } from './sums';
import { countApartIn, countIn, joinTallies, type Tally, tallyBeyond, tallyOf } from './tally';

interface Copy {
  deeds?: unknown;
  money?: unknown;
}

/** Ends the marks of deeds that are no loss. Older games kept those of the game itself apart. */
const LIGHT = '+';
const ENDS = ['', LIGHT, '~'];

/**
 * How much was done in a copy, by the device that did it. This is a version vector: a copy that
 * lacks none of another's deeds goes on from it.
 */
const deedsOf = ({ deeds }: Copy): Tally => tallyOf(deeds);

/** Copies from before deeds were counted say nothing about their past. */
export const isCounted = ({ deeds }: Copy): boolean => isRecord(deeds);

/** How much was done in a copy that another one lacks. */
export const deedsBeyond = (copy: Copy, other: Copy): number =>
  tallyBeyond(deedsOf(copy), deedsOf(other));

/** How much of that would be lost if the other copy stayed. */
export function lossBeyond(copy: Copy, other: Copy): number {
  const heavy = Object.entries(deedsOf(copy)).filter(([mark]) => !/[+~]$/.test(mark));
  return tallyBeyond(Object.fromEntries(heavy), deedsOf(other));
}

/** Something was done that is lost where another copy stays. It weighs as much as the coins that came or went. */
export function countDeed(copy: Copy, coins = 0, mark = deviceMark()): void {
  copy.deeds = countIn(deedsOf(copy), mark, 1 + Math.abs(coins));
}

/** Whatever happened before deeds were counted, a player did. */
function countPast(copy: Copy): void {
  if (!isCounted(copy)) countDeed(copy, Number(copy.money) || 0);
}

/** Something is new that reaches every copy, or that the game does again in any other one. */
export function countLightDeed(copy: Copy): void {
  countPast(copy);
  countDeed(copy, 0, deviceMark() + LIGHT);
}

/** The copy was chosen over another: from now on it goes on from both. */
export function outdo(copy: Copy, other: Copy): void {
  countPast(copy);
  copy.deeds = joinTallies(deedsOf(copy), deedsOf(other));
  countLightDeed(copy);
}

/**
 * A full store kept an older copy. After a restart that one counts on from where it stands,
 * so what was done since is counted under another mark.
 */
export function countApart(copy: Copy, stored: Copy): void {
  const mark = deviceMark();
  if (hasPageMark()) return;
  const later = newMark();
  const before = deedsOf(stored);
  const deeds = ENDS.reduce(
    (tally, end) => countApartIn(tally, before, mark + end, later + end),
    deedsOf(copy),
  );
  countSumsApart(copy, stored, mark, later);
  if (deedsBeyond({ deeds }, copy) > 0) setPageMark(later);
  copy.deeds = deeds;
}

/** This page goes on from the stored copy, as after a restart, and that may lack deeds of the copy which is left. */
export function countOn(left: Copy, stored: Copy): void {
  setPageMark('');
  if (deedsBeyond(left, stored) > 0) countUnderNewMark();
}
