import { SOLIDS } from '../../engine/solid-circles';
import { inWater, terrainH } from '../../engine/terrain-height';
import { player, walkTo } from '../../engine/view-state';
import {
  BRIDGE,
  groundSize,
  SEA_Y,
  snap,
  WORLD_GATES,
  type WorldPoint,
} from '../../engine/world-layout';
import { adventure } from '../adventure-state';
import {
  builtGround,
  covers,
  type Footprint,
  footprintOf,
  nearestSpot,
} from '../building/footprints';
import { onVillageBank } from '../gathering/river-crossing';

const ACROSS = [-1, -0.5, 0, 0.5, 1];
const ELDER_REACH = 1;
/** With the way up to either end. */
const BRIDGE_REACH = 5.5;
const GATE_REACH = 3.4;

const isOnLand = ({ x, z, reach }: Footprint) =>
  Math.hypot(x, z) + reach < groundSize / 2 &&
  ACROSS.every(dx => ACROSS.every(dz => terrainH(x + dx * reach, z + dz * reach) >= SEA_Y + 1));

/** Firs, bushes and deposits are not among them: they make room. */
const obstacles = (): Footprint[] => [
  ...builtGround(),
  { x: BRIDGE.x, z: BRIDGE.z, reach: BRIDGE_REACH },
  ...WORLD_GATES.map(({ pass: [x, z] }) => ({ x, z, reach: GATE_REACH })),
  ...SOLIDS.filter(solid => !solid._b).map(({ x, z, r }) => ({ x, z, reach: r })),
  ...(adventure.guide ? [{ ...adventure.guide.position, reach: ELDER_REACH }] : []),
];

/** The tile nearest to a tap, on the same bank, where the whole building stands dry and touches nothing. */
export function clearSiteNear(tap: WorldPoint, foot: number): WorldPoint {
  const tile = { x: snap(tap.x), z: snap(tap.z) };
  const taken = obstacles();
  const isClear = (site: WorldPoint) => {
    const ground = footprintOf(site, foot);
    return (
      onVillageBank(site) === onVillageBank(tap) &&
      !taken.some(thing => covers(ground, thing, thing.reach)) &&
      isOnLand(ground)
    );
  };
  return nearestSpot(tile, isClear) ?? tile;
}

/** The hero walks off the site, or the house would rise round him. */
export function stepAside(site: WorldPoint, foot: number): void {
  const ground = footprintOf(site, foot);
  const hero = player.hero?.position;
  if (!hero || !covers(ground, hero)) return;
  const built = [ground, ...builtGround()];
  const isOpen = (spot: WorldPoint) =>
    !inWater(spot.x, spot.z) && !built.some(each => covers(each, spot));
  const aside = nearestSpot(hero, isOpen);
  if (aside) walkTo(aside.x, aside.z);
}
