import { lerp } from './math';

export type Random = () => number;

/** The same seed gives the same numbers, so that a rebuild changes no file. */
export function seeded(seed: number): Random {
  let state = seed >>> 0 || 1;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296;
  };
}

function hashed(x: number, y: number, z: number): number {
  let h = Math.imul(x, 374761393) + Math.imul(y, 668265263) + Math.imul(z, 2147483647 ^ 0x5bd1e995);
  h = Math.imul(h ^ (h >>> 13), 1274126177);
  return ((h ^ (h >>> 16)) >>> 0) / 4294967296;
}

const eased = (t: number) => t * t * (3 - 2 * t);

/** Soft noise from -1 to 1 that changes about once per unit. */
export function noise(x: number, y: number, z: number): number {
  const [xi, yi, zi] = [x, y, z].map(Math.floor);
  const [fx, fy, fz] = [eased(x - xi), eased(y - yi), eased(z - zi)];
  const edge = (dy: number, dz: number) =>
    lerp(hashed(xi, yi + dy, zi + dz), hashed(xi + 1, yi + dy, zi + dz), fx);
  return lerp(lerp(edge(0, 0), edge(1, 0), fy), lerp(edge(0, 1), edge(1, 1), fy), fz) * 2 - 1;
}
