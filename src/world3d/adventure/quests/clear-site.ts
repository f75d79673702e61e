import { covers, type Footprint, nearestSpot, overlaps } from '../../engine/footprint';
import { inWater, terrainH } from '../../engine/terrain-height';
import { player, walkTo } from '../../engine/view-state';
import { groundSize, SEA_Y, snap, type WorldPoint } from '../../engine/world-layout';
import { builtGround, footprintOf, whatStands } from '../building/footprints';
import { onVillageBank } from '../gathering/river-crossing';

const ACROSS = [-1, -0.5, 0, 0.5, 1];

const isOnLand = ({ x, z, reach }: Footprint) =>
  Math.hypot(x, z) + reach < groundSize / 2 &&
  ACROSS.every(dx => ACROSS.every(dz => terrainH(x + dx * reach, z + dz * reach) >= SEA_Y + 1));

/** The tile nearest to a tap, on the same bank, where the whole building stands dry and touches nothing. */
export function clearSiteNear(tap: WorldPoint, foot: number): WorldPoint {
  const tile = { x: snap(tap.x), z: snap(tap.z) };
  const taken = whatStands();
  const isClear = (site: WorldPoint) => {
    const ground = footprintOf(site, foot);
    return (
      onVillageBank(site) === onVillageBank(tap) && !overlaps(ground, taken) && isOnLand(ground)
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
