/*
 * Makes multiplication and division problems, usually from a fact supplied by drawFact. From grade
 * 5 on, a chance that grows with difficulty replaces the fact with larger numbers drawn here.
 * Divisions are built from a product, so that they come out even.
 */
import { wholeBetween } from '../../../shared/random';
import { sum } from '../display-markup';
import type { Generator } from '../problem-record';

/** By difficulty: how often older players get numbers beyond the times tables. */
const LONG_PRODUCTS = [0, 0.3, 0.55] as const;
const LONG_QUOTIENTS = [0, 0.25, 0.5] as const;

export const makeMultiplication: Generator = ({ difficulty, grade, drawFact, random }) => {
  // On the lowest difficulty the chance is 0, so the fact is used. Below grade 5 the check ends
  // before random is called.
  if (grade >= 5 && random() < LONG_PRODUCTS[difficulty]) {
    const twoByTwo = grade >= 7 && difficulty === 2 && random() < 0.5;
    const a = twoByTwo ? wholeBetween(12, 56, random) : wholeBetween(13, 84, random);
    const b = twoByTwo ? wholeBetween(12, 56, random) : wholeBetween(2, 9, random);
    return { a, b, ans: a * b, key: `mul${a}x${b}`, display: sum(a, '×', b) };
  }
  const { a, b } = drawFact();
  return { a, b, ans: a * b, key: `${a}x${b}`, display: sum(a, '×', b) };
};

export const makeDivision: Generator = ({ difficulty, grade, drawFact, random }) => {
  const divide = (a: number, b: number) => ({
    a,
    b,
    ans: a / b,
    key: `${a}d${b}`,
    display: sum(a, '÷', b),
  });
  if (grade >= 5 && random() < LONG_QUOTIENTS[difficulty]) {
    const b = wholeBetween(2, 11, random);
    // The quotient is drawn and multiplied back: 7 * 23 gives 161 ÷ 7.
    return divide(b * wholeBetween(11, 50, random), b);
  }
  const fact = drawFact();
  // Either factor may become the divisor and the other is the answer: 6 and 7 give 42 ÷ 6 or 42 ÷
  // 7.
  return divide(fact.a * fact.b, random() < 0.5 ? fact.a : fact.b);
};
