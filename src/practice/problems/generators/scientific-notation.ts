/*
 * Poses three kinds of question about powers of ten: write the number out, find the exponent, or
 * multiply two coefficients. Each helper needs only the random source, and the exported generator
 * picks one and returns its result.
 */
import { pickOne, type Random, wholeBetween } from '../../../shared/random';
import { colorNum } from '../../../shell/ground/hud/problem-digits';
import { equals, line, phrase, raised } from '../display-markup';
import type { Generator } from '../problem-record';

/**
 * Each number stands with its exponent, and the two must agree: 20000 is 2 × 10⁴, so its partner
 * is 4.
 */
const ROUND_NUMBERS = [
  [200, 2],
  [300, 2],
  [500, 2],
  [800, 2],
  [3000, 3],
  [4000, 3],
  [7000, 3],
  [20000, 4],
  [50000, 4],
] as const;
/** Their products stay below 10, or they would be no coefficients. */
const COEFFICIENTS = [
  [2, 3],
  [2, 4],
  [3, 3],
  [4, 2],
] as const;

const standardForm = (random: Random) => {
  // 7 and 3 show 7 × 10³ and give 7000.
  const a = wholeBetween(2, 9, random);
  const b = wholeBetween(2, 3, random);
  return {
    a,
    b,
    ans: a * 10 ** b,
    key: `sn_std_${a}e${b}`,
    display: `${colorNum(a)} × 10${raised(b)} ${equals()}`,
  };
};

const findExponent = (random: Random) => {
  // The number alone settles the exponent, so the key needs only the number.
  const [number, exponent] = pickOne(ROUND_NUMBERS, random);
  const equation = line(`${colorNum(number)} = ? × 10${raised('□')}`);
  return {
    a: number,
    b: null,
    ans: exponent,
    key: `sn_exp_${number}`,
    display: `${equation} ${phrase('→ exponent')} ${equals()}`,
  };
};

/** Only the product of the coefficients is asked for, so the exponents are decoration. */
const multiplyCoefficients = (random: Random) => {
  const [a, b] = pickOne(COEFFICIENTS, random);
  // Every call draws its own exponent, so the two factors may differ in it. The key leaves the
  // exponents out: 2 and 4 give `sn_mult_2_4` whatever powers are shown.
  const power = (coefficient: number) =>
    `(${colorNum(coefficient)}×10${raised(wholeBetween(2, 3, random))})`;
  return {
    a,
    b,
    ans: a * b,
    key: `sn_mult_${a}_${b}`,
    display: `${line(`${power(a)}×${power(b)}`)} ${phrase('coeff')} ${equals()}`,
  };
};

export const makeScientificNotation: Generator = ({ random }) =>
  pickOne([standardForm, findExponent, multiplyCoefficients], random)(random);
