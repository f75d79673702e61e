import { type CityEntry, iso, tileKey } from './city';
import { _borderZone } from './land/zones';
import { FLOOR_H, GRID } from './projection';

const tilesOf = (gx: number, gy: number, w = 1, h = 1): [gx: number, gy: number][] =>
  Array.from({ length: w * h }, (_, i) => [gx + (i % w), gy + Math.floor(i / w)]);

export function _markOccupied(gx: number, gy: number, w?: number, h?: number): void {
  for (const tile of tilesOf(gx, gy, w, h)) iso._gridOccupied.add(tileKey(...tile));
}

export function _unmarkOccupied(gx: number, gy: number, w?: number, h?: number): void {
  for (const tile of tilesOf(gx, gy, w, h)) iso._gridOccupied.delete(tileKey(...tile));
}

/** The outermost tiles of the grid stay free. */
const isInside = (gx: number, gy: number) => gx >= 1 && gy >= 1 && gx <= GRID - 2 && gy <= GRID - 2;

/** Walls may stand on sand and in water, buildings may not. */
export const _wallCellOK = (gx: number, gy: number): boolean =>
  isInside(gx, gy) && !iso._gridOccupied.has(tileKey(gx, gy));

export function isFreeForBuilding(gx: number, gy: number): boolean {
  const zone = _borderZone(gx, gy);
  return (
    _wallCellOK(gx, gy) &&
    (zone === 'grid' || zone === 'edge') &&
    !iso._wallSet.has(tileKey(gx, gy))
  );
}

export const _canPlace = (gx: number, gy: number, w?: number, h?: number): boolean =>
  tilesOf(gx, gy, w, h).every(tile => isFreeForBuilding(...tile));

/** Footprint tiles of a ghost, each with whether it could be built on. */
export const footprintTiles = (gx: number, gy: number, w?: number, h?: number) =>
  tilesOf(gx, gy, w, h).map(([x, y]) => ({ gx: x, gy: y, free: isFreeForBuilding(x, y) }));

/** Height of a building's body in logical pixels: a storey more for each level. */
export const bodyHeight = ({ def, level }: CityEntry): number =>
  FLOOR_H * (def.floors + level - 1) * iso._cam.zoom;
