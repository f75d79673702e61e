/*
 * Draws thousands of problems per region from a seeded generator and takes them the way a child
 * meets them: read off the card, worked out by hand, typed key by key and judged. The expected
 * answer is rebuilt from the digits on display and not from the stored numbers, so a difference
 * between what is shown and what is accepted fails here. The tables further down fix the typing
 * rules, the hints and the rewards with worked numbers.
 */
import { expect, test } from 'vitest';
import { seededRandom } from '../../../shared/random';
import {
  hintOf,
  isRight,
  makeFractionProblem,
  makeSumProblem,
  PADS,
  placesOf,
  rewardFor,
  type SumProblem,
  teachingSteps,
  typeKey,
} from './pad-problem';
import { drawRegionProblem, type SumMode } from './region-problems';

const typed = (keys: string, mode: SumMode) =>
  [...keys].reduce((text, key) => typeKey(text, key, mode), '');

/** A number as the child reads it off the card, in hundredths. */
const read = (value: number, mode: SumMode) =>
  Math.round(
    100 *
      Number(
        placesOf(value, mode)
          .map(([sign]) => sign)
          .join(''),
      ),
  );

/**
 * Counts in whole hundredths so that binary fractions add no error: 0.45 and 0.67 are read as 45
 * and 67, which make 112 and the text "1.12". In `subrev` the sum is on the card and `b` is asked
 * for, hence the subtraction.
 */
function answerByHand({ mode, a, b, sum }: SumProblem): string {
  const hundredths =
    mode === 'subrev' ? read(sum, mode) - read(a, mode) : read(a, mode) + read(b, mode);
  return (hundredths / 100).toFixed(mode === 'decimal' ? 2 : 0);
}

test.each([1, 2, 3, 4, 5])(
  'in region %i the sum shown has the answer expected, and it can be typed',
  sector => {
    const random = seededRandom(sector);
    for (let draw = 0; draw < 3000; draw++) {
      const drawn = drawRegionProblem(sector, false, random);
      if (drawn.mode === 'fraction') throw new Error('not the fractions’ turn');
      const problem = makeSumProblem(drawn.mode, drawn.a, drawn.b);
      const answer = answerByHand(problem);

      // Each character of the answer, the decimal point included, must be a key on that mode's
      // pad.
      expect(drawn.mode === 'decimal' ? PADS.dec : PADS.num).toEqual(
        expect.arrayContaining([...answer]),
      );
      expect(isRight(problem, typed(answer, drawn.mode))).toBe(true);
      expect(isRight(problem, String(Number(answer) + 0.01))).toBe(false);
      // From region 4 on both numbers end in 7, 8 or 9, so their ones carry when added: at the
      // least 7 + 7 = 14.
      if (sector >= 4) expect([drawn.a % 10, drawn.b % 10].every(ones => ones >= 7)).toBe(true);
    }
  },
);

test('every step that teaches an addition is true', () => {
  for (let a = 2; a <= 107; a++) {
    // Steps of 7 keep the run short and still meet each last digit of `b`, as 7 and 10 share no
    // factor.
    for (let b = 2; b <= 107; b += 7) {
      const lines = teachingSteps(makeSumProblem('add', a, b)).map(({ line }) => line);
      // The numbers are taken in reading order across all lines, so 38 and 47 may give 30, 40, 70,
      // 70, 8, 78, 7, 85. A changed order or an extra number in the wording breaks this match.
      const [tensA, tensB, tens, again, onesA, between, onesB, sum] = lines
        .join(' ')
        .match(/\d+/g)!
        .map(Number);
      expect([tensA + tensB, again, tens + onesA, between + onesB, a + b]).toEqual([
        tens,
        tens,
        between,
        sum,
        sum,
      ]);
    }
  }
});

test('two fractions are proper and never equal, and the greater one is the right one', () => {
  const random = seededRandom(7);
  for (let draw = 0; draw < 5000; draw++) {
    const drawn = drawRegionProblem(3, true, random);
    if (drawn.mode !== 'fraction') throw new Error('the fractions’ turn');
    const [left, right] = drawn.f.map(([top, bottom]) => top / bottom);

    // Equal fractions divide to the very same number, 1/2 and 2/4 both to 0.5, so the strict
    // comparison catches a tie, which would have no right side.
    expect(Math.min(left, right) > 0 && Math.max(left, right) < 1 && left !== right).toBe(true);
    expect(makeFractionProblem(drawn.f).greater).toBe(left > right ? 'L' : 'R');
  }
});

// For ".1..12" to count as 1.12, the leading point and the repeated one must drop out while
// typing. 1.124 is wrong although it rounds to 1.12.
test.each([
  ['1.12', true],
  ['1.120', true],
  ['.1..12', true],
  ['1.1209', true],
  ['1.13⌫2', true],
  ['1.1', false],
  ['1.124', false],
  ['', false],
])('0.45 + 0.67 typed as "%s" is %s', (keys, right) => {
  expect(isRight(makeSumProblem('decimal', 0.45, 0.67), typed(keys, 'decimal'))).toBe(right);
});

test.each([
  ['add', 38, 47, 'round up to 40'],
  ['add', 12, 98, 'round up to 100'],
  ['add', 12, 96, ''],
  ['subrev', 38, 47, ''],
] as const)('the hint for %s with %i and %i is true: "%s"', (mode, a, b, hint) => {
  const shown = hintOf(makeSumProblem(mode, a, b));
  // Cuts everything up to the last colon and everything from the first comma after it, so only the
  // advice itself is compared.
  expect(shown.replace(/^.*: |, .*$/g, '')).toBe(hint);
});

// 47 + 38 scores its sum, 85, and a blitz doubles that to 170 and the points from 14 to 28. Five
// seconds still make a blitz here and nine do not; 3 + 4 gets none even in one second, so speed
// alone is not enough.
test.each([
  [47, 38, 2, { blitzWin: true, score: 170, points: 28, insight: true }],
  [47, 38, 5, { blitzWin: true, score: 170, points: 28, insight: false }],
  [47, 38, 9, { blitzWin: false, score: 85, points: 14, insight: false }],
  [3, 4, 1, { blitzWin: false, score: 7, points: 2, insight: false }],
])('%i + %i solved in %i s', (a, b, seconds, reward) => {
  expect(rewardFor(makeSumProblem('add', a, b), seconds)).toEqual(reward);
});
