/*
 * Checks generated problems against answers worked out a second time from their keys. A fake
 * player supplies grade, difficulty and operands, and seeded randomness lets a failure be
 * repeated. Large samples are held to a range per mode and to what can be typed. Further tests
 * cover combined and unknown modes, the size of factors by grade, and the share of stories.
 */
import { expect, test } from 'vitest';
import { seededRandom, wholeBetween } from '../../shared/random';
import { operandRange } from '../selection/addition-range';
import { makeProblem, type ProblemSource } from './make-problem';
import type { Difficulty, ProblemRecord } from './problem-record';

/**
 * Finds runs of digits only, so signs and decimal points are lost, and a key without digits gives
 * an empty list.
 */
const numbers = (key: string) => (key.match(/\d+/g) ?? []).map(Number);

/** Two numbers of a key, for the modes whose keys hold just those. */
const two = (solve: (a: number, b: number) => number) => (key: string) => {
  const [a = 0, b = 0] = numbers(key);
  return solve(a, b);
};

function solveNegatives(key: string): number {
  // The key holds the numbers without signs, so they are put back here: `negx3x4` gives 12,
  // `negminus5b3` gives 8 and `abs7` gives 7.
  const [a = 0, b = 0] = numbers(key);
  if (key.startsWith('negx')) return -a * -b;
  return key.startsWith('negminus') ? a - -b : Math.abs(-a);
}

function solveOrderOfOperations(key: string): number {
  // For 2, 3 and 4, `oo_apc` gives 14 and `oo_par` gives 20. A key with none of the three prefixes
  // is read as a + b / c.
  const [a = 0, b = 0, c = 0] = numbers(key);
  if (key.startsWith('oo_apc')) return a + b * c;
  if (key.startsWith('oo_sbc')) return a - b * c;
  return key.startsWith('oo_par') ? (a + b) * c : a + b / c;
}

/** Decimals such as 0.25 are one number here. */
const product = (key: string) => {
  // Splits at the x because `numbers` would cut 0.25 into 0 and 25. Rounding to hundredths removes
  // floating-point noise: 0.1 × 3 comes out as 0.3.
  const [a = 0, b = 0] = key.split('x').map(Number);
  return Math.round(a * b * 100) / 100;
};

/**
 * Halves go up: 15 percent of 30 is 4.5 and counts as 5.
 */
const roundedPercent = (percent: number, amount: number) => Math.round((percent * amount) / 100);

function solveFraction(key: string): number {
  // Multiplying before dividing keeps whole answers exact. In an `fa` key 1, 2, 8 and 24 give 9.
  // Outside `fa` and `fs` the third number is the amount to take a part of: 3, 4 and 20 give 15.
  const [p = 0, q = 0, denominator = 1, whole = 0] = numbers(key);
  if (key.startsWith('fa')) return ((p + q) * whole) / denominator;
  return key.startsWith('fs') ? ((p - q) * whole) / denominator : (p * denominator) / q;
}

function solveFinance(key: string): number {
  const [amount = 0, percent = 0, years = 0] = numbers(key);
  if (key.startsWith('si')) return (amount * percent * years) / 100;
  // The part is rounded before it is added or taken off. For 40 at 10 percent it is 4, so `sale`
  // gives 36 and `tax` gives 44.
  const part = roundedPercent(percent, amount);
  if (key.startsWith('sale')) return amount - part;
  return key.startsWith('tax') ? amount + part : part;
}

function solveStatistics(key: string): number {
  const values = numbers(key);
  // Sorts a copy and leaves the values in the order of the key.
  const sorted = values.toSorted((a, b) => a - b);
  if (key.startsWith('mean')) return values.reduce((sum, value) => sum + value) / values.length;
  if (key.startsWith('med')) return sorted[(sorted.length - 1) / 2] ?? 0;
  if (key.startsWith('range')) return (sorted.at(-1) ?? 0) - (sorted[0] ?? 0);
  // Keeps each value that equals the one before it, so a pair leaves one entry. No pair, two pairs
  // or a triple give NaN, which equals nothing and so fails the check.
  const repeated = sorted.filter((value, i) => value === sorted[i - 1]);
  return repeated.length === 1 ? (repeated[0] ?? 0) : Number.NaN;
}

