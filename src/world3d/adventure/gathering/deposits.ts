import { groundFit } from '../../engine/assets/ground-fit';
import { loadProto } from '../../engine/assets/model-loading';
import { makeSharedRing } from '../../engine/ground-ring';
import { addShadow } from '../../engine/land/decals';
import { _reserve } from '../../engine/occupancy';
import { castShadows } from '../../engine/scene-graph';
import { snapToGround } from '../../engine/terrain-height';
import { scene } from '../../engine/view-state';
import { DEPOSITS, type Deposit, type DepositKind } from '../adventure-state';
import { makeSiteGroup } from './gather-nodes';
import { makeDepositRocks } from './node-meshes';

const RING_COLOURS = { stone: 0xd6d8db, aether: 0x6fe0ff, gold: 0xffd23d };

/** A spot for a mine. Answers null where the ground is taken. */
export function makeDeposit(kind: DepositKind, x: number, z: number): Deposit | null {
  if (!_reserve(x, z, 3)) return null;
  const g = makeSiteGroup(x, z);
  loadProto(
    `${kind}_deposit.glb`,
    model => g.add(groundFit(castShadows(model), 2.4, 2.4)),
    () => g.add(makeDepositRocks(kind)),
  );
  const color = RING_COLOURS[kind];
  const ring = makeSharedRing({ inner: 1.35, outer: 1.7, color, opacity: 0.42, lift: 0.05 });
  addShadow(g, 1);
  scene.add(g.add(ring));
  snapToGround(g, true);
  const deposit = { kind, x, z, occupied: false, g, ring };
  DEPOSITS.push(deposit);
  return deposit;
}
