/*
 * Draws small whole operands for problems on square roots, powers and negative numbers, and works
 * out the answer from them. Each generator returns the operands, the answer, a key built from the
 * drawn numbers and the markup to show. The last one picks among three sign exercises and hands
 * its request on unchanged.
 */
import { pickOne, wholeBetween } from '../../../shared/random';
import { colorNum } from '../../../shell/ground/hud/problem-digits';
import { equals, operator, raised } from '../display-markup';
import type { Generator } from '../problem-record';

/**
 * Indexed by the difficulty 0, 1 or 2, so it needs an entry for each.
 */
const LARGEST_ROOT = [8, 12, 20] as const; // by difficulty

/** Every base comes up equally often, however many exponents it has. */
const POWERS = [
  { base: 2, exponents: [2, 3, 4, 5, 6, 7, 8] },
  { base: 3, exponents: [2, 3, 4, 5] },
  { base: 4, exponents: [2, 3, 4] },
  { base: 5, exponents: [2, 3, 4] },
  { base: 6, exponents: [2, 3] },
  { base: 7, exponents: [2, 3] },
  { base: 8, exponents: [2, 3] },
  { base: 9, exponents: [2, 3] },
] as const;

export const makeSquareRoot: Generator = ({ difficulty, random }) => {
  // Drawing the root and squaring it keeps the answer whole: a root of 12 shows √144.
  const root = wholeBetween(2, LARGEST_ROOT[difficulty], random);
  const a = root * root;
  const display = `${operator('√')}${colorNum(a)} ${equals()}`;
  return { a, b: root, ans: root, key: `sqrt${root}`, display };
};

export const makePower: Generator = ({ random }) => {
  const { base, exponents } = pickOne(POWERS, random);
  // The exponent comes from the row of its own base, which bounds the answer: 9 stops at 9³ = 729.
  const exponent: number = pickOne<number>(exponents, random);
  return {
    a: base,
    b: exponent,
    ans: base ** exponent,
    key: `pow${base}e${exponent}`,
    display: `${colorNum(base)}${raised(exponent)} ${equals()}`,
  };
};

const productOfNegatives: Generator = ({ random }) => {
  // Operands are kept without their signs, which exist only in the markup. 3 and 4 show (−3) ×
  // (−4) and give 12.
  const a = wholeBetween(2, 10, random);
  const b = wholeBetween(2, 10, random);
  const display = `(−${colorNum(a)}) ${operator('×')} (−${colorNum(b)}) ${equals()}`;
  return { a, b, ans: a * b, key: `negx${a}x${b}`, display };
};

const minusNegative: Generator = ({ random }) => {
  const a = wholeBetween(1, 15, random);
  const b = wholeBetween(1, 15, random);
  // Taking away a negative adds it: 5 − (−3) gives 8.
  const display = `${colorNum(a)} ${operator('−')} (−${colorNum(b)}) ${equals()}`;
  return { a, b, ans: a + b, key: `negminus${a}b${b}`, display };
};

const absoluteValue: Generator = ({ random }) => {
  const a = wholeBetween(1, 19, random);
  const display = `${operator('|')}−${colorNum(a)}${operator('|')} ${equals()}`;
  return { a, b: null, ans: a, key: `abs${a}`, display };
};

/** The pad has no minus key, so every answer is positive. */
export const makeNegatives: Generator = request =>
  pickOne([productOfNegatives, minusNegative, absoluteValue], request.random)(request);
