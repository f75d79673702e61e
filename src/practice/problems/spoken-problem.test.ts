/*
 * Compares the spoken form of problem markup with the exact words expected, spacing and
 * punctuation included.
 */
import { expect, test } from 'vitest';
import { equals, fraction, operator, raised, sum } from './display-markup';
import { spokenProblem } from './spoken-problem';

// A question mark standing for a number is read as "what". One that ends a sentence stays, and the
// closing "equals" is dropped after it.
test.each([
  [sum(56, '÷', 8), '56 divided by 8 equals'],
  [
    `${sum(23, '÷', 5)}<small>HOW MANY LEFT OVER?</small>`,
    '23 divided by 5 equals. HOW MANY LEFT OVER?',
  ],
  [`${fraction(3, 4)} ${operator('of')} 20 ${equals()}`, '3 over 4 of 20 equals'],
  [`2${raised(5)} ${equals()}`, '2 to the power of 5 equals'],
  [`3 : 4 = ? : 20`, '3 : 4 equals what : 20'],
  [`<div>How many are left?</div>${equals()}`, 'How many are left?'],
  [`<div>How many after row <span>5</span>?</div>${equals()}`, 'How many after row 5?'],
  ['The slope between (1,2) and (3,4)?', 'The slope between (1,2) and (3,4)?'],
])('%# reads well', (display, words) => {
  expect(spokenProblem(display)).toBe(words);
});
