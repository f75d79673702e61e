/*
 * Pins the zones and the river tiles to recorded numbers, so that a change to noise, thresholds or
 * courses that moves tiles fails here.
 */
import { expect, test } from 'vitest';
import { isRiver, RIVER_SET } from './river';
import { _borderZone } from './zones';

test('the land keeps its shape, for cities already stand on it', () => {
  const tiles = Array.from(
    { length: 88 * 88 },
    (_, i) => [1 + (i % 88), 1 + Math.floor(i / 88)] as const,
  );
  const count = (zone: string) => tiles.filter(([x, y]) => _borderZone(x, y) === zone).length;
  // The counts add up to 7744, which is 88 × 88, so none of these tiles is forest.
  expect(['grid', 'edge', 'beach', 'ocean'].map(count)).toEqual([7080, 212, 178, 274]);
  expect([45, 91].map(at => _borderZone(at, at))).toEqual(['grid', 'ocean']);
  expect(RIVER_SET.size).toBe(208);
  expect([54, 55, 56, 57].map(gy => isRiver(43, gy))).toEqual([false, true, true, false]);
});
