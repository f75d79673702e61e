import { expect, test } from 'vitest';
import { formatCoins } from './coin-text';

test.each([
  [undefined, '0'],
  [7.9, '7'],
  [-1200, '-1200'],
  [999, '999'],
  [1000, '1K'],
  [1050, '1.1K'], // halves round up, which toFixed does not do
  [1150, '1.2K'],
  [9999, '10K'],
  [999_999, '1000K'],
  [1_000_000, '1M'],
  [1_250_000, '1.3M'],
])('%s coins read %s', (coins, text) => {
  expect(formatCoins(coins)).toBe(text);
});
