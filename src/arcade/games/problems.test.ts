/*
 * Checks the question makers and the answer choices over many seeded rounds, then pins the largest
 * question at chosen levels. The questions are read back from their text and reckoned anew, so a
 * wrong sign or number shows up as well as a wrong answer.
 */
import { expect, test } from 'vitest';
import { seededRandom } from '../../shared/random';
import { CABS, type Category } from '../cabinets';
import { genProblem, makeChoices } from './problems';

/**
 * The keys must be the very signs of the questions: the minus here is not the hyphen of the
 * keyboard.
 */
const RECKON: Record<string, (a: number, b: number) => number> = {
  '+': (a, b) => a + b,
  '−': (a, b) => a - b,
  '×': (a, b) => a * b,
  '÷': (a, b) => a / b,
  // "1/3 of 12" is read as 3 and 12, which gives 4.
  of: (parts, whole) => whole / parts,
};

function read(text: string) {
  // A text of another shape leaves the sign undefined, and the call below then throws and fails
  // the test.
  const [, a, sign, b] = /^(?:1\/)?(\d+) (\S+) (\d+)$/.exec(text) ?? [];
  return { a: Number(a), b: Number(b), result: RECKON[sign](Number(a), Number(b)) };
}

test.each(CABS)('every question of $label is true and has exactly one right choice', ({ key }) => {
  const random = seededRandom(7);
  const faulty: string[] = [];
  // Levels run from 0 to 44, beyond the point where the numbers stop growing. As 45 is odd, each
  // level comes up in both modes.
  for (let round = 0; round < 6000; round++) {
    const { text, answer } = genProblem(key, round % 45, round % 2 === 0, random);
    const count = 2 + (round % 3);
    const choices = makeChoices(answer, count, random);
    const sound =
      read(text).result === answer &&
      choices.includes(answer) &&
      choices.length === count &&
      new Set(choices).size === count &&
      choices.every(choice => Number.isInteger(choice) && choice >= 0);
    if (!sound) faulty.push(`${text} = ${answer}: ${choices}`);
  }
  expect(faulty).toEqual([]);
});

test.each<[Category, number, boolean, string]>([
  ['add', 0, false, '8 + 8'],
  ['add', 40, false, '60 + 60'],
  ['add', 40, true, '9 + 9'],
  ['subtract', 3, false, '16 − 16'],
  ['subtract', 40, false, '80 − 80'],
  ['subtract', 40, true, '12 − 12'],
  ['multiply', 0, false, '6 × 12'],
  ['multiply', 40, true, '5 × 9'],
  ['divide', 40, false, '144 ÷ 12'],
  ['divide', 40, true, '30 ÷ 5'],
  ['fraction', 1, false, '1/2 of 18'],
  ['fraction', 40, false, '1/6 of 54'],
  ['fraction', 40, true, '1/3 of 15'],
])('the largest %s question at level %i (easy: %s) is %s', (key, level, easy, text) => {
  // Chance just below 1 picks the top of each range. For `add` at level 40 that is 8 + 80, capped
  // at 60.
  expect(genProblem(key, level, easy, () => 0.999).text).toBe(text);
});

test('choices fill up even when chance keeps giving the same number', () => {
  // With chance at 0 each draw gives -1, which is replaced by 1. The choices stay at 0 and 1 until
  // the closing loop adds 2 and 3.
  expect(makeChoices(0, 4, () => 0).sort()).toEqual([0, 1, 2, 3]);
});
