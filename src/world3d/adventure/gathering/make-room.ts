/*
 * Clears a new building's ground by moving what grows or lies there to the nearest spot that suits
 * it. Gather nodes and deposits differ in the test for being in the way and in the ground they
 * need, but share one search and one move. Each move ends by reserving the new ground and felling
 * the trees on it, before the next thing is looked at.
 */
import type { Vector3 } from 'three';
import { covers, type Footprint, nearestSpot, overlaps } from '../../engine/footprint';
import { removeTreesAt } from '../../engine/land/forests';
import { _free, _reserveForce } from '../../engine/occupancy';
import { terrainH } from '../../engine/terrain-height';
import type { WorldPoint } from '../../engine/world-layout';
import { DEPOSITS, gatherNodes } from '../adventure-state';
import { hasRoom, whatStands } from '../building/footprints';
import { groundOfDeposit } from './deposits';
import { NODE_CLEARING, NODE_ROOM } from './gather-nodes';
import { isDry } from './region-resources';
import { onVillageBank } from './river-crossing';

type GroundAt = (spot: WorldPoint) => Footprint;

const groundOfNode: GroundAt = spot => ({ x: spot.x, z: spot.z, reach: NODE_ROOM.wood });

/** Rather to the building's front than to behind its roof. Where no ground is free, it stays. */
function transplant(place: Vector3, groundAt: GroundAt, building: Footprint): void {
  const taken = [building, ...whatStands()];
  const { reach } = groundAt(place);
  const suits = (spot: WorldPoint) =>
    hasRoom(groundAt(spot), taken) &&
    onVillageBank(spot) === onVillageBank(place) &&
    isDry(spot.x, spot.z) &&
    _free(spot.x, spot.z, reach);
  // The search starts half the building's reach along +x and +z: a thing at (10, 10) and a reach
  // of 4 give (12, 12).
  const from = { x: place.x + building.reach / 2, z: place.z + building.reach / 2 };
  const { x, z } = nearestSpot(from, suits) ?? place;
  place.set(x, terrainH(x, z), z);
  _reserveForce(x, z, reach);
  removeTreesAt(x, z, NODE_CLEARING);
}

/** Firs, stumps, bushes and free deposits leave a new building's ground. */
export function makeRoomFor(building: Footprint): void {
  for (const { g, isMine } of gatherNodes) {
    if (!isMine && covers(building, g.position, 1)) transplant(g.position, groundOfNode, building);
  }
  for (const deposit of DEPOSITS) {
    const groundAt = groundOfDeposit(deposit.kind);
    if (deposit.occupied || !overlaps(building, [groundAt(deposit)])) continue;
    const { position } = deposit.g;
    transplant(position, groundAt, building);
    // The move changes only the mesh's position, while the overlap test above reads the deposit's
    // own x and z, so the two must be brought into line.
    Object.assign(deposit, { x: position.x, z: position.z });
  }
}
