/*
 * Draws problems and story lines in bulk from seeded random numbers, so that a run repeats
 * exactly, and judges the whole sample. The grade and the mastery levels go through the shared
 * player state, which is reset before each test.
 */
import { beforeEach, expect, test } from 'vitest';
import { seededRandom } from '../../shared/random';
import { resetPlayer, state, tableMastery } from '../../shell/ground/state/player-state';
import { WORLDS } from '../curriculum/worlds';
import { operandRange } from './addition-range';
import { _pickProblemSRS, pickProblem } from './choose-problem';
import { _getNarrativeLine } from './story-lines';

beforeEach(resetPlayer);

test.each([
  ['K', 0, 2, 4],
  ['K', 1, 10, 15],
  ['4', 0, 9, 29],
  ['4', 0.01, 10, 31],
  ['Adult', 1, 132, 219],
])('grade %s at ramp %f adds numbers from %i to %i', (grade, ramp, low, high) => {
  expect(operandRange(grade, ramp)).toEqual({ low, high });
});

test('no problem comes back within six others, unless there are hardly any', () => {
  const random = seededRandom(3);
  const served = (count: number) =>
    Array.from({ length: count }, () => _pickProblemSRS('plains', 'multiply', random).key);
  state.grade = '5';
  const keys = served(300);
  // The window grows from nothing at i = 0 to the six keys before i from i = 6 on. Without
  // Math.max an early start would be negative, and slice would count it from the end.
  keys.forEach((key, i) => {
    expect(keys.slice(Math.max(0, i - 6), i)).not.toContain(key);
  });
  state.grade = 'K'; // nine facts
  expect(new Set(served(40)).size).toBe(9);
});

test('facts that the player knows least come most often', () => {
  state.grade = '3';
  for (const a of [1, 2, 3, 4, 5]) {
    // By the weights of pickFact a double gets 2 × 6 = 12 and the others, at level 7, the least
    // weight of 2, which is six to one.
    for (const b of [1, 2, 3, 4, 5]) tableMastery[`${a}x${b}`] = a === b ? 0 : 7;
  }
  const random = seededRandom(4);
  const weak = Array.from({ length: 3000 }, () => pickProblem('plains', 'multiply', random)).filter(
    ({ a, b }) => a === b,
  );
  // Five facts of weight 6 against twenty of weight 1.
  expect(weak.length / 3000).toBeCloseTo(30 / 50, 1);
});

test('a book of 8 or 18 pages takes "An", every other "A"', () => {
  const random = seededRandom(5);
  const openings = Array.from({ length: 2000 }, () =>
    /An? \d+(?=-page)/.exec(pickProblem('division', 'divide_word', random).display),
  ).flatMap(found => found ?? []);
  // The filter keeps each "An" as well as each 8 or 18, so both an "An 12" and an "A 8" would
  // spoil the set.
  const unusual = openings.filter(text => /An| (8|18)$/.test(text));
  expect(new Set(unusual)).toEqual(new Set(['An 8', 'An 18']));
});

test('a story line fits its problem, with all its numbers filled in', () => {
  const random = seededRandom(2);
  const lines = WORLDS.flatMap(({ id, modes }) =>
    modes.flatMap(mode =>
      Array.from({ length: 200 }, () => {
        const { a, b } = pickProblem(id, mode.id, random);
        return _getNarrativeLine(id, mode.id, a, b, random);
      }),
    ),
  ).filter(line => line !== null);
  // Without enough lines the two checks below would pass on an empty list.
  expect(lines.length).toBeGreaterThan(1000);
  // A brace betrays a placeholder left open, and the two words an operand that was missing.
  expect(lines.filter(line => /[{}]|null|undefined/.test(line))).toEqual([]);
  // Three lines of a speech bubble on a small phone.
  expect(lines.filter(line => line.length > 64)).toEqual([]);
});
