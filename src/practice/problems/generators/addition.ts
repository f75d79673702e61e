import { wholeBetween } from '../../../shared/random';
import { sum } from '../display-markup';
import type { Generator } from '../problem-record';

export const makeAddition: Generator = ({ addRange, random }) => {
  const { low, high } = addRange('add');
  const a = wholeBetween(low, high, random);
  const b = wholeBetween(low, high, random);
  return { a, b, ans: a + b, key: `add${a}_${b}`, display: sum(a, '+', b) };
};

/** Built from its answer, which therefore is never 0 or less. */
export const makeSubtraction: Generator = ({ addRange, random }) => {
  const { low, high } = addRange('subtract');
  const b = wholeBetween(low, high, random);
  const ans = wholeBetween(low, high, random);
  const a = b + ans;
  return { a, b, ans, key: `sub${a}_${b}`, display: sum(a, '−', b) };
};
