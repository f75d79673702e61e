import { covers, nearestSpot } from '../../engine/footprint';
import { inWater } from '../../engine/terrain-height';
import { player, walkTo } from '../../engine/view-state';
import { groundSize, snap, type WorldPoint } from '../../engine/world-layout';
import { builtGround, footprintOf, hasRoom, whatStands } from '../building/footprints';
import { onVillageBank } from '../gathering/river-crossing';

/** The tile nearest to a tap, on the same bank, where the whole building stands dry and touches nothing. */
export function clearSiteNear(tap: WorldPoint, foot: number): WorldPoint {
  const tile = { x: snap(tap.x), z: snap(tap.z) };
  const taken = whatStands();
  const isClear = (site: WorldPoint) => {
    const ground = footprintOf(site, foot);
    return (
      Math.hypot(ground.x, ground.z) + ground.reach < groundSize / 2 &&
      onVillageBank(site) === onVillageBank(tap) &&
      hasRoom(ground, taken)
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
