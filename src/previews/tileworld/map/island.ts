/*
 * Generates the island from a fixed seed by painting layers over one another on a grid of plain
 * grass. Landscapes come first, then the river, the old town, the village and finally the roads,
 * and a later layer replaces what it covers. All the chance comes from one generator passed from
 * step to step, so an added draw or a changed order alters everything that follows.
 */
import type { Random } from '../../../shared/random';
import { fixedChance } from './fixed-chance';
import { IsoGrid, type Point, type Region } from './grid';
import type { TerrainType } from './terrain';
import { COLS, FOREST, LAKE, MEADOW, MOUNTAIN, ROWS, RUINS, VILLAGE } from './zones';

type Rings = [core: TerrainType, mid: TerrainType, edge: TerrainType];
type Stamp = [centre: Point, radius: number, rings: Rings, region: Region];

const LANDSCAPES: Stamp[] = [
  [MOUNTAIN, 13, ['mountain', 'stone', 'grass'], 'mountain'],
  [FOREST, 14, ['forest', 'forest', 'grass'], 'forest'],
  [MEADOW, 12, ['meadow', 'meadow', 'grass'], 'meadow'],
  [LAKE, 7, ['water', 'river', 'river'], 'water'],
];
const OLD_TOWN: Stamp = [RUINS, 6, ['ruins', 'ruins', 'grass'], 'ruins'];
const RIVER_END = { x: 31, y: 41 };
const LONGEST_RIVER = 400;
/**
 * Forest is not in this list, so a road cuts a walkable lane through it. Rivers are, so roads stop
 * at the bank and go on beyond it.
 */
const NO_ROAD: TerrainType[] = ['water', 'river', 'mountain', 'blocked'];

export function _genWorld(): IsoGrid {
  const grid = new IsoGrid(COLS, ROWS);
  const random = fixedChance(0xace17);
  for (const { x, y } of grid.tiles) {
    // A pattern without any draw that darkens every eleventh tile of a row: at x 1, y 2 the sum is
    // 7 + 26 = 33, which 11 divides.
    if ((7 * x + 13 * y) % 11 === 0) grid.setTerrain(x, y, 'grass_dark');
  }
  for (const landscape of LANDSCAPES) stamp(grid, landscape, random);
  _carveRiver(grid, LAKE, RIVER_END, random);
  stamp(grid, OLD_TOWN, random);
  grid.eachInRadius(RUINS.x, RUINS.y, 4, ({ x, y }) => {
    // Changes the terrain alone, so these tiles still belong to the region ruins. Each tile in the
    // circle takes one draw, whether or not it gets blocked.
    if (random() < 0.12) grid.setTerrain(x, y, 'blocked');
  });
  // After the river, so that the village stays dry.
  grid.eachInRadius(VILLAGE.x, VILLAGE.y, 7, tile =>
    paint(grid, tile, random() < 0.12 ? 'grass_dark' : 'grass', 'village'),
  );
  // Roads come last, since painting the village afterwards would wipe out the stretches inside it.
  for (const zone of [LAKE, FOREST, MEADOW, MOUNTAIN, RUINS]) _drawRoad(grid, VILLAGE, zone);
  _ringRoad(grid, VILLAGE, 5);
  return grid;
}

function paint(grid: IsoGrid, { x, y }: Point, type: TerrainType, region: Region): void {
  grid.setTerrain(x, y, type);
  const tile = grid.get(x, y);
  if (tile) tile.region = region;
}

/** Only the outer band is left to chance, which frays the zone's edge. */
function stamp(grid: IsoGrid, [centre, radius, rings, region]: Stamp, random: Random): void {
  const [core, mid, edge] = rings;
  grid.eachInRadius(centre.x, centre.y, radius, tile => {
    const distance = Math.sqrt((tile.x - centre.x) ** 2 + (tile.y - centre.y) ** 2);
    // With radius 13 the core ends at 5.85 tiles and the middle band at 10.14. Beyond that the
    // chance falls from about 69% to nothing at the rim: at distance 12 it is 1 / 4.16, or 24%. A
    // tile that misses keeps its earlier terrain and region.
    if (distance < 0.45 * radius) paint(grid, tile, core, region);
    else if (distance < 0.78 * radius) paint(grid, tile, mid, region);
    else if (random() < (radius - distance) / (0.32 * radius)) paint(grid, tile, edge, region);
  });
}

/**
 * Wanders toward the goal in fractional steps and paints the rounded tile. Each step takes four
 * draws: two move it 0.5 to 1.1 toward the goal on each axis, two push it aside by up to 0.7
 * across and 0.5 down. It starts in the middle of the lake, so its first tiles turn water into
 * river, and it stops within one tile of the goal without painting it.
 */
function _carveRiver(grid: IsoGrid, from: Point, to: Point, random: Random): void {
  let { x, y } = from;
  for (let step = 0; step < LONGEST_RIVER; step++) {
    if (Math.abs(to.x - x) <= 1 && Math.abs(to.y - y) <= 1) return;
    paint(grid, { x: Math.round(x), y: Math.round(y) }, 'river', 'water');
    x += Math.sign(to.x - x) * (0.5 + 0.6 * random());
    y += Math.sign(to.y - y) * (0.5 + 0.6 * random());
    x += (random() - 0.5) * 1.4;
    y += random() - 0.5;
  }
}

function _setPath(grid: IsoGrid, x: number, y: number): void {
  const tile = grid.get(x, y);
  if (tile && !NO_ROAD.includes(tile.terrainType)) grid.setTerrain(x, y, 'path');
}

/** A straight line of tiles, which runs on past those that can carry no road. */
function _drawRoad(grid: IsoGrid, from: Point, to: Point): void {
  const dx = Math.abs(to.x - from.x);
  const dy = Math.abs(to.y - from.y);
  let { x, y } = from;
  let error = dx - dy;
  _setPath(grid, x, y);
  while (x !== to.x || y !== to.y) {
    // Both tests need the error from before either step, so that one round can move on both axes.
    // From 0,0 to 2,1 the error starts at 1 and the road takes 0,0, then 1,0, then 2,1.
    // Coordinates must be whole, or the loop would miss its end.
    const doubled = 2 * error;
    if (doubled > -dy) {
      error -= dy;
      x += Math.sign(to.x - from.x);
    }
    if (doubled < dx) {
      error += dx;
      y += Math.sign(to.y - from.y);
    }
    _setPath(grid, x, y);
  }
}

function _ringRoad(grid: IsoGrid, centre: Point, radius: number): void {
  // At radius 5 an angle of 0.12 is 0.6 of a tile, so the ring has no gaps. Tiles hit twice simply
  // become path again.
  for (let angle = 0; angle < 2 * Math.PI; angle += 0.12) {
    const x = Math.round(centre.x + radius * Math.cos(angle));
    const y = Math.round(centre.y + radius * Math.sin(angle));
    _setPath(grid, x, y);
  }
}
