import { isRecord } from '../stored';
import { deviceMark, poolMark } from './device';
import { addTo, joinTallies, newestOf, type Tally, tallyBeyond, tallyOf } from './tally';

/** Right answers, and coins and knowledge that came for nothing, by the device on which they came. */
export type Answered = Record<'totalCorrect' | 'money' | 'kp', Tally>;

/**
 * Other coins that reach every copy. By the device: those that the kingdom `won`, and those `spent`
 * there, on misses and on chests. By the occasion: the rewards that are paid `once`.
 */
export type Coins = Record<'won' | 'spent' | 'once', Tally>;

type Sums = Record<'totalCorrect' | 'money' | 'kp', number>;

interface Copy extends Partial<Record<keyof Sums | 'answered' | 'coins' | 'given', unknown>> {}

/** Where a copy keeps a tally, and which of its sums contains it. */
type Row = readonly [
  place: 'answered' | 'coins',
  name: keyof Answered | keyof Coins,
  sum: keyof Sums,
  sign: 1 | -1,
];

const ROWS: readonly Row[] = [
  ['answered', 'totalCorrect', 'totalCorrect', 1],
  ['answered', 'money', 'money', 1],
  ['answered', 'kp', 'kp', 1],
  ['coins', 'won', 'money', 1],
  ['coins', 'spent', 'money', -1],
  ['coins', 'once', 'money', 1],
];

export const SUM_FIELDS = ['totalCorrect', 'money', 'kp', 'answered', 'coins'];

/**
 * Some weeks of days, and the achievements, whose names follow any day. Every copy forgets the
 * same older ones, and never takes them from another.
 */
const MOST_OCCASIONS = 200;

const wholeOf = (value: unknown): number => Math.trunc(Number(value)) || 0;

function tallyIn(copy: Copy, place: Row[0], name: Row[1]): Tally {
  const tallies = copy[place];
  return tallyOf(isRecord(tallies) ? tallies[name] : {});
}

function keepTally(copy: Copy, place: Row[0], name: Row[1], tally: Tally): void {
  const tallies = copy[place];
  const kept = name === 'once' ? newestOf(tally, MOST_OCCASIONS) : tally;
  copy[place] = { ...(isRecord(tallies) && tallies), [name]: kept };
}

function add(copy: Copy, place: Row[0], name: Row[1], more: number, mark = deviceMark()): void {
  if (more > 0) keepTally(copy, place, name, addTo(tallyIn(copy, place, name), mark, more));
}

/** Counts a right answer. What it pays is noted with the next save. */
export function countAnswer(copy: Copy): void {
  copy.totalCorrect = wholeOf(copy.totalCorrect) + 1;
  add(copy, 'answered', 'totalCorrect', 1);
}

/** Notes coins and knowledge that have come for nothing, or below 0 gone, as with a miss. */
export function noteGains(copy: Copy, money: number, kp: number): void {
  add(copy, 'answered', 'money', money);
  add(copy, 'answered', 'kp', kp);
  if (money < 0) noteCoins(copy, money);
}

/** Notes coins that have come, or below 0 gone, in the kingdom. */
export const noteCoins = (copy: Copy, coins: number): void =>
  add(copy, 'coins', coins > 0 ? 'won' : 'spent', Math.abs(coins), poolMark());

/** Pays what an occasion has not paid yet, on whichever device, and answers how much that was. */
export function payOnce(copy: Copy, occasion: string, coins: number): number {
  const paid = tallyIn(copy, 'coins', 'once')[occasion] ?? 0;
  const more = Math.max(0, coins - paid);
  add(copy, 'coins', 'once', more, occasion);
  copy.money = wholeOf(copy.money) + more;
  return more;
}

export const paidOccasions = (copy: Copy): string[] => Object.keys(tallyIn(copy, 'coins', 'once'));

/** Older games noted no payment: what they have paid for, a copy never takes from another one. */
export function noteAsPaid(copy: Copy, other: Copy, occasions: readonly string[]): void {
  const [paid, paidThere] = [tallyIn(copy, 'coins', 'once'), tallyIn(other, 'coins', 'once')];
  const unnoted = occasions.filter(occasion => !(occasion in paid) && occasion in paidThere);
  if (unnoted.length === 0) return;
  const notes = unnoted.map(occasion => [occasion, paidThere[occasion]]);
  keepTally(copy, 'coins', 'once', { ...paid, ...Object.fromEntries(notes) });
}

/** What the tallies of a copy hold and those of another one lack. */
export function sumsBeyond(copy: Copy, other: Copy): Sums {
  const sums = { totalCorrect: 0, money: 0, kp: 0 };
  for (const [place, name, sum, sign] of ROWS) {
    if (copy[place] === other[place]) continue;
    sums[sum] += sign * tallyBeyond(tallyIn(copy, place, name), tallyIn(other, place, name));
  }
  return sums;
}

/** Older games keep no tally, so what was answered there is known by its number alone. */
function untoldIn(copy: Copy): number {
  const gifts = isRecord(copy.given) ? wholeOf(copy.given.totalCorrect) : 0;
  return wholeOf(copy.totalCorrect) - gifts - sumsBeyond(copy, {}).totalCorrect;
}

/** Works into a copy what only another one holds. Says whether there was anything. */
export function takeSums(copy: Copy, other: Copy): boolean {
  const untold = Math.max(0, untoldIn(other) - untoldIn(copy));
  const before = { ...copy };
  let isNews = untold > 0;
  for (const [place, name] of ROWS) {
    const known = tallyIn(copy, place, name);
    keepTally(copy, place, name, joinTallies(known, tallyIn(other, place, name)));
    isNews ||= tallyBeyond(tallyIn(copy, place, name), known) > 0;
  }
  const { totalCorrect, money, kp } = sumsBeyond(copy, before);
  copy.totalCorrect = wholeOf(copy.totalCorrect) + totalCorrect + untold;
  copy.money = Math.max(0, wholeOf(copy.money) + money);
  copy.kp = wholeOf(copy.kp) + kp;
  return isNews;
}
