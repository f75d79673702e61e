import { pickOne, wholeBetween } from '../../../shared/random';
import { colorNum } from '../../../shell/ground/hud/problem-digits';
import { equals, operator } from '../display-markup';
import type { Generator } from '../problem-record';

// Both by difficulty.
const DECIMALS = [
  [0.5, 0.25],
  [0.5, 0.25, 0.1, 0.2],
  [0.5, 0.25, 0.1, 0.2, 0.75, 0.125],
] as const;
const LARGEST_QUARTER = [10, 20, 40] as const;

/** The only answers with a decimal place: 0.1 × 12 is 1.2. */
export const makeDecimal: Generator = ({ difficulty, random }) => {
  const a = pickOne<number>(DECIMALS[difficulty], random);
  const b = 4 * wholeBetween(1, LARGEST_QUARTER[difficulty], random);
  return {
    a,
    b,
    ans: Math.round(a * b * 100) / 100,
    key: `${a}x${b}`,
    display: `${colorNum(String(a).replace('.', '·'))} ${operator('×')} ${colorNum(b)} ${equals()}`,
  };
};
