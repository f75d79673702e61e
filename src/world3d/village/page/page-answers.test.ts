/*
 * Checks which typed texts count as tries and how the verdicts follow one another.
 */
import { expect, test } from 'vitest';
import { judge } from './page-answers';

test.each([
  [['12'], ['right']],
  [[' 012 '], ['right']],
  [
    ['', '  ', 'twelve', '0xC', '1 2', '11', '', '12.0'],
    [undefined, undefined, undefined, undefined, undefined, 'miss', undefined, 'right'],
  ],
  [
    ['0', '-12', '12.5', '12'],
    ['miss', 'shown', 'shown', 'right'],
  ],
])('%j for the answer 12 is judged %j', (typed, verdicts) => {
  // One attempt serves a whole row, so its misses add up from text to text.
  const attempt = { p: { story: '', answer: 12, hint: '', explain: '' }, tries: 0 };
  expect(typed.map(text => judge(attempt, text))).toEqual(verdicts);
});
