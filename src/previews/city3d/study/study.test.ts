/*
 * Checks the study problems and what they pay. The main test solves every question anew from its
 * text, through a table of patterns and checks, so it shares no arithmetic with the generators.
 * Two smaller tests cover the signs offered for comparison and the topic and reward of four
 * buildings. Random sources are seeded, so a failure can be repeated.
 */
import { expect, test } from 'vitest';
import { seededRandom } from '../../../shared/random';
import { metaOf } from '../buildings/construction';
import { entryOf } from '../sample-city';
import { PROBLEM_GEN } from './problems';
import { studyReward, topicOf } from './topics';

type Check = (numbers: [number, number, number, number], choice: string) => boolean;

const SIGNS: Record<string, (a: number, b: number) => boolean> = {
  '>': (a, b) => a > b,
  '<': (a, b) => a < b,
  '=': (a, b) => a === b,
};

/**
 * `Date` carries surplus minutes into the hour: 11:45 and 90 more become 13:15, written 1:15 PM.
 * The replacement then cuts off the half of the day, which the choices do not show.
 */
const clockAfter = (hour: number, minute: number, later: number) =>
  new Date(2000, 0, 1, hour, minute + later)
    .toLocaleTimeString('en-US', { hour: 'numeric', minute: '2-digit' })
    .replace(/\s\w+/, '');

/** Reads a question as a child would, and says whether a choice is true of it. */
const READINGS: [RegExp, Check][] = [
  [/^\d+ \+ \d+ = \?$/, ([a, b], x) => +x - a === b],
  [/^\d+ × \d+ = \?$/, ([a, b], x) => +x / a === b],
  [/^\d+ ÷ \d+ = \?$/, ([a, b], x) => +x * b === a],
  [/^What is \d\/\d of \d+\?$/, ([top, bottom, whole], x) => +x * bottom === top * whole],
  [/^\d\/8 \+ \d\/8 = \?\/8$/, ([a, , b], x) => a / 8 + b / 8 === +x / 8],
  [
    /^If it is \d+:\d\d, what time/,
    ([hour, minute, later], x) => x === clockAfter(hour, minute, later),
  ],
  [/^\d+ ___ \d+$/, ([a, b], x) => SIGNS[x]!(a, b)],
  [/^You have \$\d+, spend \$\d+\./, ([held, spent], x) => +x + spent === held],
  [/^A merchant has/, ([goods, size], x) => +x * size === goods],
  [/^Perimeter of a square/, ([side], x) => +x / 4 === side],
  [/^Area of a square/, ([side], x) => Math.sqrt(+x) === side],
  [/hexagon/, (_, x) => x === '6'],
  [/^(\d+, ){4}\?$/, ([a, b, c, d], x) => b - a === d - c && +x - d === c - b],
];

test.each(Object.entries(PROBLEM_GEN))('%s: only the answer is true of its choices', (_, make) => {
  const random = seededRandom(5);
  for (let i = 0; i < 600; i++) {
    const { question, answer, options } = make(random);
    // Numbers come in the order of the text, fixed ones included: 3/8 + 2/8 gives 3, 8, 2, 8,
    // which is why that reading skips the second. The hexagon question has no digits, so this is
    // undefined there and its check ignores it.
    const numbers = question.match(/\d+/g)?.map(Number) as Parameters<Check>[0];
    const [, isTrue] = READINGS.find(([form]) => form.test(question))!;
    // Equality with a list of one proves two things: the answer is among the choices, and no other
    // choice is true.
    expect(
      options.filter(option => isTrue(numbers, option)),
      question,
    ).toEqual([String(answer)]);
    expect(new Set(options).size).toBe(options.length);
    expect(options.join()).not.toContain('-');
  }
});

test('the signs on offer do not tell which number is larger', () => {
  const random = seededRandom(5);
  // Equal numbers are rare, so it takes many draws for all three answers to turn up.
  const problems = Array.from({ length: 1000 }, () => PROBLEM_GEN.compare(random));
  const offers = new Set(problems.map(({ options }) => options.toSorted().join(' ')));
  expect([...offers]).toEqual(['< = >']);
  expect(new Set(problems.map(({ answer }) => answer)).size).toBe(3);
});

// The last two numbers follow from one rate: 1.6 a second, for instance, makes 32 for twenty
// seconds and 4.8, rounded to 5, for three.
test.each([
  ['cottage', 'mixed', 'food', 8, 1],
  ['bakery', 'fractions', 'food', 32, 5],
  ['library', 'multiply', 'knowledge', 36, 5],
  ['palace', 'mixed', 'gold', 70, 11],
])('the %s asks %s and pays %s: %i, or %i for trying', (key, generator, type, right, wrong) => {
  const meta = metaOf(entryOf(key));
  expect(topicOf(meta.title).generator).toBe(generator);
  expect(studyReward(meta, true)).toEqual({ type, amount: right });
  expect(studyReward(meta, false)).toEqual({ type, amount: wrong });
});
