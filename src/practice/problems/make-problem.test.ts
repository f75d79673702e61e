import { expect, test } from 'vitest';
import { seededRandom, wholeBetween } from '../../shared/random';
import { getAddRange } from '../selection/addition-range';
import { makeProblem, type ProblemSource } from './make-problem';
import type { Difficulty, ProblemRecord } from './problem-record';

const numbers = (key: string) => (key.match(/\d+/g) ?? []).map(Number);

/** Two numbers of a key, for the modes whose keys hold just those. */
const two = (solve: (a: number, b: number) => number) => (key: string) => {
  const [a = 0, b = 0] = numbers(key);
  return solve(a, b);
};

function solveNegatives(key: string): number {
  const [a = 0, b = 0] = numbers(key);
  if (key.startsWith('negx')) return -a * -b;
  return key.startsWith('negminus') ? a - -b : Math.abs(-a);
}

function solveOrderOfOperations(key: string): number {
  const [a = 0, b = 0, c = 0] = numbers(key);
  if (key.startsWith('oo_apc')) return a + b * c;
  if (key.startsWith('oo_sbc')) return a - b * c;
  return key.startsWith('oo_par') ? (a + b) * c : a + b / c;
}

/** Each mode: its answer worked out from the key alone, and the range that answers lie in. */
test.each<[mode: string, solve: (key: string) => number, low: number, high: number]>([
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
])('%s asks what its key says, with an answer the pad can type', (mode, solve, low, high) => {
  const typable = mode === 'decimal' ? /^\d{1,3}(\.\d)?$/ : /^\d{1,5}$/;
  const isSound = ({ topic, ans, key, display }: ProblemRecord) =>
    topic === mode &&
    ans === solve(key) &&
    ans >= low &&
    ans <= high &&
    typable.test(`${ans}`) &&
    display !== '';
  expect(drawMany(mode).filter(problem => !isSound(problem))).toEqual([]);
});

test.each([
  ['add_sub', ['add', 'subtract']],
  ['mixed', ['divide', 'multiply']],
  ['a mode of an older version', ['multiply']],
  ['constructor', ['multiply']],
])('%s gives problems of %s', (mode, topics) => {
  expect([...new Set(drawMany(mode).map(problem => problem.topic))].sort()).toEqual(topics);
});

test.each([
  ['4', 2, /^\d+x\d+$/],
  ['6', 0, /^\d+x\d+$/],
  ['6', 2, /^(\d+x\d+|mul\d\dx\d)$/],
  ['7', 2, /^(\d+x\d+|mul\d\dx\d\d?)$/],
] as const)('grade %s on difficulty %i multiplies numbers of its size', (grade, level, form) => {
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
  expect(stories('8').length).toBeGreaterThan(400);
  expect(stories('8').length).toBeLessThan(600);
  expect(stories('8').join()).not.toMatch(/[{}]/);
  expect(stories('9')).toEqual([]);
});

function player(grade: string, difficulty: Difficulty, random: () => number): ProblemSource {
  return {
    difficultyOf: () => difficulty,
    grade: Number(grade) || 0,
    drawFact: () => ({ a: wholeBetween(1, 12, random), b: wholeBetween(1, 12, random) }),
    addRange: () => getAddRange(grade, random()),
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
