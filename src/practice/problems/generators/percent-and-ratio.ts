/*
 * Makes percentage and ratio problems whose number ranges grow with difficulty. It also provides
 * percentOf, the one place where a share is rounded and marked as such. Ratios need no rounding,
 * since both terms are multiplied by the same whole scale.
 */
import { pickOne, wholeBetween } from '../../../shared/random';
import { colorNum } from '../../../shell/ground/hud/problem-digits';
import { equals, line, operator } from '../display-markup';
import type { Generator } from '../problem-record';

// All by difficulty.
const PERCENTS = [
  [10, 25, 50],
  [10, 20, 25, 50, 5, 15],
  [10, 20, 25, 50, 5, 15, 33, 75, 12, 37],
] as const;
const LARGEST_TWENTY = [6, 9, 13] as const;
const LARGEST_TERM = [4, 4, 6] as const;
const LARGEST_SCALE = [4, 6, 11] as const;

/** A percentage of an amount to the nearest whole number, halves up. */
export function percentOf(percent: number, amount: number) {
  // Multiplying before dividing keeps whole numbers exact, so the check below can be relied on;
  // 0.07 * 100 would give 7.000000000000001.
  const exact = (percent * amount) / 100;
  // isRounded is present only when rounding took place: 33% of 40 is 13.2, which gives 13 with the
  // mark.
  return { ans: Math.round(exact), ...(Number.isInteger(exact) ? {} : { isRounded: true }) };
}

export const makePercent: Generator = ({ difficulty, random }) => {
  const a = pickOne<number>(PERCENTS[difficulty], random);
  // In steps of 20 from 40 upward, so rounding can occur only for 33, 12 and 37 percent, which
  // appear on hard alone.
  const b = 20 * wholeBetween(2, LARGEST_TWENTY[difficulty], random);
  return {
    a,
    b,
    ...percentOf(a, b),
    key: `${a}pct${b}`,
    display: `${colorNum(a)}${operator('%')} ${equals('of')} ${colorNum(b)} ${equals()}`,
  };
};

/** Asks for the first term of the scaled ratio. */
export const makeRatio: Generator = ({ difficulty, random }) => {
  // The terms are drawn independently, so a ratio may be equal or reducible, such as 2 : 4.
  const first = wholeBetween(1, LARGEST_TERM[difficulty], random);
  const second = wholeBetween(1, LARGEST_TERM[difficulty], random);
  const scale = wholeBetween(2, LARGEST_SCALE[difficulty], random);
  // The ratio 2 : 3 with scale 4 is shown as 2 : 3 = ? : 12, and the answer is 8.
  const b = second * scale;
  const ratio = `${colorNum(first)} ${operator(':')} ${colorNum(second)}`;
  return {
    a: first,
    b,
    ans: first * scale,
    key: `${first}:${second}x${scale}`,
    display: line(`${ratio} ${equals()} ? ${operator(':')} ${colorNum(b)}`),
  };
};
