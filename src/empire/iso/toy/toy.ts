import { CAST, SHADE, type Tones } from './paint';

/**
 * The city is drawn as if it were built of toy blocks. Lengths are hundredths of a tile:
 * x runs to the lower right, y to the lower left, z up; the middle of the footprint is 0.
 * All planes stay parallelograms on the screen, so anything flat is drawn upright in the
 * plane's own measures and laid onto it.
 */
const ACROSS = 0.64;
const DOWN = 0.32;
const UP = 0.784;
/** Where the shadow of something one unit high falls. */
const SUN = { x: 0.62, y: -0.2 };

export type Spot = readonly [x: number, y: number, z: number];

export interface Toy {
  ctx: CanvasRenderingContext2D;
  /** Nothing above this height has been built yet, and no roof; infinite once the work is done. */
  builtTo: number;
  /** Outlines of the shadows on the ground, all turning the same way. */
  shadows: Spot2D[][];
}
export type Spot2D = readonly [x: number, y: number];

export const makeToy = (
  ctx: CanvasRenderingContext2D,
  builtTo = Number.POSITIVE_INFINITY,
): Toy => ({
  ctx,
  builtTo,
  shadows: [],
});

export const project = (x: number, y: number, z: number): Spot2D => [
  (x - y) * ACROSS,
  (x + y) * DOWN - z * UP,
];

/** Fills a flat shape given by its corners. */
export function face(toy: Toy, corners: readonly Spot[], colour: string): void {
  const { ctx } = toy;
  ctx.beginPath();
  for (const corner of corners) ctx.lineTo(...project(...corner));
  ctx.closePath();
  ctx.fillStyle = colour;
  ctx.fill();
}

/** Draws on a plane: `u` is one unit to the right, `v` one unit down, as seen by the viewer. */
export function onPlane(
  toy: Toy,
  origin: Spot,
  u: Spot,
  v: Spot,
  draw: (ctx: CanvasRenderingContext2D) => void,
): void {
  const { ctx } = toy;
  ctx.save();
  ctx.transform(...project(...u), ...project(...v), ...project(...origin));
  draw(ctx);
  ctx.restore();
}

/** On the ground or on a flat roof: right is x, down is y. */
export const onGround = (toy: Toy, z: number, draw: (ctx: CanvasRenderingContext2D) => void) =>
  onPlane(toy, [0, 0, z], [1, 0, 0], [0, 1, 0], draw);

/** Draws something that stands upright on a place, seen from the front. */
export function standing(
  toy: Toy,
  [x, y, z]: Spot,
  draw: (ctx: CanvasRenderingContext2D) => void,
): void {
  if (z >= toy.builtTo) return;
  const { ctx } = toy;
  ctx.save();
  ctx.translate(...project(x, y, z));
  draw(ctx);
  ctx.restore();
}

/** A standing wall: right is along it, up is negative. */
export interface Wall {
  ctx: CanvasRenderingContext2D;
  w: number;
  h: number;
}
export type Decoration = (wall: Wall) => void;

function onWall(toy: Toy, origin: Spot, u: Spot, size: { w: number; h: number }, draw: Decoration) {
  const built = Math.min(size.h, toy.builtTo - origin[2]);
  if (built <= 0) return;
  onPlane(toy, origin, u, [0, 0, -1], ctx => {
    if (built < size.h) {
      ctx.beginPath();
      ctx.rect(-60, -built, size.w + 120, built + 60);
      ctx.clip();
    }
    draw({ ctx, ...size });
  });
}

/** The wall that faces the lower left, in the sun. */
export const onLeft = (
  toy: Toy,
  x: number,
  y: number,
  z: number,
  w: number,
  h: number,
  draw: Decoration,
) => onWall(toy, [x, y, z], [1, 0, 0], { w, h }, draw);

/** The wall that faces the lower right, in the shade. */
export const onRight = (
  toy: Toy,
  x: number,
  y: number,
  z: number,
  w: number,
  h: number,
  draw: Decoration,
) => onWall(toy, [x, y, z], [0, -1, 0], { w, h }, draw);

export interface Block {
  x: number;
  y: number;
  z?: number;
  /** Length along x, along y, and height. */
  w: number;
  d: number;
  h: number;
}

interface Faces {
  /** Drawn on both visible walls. */
  walls?: Decoration;
  left?: Decoration;
  right?: Decoration;
  /** Width of the shadow under a roof that juts out. */
  eaves?: number;
}

