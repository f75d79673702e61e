/*
 * Pins down how the query string becomes level, rank and reset, and how the links to the next rank
 * or level are built from it.
 */
import { expect, test } from 'vitest';
import { readAddress, withNextLevel, withNextRank, withoutReset } from './address';

test.each([
  ['', 1, 4],
  ['?lvl=9&rank=7', 4, 5],
  ['?lvl=0&rank=abc', 1, 4],
  ['?lvl=2.7&rank=3rd', 2, 3],
])('%s is level %i and rank %i', (query, level, rank) => {
  expect(readAddress(query)).toEqual({ level, rank, reset: false });
});

test.each([
  ['?reset=1', ''],
  ['?lvl=2&reset=1&rank=3', '?lvl=2&rank=3'],
  ['?preset=12&lvl=2', '?lvl=2'],
])('%s wipes the city once, and leaves %s', (query, rest) => {
  expect([readAddress(query).reset, withoutReset(query)]).toEqual([true, rest]);
});

// An empty query counts as rank 4, so the next is 5.
test('rank and level go round; only the rank keeps the other keys', () => {
  expect(withNextRank('?lvl=3&rank=5')).toBe('?lvl=3&rank=1');
  expect(withNextRank('')).toBe('?rank=5');
  expect(withNextLevel('?lvl=4&rank=2')).toBe('?lvl=1');
});
