/*
 * Paints one area of the still land in map pixels; the caller has already set the scale and origin
 * of the canvas. The ground comes from fields, functions of the tile position that are sampled on
 * a lattice and filled where they exceed a level, so each tone lies on top of the one before.
 * Pictures, scenery, bridge, roads and woods follow in that order. Arrays sampled on the same
 * lattice share their indices, and many shapes are made by combining two of them point by point.
 */
import { iso } from '../city';
import { GRID } from '../projection';
import type { Area } from './area';
import { _drawBridge } from './bridge';
import { type Field, fillAbove, type Lattice, latticeOver, sample } from './contours';
import { paintGroundPictures } from './ground-pictures';
import { _valueNoise } from './noise';
import { _drawRoad } from './roads';
import { paintScenery } from './scenery';
import { _terrainZone } from './terrain-map';
import { riverDepth } from './waters';
import { paintWoods } from './woods';
import { _bayDist, _edgeDist, COAST, SAND, SEA } from './zones';

/** Colours of the ground, each with its neighbours in tone. */
export const LAND = {
  meadow: '#9dcd52',
  meadowLight: '#abd860',
  meadowSunny: '#bbe270',
  meadowDeep: '#8fc24a',
  coast: '#a4cc58',
  glade: '#8ec24b',
  gladeDeep: '#83b845',
  fringe: '#7fb447',
  wood: '#6fa53f',
  woodDeep: '#5f9539',
  sand: '#f5dfae',
  sandWet: '#dfc08c',
  cliff: '#c9a06c',
  foam: '#eafaf6',
  shallow: '#7fd0d6',
  sea: '#4fb4cc',
  seaDeep: '#3a9cc0',
  rock: '#cbbba8',
  rockLight: '#d9cbb8',
  rockDeep: '#b3a293',
} as const;

/** How far the bank lies above the water, in map pixels. */
const BANK = 9;

/** Above 0 in the stony north-east corner. */
const stoniness = (gx: number, gy: number): number =>
  Math.min(gx - 63.5, 20.5 - gy) + (_valueNoise(gx * 0.5, gy * 0.5) - 0.5) * 3;

/** Above 0 in the woods beyond the grid. */
const outsideGrid: Field = (gx, gy) =>
  Math.max(-gx - 0.5, -gy - 0.5, gx - GRID + 0.5, gy - GRID + 0.5) +
  (_valueNoise(gx * 0.8, gy * 0.8) - 0.5);

/** Above 0 where the woods open near the rim of the map. */
function fringeWidth(gx: number, gy: number): number {
  // Above 0 for edge distances between 2 and 5, with its peak of 1.5 at 3.5.
  const edge = _edgeDist(gx, gy);
  return Math.min(edge - 2, 5 - edge);
}

/** From 0 on the villagers' meadows to 1 among the trees; between tiles it blends. */
function shadiness(gx: number, gy: number): number {
  // Blends the four surrounding tiles by their share: halfway between a tile of 'F' and one of
  // another zone gives 0.5. The noise then moves the border by up to 0.4 either way, so it doesn't
  // follow the tiles.
  const [x, y] = [Math.floor(gx), Math.floor(gy)];
  const at = (dx: number, dy: number) => (_terrainZone(x + dx, y + dy) === 'F' ? 1 : 0);
  const [fx, fy] = [gx - x, gy - y];
  const top = at(0, 0) * (1 - fx) + at(1, 0) * fx;
  const bottom = at(0, 1) * (1 - fx) + at(1, 1) * fx;
  return top * (1 - fy) + bottom * fy + 0.8 * (_valueNoise(gx * 0.55, gy * 0.55) - 0.5);
}

/**
 * The two weights add up to 1, so the noise stays between 0 and 1 and the levels in `paintMeadows`
 * can be read as shares of that range. The sunny bonus is 0.1 at tile 45, 45 and fades to nothing
 * nine tiles away.
 */
const softness = (gx: number, gy: number): number => {
  const noise =
    0.62 * _valueNoise(gx * 0.21 + 3, gy * 0.21 + 7) + 0.38 * _valueNoise(gx * 0.55, gy * 0.55);
  // The clearing round the town hall lies in the sun.
  return noise + 0.1 * Math.max(0, 1 - Math.hypot(gx - 45, gy - 45) / 9);
};

/** Everything on an area of the map that stands still; `scale` counts canvas pixels per map pixel. */
export function paintLand(
  ctx: CanvasRenderingContext2D,
  area: Area,
  scale: number,
  withWoods: boolean,
): void {
  // The ground must come first, since it fills the whole area with an opaque colour.
  paintGround(ctx, area, scale);
  paintGroundPictures(ctx, area);
  // Dividing by the display's density turns the scale back into the zoom, so flowers appear at the
  // same zoom on every display: a scale of 0.8 at density 2 is zoom 0.4.
  paintScenery(ctx, area, scale, scale / iso._dpr);
  _drawBridge(ctx, area);
  // Roads aren't sorted out by area; those outside fall off the canvas.
  for (const { gx, gy, tier } of iso._roads) _drawRoad(ctx, gx, gy, tier);
  if (withWoods) paintWoods(ctx, area, scale);
}

function paintGround(ctx: CanvasRenderingContext2D, area: Area, scale: number): void {
  // Lattice cells are at least 9 canvas pixels wide and at least 20 map pixels, so a small scale
  // costs fewer samples. At scale 1 the power of two is 16 and the limit of 20 applies; at 0.12
  // the quotient 75 is rounded up to 128.
  const step = Math.max(20, 2 ** Math.ceil(Math.log2(9 / scale)));
  const lattice = latticeOver(area, step);
  ctx.fillStyle = LAND.meadow;
  ctx.fillRect(area.left, area.top, area.right - area.left, area.bottom - area.top);
  paintMeadows(ctx, lattice);
  paintBay(ctx, lattice);
  // The branch is narrow: a wide lattice would tear it.
  paintRiver(ctx, latticeOver(area, Math.min(step, 40)));
}

