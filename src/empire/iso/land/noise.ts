/**
 * All variety of the land comes from this hash of the tile, so nothing is stored
 * and every frame makes the same choices. From 0 up to, but never, 1.
 */
export function _h2(x: number, y: number): number {
  const value = Math.sin(127.1 * x + 311.7 * y) * 43758.5453;
  return value - Math.floor(value);
}

const smooth = (t: number) => t * t * (3 - 2 * t);

/** The ground reads the same few corners again and again, and the sine of large numbers is slow. */
const SIDE = 256;
const OFFSET = 64;
const corners = new Float64Array(SIDE * SIDE).fill(-1);

function cornerValue(ix: number, iy: number): number {
  const column = ix + OFFSET;
  const row = iy + OFFSET;
  if (column < 0 || row < 0 || column >= SIDE || row >= SIDE) return _h2(ix, iy);
  const i = row * SIDE + column;
  if (corners[i]! < 0) corners[i] = _h2(ix, iy);
  return corners[i]!;
}

/** The hash, blended between whole coordinates. */
export function _valueNoise(x: number, y: number): number {
  const ix = Math.floor(x);
  const iy = Math.floor(y);
  const fx = smooth(x - ix);
  const fy = smooth(y - iy);
  const a = cornerValue(ix, iy);
  const b = cornerValue(ix + 1, iy);
  const c = cornerValue(ix, iy + 1);
  const d = cornerValue(ix + 1, iy + 1);
  return a + (b - a) * fx + (c - a) * fy + (a - b - c + d) * fx * fy;
}

/** Noise with ever finer detail. */
export function _fbm(x: number, y: number, octaves = 4): number {
  let sum = 0;
  let weights = 0;
  let weight = 0.5;
  let frequency = 1;
  for (let i = 0; i < octaves; i++) {
    sum += _valueNoise(x * frequency, y * frequency) * weight;
    weights += weight;
    weight /= 2;
    frequency *= 2.1;
  }
  return sum / weights;
}
