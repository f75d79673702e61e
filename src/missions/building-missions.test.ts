/*
 * Checks the mission generators against an independent table of solvers and answer ranges. Each
 * mission is drawn many times at several levels. The numbers in its story are fed in reading order
 * to the solver, and the equations in hint and explanation are recalculated from their text. A
 * second test covers how missions are looked up by building.
 */
import { expect, test } from 'vitest';
import { seededRandom } from '../shared/random';
import { findMission, MISSIONS, missionsFor } from './building-missions';

type Reckoning = (...numbers: number[]) => number;

/** How a child gets the answer from the numbers in the story, and the answers at levels 1 to 3. */
const STORIES: Record<string, [Reckoning, least: number, ...most: number[]]> = {
  farm_harvest: [(rows, each) => rows * each, 20, 70, 88, 108],
  farm_split: [(total, above, below) => total - (total * above) / below, 4, 40, 48, 56],
  farm_area: [(width, height) => width * height, 9, 49, 64, 81],
  farm_store: [(size, barns) => size * barns, 20, 120, 140, 160],
  mine_ore: [(carts, each) => carts * each, 12, 63, 80, 99],
  mine_carts: [(total, size) => total / size, 3, 7, 8, 9],
  mine_rate: [(rate, minutes) => rate * minutes, 12, 63, 72, 81],
  mine_tools: [(tools, from, ore) => (ore / from) * tools, 2, 15, 18, 21],
  mkt_change: [(count, price, paid) => paid - count * price, 4, 10, 10, 10],
  mkt_profit: [(cost, price, count) => price * count - cost * count, 3, 28, 32, 36],
  mkt_discount: [(price, percent) => (price * (100 - percent)) / 100, 10, 90, 90, 90],
  mkt_bulk: [(sacks, total) => total / sacks, 2, 6, 6, 6],
  sch_basics: [(shelf, desk) => shelf + desk, 10, 28, 34, 40],
  sch_times: [(a, b) => a * b, 9, 63, 72, 81],
  sch_challenge: [(bundles, each, loose) => bundles * each + loose, 14, 54, 62, 70],
};

const numbersIn = (text: string) => (text.match(/\d+/g) ?? []).map(Number);
/**
 * Yields the sum and its result as groups 1 and 2. In "1/4 of 40 is 40 ÷ 4 = 10" it finds "40 ÷ 4"
 * and "10".
 */
const equationsIn = (text: string) => [...text.matchAll(/([\d(][\d ×÷+−()]*) = (\d+)/g)];

const SIGNS: Record<string, Reckoning> = {
  '+': (a, b) => a + b,
  '−': (a, b) => a - b,
  '×': (a, b) => a * b,
  '÷': (a, b) => a / b,
};

/** From left to right, which is how all of these sums are written. */
function reckon(sum: string): number {
  // Brackets are dropped, so "(5 − 3) × 4" runs as 5 − 3 = 2, then 2 × 4 = 8. A sum that needs
  // precedence, such as 2 + 3 × 4, would come out wrong.
  const [first, ...rest] = numbersIn(sum);
  const signs = sum.match(/[×÷+−]/g) ?? [];
  return rest.reduce((value, next, i) => SIGNS[signs[i] as string](value, next), first);
}

// A mission without an entry in STORIES fails here, when undefined is destructured.
test.each(Object.values(MISSIONS).flat())('$id tells the truth at every level', ({ id, gen }) => {
  const [solve, least, ...most] = STORIES[id];
  const random = seededRandom(7);
  const faults: string[] = [];
  for (const level of [1, 2, 3, 8, 40]) {
    const answers: number[] = [];
    // The first three levels need enough draws to hit both ends of the range, because those are
    // compared exactly.
    for (let i = 0; i < (level <= 3 ? 2500 : 300); i++) {
      const { story, answer, hint, explain } = gen(level, random);
      answers.push(answer);
      const steps = [...equationsIn(hint), ...equationsIn(explain)];
      // A hint may use numbers from the story, results of written steps, and the 100 of
      // percentages.
      const known = new Set(numbersIn(`${story} ${steps.map(step => step[2])} 100`));
      const sound =
        Number.isInteger(answer) &&
        solve(...numbersIn(story)) === answer &&
        steps.every(([, sum, result]) => reckon(sum) === Number(result)) &&
        Number(equationsIn(explain).at(-1)?.[2]) === answer &&
        numbersIn(hint).every(number => known.has(number)) &&
        !/\b1 \w+s\b|\b[2-9] tool\b/.test(`${story} ${hint} ${explain}`);
      if (!sound) faults.push(`${story} | ${hint} | ${explain}`);
    }
    expect(Math.min(...answers)).toBeGreaterThanOrEqual(least);
    if (level <= 3) {
      expect([Math.min(...answers), Math.max(...answers)]).toEqual([least, most[level - 1]]);
    }
  }
  expect(faults.slice(0, 3)).toEqual([]);
});

test('homes borrow the missions of the school, and other buildings have none', () => {
  expect(missionsFor('townhall')).toBe(MISSIONS.school);
  expect(findMission('cottage', 'sch_times')?.title).toBe('Times Table Trial');
  expect(findMission('farm', 'sch_times')).toBeNull();
  // Every plain object inherits "constructor", so this name shows that inherited properties do not
  // count as buildings.
  expect([missionsFor('well'), missionsFor('constructor')]).toEqual([[], []]);
});
