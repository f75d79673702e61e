/*
 * Runs the worker's errand with no scene or figures, on the engine's real terrain and bridge. Each
 * test builds a workplace of plain nodes with a drop-off at (0, 12), then steps the errand until
 * it has news other than walking. The first test covers the choice of node and the way over the
 * river, the second the two waits at the drop-off and the haste that follows.
 */
import { expect, test } from 'vitest';
import { inWater, terrainH, tooSteep } from '../../engine/terrain-height';
import { inBridgeCircle } from '../../engine/world-layout';
import {
  type Errand,
  handInPack,
  newErrand,
  stepErrand,
  type WorkNode,
  type Workplace,
} from './worker-rules';

const node = (kind: WorkNode['kind'], x: number, z: number): WorkNode => ({
  kind,
  ready: true,
  g: { position: { x, z } },
});

const placeWith = (nodes: WorkNode[], treasuryIsFull = () => false): Workplace => ({
  nodes,
  dropOff: () => ({ x: 0, z: 12 }),
  treasuryIsFull,
  heightAt: terrainH,
  inWater,
  tooSteep,
});

/** Works until there is something to tell, for five minutes at most. */
function workOn(worker: Errand, place: Workplace, eachStep = () => {}) {
  for (let step = 0; step < 6000; step++) {
    const news = stepErrand(worker, 0.05, place);
    // Runs before the news is judged, so the step that ends the work is sampled too.
    eachStep();
    if (news && news !== 'walking') return news;
  }
  return 'stuck';
}

test.each([
  [4, -20],
  [-12, -14],
  [20, -18],
  [-45, 2],
  [49, -29],
])('a worker passes a tree for the mine at %i, %i, and crosses the river dry both ways', (x, z) => {
  const worker = newErrand(-3, 12);
  const mine = node('gold', x, z);
  const seen = { bridge: false, water: false };
  const news = workOn(worker, placeWith([node('wood', -3, 14), mine]), () => {
    seen.bridge ||= inBridgeCircle(worker.x, worker.z);
    seen.water ||= inWater(worker.x, worker.z);
  });

  // A worker arrives only with a full pack, so the samples cover the way out and the way back.
  expect({ news, ...seen }).toEqual({ news: 'arrived', bridge: true, water: false });
  expect(worker.node).toBe(mine);
});

test('a pack waits for room in the treasury and then for an answer; the haste after it wears off', () => {
  let full = true;
  const worker = newErrand(-3, 12);
  const place = placeWith([node('wood', -3, 18)], () => full);

  expect(workOn(worker, place)).toBe('blocked');
  expect(workOn(worker, place)).toBe('stuck');
  full = false;
  expect(workOn(worker, place)).toBe('unblocked');
  expect(workOn(worker, place)).toBe('stuck');

  expect(handInPack(worker)).toBe(5);
  expect(worker.speed).toBeCloseTo(1.955);
  expect(workOn(worker, place)).toBe('arrived');
  // One step of 12 s uses up whatever is left of the burst, and the speed is reset even though he
  // is waiting for an answer.
  stepErrand(worker, 12, place);
  expect(worker.speed).toBe(1.15);
});
