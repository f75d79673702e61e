/*
 * Asks for the mean, median, mode or range of a short list of whole numbers. One helper is picked
 * to supply the answer, the list, a key prefix and a label, and the generator builds the record
 * from them. The key holds the values in the order shown.
 */
import { pickOne, type Random, shuffled, wholeBetween } from '../../../shared/random';
import { colorNum } from '../../../shell/ground/hud/problem-digits';
import { equals, question } from '../display-markup';
import type { Generator } from '../problem-record';

const LILAC = '#c4b5fd';

/** Four numbers above 0 whose sum is four times their mean. */
const mean = (random: Random) => {
  const ans = wholeBetween(4, 15, random);
  const values: number[] = [];
  let rest = 4 * ans;
  // Counts the numbers that follow this one, each of which needs at least 1. With a mean of 4 the
  // rest starts at 16: draws of 8, 6 and 1 leave 1 for the last.
  for (const stillToCome of [3, 2, 1]) {
    const value = wholeBetween(1, Math.min(2 * ans, rest - stillToCome), random);
    values.push(value);
    rest -= value;
  }
  return { ans, values: shuffled([...values, rest], random), key: 'mean', label: 'Mean' };
};

const median = (random: Random) => {
  const values = Array.from({ length: 5 }, () => wholeBetween(1, 20, random));
  // Without the comparison, numbers would sort as text, with 10 before 9. The middle of the five
  // then has index 2.
  values.sort((a, b) => a - b);
  return { ans: values[2] as number, values, key: 'med', label: 'Median' };
};

const mode = (random: Random) => {
  const ans = wholeBetween(2, 10, random);
  // The other values are distinct and leave out the answer, so only the answer occurs twice.
  const others = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10].filter(value => value !== ans);
  const values = shuffled([ans, ans, ...shuffled(others, random).slice(0, 3)], random);
  return { ans, values, key: 'mode', label: 'Mode' };
};

const range = (random: Random) => {
  const high = wholeBetween(10, 24, random);
  // The gap of at least 3 leaves room for numbers strictly between the ends: 10 and 7 leave 8 and
  // 9.
  const low = wholeBetween(1, high - 3, random);
  const between = Array.from({ length: 3 }, () => wholeBetween(low + 1, high - 1, random));
  const values = shuffled([high, low, ...between], random);
  return { ans: high - low, values, key: 'range', label: 'Range' };
};

export const makeStatistics: Generator = ({ random }) => {
  const { ans, values, key, label } = pickOne([mean, median, mode, range], random)(random);
  const list = values.map(colorNum).join(', ');
  return {
    a: null,
    b: null,
    ans,
    key: `${key}_${values.join('_')}`,
    display: `${question(`${label} of: ${list}`, LILAC)} ${equals()}`,
  };
};
