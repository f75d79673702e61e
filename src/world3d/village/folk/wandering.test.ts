/*
 * Walks a villager frame by frame with fixed chance, to check that he ends his walk near enough to
 * the goal and never stands inside a house.
 */
import { expect, test } from 'vitest';
import { groundDistance } from '../../engine/world-layout';
import { POIS } from './folk-table';
import { type Wanderer, wander } from './wandering';

/** Chance that always chooses the first place. */
const first = () => 0;
const [goal] = POIS;

// The last column follows from the rim kept round a house, its radius plus 0.35: behind the wall 3
// + 0.35 = 3.35, head-on 5 + 2 + 0.35 = 7.35.
test.each([
  ['arrives over open ground', [], 0.7],
  ['slides round a house on the way', [{ x: goal.x + 0.8, z: goal.z + 5, r: 2 }], 0.7],
  ['stops before the wall when the place lies behind it', [{ ...goal, r: 3 }], 3.4],
  ['gives up when he meets a house head-on', [{ x: goal.x, z: goal.z + 5, r: 2 }], 7.4],
])('a slow villager %s', (_, solids, within) => {
  const villager: Wanderer = { x: goal.x, z: goal.z + 10, heading: 0, wait: 0 };
  let frames = 0;
  do {
    wander(villager, 0.78, 1 / 60, solids, first);
    for (const solid of solids) expect(groundDistance(villager, solid)).toBeGreaterThan(solid.r);
  } while (villager.walk && ++frames < 1200);
  // Tells a walk that ended by itself from one cut off after 1200 frames, or 20 seconds.
  expect(villager.walk).toBeUndefined();
  expect(groundDistance(villager, goal)).toBeLessThanOrEqual(within);
});

test('nobody sets out for the place where he stands', () => {
  const villager: Wanderer = { x: goal.x + 1.5, z: goal.z, heading: 0, wait: 0 };
  wander(villager, 1, 1 / 60, [], first);
  expect([villager.walk, villager.wait]).toEqual([undefined, 2]);
});
