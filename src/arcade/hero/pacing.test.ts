/*
 * Paces a hero of height 2 through 900 frames of a thirtieth of a second; his ends must lie at
 * exactly 0.85 × 2 = 1.7 to each side.
 */
import { expect, test } from 'vitest';
import { pace, startPacing } from './pacing';

test('the hero keeps to his way, and walks only where he is looking', () => {
  const walk = startPacing(2);
  const places = [0];
  for (let frame = 0; frame < 900; frame++) {
    const before = walk.paceX;
    pace(walk, 1 / 30);
    const way = Math.sign(walk.paceX - before);
    if (way) expect(Math.sin(walk.faceYaw) * way).toBeGreaterThan(0.95);
    places.push(walk.paceX);
  }
  expect([Math.min(...places), Math.max(...places)]).toEqual([-1.7, 1.7]);
});
