/*
 * Checks the graph questions on one large sample that all tests share. The first test works out
 * the right answer again from the question's text and compares it with the offered choices. The
 * others look at how slopes are written and at whether the drawn coordinates stay within the
 * picture.
 */
import { expect, test } from 'vitest';
import { seededRandom } from '../../../shared/random';
import type { ProblemRequest } from '../problem-record';
import { makeGraphing } from './graphing';

/**
 * The fixed seed gives the same problems on every run. The slope test needs this, as it looks for
 * particular slopes in the sample.
 */
const random = seededRandom(3);
const problems = Array.from({ length: 5000 }, () => makeGraphing({ random } as ProblemRequest));

/**
 * The picture goes first, since its labels would otherwise leave numbers in the text that fits
 * reads.
 */
const questionOf = (display: string) =>
  display.replace(/<svg.*<\/svg>/, '').replace(/<[^>]+>/g, '');

/**
 * Reads "3/4" as 0.75; a choice without a slash is divided by 1.
 */
const asNumber = (choice: number | string) => {
  const [top, bottom = 1] = String(choice).split('/').map(Number);
  return Number(top) / Number(bottom);
};

const isBetween = (low: number, value: number, high: number) => low <= value && value <= high;

/** Whether a choice is right, judged from the question alone. */
function fits(text: string, choice: number | string): boolean {
  // Takes the signed whole numbers in the order they are written: "(1,4) and (3,5)" gives 1, 4, 3,
  // 5 and so a slope of (5 - 4) / (3 - 1) = 0.5.
  const [a = 0, b = 0, c = 0, d = 0] = (text.match(/-?\d+/g) ?? []).map(Number);
  if (text.includes('slope between')) return asNumber(choice) === (d - b) / (c - a);
  if (text.includes('On the line')) return choice === a * c + b;
  // The minus in "2x - 5" is followed by a space, so b is read as 5 and has to be negated.
  if (text.includes('y-intercept')) return choice === -b;
  if (text.includes('which y-value')) return Number(choice) > 0 === /Quadrant I+,/.test(text);
  if (text.includes('Which quadrant')) {
    if (a === 0 || b === 0) return choice === (a === 0 ? 'y-axis' : 'x-axis');
    return choice === (b > 0 ? (a > 0 ? 'I' : 'II') : a > 0 ? 'IV' : 'III');
  }
  const words = { rises: 'Positive', falls: 'Negative', horizontal: 'Zero', vertical: 'Undefined' };
  return Object.entries(words).some(([word, kind]) => text.includes(word) && choice === kind);
}

test('every question has exactly one right choice among three or four', () => {
  const isSound = ({ ans, choices = [], display }: (typeof problems)[number]) => {
    // Counting the matches also catches a repeated answer, or a second choice of equal value such
    // as 0.5 beside 2/4.
    const right = choices.filter(choice => fits(questionOf(display), choice));
    return isBetween(3, choices.length, 4) && right.length === 1 && right[0] === ans;
  };
  expect(problems.filter(problem => !isSound(problem))).toEqual([]);
});

test('slopes are offered as a pupil would write them', () => {
  // The first match will do, because the choices depend on the slope alone. They arrive shuffled,
  // hence the sorting, which is by text.
  const choices = (slope: string) =>
    problems
      .find(({ ans, display }) => ans === slope && display.includes('slope between'))
      ?.choices?.toSorted();
  expect(choices('2/4')).toEqual(['-0.5', '1', '1.5', '2/4']);
  // Doubling or negating 0 gives the answer again, so only two wrong choices are left.
  expect(choices('0')).toEqual(['-1', '0', '1']);
  // Halves go away from 0: -1.75 becomes -1.8.
  expect(choices('-3/4')).toEqual(['-1.5', '-1.8', '-3/4', '0.3']);
});

test('points and lines stay inside their picture', () => {
  const strays = problems.filter(({ display }) => {
    // The first entry is the whole match, which becomes NaN and is skipped.
    const [, width = 0, height = 0] =
      display.match(/viewBox="-4 -4 (\S+) (\S+)"/)?.map(Number) ?? [];
    const inside = (axis: string, size: number) =>
      [...display.matchAll(new RegExp(` c?${axis}[12]?="([^"]+)"`, 'g'))].every(match =>
        isBetween(-20, Number(match[1]), size + 4),
      );
    return !inside('x', width) || !inside('y', height);
  });
  expect(strays.map(({ display }) => questionOf(display))).toEqual([]);
});
