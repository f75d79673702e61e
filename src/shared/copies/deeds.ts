import { isRecord } from '../stored';
import { deviceMark } from './device';
import { addTo, joinTallies, type Tally, tallyBeyond, tallyOf } from './tally';

interface Copy {
  deeds?: unknown;
  money?: unknown;
}

/** Ends the marks of deeds that are no loss. Older games kept those of the game itself apart, with "~". */
const NO_LOSS = '+';
export const DEED_ENDS = ['', NO_LOSS, '~'];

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
  copy.deeds = addTo(deedsOf(copy), mark, 1 + Math.abs(coins));
}

/** Whatever happened before deeds were counted, a player did. */
function countPast(copy: Copy): void {
  if (!isCounted(copy)) countDeed(copy, Number(copy.money) || 0);
}

/** Something is new that reaches every copy, or that the game does again in any other one. */
export function countLightDeed(copy: Copy): void {
  countPast(copy);
  countDeed(copy, 0, deviceMark() + NO_LOSS);
}

/** The copy was chosen over another: from now on it goes on from both. */
export function goOnFromBoth(copy: Copy, other: Copy): void {
  countPast(copy);
  copy.deeds = joinTallies(deedsOf(copy), deedsOf(other));
  countLightDeed(copy);
}
