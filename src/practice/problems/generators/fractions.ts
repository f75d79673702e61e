/*
 * Makes problems that take a fraction of a whole number, either a unit fraction or a bracketed sum
 * or difference of two fractions with the same denominator. The denominator is drawn first and the
 * whole number is built as its multiple, which keeps every answer whole. The pool for the
 * difficulty sets the limits and how often each variant turns up.
 */
import { pickOne, wholeBetween } from '../../../shared/random';
import { colorNum } from '../../../shell/ground/hud/problem-digits';
import { equals, fraction, operator } from '../display-markup';
import type { Difficulty, Generator } from '../problem-record';

interface Pool {
  denominators: readonly number[];
  largestWhole: number;
  /** Only so many of the smallest multiples of the denominator are drawn. */
  multiples: number;
  /**
   * A variant listed several times fills more of the places that pickOne chooses from.
   */
  variants: readonly ('unit' | 'sum' | 'difference')[];
}

const POOLS: Readonly<Record<Difficulty, Pool>> = {
  0: {
    denominators: [2, 4],
    largestWhole: 40,
    multiples: 8,
    variants: ['unit', 'unit', 'unit', 'sum', 'difference'],
  },
  1: {
    denominators: [2, 3, 4, 5],
    largestWhole: 60,
    multiples: 8,
    variants: ['unit', 'unit', 'sum', 'difference'],
  },
  2: {
    denominators: [2, 3, 4, 5, 6, 8, 10],
    largestWhole: 100,
    multiples: 12,
    variants: ['unit', 'sum', 'difference'],
  },
};

/** A fraction of a whole number that its denominator divides, so the answer is whole. */
export const makeFraction: Generator = ({ difficulty, random }) => {
  const pool = POOLS[difficulty];
  const n = pickOne(pool.denominators, random);
  // The tighter limit wins: on hard, a denominator of 10 allows 10 multiples, as 12 would pass the
  // largest whole of 100, while a denominator of 6 gets all 12.
  const multiples = Math.min(pool.multiples, Math.floor(pool.largestWhole / n));
  const b = n * wholeBetween(1, multiples, random);
  const ofWhole = `${operator('of')} ${colorNum(b)} ${equals()}`;

  // Two halves leave no room for a second fraction.
  const variant = n === 2 ? 'unit' : pickOne(pool.variants, random);
  if (variant === 'unit') {
    const display = `${fraction(1, n)} ${ofWhole}`;
    return { a: `1/${n}`, b, ans: b / n, key: `1d${n}x${b}`, display };
  }

  const isSum = variant === 'sum';
  // A sum leaves room for q to be at least 1 with p + q below n; a difference starts at 2 so that
  // q can be smaller than p.
  const p = isSum ? wholeBetween(1, n - 2, random) : wholeBetween(2, n - 1, random);
  // With n = 5, a sum with p = 2 allows q = 1 or 2. A difference of 4/5 and 1/5 of 20 gives 3 * 20
  // / 5 = 12.
  const q = wholeBetween(1, isSum ? n - p - 1 : p - 1, random);
  const sign = isSum ? '+' : '−';
  return {
    a: `${p}/${n}${isSum ? '+' : '-'}${q}/${n}`,
    b,
    ans: ((isSum ? p + q : p - q) * b) / n,
    key: isSum ? `fa${p}p${q}d${n}x${b}` : `fs${p}m${q}d${n}x${b}`,
    display: `(${fraction(p, n)} ${operator(sign)} ${fraction(q, n)}) ${ofWhole}`,
  };
};