function solveConversion(key: string): number {
  const [a = 0, b = 1, c = 0] = numbers(key);
  if (key.startsWith('drt')) return a * b;
  if (key.startsWith('speed')) return a / b;
  if (key.startsWith('recipe')) return (a / b) * c;
  // The ending of the key picks the factor: `_3m` and `_4m` multiply by 100, the remaining ones by
  // 1000.
  return key.endsWith('_3m') || key.endsWith('_4m') ? a * 100 : a * 1000;
}

function solveAlgebra(key: string): number {
  const [coefficient = 1, addend = 0, result = 0] = numbers(key);
  // Solves coefficient × x + addend = result: 3, 4 and 19 give 5.
  return (result - addend) / coefficient;
}

function solveScientificNotation(key: string): number {
  const [a = 0, b = 0] = numbers(key);
  if (key.startsWith('sn_std')) return a * 10 ** b;
  // Rounding the logarithm down gives the exponent: log10 of 3000 is about 3.48, so 3.
  return key.startsWith('sn_exp') ? Math.floor(Math.log10(a)) : a * b;
}

/** The key holds the side asked for; the other two are the operands. */
function solvePythagorean(key: string, { a, b }: ProblemRecord): number {
  // For the longest side the squares are added, otherwise subtracted. The absolute value makes the
  // order of the operands irrelevant: 5 and 3 give 4 either way.
  const [p, q] = [Number(a) ** 2, Number(b) ** 2];
  return Math.sqrt(key.startsWith('pyth_c') ? p + q : Math.abs(p - q));
}

function solveTrig(key: string): number {
  // The scale is optional and counts as 1 when absent. A key of another form leaves the name
  // undefined, and the call below then throws.
  const [, scale, name, degrees] = key.match(/^trig_(?:(\d+)_)?(sin|cos|tan)_(\d+)__$/) ?? [];
  const value = Math[name as 'sin' | 'cos' | 'tan']((Number(degrees) * Math.PI) / 180);
  // Six decimals hide floating-point error: 10 × sin 30° falls just short of 5 and is rounded to
  // it.
  return Math.round(Number(scale ?? 1) * value * 1e6) / 1e6;
}

/** Each mode: its answer worked out from the key alone, and the range that answers lie in. */
test.each<
  [mode: string, solve: (key: string, problem: ProblemRecord) => number, low: number, high: number]
>([
  ['add', two((a, b) => a + b), 4, 438],
  ['subtract', two((a, b) => a - b), 2, 219],
  ['multiply', two((a, b) => a * b), 1, 3136],
  ['divide', two((a, b) => a / b), 1, 50],
  ['divide_share', two((a, b) => a / b), 2, 13],
  ['divide_remainder', two((a, b) => a % b), 1, 9],
  ['divide_long', two((a, b) => a / b), 12, 99],
  ['divide_word', two((a, b) => a / b), 2, 13],
  ['squareroot', key => numbers(key)[0] ?? 0, 2, 20],
  ['negatives', solveNegatives, 1, 100],
  ['exponent', two((base, exponent) => base ** exponent), 4, 729],
  ['order_of_operations', solveOrderOfOperations, 1, 128],
  ['fraction', solveFraction, 1, 90],
  ['decimal', product, 0.4, 120],
  ['percent', two(roundedPercent), 2, 195],
  ['ratio', key => (numbers(key)[0] ?? 0) * (numbers(key)[2] ?? 0), 2, 66],
  ['finance', solveFinance, 2, 180],
  ['statistics', solveStatistics, 1, 23],
  ['conversion', solveConversion, 20, 5000],
  ['algebra', solveAlgebra, 1, 20],
  ['scientific_notation', solveScientificNotation, 2, 9000],
  ['area', two((a, b) => a * b), 4, 576],
  ['angles', two((known, total) => total - known), 30, 360],
  ['volume', key => numbers(key).reduce((a, b) => a * b) ** (key.includes('cube') ? 3 : 1), 8, 900],
  ['pythagorean', solvePythagorean, 3, 25],
  ['logarithm', two((base, value) => Math.round(Math.log(value) / Math.log(base))), 2, 6],
  ['trig', solveTrig, 1, 10],
])('%s asks what its key says, with an answer the pad can type', (mode, solve, low, high) => {
  // Neither pattern admits a minus sign, and only `decimal` may have a decimal point, with one
  // digit after it.
  const typable = mode === 'decimal' ? /^\d{1,3}(\.\d)?$/ : /^\d{1,5}$/;
  const isSound = (problem: ProblemRecord) => {
    const { topic, ans, key, display } = problem;
    return (
      topic === mode &&
      ans === solve(key, problem) &&
      ans >= low &&
      ans <= high &&
      typable.test(`${ans}`) &&
      display !== ''
    );
  };
  // Comparing the failures with an empty list prints each unsound problem in full.
  expect(drawMany(mode).filter(problem => !isSound(problem))).toEqual([]);
});

