import { removeTreesAt } from '../../engine/land/forests';
import { _free, _reserveForce } from '../../engine/occupancy';
import { farFromSolids } from '../../engine/solid-circles';
import { terrainH } from '../../engine/terrain-height';
import type { WorldPoint } from '../../engine/world-layout';
import { type GatherNode, gatherNodes } from '../adventure-state';
import { builtGround, covers, type Footprint, nearestSpot } from '../building/footprints';
import { NODE_CLEARING, NODE_ROOM } from './gather-nodes';
import { isDry } from './region-resources';
import { onVillageBank } from './river-crossing';

const ROOM = NODE_ROOM.wood;

function transplant({ g }: GatherNode, built: Footprint[], towardsCamera: number): void {
  const suits = (spot: WorldPoint) =>
    !built.some(ground => covers(ground, spot, ROOM)) &&
    onVillageBank(spot) === onVillageBank(g.position) &&
    isDry(spot.x, spot.z) &&
    farFromSolids(spot.x, spot.z) &&
    _free(spot.x, spot.z, ROOM);
  const from = { x: g.position.x + towardsCamera, z: g.position.z + towardsCamera };
  const { x, z } = nearestSpot(from, suits) ?? g.position;
  g.position.set(x, terrainH(x, z), z);
  _reserveForce(x, z, ROOM);
  removeTreesAt(x, z, NODE_CLEARING);
}

/** Firs, stumps and bushes leave a new building's ground, rather to its front than to behind its roof. */
export function makeRoomFor(ground: Footprint): void {
  const buried = gatherNodes.filter(node => !node.isMine && covers(ground, node.g.position, 1));
  for (const node of buried) transplant(node, [ground, ...builtGround()], ground.reach / 2);
}
