import { iso, type Tile, tileKey } from '../city';

const LONGEST_STEP = 400;

/** Rebuilds the lookup; of two walls on one tile the later one counts. */
export function _applyWalls(): void {
  iso._wallSet = new Map(iso._walls.map(wall => [tileKey(wall.gx, wall.gy), wall]));
}

/**
 * The tiles after `from` up to `to`, first along one axis, then along the other:
 * a fast finger leaves no gap in the run.
 */
export function _lineCells(from: Tile, to: Tile): Tile[] {
  const cells: Tile[] = [];
  let { gx, gy } = from;
  while ((gx !== to.gx || gy !== to.gy) && cells.length < LONGEST_STEP) {
    if (gx !== to.gx) gx += Math.sign(to.gx - gx);
    else gy += Math.sign(to.gy - gy);
    cells.push({ gx, gy });
  }
  return cells;
}

/** Which neighbours carry a wall: 1 for the tile above (gy - 1), then clockwise 2, 4 and 8. */
export const _wallMask = (gx: number, gy: number): number => neighbourMask(iso._wallSet, gx, gy);

export const neighbourMask = (tiles: Map<number, unknown>, gx: number, gy: number): number =>
  (tiles.has(tileKey(gx, gy - 1)) ? 1 : 0) +
  (tiles.has(tileKey(gx + 1, gy)) ? 2 : 0) +
  (tiles.has(tileKey(gx, gy + 1)) ? 4 : 0) +
  (tiles.has(tileKey(gx - 1, gy)) ? 8 : 0);
