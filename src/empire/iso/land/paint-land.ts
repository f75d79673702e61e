import { iso } from '../city';
import { GRID } from '../projection';
import type { Area } from './area';
import { _drawBridge } from './bridge';
import { fillAbove, type Lattice, latticeOver, sample } from './contours';
import { paintGroundPictures } from './ground-pictures';
import { _valueNoise } from './noise';
import { _drawRoad } from './roads';
import { paintScenery } from './scenery';
import { _terrainZone } from './terrain-map';
import { riverDepth } from './waters';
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
  wood: '#6fa53f',
  woodDeep: '#5f9539',
  sand: '#f5dfae',
  sandWet: '#dfc08c',
  cliff: '#c9a06c',
  cliffDeep: '#a97e55',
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

/** Above 0 where trees stand densely: beyond the grid, but for the clearing near the rim. */
function woodiness(gx: number, gy: number): number {
  const outside = Math.max(-gx - 0.5, -gy - 0.5, gx - GRID + 0.5, gy - GRID + 0.5);
  const edge = _edgeDist(gx, gy);
  const fringe = Math.min(edge - 2, 5 - edge);
  return Math.min(outside + (_valueNoise(gx * 0.8, gy * 0.8) - 0.5), -fringe);
}

/** From 0 on the villagers' meadows to 1 among the trees; between tiles it blends. */
function shadiness(gx: number, gy: number): number {
  const [x, y] = [Math.floor(gx), Math.floor(gy)];
  const at = (dx: number, dy: number) => (_terrainZone(x + dx, y + dy) === 'F' ? 1 : 0);
  const [fx, fy] = [gx - x, gy - y];
  const top = at(0, 0) * (1 - fx) + at(1, 0) * fx;
  const bottom = at(0, 1) * (1 - fx) + at(1, 1) * fx;
  return top * (1 - fy) + bottom * fy + 0.8 * (_valueNoise(gx * 0.55, gy * 0.55) - 0.5);
}

const softness = (gx: number, gy: number): number => {
  const noise =
    0.62 * _valueNoise(gx * 0.21 + 3, gy * 0.21 + 7) + 0.38 * _valueNoise(gx * 0.55, gy * 0.55);
  // The clearing round the town hall lies in the sun.
  return noise + 0.1 * Math.max(0, 1 - Math.hypot(gx - 45, gy - 45) / 9);
};

/** Everything on an area of the map that stands still; `scale` counts canvas pixels per map pixel. */
export function paintLand(ctx: CanvasRenderingContext2D, area: Area, scale: number): void {
  paintGround(ctx, area, scale);
  paintGroundPictures(ctx, area);
  paintScenery(ctx, area, scale, scale / iso._dpr);
  _drawBridge(ctx, area);
  for (const { gx, gy, tier } of iso._roads) _drawRoad(ctx, gx, gy, tier);
}

function paintGround(
  ctx: CanvasRenderingContext2D,
  { left, top, right, bottom }: Area,
  scale: number,
): void {
  const step = Math.max(20, 2 ** Math.ceil(Math.log2(9 / scale)));
  const lattice = latticeOver(left, top - 2 * BANK, right, bottom, step);
  const fill = (values: Float32Array, level: number, colour: string) =>
    fillAbove(ctx, lattice, values, level, colour);
  const shifted =
    (field: (gx: number, gy: number) => number, down: number) => (gx: number, gy: number) =>
      field(gx - down / 64, gy - down / 64);

  ctx.fillStyle = LAND.meadow;
  ctx.fillRect(left, top, right - left, bottom - top);
  const soft = sample(lattice, softness);
  fill(soft, 0.6, LAND.meadowLight);
  fill(soft, 0.74, LAND.meadowSunny);
  fill(
    soft.map(value => -value),
    -0.36,
    LAND.meadowDeep,
  );

  const shade = sample(lattice, shadiness);
  fill(shade, 0.5, LAND.glade);
  fill(
    shade.map((value, i) => Math.min(value, 1.1 - soft[i]!)),
    0.62,
    LAND.gladeDeep,
  );

  const stone = sample(lattice, stoniness);
  if (stone.some(value => value > 0)) paintRock(ctx, lattice, stone);

  const wood = sample(lattice, woodiness);
  fill(wood, 0, LAND.wood);
  fill(
    wood.map((value, i) => Math.min(value - 0.4, 0.55 - soft[i]!)),
    0,
    LAND.woodDeep,
  );

  const river = sample(lattice, riverDepth);
  if (river.some(value => value > -1)) {
    const sunk = sample(lattice, shifted(riverDepth, BANK)).map((value, i) =>
      Math.min(value, river[i]!),
    );
    fill(river, -0.42, LAND.sand);
    fill(river, 0, LAND.cliff);
    fill(sunk, 0, LAND.foam);
    fill(sunk, 0.07, LAND.shallow);
    fill(sunk, 0.3, LAND.sea);
    fill(sunk, 0.72, LAND.seaDeep);
  }

  const bay = sample(lattice, (gx, gy) => -_bayDist(gx, gy));
  if (bay.some(value => value > -COAST)) {
    const lowered = sample(
      lattice,
      shifted((gx, gy) => -_bayDist(gx, gy), 14),
    ).map((value, i) => Math.min(value, bay[i]!));
    fill(bay, -COAST, LAND.coast);
    fill(bay, -SAND, LAND.sand);
    fill(bay, -SEA - 0.022, LAND.sandWet);
    fill(bay, -SEA, LAND.cliff);
    fill(lowered, -SEA, LAND.foam);
    fill(lowered, -SEA + 0.012, LAND.shallow);
    fill(lowered, -SEA + 0.05, LAND.sea);
    fill(lowered, -SEA + 0.13, LAND.seaDeep);
  }
}

function paintRock(ctx: CanvasRenderingContext2D, lattice: Lattice, stone: Float32Array): void {
  fillAbove(ctx, lattice, stone, -0.3, LAND.rockDeep);
  fillAbove(ctx, lattice, stone, 0, LAND.rock);
  const patches = sample(lattice, (gx, gy) => _valueNoise(gx * 0.7 + 9, gy * 0.7));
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
