/*
 * Checks that the words of each tale problem agree with its stored answer. Every case draws 300
 * problems from a seeded source and works out the answer again from the story, the hint and the
 * explanation.
 */
import { expect, test } from 'vitest';
import { seededRandom } from '../../../shared/random';
import { QUEST } from './geese-swans';

const [stove, tree, river] = QUEST.gates;
const numbersIn = (text: string) => (text.match(/\d+/g) ?? []).map(Number);

type Reckoning = (...numbers: number[]) => number;

/**
 * Finds the first product or quotient, with words allowed before the sign: “3 rows × 5 pies” gives
 * 15. Text without one gives NaN, which fails the comparison.
 */
function reckon(text: string): number {
  const [, a, sign, b] = /(\d+)[a-z ]*([×÷]) ?(\d+)/.exec(text) ?? [];
  return sign === '×' ? Number(a) * Number(b) : Number(a) / Number(b);
}

test.each<[string, typeof QUEST.final.gen, Reckoning, number, number]>([
  ['Stove', stove.gen, (rows, each) => rows * each, 8, 35],
  ['Apple Tree', tree.gen, (total, above, below) => (total * above) / below, 3, 7],
  ['Milk River', river.gen, (width, stepsPerStone) => width / stepsPerStone, 6, 9],
  ['hut', QUEST.final.gen, (eggs, days) => eggs * days, 6, 30],
])('story, hint and explanation of the %s lead to its answer', (_, gen, solve, least, most) => {
  const random = seededRandom(3);
  const problems = Array.from({ length: 300 }, () => gen(random));
  for (const { story, answer, hint, explain } of problems) {
    // The third number of an explanation is its written result, as the 15 in “3×5=15”. The story's
    // numbers go to `solve` in reading order, so rewording a story can break this.
    const ways = [solve(...numbersIn(story)), reckon(hint), reckon(explain), numbersIn(explain)[2]];
    expect(ways, story).toEqual([answer, answer, answer, answer]);
  }
  const answers = problems.map(problem => problem.answer);
  // The draws must reach both ends of the range, for the Stove 2×4 = 8 and 5×7 = 35.
  expect([Math.min(...answers), Math.max(...answers)]).toEqual([least, most]);
});
