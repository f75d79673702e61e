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

test('from any dry spot the waypoints lead to any other without a step down the bank', () => {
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

/** The middles of all tiles so near to the bridge. */
function tilesRoundBridge(reach: number): WorldPoint[] {
  const steps = Array.from({ length: 2 * Math.ceil(reach / TILE) + 1 }, (_, i) => i * TILE - reach);
  return steps
    .flatMap(dx => steps.map(dz => ({ x: snap(BRIDGE.x + dx), z: snap(BRIDGE.z + dz) })))
    .filter(tile => groundDistance(tile, BRIDGE) < reach);
}

test.each([
  ['the grass', 0.06, ({ x, z }: WorldPoint) => walkTo(x, z)],
  [
    'a bush',
    GATHER_REACH,
    ({ x, z }: WorldPoint) =>
      sendToGather({ g: new Group().translateX(x).translateZ(z) } as GatherNode),
  ],
])('from anywhere on the deck a tap on %s of either bank leads there', (_, reach, tap) => {
  const hero = new Group();
  Object.assign(player, { hero });
  const tiles = tilesRoundBridge(14);
  const onDeck = ({ x, z }: WorldPoint) => inBridgeCircle(x, z);
  const stranded = tiles.filter(onDeck).flatMap(start =>
    tiles
      .filter(tile => !onDeck(tile) && terrainH(tile.x, tile.z) === 0)
      .flatMap(goal => {
        hero.position.set(start.x, 0, start.z);
        tap(goal);
        for (let frame = 0; frame < 900 && player.moving; frame++) {
          stepHero(1 / 60);
          tickGatherWalk(hero.position);
        }
        return groundDistance(hero.position, goal) <= reach ? [] : { start, goal };
      }),
  );
  expect(stranded).toEqual([]);
});