function paintMeadows(ctx: CanvasRenderingContext2D, lattice: Lattice): void {
  const fill = (values: Float32Array, level: number, colour: string) =>
    fillAbove(ctx, lattice, values, level, colour);
  const soft = sample(lattice, softness);
  fill(soft, 0.6, LAND.meadowLight);
  fill(soft, 0.74, LAND.meadowSunny);
  // Turned round, so that the fill covers places where the softness is below 0.36.
  fill(
    soft.map(value => 0.36 - value),
    0,
    LAND.meadowDeep,
  );
  const shade = sample(lattice, shadiness);
  fill(shade, 0.5, LAND.glade);
  // The smaller value decides, so both conditions must hold: shade above 0.62 and softness below
  // 0.48, because 1.1 - 0.48 = 0.62.
  fill(
    shade.map((value, i) => Math.min(value, 1.1 - soft[i]!)),
    0.62,
    LAND.gladeDeep,
  );

  const stone = sample(lattice, stoniness);
  if (stone.some(value => value > 0)) paintRock(ctx, lattice, stone);

  const wood = sample(lattice, outsideGrid);
  fill(wood, 0, LAND.wood);
  // Darker wood starts 0.4 further out than the wood itself and needs a softness below 0.55.
  fill(
    wood.map((value, i) => Math.min(value - 0.4, 0.55 - soft[i]!)),
    0,
    LAND.woodDeep,
  );
  // Limited by the wood's own field, so the fringe can't spill onto the grid.
  const fringe = sample(lattice, fringeWidth).map((value, i) => Math.min(value, wood[i]!));
  fill(fringe, 0, LAND.fringe);
}

/** The same shape as it would lie `down` map pixels lower. */
const lowered =
  (field: Field, down: number): Field =>
  (gx, gy) =>
    field(gx - down / 64, gy - down / 64);

/**
 * The distance is negated, so values grow towards the open sea and the fills run from the coast to
 * the deepest water.
 */
function paintBay(ctx: CanvasRenderingContext2D, lattice: Lattice): void {
  const seaward: Field = (gx, gy) => -_bayDist(gx, gy);
  const bay = sample(lattice, seaward);
  if (!bay.some(value => value > -COAST)) return;
  // The water is the same shape moved 14 map pixels down and cut off at the shoreline. The strip
  // this leaves uncovered keeps the colour of the cliff and looks like a bank.
  const water = sample(lattice, lowered(seaward, 14)).map((value, i) => Math.min(value, bay[i]!));
  const fill = (values: Float32Array, level: number, colour: string) =>
    fillAbove(ctx, lattice, values, level, colour);
  fill(bay, -COAST, LAND.coast);
  fill(bay, -SAND, LAND.sand);
  fill(bay, -SEA - 0.022, LAND.sandWet);
  fill(bay, -SEA, LAND.cliff);
  fill(water, -SEA, LAND.foam);
  fill(water, -SEA + 0.012, LAND.shallow);
  fill(water, -SEA + 0.05, LAND.sea);
  fill(water, -SEA + 0.13, LAND.seaDeep);
}

function paintRiver(ctx: CanvasRenderingContext2D, lattice: Lattice): void {
  const river = sample(lattice, riverDepth);
  // The widest tone starts at -0.42, so an area with no sample above -0.5 has nothing to paint.
  if (!river.some(value => value > -0.5)) return;
  const water = sample(lattice, lowered(riverDepth, BANK)).map((value, i) =>
    Math.min(value, river[i]!),
  );
  /** Tiles to the sea; the river's own tones end before it, the darkest first. */
  const inland = sample(lattice, (gx, gy) => (_bayDist(gx, gy) - SEA) * 43);
  // A tone shows where the river is deeper than `level` and the sea is further off than `end`.
  // With an `end` of -1.2 the shallow tone runs on into the bay, while the darkest stops 5 tiles
  // inland; this lets the river open into the sea without a hard line.
  const fill = (values: Float32Array, level: number, end: number, colour: string) =>
    fillAbove(
      ctx,
      lattice,
      values.map((value, i) => Math.min(value - level, inland[i]! - end)),
      0,
      colour,
    );
  fill(river, -0.42, 0.4, LAND.sand);
  fill(river, 0, 0.2, LAND.cliff);
  fill(water, 0, 0.2, LAND.foam);
  fill(water, 0.07, -1.2, LAND.shallow);
  fill(water, 0.3, 2, LAND.sea);
  fill(water, 0.72, 5, LAND.seaDeep);
}

function paintRock(ctx: CanvasRenderingContext2D, lattice: Lattice, stone: Float32Array): void {
  // Filled from -0.3, wider than the rock at 0, so a dark rim remains round it.
  fillAbove(ctx, lattice, stone, -0.3, LAND.rockDeep);
  fillAbove(ctx, lattice, stone, 0, LAND.rock);
  const patches = sample(lattice, (gx, gy) => _valueNoise(gx * 0.7 + 9, gy * 0.7));
  // Light patches take the noise above 0.62 and dark ones the noise below 0.34, so the two can't
  // meet. Both need a stoniness above 0.6, which keeps them off the rim.
  fillAbove(
    ctx,
    lattice,
    patches.map((value, i) => Math.min(value - 0.62, stone[i]! - 0.6)),
    0,
    LAND.rockLight,
  );
  fillAbove(
    ctx,
    lattice,
    patches.map((value, i) => Math.min(0.34 - value, stone[i]! - 0.6)),
    0,
    LAND.rockDeep,
  );
}