/** An upright block round its middle. */
export function block(
  toy: Toy,
  { x, y, z = 0, w, d, h }: Block,
  tones: Tones,
  faces: Faces = {},
): void {
  const [x0, y1] = [x - w / 2, y + d / 2];
  const x1 = x0 + w;
  const outline = rectangle(x, y, w, d);
  const top = Math.min(z + h, toy.builtTo);
  if (top <= z) return;
  cast(toy, [outline, z], [outline, top]);
  const side =
    (colour: string, shade: boolean, own?: Decoration): Decoration =>
    wall => {
      fillWall(wall, colour);
      faces.walls?.(wall);
      own?.(wall);
      if (faces.eaves) {
        wall.ctx.fillStyle = 'rgba(86, 38, 60, 0.2)';
        wall.ctx.fillRect(0, -wall.h, wall.w, faces.eaves);
      }
      if (shade) fillWall(wall, SHADE);
    };
  onLeft(toy, x0, y1, z, w, h, side(tones[0], false, faces.left));
  onRight(toy, x1, y1, z, d, h, side(tones[0], true, faces.right));
  const unfinished = top < z + h;
  face(toy, raised(outline, top), unfinished ? '#f1d3a2' : tones[0]);
  if (unfinished) hollow(toy, [x0, x1, y - d / 2, y1], top);
}

/** An open shell, seen from above. */
function hollow(toy: Toy, [x0, x1, y0, y1]: number[], z: number): void {
  const rim = 5;
  const [a, b, c, d] = [x0! + rim, x1! - rim, y0! + rim, y1! - rim];
  face(
    toy,
    [
      [a, c, z],
      [b, c, z],
      [b, d, z],
      [a, d, z],
    ],
    '#6b3f2c',
  );
  const depth = Math.min(z, 26);
  face(
    toy,
    [
      [a, c, z],
      [b, c, z],
      [b, c, z - depth],
      [a, c, z - depth],
    ],
    '#a86a3f',
  );
  face(
    toy,
    [
      [a, c, z],
      [a, d, z],
      [a, d, z - depth],
      [a, c, z - depth],
    ],
    '#8f5934',
  );
}

const fillWall = ({ ctx, w, h }: Wall, colour: string): void => {
  ctx.fillStyle = colour;
  ctx.fillRect(0, -h, w, h);
};

/** Corners of an upright block, seen from above. */
export const rectangle = (x: number, y: number, w: number, d: number): Spot2D[] => [
  [x - w / 2, y - d / 2],
  [x + w / 2, y - d / 2],
  [x + w / 2, y + d / 2],
  [x - w / 2, y + d / 2],
];

export const raised = (outline: readonly Spot2D[], z: number): Spot[] =>
  outline.map(([x, y]) => [x, y, z]);

/** Notes the shadow of a shape, given its outlines at a few heights. */
export function cast(toy: Toy, ...layers: [outline: readonly Spot2D[], height: number][]): void {
  toy.shadows.push(
    hull(
      layers.flatMap(([outline, z]) =>
        outline.map(([x, y]) => [x + SUN.x * z, y + SUN.y * z] as Spot2D),
      ),
    ),
  );
}

/** The ring round a set of points. */
function hull(points: Spot2D[]): Spot2D[] {
  const sorted = [...points].sort((a, b) => a[0] - b[0] || a[1] - b[1]);
  const half = (list: Spot2D[]) => {
    const side: Spot2D[] = [];
    for (const point of list) {
      while (side.length > 1 && turn(side.at(-2)!, side.at(-1)!, point) <= 0) side.pop();
      side.push(point);
    }
    return side.slice(0, -1);
  };
  return [...half(sorted), ...half(sorted.reverse())];
}

const turn = (a: Spot2D, b: Spot2D, c: Spot2D) =>
  (b[0] - a[0]) * (c[1] - a[1]) - (b[1] - a[1]) * (c[0] - a[0]);

/** All shadows on the ground as one patch, so that they do not darken each other. */
export function shadowPath(toy: Toy): Path2D {
  const path = new Path2D();
  for (const ring of toy.shadows) {
    const [first, ...rest] = ring;
    if (!first) continue;
    path.moveTo(...project(...first, 0));
    for (const spot of rest) path.lineTo(...project(...spot, 0));
    path.closePath();
  }
  return path;
}

export function paintShadows(toy: Toy): void {
  toy.ctx.fillStyle = CAST;
  toy.ctx.fill(shadowPath(toy));
}
