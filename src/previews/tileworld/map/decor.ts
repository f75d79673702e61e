/*
 * Covers the island with trees, rocks and plants by walking the grid's tiles once, in order, with
 * a fixed seed. Each tile's terrain decides the chance, the kinds and the size, and a tile that
 * gets something is marked as taken in the grid itself. It has to run on a finished island,
 * because terrain and region steer the draws.
 */
import { pickOne, type Random } from '../../../shared/random';
import { fixedChance } from './fixed-chance';
import type { IsoGrid, Point, Tile } from './grid';

const TREES = ['tree1', 'tree2', 'tree3', 'tree4'] as const;
const ROCKS = ['rock1', 'rock2'] as const;
const PLANTS = ['bush1', 'bush2', 'flowers1', 'flowers2'] as const;

export const DECOR_NAMES = [...TREES, ...ROCKS, ...PLANTS];
export type DecorName = (typeof DECOR_NAMES)[number];

export interface Decor extends Point {
  name: DecorName;
  /** Width in tiles. */
  scale: number;
}

function growthOn(tile: Tile, random: Random): [kinds: readonly DecorName[], scale: number] | null {
  switch (tile.terrainType) {
    case 'forest':
      return [TREES, 1.5];
    case 'mountain':
    case 'stone':
      return random() < 0.22 ? [ROCKS, 1.1] : null;
    case 'ruins':
      return random() < 0.18 ? [ROCKS, 0.9] : null;
    case 'grass':
    case 'grass_dark':
    case 'meadow':
      // Grass that no landscape has painted also has the region meadow, the grid's default, so it
      // gets the 6% as well. Of those tiles 2.4% get a tree (0.06 × 0.4) and 3.6% a plant.
      if (random() >= (tile.region === 'meadow' ? 0.06 : 0.03)) return null;
      return random() < 0.4 ? [TREES, 1.3] : [PLANTS, 0.9];
    default:
      return null;
  }
}

/** Closes the tiles that it takes to builders and walkers. */
export function _scatterDecor(grid: IsoGrid): Decor[] {
  const random = fixedChance(1337);
  const decor: Decor[] = [];
  for (const tile of grid.tiles) {
    // Skipped tiles use up no draw, so a change to the village's extent shifts the decor on the
    // tiles after it.
    if (tile.occupiedBy || tile.region === 'village') continue;
    const growth = growthOn(tile, random);
    if (!growth) continue;
    const [kinds, scale] = growth;
    decor.push({ x: tile.x, y: tile.y, name: pickOne(kinds, random), scale });
    tile.occupiedBy = 'decor';
    // walkable stays as it was: walkers are kept out by occupiedBy alone, so clearing that would
    // let them back in but not builders.
    tile.buildable = false;
  }
  return decor;
}
