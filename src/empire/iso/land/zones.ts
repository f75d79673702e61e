import { tileKey } from '../city';
import { GRID, VIS_MAX, VIS_MIN } from '../projection';
import { _fbm } from './noise';

/** `grid` and `edge` can carry buildings. */
export type Zone = 'grid' | 'edge' | 'forest' | 'beach' | 'ocean';

/** Values of `_bayDist` at which the sea, the sand and the coastal grass end. */
export const SEA = 0.6;
export const SAND = 0.7;
export const COAST = 0.82;
/** How fast the coasts part on the way to the open sea. */
const OPENING = 1.1;

/**
 * Distance from the middle of the bay in the south-east, with a wavering coast. Beyond the
 * map the bay opens into the sea.
 */
export function _bayDist(gx: number, gy: number): number {
  const [dx, dy] = [gx - (GRID + 4), gy - (GRID + 4)];
  const seaward = (dx + dy) / Math.SQRT2;
  const distance =
    seaward > 0
      ? Math.max(0, Math.abs(dx - dy) / Math.SQRT2 - OPENING * seaward)
      : Math.hypot(dx, dy);
  return distance / (0.48 * GRID) + (_fbm(0.09 * gx + 2.1, 0.09 * gy + 5.3, 3) - 0.5) * 0.25;
}

/** Tiles from the rim of the map, with a wavering border. */
export function _edgeDist(gx: number, gy: number): number {
  const distance = Math.min(gy - VIS_MIN, VIS_MAX - 1 - gy, gx - VIS_MIN, VIS_MAX - 1 - gx);
  return distance + (_fbm(0.12 * gx + 7, 0.12 * gy + 3, 3) - 0.5) * 3;
}

const known = new Map<number, Zone>();

export function _borderZone(gx: number, gy: number): Zone {
  const key = tileKey(gx, gy);
  let zone = known.get(key);
  if (!zone) {
    zone = classify(gx, gy);
    known.set(key, zone);
  }
  return zone;
}

function classify(gx: number, gy: number): Zone {
  const bay = _bayDist(gx, gy);
  if (bay < SEA) return 'ocean';
  if (bay < SAND) return 'beach';
  if (bay < COAST) return 'edge';
  const edge = _edgeDist(gx, gy);
  if (edge < 2) return 'forest';
  if (edge < 5) return 'edge';
  return gx >= 0 && gy >= 0 && gx < GRID && gy < GRID ? 'grid' : 'forest';
}