test.each([
  ['add_sub', ['add', 'subtract']],
  ['mixed', ['divide', 'multiply']],
  ['a mode of an older version', ['multiply']],
  ['constructor', ['multiply']],
])('%s gives problems of %s', (mode, topics) => {
  // Sorting makes the order of the draws irrelevant. The row `constructor` shows that a name
  // inherited from Object does not pass for a mode.
  expect([...new Set(drawMany(mode).map(problem => problem.topic))].sort()).toEqual(topics);
});

test.each([
  ['4', 2, /^\d+x\d+$/],
  ['6', 0, /^\d+x\d+$/],
  ['6', 2, /^(\d+x\d+|mul\d\dx\d)$/],
  ['7', 2, /^(\d+x\d+|mul\d\dx\d\d?)$/],
] as const)('grade %s on difficulty %i multiplies numbers of its size', (grade, level, form) => {
  // The patterns say which key forms are allowed, not that each of them must turn up.
  const random = seededRandom(5);
  for (let i = 0; i < 500; i++) {
    expect(makeProblem('multiply', player(grade, level, random)).key).toMatch(form);
  }
});

test('a quarter of the basic problems are told as stories, none after grade 8', () => {
  const stories = (grade: string) => {
    const random = seededRandom(7);
    return Array.from({ length: 2000 }, () => makeProblem('divide', player(grade, 1, random)))
      .map(problem => problem.display)
      .filter(display => display.includes('word-prob-story'));
  };
  // About 500 of 2000 are expected, and the bounds leave room for chance.
  expect(stories('8').length).toBeGreaterThan(400);
  expect(stories('8').length).toBeLessThan(600);
  // A brace left in the text would mean a placeholder that was not filled.
  expect(stories('8').join()).not.toMatch(/[{}]/);
  expect(stories('9')).toEqual([]);
});

function player(grade: string, difficulty: Difficulty, random: () => number): ProblemSource {
  return {
    // `K` is not a number, so it becomes grade 0.
    difficultyOf: () => difficulty,
    grade: Number(grade) || 0,
    drawFact: () => ({ a: wholeBetween(1, 12, random), b: wholeBetween(1, 12, random) }),
    // A new ramp for each call spreads the operands over the whole course of a grade.
    addRange: () => operandRange(grade, random()),
    random,
  };
}

/** Problems for a player of every grade and difficulty. */
function drawMany(mode: string) {
  const random = seededRandom(1);
  return Array.from({ length: 6000 }, (_, i) =>
    makeProblem(
      mode,
      player(['K', '1', '3', '5', '7', '12'][i % 6] ?? '4', (i % 3) as Difficulty, random),
    ),
  );
}
