// @vitest-environment happy-dom
import { Group } from 'three';
import { beforeAll, expect, test } from 'vitest';
import { seededRandom } from '../../../shared/random';
import { stepHero } from '../../engine/hero/hero-movement';
import { chooseMode } from '../../engine/mode';
import { terrainH, tooSteep } from '../../engine/terrain-height';
import { player, walkTo } from '../../engine/view-state';
import {
  BRIDGE,
  groundDistance,
  inBridgeCircle,
  riverDist,
  snap,
  TILE,
  type WorldPoint,
} from '../../engine/world-layout';
import type { GatherNode } from '../adventure-state';
import { GATHER_REACH, sendToGather, tickGatherWalk } from './gather-walk';
import { nextWaypoint } from './river-crossing';
import { scatter } from './scatter-samplers';

beforeAll(() => chooseMode('?mode=adventure', false));

// Each of 24 spots is tried with each as its goal, 576 walks in all. A walk that fails is returned
// with the place where it ended, so a failure shows where the way breaks.
test('from any dry spot the waypoints lead to any other without a step down the bank', () => {
  const suits = (x: number, z: number) => riverDist(x, z) > 3.6;
  const plan = { centre: [4, 0], count: 24, radius: 40, spacing: 8, triesEach: 80, suits } as const;
  const spots = scatter(plan, seededRandom(3)).map(([x, z]) => ({ x, z }));
  // The sampler may come back with fewer spots, and the test would then quietly cover less.
  expect(spots).toHaveLength(24);
  const stuck = spots.flatMap(start =>
    spots.flatMap(goal => {
      let at = start;
      for (let steps = 0; steps < 600 && groundDistance(at, goal) > 0.5; steps++) {
        const to = nextWaypoint(at, goal);
        // The share makes each step 0.25 long: with the waypoint 5 away it is 0.05. So 600 steps
        // allow a way of 150.
        const share = 0.25 / groundDistance(at, to);
        const next = { x: at.x + (to.x - at.x) * share, z: at.z + (to.z - at.z) * share };
        // Stopping here leaves `at` short of the goal, which is what marks the pair as stuck.
        if (tooSteep(at.x, at.z, next.x, next.z)) break;
        at = next;
      }
      return groundDistance(at, goal) <= 0.5 ? [] : { start, goal, at };
    }),
  );
  expect(stuck).toEqual([]);
});

const isOnDeck = ({ x, z }: WorldPoint) => inBridgeCircle(x, z);
const isDry = ({ x, z }: WorldPoint) => terrainH(x, z) === 0;

/** The middles of all tiles round the bridge, on its deck or on land. */
function tilesRoundBridge(onDeck: boolean): WorldPoint[] {
  // Offsets of -7 to 7 tiles both ways give 225 tiles before the filter.
  const steps = Array.from({ length: 15 }, (_, i) => (i - 7) * TILE);
  return steps
    .flatMap(dx => steps.map(dz => ({ x: snap(BRIDGE.x + dx), z: snap(BRIDGE.z + dz) })))
    .filter(tile => isOnDeck(tile) === onDeck && isDry(tile));
}

const walk = ({ x, z }: WorldPoint) => walkTo(x, z);
/**
 * The cast hides that this node has nothing but a position, so the gather walk must not need more
 * of it.
 */
const gather = ({ x, z }: WorldPoint) =>
  sendToGather({ g: new Group().translateX(x).translateZ(z) } as GatherNode);

// The last column is how near counts as there: a walk must end almost on the goal, while gathering
// may stop within its reach.
test.each([
  ['the deck a tap on the grass', true, walk, 0.06],
  ['the deck a tap on a bush', true, gather, GATHER_REACH],
  ['either bank a tap on the deck', false, walk, 0.06],
])('from anywhere on %s leads there', (_, fromDeck, tap, reach) => {
  const hero = new Group();
  Object.assign(player, { hero });
  const stranded = tilesRoundBridge(fromDeck).flatMap(start =>
    tilesRoundBridge(!fromDeck).filter(goal => {
      hero.position.set(start.x, 0, start.z);
      tap(goal);
      // At 60 frames a second, 900 frames are 15 seconds; a hero who stops early ends the loop and
      // is judged where he stands.
      for (let frame = 0; frame < 900 && player.moving; frame++) {
        stepHero(1 / 60);
        tickGatherWalk(hero.position);
      }
      return groundDistance(hero.position, goal) > reach;
    }),
  );
  expect(stranded).toEqual([]);
});
