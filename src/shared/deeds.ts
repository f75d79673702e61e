import { countAnswersApart, tallyAnswer } from './right-answers';
import { isRecord, readStored, writeStored } from './stored';
import { countApartIn, countIn, joinTallies, type Tally, tallyBeyond, tallyOf } from './tally';

/**
 * How much has been done in a copy of a game, by the device that did it: 1 for each change,
 * and 1 for each coin that came or went. This is a version vector: a copy that lacks none of
 * another's deeds goes on from it.
 * Right answers, and what the game did of its own accord, are counted under marks of their own.
 */
export type Deeds = Tally;

interface Copy {
  deeds?: unknown;
  answered?: unknown;
}

const DEVICE = 'zq_device_mark';

/** End the marks of right answers, and of what the game did by itself. */
const BY_ANSWER = '+';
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

const deedsOf = ({ deeds }: Copy): Deeds => tallyOf(deeds);

/** Copies from before deeds were counted say nothing about their past. */
export const isCounted = ({ deeds }: Copy): boolean => isRecord(deeds);

/** How much was done in a copy that another one lacks. */
export function deedsBeyond(copy: Copy, other: Copy, isMeant = (_mark: string) => true): number {
  const meant = Object.entries(deedsOf(copy)).filter(([mark]) => isMeant(mark));
  return tallyBeyond(Object.fromEntries(meant), deedsOf(other));
}

/** The same without what the game did by itself, which any other copy will see done again. */
export const playedBeyond = (copy: Copy, other: Copy): number =>
  deedsBeyond(copy, other, mark => !mark.endsWith(BY_ITSELF));

/** The same without right answers, too: this is lost where the other copy stays. */
export const doneBeyond = (copy: Copy, other: Copy): number =>
  deedsBeyond(copy, other, mark => !mark.endsWith(BY_ITSELF) && !mark.endsWith(BY_ANSWER));

export function countDeed(copy: Copy, coins = 0, mark = deviceMark()): void {
  copy.deeds = countIn(deedsOf(copy), mark, 1 + Math.abs(coins));
}

/** Notes what a right answer has brought. */
export const noteAnswer = (copy: Copy, money: number, kp: number): void =>
  tallyAnswer(copy, money, kp, deviceMark());

/** Right answers with the coins that they paid. What they brought reaches every copy, so they outweigh nothing. */
export const countAnswers = (copy: Copy, coins: number): void =>
  countDeed(copy, coins, deviceMark() + BY_ANSWER);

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
  const later = newMark();
  const before = deedsOf(stored);
  const deeds = ['', BY_ANSWER, BY_ITSELF].reduce(
    (tally, end) => countApartIn(tally, before, mark + end, later + end),
    deedsOf(copy),
  );
  countAnswersApart(copy, stored, mark, later);
  if (deedsBeyond({ deeds }, copy) > 0) freshMark = later;
  copy.deeds = deeds;
}

/** This page goes on from the stored copy, as after a restart, and that may lack deeds of the copy which is left. */
export function countOn(left: Copy, stored: Copy): void {
  freshMark = '';
  if (deedsBeyond(left, stored) > 0) countUnderNewMark();
}

/** For whoever goes on from an older copy: the server may know later deeds, and new ones must not pass for those. */
export function countUnderNewMark(): void {
  writeStored(DEVICE, newMark());
}

/** The copy was chosen over another: from now on it goes on from both. */
export function outdo(copy: Copy, other: Copy): void {
  if (!isCounted(copy)) countDeed(copy);
  copy.deeds = joinTallies(deedsOf(copy), deedsOf(other));
  countOwnChange(copy);
}
