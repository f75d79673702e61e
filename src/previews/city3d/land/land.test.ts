/*
 * Checks the pure geometry of the land with numbers small enough to work out by hand: ground
 * heights from a tiny picture, the spacing of scattered points, and the distances that buildings
 * keep from walkers and from each other.
 */
import { expect, test } from 'vitest';
import { seededRandom } from '../../../shared/random';
import { _checkGhostValid, avoidBuildings } from '../buildings/footprints';
import { distance } from '../city';
import { _filterAroundSavedBuildings, fibonacciClusters } from './clusters';
import { heightOn } from './ground';

test('the ground blends between its pixels, and its rim goes on beyond the land', () => {
  // At (200, 0) the height lies midway between 255 and 128, so 191.5, and (191.5 - 128) / 255 ×
  // 2.2 is about 0.55.
  const map = { width: 2, height: 2, data: [0, 255, 0, 128].flatMap(grey => [grey, 0, 0, 255]) };
  const at = (x: number, z: number) => Number(heightOn(map, x, z).toFixed(2));
  expect([at(-200, -200), at(200, -200), at(200, 200), at(200, 0), at(900, -900)]).toEqual([
    -1.1, 1.1, 0, 0.55, 1.1,
  ]);
});

test('clusters keep their ring and their distance, and clear the saved buildings', () => {
  // No loners, because they ignore minDist and could break the check on the gaps.
  const plan = {
    clusters: 30,
    perCluster: 8,
    minDist: 3,
    excludeRadius: 20,
    maxRadius: 50,
    clusterRadius: 9,
    loners: 0,
  };
  const spots = fibonacciClusters(plan, seededRandom(2));
  const reaches = spots.map(spot => Math.hypot(spot.x, spot.z));
  const gaps = spots.flatMap((spot, i) => spots.slice(0, i).map(other => distance(spot, other)));
  // Without a least count, an empty result would pass the next check, as Math.min of nothing is
  // Infinity.
  expect(spots.length).toBeGreaterThan(80);
  expect([Math.min(...reaches) >= 20, Math.max(...reaches) <= 50, Math.min(...gaps) >= 3]).toEqual([
    true,
    true,
    true,
  ]);
  // The clear radius equals minDist, so just the two spots used as buildings drop out.
  expect(_filterAroundSavedBuildings(spots, spots.slice(0, 2), 3)).toEqual(spots.slice(2));
});

test.each([
  [3, 5.5, false],
  [5, 5, false],
  [8.9, 8.9, false],
  [9, 9, true],
])('%f from a footprint of 5, a walker stands at %f; a building may: %s', (x, pushed, free) => {
  const footprints = [{ name: 'farm', x: 0, z: 0, r: 5 }];
  const point = { x, z: 0 };
  // Asked before the walker is pushed, since avoidBuildings changes the point itself.
  expect(_checkGhostValid(footprints, point)).toBe(free);
  avoidBuildings(footprints, point);
  expect(point.x).toBeCloseTo(pushed);
});
