import type { Vector3 } from 'three';
import { removeTreesAt } from '../../engine/land/forests';
import { _free, _reserveForce } from '../../engine/occupancy';
import { farFromSolids } from '../../engine/solid-circles';
import { terrainH } from '../../engine/terrain-height';
import type { WorldPoint } from '../../engine/world-layout';
import { DEPOSITS, gatherNodes } from '../adventure-state';
import { builtGround, covers, type Footprint, nearestSpot } from '../building/footprints';
import { NODE_CLEARING, NODE_ROOM } from './gather-nodes';
import { isDry } from './region-resources';
import { onVillageBank } from './river-crossing';

const DEPOSIT_ROOM = 2.4;

/** Rather to the building's front than to behind its roof. Where no ground is free, it stays. */
function transplant(place: Vector3, room: number, ground: Footprint): void {
  const built = [ground, ...builtGround()];
  const suits = (spot: WorldPoint) =>
    !built.some(each => covers(each, spot, room)) &&
    onVillageBank(spot) === onVillageBank(place) &&
    isDry(spot.x, spot.z) &&
    farFromSolids(spot.x, spot.z) &&
    _free(spot.x, spot.z, room);
  const from = { x: place.x + ground.reach / 2, z: place.z + ground.reach / 2 };
  const { x, z } = nearestSpot(from, suits) ?? place;
  place.set(x, terrainH(x, z), z);
  _reserveForce(x, z, room);
  removeTreesAt(x, z, NODE_CLEARING);
}

/** Firs, stumps and bushes leave a new building's ground. */
export function makeRoomFor(ground: Footprint): void {
  for (const { g, isMine } of gatherNodes) {
    if (!isMine && covers(ground, g.position, 1)) transplant(g.position, NODE_ROOM.wood, ground);
  }
}

export function moveDepositsFrom(ground: Footprint): void {
  for (const deposit of DEPOSITS) {
    if (deposit.occupied || !covers(ground, deposit, DEPOSIT_ROOM)) continue;
    const { position } = deposit.g;
    transplant(position, DEPOSIT_ROOM, ground);
    Object.assign(deposit, { x: position.x, z: position.z });
  }
}
