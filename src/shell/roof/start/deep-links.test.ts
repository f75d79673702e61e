/*
 * Checks which texts joinCodeIn takes a class code from, and that it answers null for the rest.
 */
import { expect, test } from 'vitest';
import { joinCodeIn } from './deep-links';

// The limits are 4 and 20 characters: abc has 3, the repeated x 21.
test.each([
  ['https://play.example/?join=abc123', 'ABC123'],
  ['calcarion://join/abc123', 'ABC123'],
  ['join=math-42', 'MATH-42'],
  ['https://play.example/?join=abc', null],
  ['https://play.example/?join=%22%3E%3Cimg%3E', null],
  [`calcarion://join/${'x'.repeat(21)}`, null],
  ['https://play.example/', null],
  ['', null],
])('the class code in %s is %s', (url, code) => {
  expect(joinCodeIn(url)).toBe(code);
});
