import { expect, test } from 'vitest';
import { seededRandom } from '../../../shared/random';
import { chooseMode } from '../../engine/mode';
import { tooSteep } from '../../engine/terrain-height';
import { groundDistance, riverDist } from '../../engine/world-layout';
import { nextWaypoint } from './river-crossing';
import { scatter } from './scatter-samplers';

test('from any dry spot the waypoints lead to any other without a step down the bank', () => {
  chooseMode('?mode=adventure', false);
  const suits = (x: number, z: number) => riverDist(x, z) > 3.6;
  const plan = { centre: [4, 0], count: 24, radius: 40, spacing: 8, triesEach: 80, suits } as const;
  const spots = scatter(plan, seededRandom(3)).map(([x, z]) => ({ x, z }));
  expect(spots).toHaveLength(24);
  const stuck = spots.flatMap(start =>
    spots.flatMap(goal => {
      let at = start;
      for (let steps = 0; steps < 600 && groundDistance(at, goal) > 0.5; steps++) {
        const to = nextWaypoint(at, goal);
        const share = 0.25 / groundDistance(at, to);
        const next = { x: at.x + (to.x - at.x) * share, z: at.z + (to.z - at.z) * share };
        if (tooSteep(at.x, at.z, next.x, next.z)) break;
        at = next;
      }
      return groundDistance(at, goal) <= 0.5 ? [] : { start, goal, at };
    }),
  );
  expect(stuck).toEqual([]);
});
