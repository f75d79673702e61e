import { iso, type Point, type Tile } from './city';

/** Width and height of a tile's diamond at zoom 1. */
export const TW = 128;
export const TH = 64;
/** Height of one storey at zoom 1. */
export const FLOOR_H = 14;
/** Buildable tiles on each side; the map goes on beyond them as scenery. */
export const GRID = 90;
export const BORDER = 12;
export const VIS_MIN = -BORDER;
export const VIS_MAX = GRID + BORDER;

export const _isoX = (gx: number, gy: number): number =>
  iso._cam.x + (gx - gy) * (TW / 2) * iso._cam.zoom;
export const _isoY = (gx: number, gy: number): number =>
  iso._cam.y + (gx + gy) * (TH / 2) * iso._cam.zoom;

export const clamp = (value: number, low: number, high: number): number =>
  Math.min(high, Math.max(low, value));

/** The place on the grid under a point, in fractions of a tile. */
export function gridAt({ x, y }: Point): Tile {
  const u = (x - iso._cam.x) / ((TW / 2) * iso._cam.zoom);
  const v = (y - iso._cam.y) / ((TH / 2) * iso._cam.zoom);
  return { gx: (u + v) / 2, gy: (v - u) / 2 };
}

/** Beyond the grid, the nearest tile that can carry something. */
export const nearestTile = ({ gx, gy }: Tile): Tile => ({
  gx: clamp(Math.round(gx), 1, GRID - 2),
  gy: clamp(Math.round(gy), 1, GRID - 2),
});

export const _screenToGrid = (x: number, y: number): Tile => nearestTile(gridAt({ x, y }));

/** Screen point of the middle of a footprint. */
export function footprintCentre(gx: number, gy: number, w: number, h: number): Point {
  const x = gx + (w - 1) / 2;
  const y = gy + (h - 1) / 2;
  return { x: _isoX(x, y), y: _isoY(x, y) };
}

/** Path of a tile's diamond, or of a larger one with the same shape. */
export function traceDiamond(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  halfWidth: number,
): void {
  ctx.beginPath();
  ctx.moveTo(x, y - halfWidth / 2);
  ctx.lineTo(x + halfWidth, y);
  ctx.lineTo(x, y + halfWidth / 2);
  ctx.lineTo(x - halfWidth, y);
  ctx.closePath();
}

export type Facing = 'ne' | 'se' | 'sw' | 'nw';

/** Where a step on the grid leads on the screen. */
export function _getIsoDirection(dgx: number, dgy: number): Facing {
  const down = dgx + dgy >= 0;
  if (dgx - dgy >= 0) return down ? 'se' : 'ne';
  return down ? 'sw' : 'nw';
}

/** 1 for walkers that look to the right, -1 for the others. */
export const _facingFlip = (facing: Facing): 1 | -1 =>
  facing === 'ne' || facing === 'se' ? 1 : -1;
