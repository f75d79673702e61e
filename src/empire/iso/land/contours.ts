import type { Area } from './area';

/**
 * Coasts, banks and patches of grass are lines of equal height of a few smooth
 * functions over the map, so the picture agrees with the rules that read the same
 * functions tile by tile.
 */
export interface Lattice {
  /** Map coordinates at zoom 1. */
  x: number;
  y: number;
  columns: number;
  rows: number;
  /** Width of a cell; it is half as high, as tiles are. */
  step: number;
}

/** Height at a place in tiles. */
export type Field = (gx: number, gy: number) => number;

/** A lattice over an area and a little more, whose points lie the same for every area. */
export function latticeOver({ left, top, right, bottom }: Area, step: number): Lattice {
  const x = (Math.floor(left / step) - 2) * step;
  const y = (Math.floor((2 * top) / step) - 2) * (step / 2);
  return {
    x,
    y,
    columns: Math.ceil((right - x) / step) + 3,
    rows: Math.ceil((bottom - y) / (step / 2)) + 3,
    step,
  };
}

/** The function's values, given tile coordinates. */
export function sample({ x, y, columns, rows, step }: Lattice, field: Field): Float32Array {
  const values = new Float32Array(columns * rows);
  for (let row = 0, i = 0; row < rows; row++) {
    const v = (y + (row * step) / 2) / 32;
    for (let column = 0; column < columns; column++, i++) {
      const u = (x + column * step) / 64;
      values[i] = field((v + u) / 2, (v - u) / 2);
    }
  }
  return values;
}

const [TOP, RIGHT, BOTTOM, LEFT] = [0, 1, 2, 3];

/**
 * Which side the line enters and leaves a cell by, the filled part on its right, for
 * each set of corners above the level: 1 top left, 2 top right, 4 bottom right, 8 bottom left.
 */
const LINES: readonly (readonly [number, number])[][] = [
  [],
  [[TOP, LEFT]],
  [[RIGHT, TOP]],
  [[RIGHT, LEFT]],
  [[BOTTOM, RIGHT]],
  [
    [TOP, LEFT],
    [BOTTOM, RIGHT],
  ],
  [[BOTTOM, TOP]],
  [[BOTTOM, LEFT]],
  [[LEFT, BOTTOM]],
  [[TOP, BOTTOM]],
  [
    [RIGHT, TOP],
    [LEFT, BOTTOM],
  ],
  [[RIGHT, BOTTOM]],
  [[LEFT, RIGHT]],
  [[TOP, RIGHT]],
  [[LEFT, TOP]],
  [],
];

/** Fills where the values are at least `level`. Beyond the lattice everything lies below. */
export function fillAbove(
  ctx: CanvasRenderingContext2D,
  lattice: Lattice,
  values: Float32Array,
  level: number,
  colour: string,
): void {
  const { columns, rows } = lattice;
  const valueAt = (i: number) => {
    const column = i % columns;
    const row = (i - column) / columns;
    const isRim = column === 0 || row === 0 || column === columns - 1 || row === rows - 1;
    return isRim ? -1e-6 : values[i]! - level;
  };
  /** From the lattice line where a piece of the contour begins to that where it ends. */
  const following = new Map<number, number>();
  for (let row = 0; row + 1 < rows; row++) {
    for (let column = 0; column + 1 < columns; column++) {
      const i = row * columns + column;
      const corners =
        (valueAt(i) >= 0 ? 1 : 0) +
        (valueAt(i + 1) >= 0 ? 2 : 0) +
        (valueAt(i + columns + 1) >= 0 ? 4 : 0) +
        (valueAt(i + columns) >= 0 ? 8 : 0);
      if (corners === 0 || corners === 15) continue;
      const sides = [2 * i, 2 * (i + 1) + 1, 2 * (i + columns), 2 * i + 1];
      for (const [from, to] of LINES[corners]!) following.set(sides[from]!, sides[to]!);
    }
  }

  ctx.beginPath();
  while (following.size > 0) {
    const [start] = following.keys();
    const ring: Spot[] = [];
    for (let side: number | undefined = start; side !== undefined; ) {
      ring.push(crossing(lattice, side, valueAt));
      const next: number | undefined = following.get(side);
      following.delete(side);
      side = next === start ? undefined : next;
    }
    traceSmoothly(ctx, ring);
  }
  ctx.fillStyle = colour;
  ctx.fill('evenodd');
}

type Spot = readonly [x: number, y: number];

/** Where the contour cuts a line between two points: even numbers run right, odd ones down. */
function crossing(
  { x, y, columns, step }: Lattice,
  side: number,
  valueAt: (i: number) => number,
): Spot {
  const i = side >> 1;
  const isDown = side % 2 === 1;
  const [a, b] = [valueAt(i), valueAt(isDown ? i + columns : i + 1)];
  const share = a / (a - b);
  const column = (i % columns) + (isDown ? 0 : share);
  const row = Math.floor(i / columns) + (isDown ? share : 0);
  return [x + column * step, y + (row * step) / 2];
}

/** A closed line that rounds every corner. */
function traceSmoothly(ctx: CanvasRenderingContext2D, ring: readonly Spot[]): void {
  const middle = ([ax, ay]: Spot, [bx, by]: Spot): [number, number] => [
    (ax + bx) / 2,
    (ay + by) / 2,
  ];
  ctx.moveTo(...middle(ring.at(-1)!, ring[0]!));
  for (const [i, spot] of ring.entries())
    ctx.quadraticCurveTo(...spot, ...middle(spot, ring[(i + 1) % ring.length]!));
  ctx.closePath();
}
