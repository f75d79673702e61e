/*
 * Pins down the generated island, the conversion between tiles and screen points, and the routes
 * that walkers take. The first test compares counts and cache positions with fixed numbers, so one
 * shifted random draw anywhere in the generators is likely to show. The route tests draw small
 * maps as text and compare the tiles walked, which also fixes the choice among equally good ways.
 */
import { describe, expect, test } from 'vitest';
import { _scatterDecor } from './decor';
import { gridToWorld, IsoGrid, type Point, worldToGrid } from './grid';
import { _genWorld } from './island';
import { findPath, findPathToward } from './paths';
import { _placeDiscoveries } from './sites';
import type { TerrainType } from './terrain';

function countOf(words: string[]): Record<string, number> {
  const counts: Record<string, number> = {};
  for (const word of words) counts[word] = (counts[word] ?? 0) + 1;
  return counts;
}

test('the island is the one on which saved buildings stand', () => {
  const grid = _genWorld();
  const decor = _scatterDecor(grid);
  // biome-ignore format: a table
  expect(countOf(grid.tiles.map(tile => tile.terrainType))).toEqual({
    grass: 2609, grass_dark: 247, meadow: 251, stone: 213, mountain: 109, forest: 365,
    water: 27, river: 98, ruins: 58, blocked: 6, path: 113,
  });
  // biome-ignore format: a table
  expect(countOf(grid.tiles.map(tile => tile.region))).toEqual({
    meadow: 2901, forest: 453, mountain: 385, water: 125, ruins: 83, village: 149,
  });
  const kinds = decor.map(({ name }) => /tree|rock/.exec(name)?.[0] ?? 'plant');
  expect(countOf(kinds)).toEqual({ tree: 429, rock: 88, plant: 111 });
  // The nine landmarks come first in the list. Of the four tries for a cache, three found a
  // suitable tile.
  const caches = _placeDiscoveries(grid).slice(9);
  expect(caches.map(({ x, y }) => `${x} ${y}`)).toEqual(['36 5', '49 33', '14 38']);
});

test('points and tiles find each other, rounding down', () => {
  expect(gridToWorld(32, 33)).toEqual({ x: -64, y: 2080 });
  expect(worldToGrid(-64, 2080)).toEqual({ x: 32, y: 33 });
  // At x 0 a tile's row and column are both y / 64 rounded down: -1 gives -1, 32 gives 0 and 64
  // gives 1.
  expect([-1, 32, 64].map(y => worldToGrid(0, y).x)).toEqual([-1, 0, 1]);
  const bounds = new IsoGrid(64, 64).worldBounds(384);
  expect(bounds).toEqual({ x: -4480, y: -384, width: 8960, height: 5632 });
});

describe('routes', () => {
  const SIGNS: Record<string, TerrainType> = { '~': 'water', '=': 'path' };

  /** A small map, with the walker at A and the goal at B, or at b in the water. */
  function sketch(rows: string[]): [IsoGrid, Point, Point] {
    const grid = new IsoGrid(rows[0].length, rows.length);
    const signAt = ({ x, y }: Point) => rows[y][x];
    for (const tile of grid.tiles) {
      // A small b becomes water here, while A, B and the dot have no entry in SIGNS and fall back
      // to grass.
      grid.setTerrain(tile.x, tile.y, SIGNS[signAt(tile).replace('b', '~')] ?? 'grass');
    }
    // Upper case lets a b be found as B. Each sketch must hold both an A and a goal, as the result
    // is not checked.
    const find = (sign: string) => grid.tiles.find(tile => signAt(tile).toUpperCase() === sign)!;
    return [grid, find('A'), find('B')];
  }

  // Routes are written as pairs of digits, x before y, and leave out the starting tile. On the
  // road, three path tiles at 0.6 and the goal at 1 cost 2.8, against 4 over grass.
  test.each([
    ['round water', ['A~B', '...'], '01 11 21 20'],
    ['along a road rather than beside it', ['A..', '=..', '==B'], '01 02 12 22'],
    ['to the first shore of a goal in the water', ['A...', '..b.'], '10'],
    ['as near as possible to a goal that is cut off', ['A.~.', '..~B'], '10 11'],
    ['nowhere from the nearest place', ['A~B'], ''],
  ])('lead %s', (_name, rows, route) => {
    const path = findPathToward(...sketch(rows));
    expect(path.map(({ x, y }) => `${x}${y}`).join(' ')).toBe(route);
  });

  test('lead out from under a new building, but not into one, and end with their budget', () => {
    const [grid, from, to] = sketch(['A...B']);
    // The walker's own tile is now occupied. findPath checks only the tiles it steps onto, so the
    // way out is open and the way back is closed.
    grid.setOccupied(0, 0, 1, 1, 'farm');
    expect(findPath(grid, from, to)).toHaveLength(4);
    expect(findPath(grid, to, from)).toBeNull();
    // The search would have to take five tiles, the start and the goal among them, so a budget of
    // 3 runs out first.
    expect(findPath(grid, from, to, 3)).toBeNull();
  });
});
