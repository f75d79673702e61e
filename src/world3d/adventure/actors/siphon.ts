import type { PlacedBuilding } from '../building/kingdom';
import { incomeAtLevel } from '../building/prices';

const SIPHON_FACTOR = 0.8;

/** What an anomaly heads for: a building, or for a test driver a bare point. */
export type SiphonTarget = Pick<PlacedBuilding, 'x' | 'z' | 'productionRate' | 'siphoned'> &
  Partial<Pick<PlacedBuilding, 'id' | 'def' | 'level'>>;

export function siphon(target: SiphonTarget): void {
  target.siphoned = true;
  target.productionRate = Math.round(target.productionRate * SIPHON_FACTOR);
}

export function liftSiphon(target: SiphonTarget): void {
  const { def, level = 1, siphoned } = target;
  target.siphoned = false;
  // An upgrade during the siphon has brought the whole income back already.
  if (!siphoned || (def && target.productionRate === incomeAtLevel({ def, level }))) return;
  target.productionRate = Math.round(target.productionRate / SIPHON_FACTOR);
}
