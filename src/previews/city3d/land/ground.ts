export const TERRAIN_SIZE = 400;
/** From the lowest hollow to the highest rise. */
export const TERRAIN_AMPL = 2.2;

/** Four bytes a pixel, row by row; the first row is the land's far edge. */
export interface Heightmap {
  data: ArrayLike<number>;
  width: number;
  height: number;
}

/** The height of the ground. Mid grey is 0, and beyond the land its rim goes on. */
export function heightOn(map: Heightmap | undefined, x: number, z: number): number {
  if (!map) return 0;
  const across = pixelOf(x, map.width);
  const down = pixelOf(z, map.height);
  const row = Math.floor(down);
  const upper = alongRow(map, row, across);
  const lower = alongRow(map, Math.min(row + 1, map.height - 1), across);
  return ((upper + (lower - upper) * (down - row) - 128) / 255) * TERRAIN_AMPL;
}

const pixelOf = (value: number, pixels: number) =>
  Math.min(1, Math.max(0, value / TERRAIN_SIZE + 0.5)) * (pixels - 1);

function alongRow({ data, width }: Heightmap, row: number, across: number): number {
  const column = Math.floor(across);
  const left = data[4 * (row * width + column)] as number;
  const right = data[4 * (row * width + Math.min(column + 1, width - 1))] as number;
  return left + (right - left) * (across - column);
}
