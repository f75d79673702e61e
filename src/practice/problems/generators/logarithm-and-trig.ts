/*
 * Makes logarithm and trigonometry problems with whole answers. The logarithm is built backwards,
 * by raising a base to a drawn exponent that then is the answer. The trigonometric values come
 * from a table, and those of one half appear only behind an even factor.
 */
import { pickOne } from '../../../shared/random';
import { colorNum } from '../../../shell/ground/hud/problem-digits';
import { equals, lowered, operator, phrase } from '../display-markup';
import type { Generator } from '../problem-record';

/**
 * The exponents are listed per base to hold the powers down: the largest are 64, 243, 625 and
 * 10000.
 */
const LOGARITHMS = [
  { base: 2, exponents: [2, 3, 4, 5, 6] },
  { base: 3, exponents: [2, 3, 4, 5] },
  { base: 5, exponents: [2, 3, 4] },
  { base: 10, exponents: [2, 3, 4] },
] as const;

/**
 * All even, so that a value of 0.5 gives a whole answer: 6 · sin(30°) is 3.
 */
const SCALES = [2, 4, 6, 8, 10] as const;
/** `scaled` ones stand behind a factor, which their value multiplies. */
const FUNCTIONS = [
  { text: 'sin(90°)', value: 1, scaled: false },
  { text: 'cos(0°)', value: 1, scaled: false },
  { text: 'tan(45°)', value: 1, scaled: false },
  { text: 'sin(30°)', value: 0.5, scaled: true },
  { text: 'cos(60°)', value: 0.5, scaled: true },
  { text: 'sin(90°)', value: 1, scaled: true },
  { text: 'cos(0°)', value: 1, scaled: true },
  { text: 'tan(45°)', value: 1, scaled: true },
] as const;

const PINK = '#EC4899';

export const makeLogarithm: Generator = ({ random }) => {
  const { base, exponents } = pickOne(LOGARITHMS, random);
  const exponent = pickOne<number>(exponents, random);
  // Base 3 with exponent 4 shows 81 and asks for 4.
  const b = base ** exponent;
  return {
    a: base,
    b,
    ans: exponent,
    key: `log${base}_${b}`,
    display: `${operator('log')}${lowered(base)}(${colorNum(b)}) ${equals()}`,
  };
};

export const makeTrig: Generator = ({ random }) => {
  const { text, value, scaled } = pickOne(FUNCTIONS, random);
  // Drawn even when the function stands alone, where it goes unused.
  const scale = pickOne<number>(SCALES, random);
  const expression = scaled ? `${scale}·${text}` : text;
  // In the key, each character other than a letter or digit becomes an underscore: 4·sin(30°)
  // gives trig_4_sin_30__.
  return {
    a: null,
    b: null,
    ans: scaled ? scale * value : value,
    key: `trig_${expression.replace(/[^A-Za-z0-9]/g, '_')}`,
    display: `${phrase(expression, PINK)} ${equals()}`,
  };
};
