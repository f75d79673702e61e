/*
 * Holds the seeded layouts to their promises: full counts, the same result at each start, and
 * distance from water, solids, town and streets.
 */
import { beforeEach, expect, test } from 'vitest';
import { SOLIDS } from '../solid-circles';
import { terrainH } from '../terrain-height';
import { _polyDist, riverDist, SEA_Y, TRIB_PTS } from '../world-layout';
import { planForest, planScatter, planWoods } from './layouts';

beforeEach(() => {
  // The planners read this very array, so it is emptied in place; a circle left by one test would
  // thin the next one's woods.
  SOLIDS.length = 0;
});

test.each([
  ['fir', 200, 40, 5],
  ['birch', 130, 34, 4.5],
] as const)('the %s forest stands on dry land round the valley', (species, count, from, gap) => {
  const trees = planWoods(species);
  expect(trees).toHaveLength(count);
  expect(planWoods(species)).toEqual(trees);
  for (const { x, z } of trees) {
    expect(Math.hypot(x, z)).toBeGreaterThan(from);
    expect(riverDist(x, z)).toBeGreaterThan(gap);
    expect(_polyDist(TRIB_PTS, x, z)).toBeGreaterThan(4);
    expect(terrainH(x, z)).toBeGreaterThan(SEA_Y);
  }
});

test('no tree grows where something solid stands', () => {
  const [{ x, z }] = planWoods('fir');
  // The circle's edge comes within 2.5 - 1 = 1.5 of the tree, closer than the 2 that planWoods
  // asks for.
  SOLIDS.push({ x: x + 2.5, z, r: 1 });
  expect(planWoods('fir').some(tree => tree.x === x && tree.z === z)).toBe(false);
});

test('the village keeps its town free of trees, and its streets of mushrooms', () => {
  const species = planForest();
  expect(species.every(trees => trees.length > 20)).toBe(true);
  // A tree moves to the middle of its tile, by less than one and a half.
  expect(Math.min(...species.flat().map(({ x, z }) => Math.hypot(x, z)))).toBeGreaterThan(28.5);

  const pieces = Object.values(planScatter()).flat();
  expect(pieces.length).toBeGreaterThan(280);
  const onMainStreets = pieces.filter(
    ({ x, z }) =>
      (Math.abs(z) < 2.6 && Math.abs(x) < 23) || (Math.abs(x) < 2.6 && z > -18 && z < 26),
  );
  // The bounds are two rows of the street table; the second runs from 4 - 22 = -18 to 4 + 22 = 26.
  // Comparing with an empty list makes a failure show the pieces at fault.
  expect(onMainStreets).toEqual([]);
});
