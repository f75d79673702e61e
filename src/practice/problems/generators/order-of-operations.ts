/*
 * Makes problems that test the order of operations. Each entry of a table draws three operands,
 * solves them and shows them, and makeOrderOfOperations runs these steps on one entry picked at
 * random. The three functions of an entry must agree on the order of the operands and on the
 * expression, as nothing compares the shown text with the solution.
 */
import { pickOne, type Random, wholeBetween } from '../../../shared/random';
import { colorNum } from '../../../shell/ground/hud/problem-digits';
import { equals } from '../display-markup';
import type { Generator } from '../problem-record';

interface Expression {
  key: string;
  /** The operands, chosen so that the answer is a whole number above 0. */
  draw: (random: Random) => [a: number, b: number, c: number];
  solve: (a: number, b: number, c: number) => number;
  /**
   * Takes text, because the numbers have already passed through colorNum.
   */
  show: (a: string, b: string, c: string) => string;
}

const EXPRESSIONS: readonly Expression[] = [
  {
    key: 'oo_apc',
    draw: random => [
      wholeBetween(2, 11, random),
      wholeBetween(2, 8, random),
      wholeBetween(2, 8, random),
    ],
    solve: (a, b, c) => a + b * c,
    show: (a, b, c) => `${a} + ${b} × ${c}`,
  },
  {
    key: 'oo_sbc',
    draw: random => {
      const b = wholeBetween(1, 5, random);
      const c = wholeBetween(1, 5, random);
      // The first operand is the product plus a surplus of 1 to 15, and that surplus is the
      // answer: b = 3, c = 4 and 5 more give 17 − 3 × 4 = 5.
      return [b * c + wholeBetween(1, 15, random), b, c];
    },
    solve: (a, b, c) => a - b * c,
    show: (a, b, c) => `${a} − ${b} × ${c}`,
  },
  {
    key: 'oo_par',
    draw: random => [
      wholeBetween(1, 8, random),
      wholeBetween(1, 8, random),
      wholeBetween(2, 8, random),
    ],
    // The brackets matter: (2 + 3) × 4 is 20, while without them it would be 14.
    solve: (a, b, c) => (a + b) * c,
    show: (a, b, c) => `(${a} + ${b}) × ${c}`,
  },
  {
    key: 'oo_div',
    draw: random => {
      // The divisor comes first, so that b can be made its multiple: c = 3 and b = 12 with a = 5
      // give 5 + 12 ÷ 3 = 9.
      const c = wholeBetween(2, 5, random);
      return [wholeBetween(2, 16, random), c * wholeBetween(2, 6, random), c];
    },
    solve: (a, b, c) => a + b / c,
    show: (a, b, c) => `${a} + ${b} ÷ ${c}`,
  },
];

export const makeOrderOfOperations: Generator = ({ random }) => {
  const { key, draw, solve, show } = pickOne(EXPRESSIONS, random);
  const [a, b, c] = draw(random);
  // Despite its name, result carries the third operand; the answer is in ans.
  return {
    a,
    b,
    result: c,
    ans: solve(a, b, c),
    key: `${key}${a}_${b}_${c}`,
    display: `${show(colorNum(a), colorNum(b), colorNum(c))} ${equals()}`,
  };
};
