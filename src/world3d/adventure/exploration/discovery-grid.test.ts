/*
 * Checks the shape of a reveal, its clamping at the rim, the repaint flag and the Murk's fading.
 * The first test works on the module's one shared grid, so its reveals build on each other and
 * their order matters.
 */
import { expect, test } from 'vitest';
import { discovery, discReveal, isDiscovered, murkOpacity } from './discovery-grid';

test('a reveal is round, stops at the rim, and asks for paint only when it uncovers something', () => {
  // x = 500 is clamped to the last column. A disc of radius 2 has 13 cells, and 4 of them would
  // lie past the rim, which leaves 9.
  discReveal(500, 0, 2);
  expect(discovery.disc.reduce((sum, cell) => sum + cell)).toBe(9);
  expect([isDiscovered(99, 0), isDiscovered(-99, 5), isDiscovered(0, 99)]).toEqual([
    true,
    false,
    false,
  ]);
  discovery.murkDirty = false;
  discReveal(99, 0, 1);
  expect(discovery.murkDirty).toBe(false);
  // The farthest corner is 23 cells away both ways: 1058 is less than 40² = 1600, so no cell stays
  // hidden.
  discReveal(0, 0, 40);
  expect([discovery.murkDirty, discovery.disc.includes(0)]).toEqual([true, false]);
});

test('the Murk thickens from the rim inwards', () => {
  // Row 44 is one cell from the rim: 132 / 3.2 = 41.25, rounded down to 41. From four cells
  // inwards the value stays at 132.
  expect([45, 44, 43, 42, 41, 20].map(row => murkOpacity(20, row))).toEqual([
    0, 41, 82, 123, 132, 132,
  ]);
});
