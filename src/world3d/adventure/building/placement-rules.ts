import { overlaps } from '../../engine/footprint';
import { SOLIDS } from '../../engine/solid-circles';
import { terrainH } from '../../engine/terrain-height';
import {
  _polyDist,
  BSCALE,
  groundDistance,
  groundSize,
  riverDist,
  SEA_Y,
  TRIB_PTS,
  type WorldPoint,
} from '../../engine/world-layout';
import { DEPOSITS, type Deposit, gatherNodes } from '../adventure-state';
import { builtGround, footprintOf, landmarks, standsDry } from './footprints';
import type { PlacementDefinition } from './placement-definition';

const DEPOSIT_PULL = 3.6;

/** Where the building would stand, and why it may not. */
export interface PlacementCheck extends WorldPoint {
  ok: boolean;
  reason: string;
}

export const scaleOf = (def: PlacementDefinition): number => (def.glb ? BSCALE : 1);

/** Why a footprint of this size cannot stand there, in the player's words; empty when it can. */
export function placeBlock(x: number, z: number, foot: number): string {
  const within = (point: WorldPoint, reach: number) => groundDistance(point, { x, z }) < reach;
  const bank = foot * 0.35 + 1;
  if (Math.hypot(x, z) > groundSize / 2 - 8) return 'Outside the world';
  if (terrainH(x, z) < SEA_Y + 1) return '🌊 Can’t build on the water';
  if (riverDist(x, z) < bank) return '🌊 Too close to the river';
  if (_polyDist(TRIB_PTS, x, z) < bank) return '💧 Too close to the stream';
  if (SOLIDS.some(solid => !solid._b && within(solid, solid.r + foot * 0.25)))
    return '⛔ Something’s already here';
  if (SOLIDS.some(solid => solid._b && within(solid, solid.r * 0.8 + foot * 0.28)))
    return '🏠 A building is already here';
  if (gatherNodes.some(node => !node.choppedDown && within(node.g.position, foot * 0.35 + 0.6))) {
    return '🌲 A resource tree/bush is here — gather it first';
  }
  return '';
}

function freeDepositNear(kind: string, spot: WorldPoint): Deposit | undefined {
  return DEPOSITS.filter(deposit => deposit.kind === kind && !deposit.occupied)
    .filter(deposit => groundDistance(deposit, spot) < DEPOSIT_PULL)
    .sort((a, b) => groundDistance(a, spot) - groundDistance(b, spot))[0];
}

/** A house covers far more than its site's circle, and must neither swallow anything nor hang over the river. */
function groundBlock(def: PlacementDefinition, site: WorldPoint, turnRad: number): string {
  const ground = def.glb ? footprintOf(site, def.foot, turnRad) : { ...site, reach: 0 };
  if (overlaps(ground, builtGround())) return '🏠 A building is already here';
  if (!def.glb) return '';
  if (overlaps(ground, landmarks())) return '⛔ Something’s already here';
  return standsDry(ground) ? '' : '🌊 Can’t build on the water';
}

/** Why it cannot stand exactly there; empty when it can. */
export const siteBlock = (def: PlacementDefinition, site: WorldPoint, turnRad = 0): string =>
  placeBlock(site.x, site.z, def.foot * scaleOf(def)) || groundBlock(def, site, turnRad);

/** A mine is drawn onto the free deposit next to the spot. */
export function advCanPlace(
  def: PlacementDefinition,
  spot: WorldPoint,
  turnRad = 0,
): PlacementCheck {
  const site = def.deposit ? freeDepositNear(def.deposit, spot) : spot;
  const { x, z } = site ?? spot;
  const reason = site ? siteBlock(def, site, turnRad) : `⛏ Move onto a ${def.deposit} deposit`;
  return { ok: !reason, reason, x, z };
}
