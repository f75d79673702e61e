/*
 * Puts mining spots on the map and tells how much ground each kind needs. A spot is reserved
 * first, then built as a group with rocks, shadow and ring, and at last entered in the shared
 * DEPOSITS list. The returned record is the same object as the one in the list, so a change to it
 * is seen by whoever reads the list.
 */
import { groundFit } from '../../engine/assets/ground-fit';
import { loadProto } from '../../engine/assets/model-loading';
import type { Footprint } from '../../engine/footprint';
import { makeSharedRing } from '../../engine/ground-ring';
import { addShadow } from '../../engine/land/decals';
import { _reserve } from '../../engine/occupancy';
import { castShadows } from '../../engine/scene-graph';
import { snapToGround } from '../../engine/terrain-height';
import { scene } from '../../engine/view-state';
import type { WorldPoint } from '../../engine/world-layout';
import { DEPOSITS, type Deposit, type DepositKind } from '../adventure-state';
import { footprintOf } from '../building/footprints';
import { regToDef } from '../building/placement-definition';
import { makeSiteGroup } from './gather-nodes';
import { makeDepositRocks } from './node-meshes';

const RING_COLOURS = { stone: 0xd6d8db, aether: 0x6fe0ff, gold: 0xffd23d };

const ROCKS_REACH = 2.4;

/** What a deposit must have to itself. Gold is of use only as long as a mine can stand on it. */
export const groundOfDeposit =
  (kind: DepositKind) =>
  (spot: WorldPoint): Footprint =>
    kind === 'gold'
      ? footprintOf(spot, regToDef('gold_mine').foot)
      : { x: spot.x, z: spot.z, reach: ROCKS_REACH };

/** A spot for a mine. Answers null where the ground is taken. */
export function makeDeposit(kind: DepositKind, x: number, z: number): Deposit | null {
  // Asked before anything is built, so that a refused spot leaves nothing behind in the scene or
  // the list.
  if (!_reserve(x, z, 3)) return null;
  const g = makeSiteGroup(x, z);
  // Both callbacks do no more than add to g, which works the same before and after the group has
  // joined the scene.
  loadProto(
    `${kind}_deposit.glb`,
    model => g.add(groundFit(castShadows(model), 2.4, 2.4)),
    () => g.add(makeDepositRocks(kind)),
  );
  const color = RING_COLOURS[kind];
  const ring = makeSharedRing({ inner: 1.35, outer: 1.7, color, opacity: 0.42, lift: 0.05 });
  addShadow(g, 1);
  // Adding the ring gives back the group itself, so the scene receives the group with the ring in
  // it.
  scene.add(g.add(ring));
  snapToGround(g, true);
  const deposit = { kind, x, z, occupied: false, g, ring };
  DEPOSITS.push(deposit);
  return deposit;
}
