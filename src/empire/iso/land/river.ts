/*
 * Turns two hand-set courses into river tiles once, when the module loads, and answers whether a
 * tile is river, bridge or rock. The tile list serves those who walk the river, and the set built
 * from it serves lookups by key.
 */
import { tileKey } from '../city';
import { GRID } from '../projection';

type Spot = readonly [x: number, y: number];

export const MAIN_COURSE: readonly Spot[] = [
  [2, 55],
  [12, 58],
  [22, 54],
  [35, 56],
  [45, 55],
  [55, 58],
  [65, 54],
  [78, 56],
  [88, 55],
];
/**
 * Starts at row 57, right below the main course, which fills rows 55 and 56 in column 45.
 */
export const BRANCH_COURSE: readonly Spot[] = [
  [45, 57],
  [47, 64],
  [50, 72],
  [52, 82],
];

/** Tiles along a course; the width grows southwards only. */
export function _buildRiver(points: readonly Spot[], width: number): { x: number; y: number }[] {
  const tiles = [];
  for (let i = 0; i + 1 < points.length; i++) {
    const [x0, y0] = points[i]!;
    const [x1, y1] = points[i + 1]!;
    // Steps follow the longer axis, so neither coordinate moves by more than one tile at a time
    // and the course has no gaps. From 2, 55 to 12, 58 there are ten steps; the fifth lands on 7,
    // 57.
    const steps = Math.max(Math.abs(x1 - x0), Math.abs(y1 - y0));
    for (let step = 0; step <= steps; step++) {
      const share = steps === 0 ? 0 : step / steps;
      const x = Math.round(x0 + (x1 - x0) * share);
      const y = Math.round(y0 + (y1 - y0) * share);
      for (let row = 0; row < width; row++) tiles.push({ x, y: y + row });
    }
  }
  return tiles;
}

/**
 * Holds some tiles twice, for instance where two stretches share a corner; walkers who need each
 * tile once must filter.
 */
export const RIVER_TILES = [..._buildRiver(MAIN_COURSE, 2), ..._buildRiver(BRANCH_COURSE, 2)];
export const RIVER_SET = new Set(RIVER_TILES.map(({ x, y }) => tileKey(x, y)));
export const isRiver = (gx: number, gy: number): boolean => RIVER_SET.has(tileKey(gx, gy));

/** Two columns of planks across the water, from shore to shore. */
export const BRIDGE_TILES = [43, 44].flatMap(gx => [54, 55, 56, 57].map(gy => ({ gx, gy })));
export const BRIDGE_SET = new Set(BRIDGE_TILES.map(({ gx, gy }) => tileKey(gx, gy)));

/** The rocky north-east corner. */
export const _inCave = (gx: number, gy: number): boolean => gx >= GRID - 26 && gy <= 20;
