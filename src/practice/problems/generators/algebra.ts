import { wholeBetween } from '../../../shared/random';
import { colorNum } from '../../../shell/ground/hud/problem-digits';
import { equals, line, operator } from '../display-markup';
import type { Generator } from '../problem-record';

// All by difficulty.
const LARGEST_COEFFICIENT = [5, 9, 15] as const;
const LARGEST_X = [8, 12, 20] as const;
const LARGEST_ADDEND = [9, 19, 39] as const;

export const makeAlgebra: Generator = ({ difficulty, random }) => {
  const a = wholeBetween(2, LARGEST_COEFFICIENT[difficulty], random);
  const x = wholeBetween(1, LARGEST_X[difficulty], random);
  const b = wholeBetween(0, LARGEST_ADDEND[difficulty], random);
  const result = a * x + b;
  const equation = `${colorNum(a)}x + ${colorNum(b)} ${equals()} ${colorNum(result)}`;
  return {
    a,
    b,
    result,
    ans: x,
    key: `${a}x+${b}=${result}`,
    display: `${line(equation)} ${operator('→')} x ${equals()}`,
  };
};
