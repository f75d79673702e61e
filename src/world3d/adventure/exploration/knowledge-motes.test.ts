/*
 * Feeds Math.random chosen numbers so that the first spot drawn is the hero's start, and expects
 * the crystal to lie elsewhere.
 */
import { expect, test, vi } from 'vitest';
import { groundDistance, SPAWN } from '../../engine/world-layout';
import { motes, seedMotes } from './knowledge-motes';

test('no crystal lies where a new hero starts', () => {
  // The start's angle and distance are worked back into the two random numbers that lead to it.
  // Later draws get 0.6, which gives the second spot.
  const turn = Math.atan2(SPAWN.z, SPAWN.x) / (2 * Math.PI);
  const way = (Math.hypot(SPAWN.x, SPAWN.z) - 7) / 72;
  const random = vi.spyOn(Math, 'random').mockReturnValue(0.6);
  random.mockReturnValueOnce(turn).mockReturnValueOnce(way);
  seedMotes();
  expect(groundDistance(motes[0]!.g.position, SPAWN)).toBeGreaterThan(3);
});
