/** Grey maps that steer the ground's paint. Row 0 lies at the lowest z. */
import { terrainH } from '../terrain-height';
import { _polyDist, groundSize, OCEAN_X, SEA_Y } from '../world-layout';

/** The side of the ground, and of what the maps cover. */
export const GW = groundSize * 1.5;
export const DIRT_SIZE = 1024;
export const SHORE_SIZE = 160;

/** A street runs on to a second point and is even; a blob fades toward its rim. */
export type DirtStroke = [
  x: number,
  z: number,
  r: number,
  opacity: number,
  toX?: number,
  toZ?: number,
];

// biome-ignore format: a table
export const VILLAGE_DIRT: DirtStroke[] = [
  [-16, 0, 3, 0.7, 16, 0], [0, -15, 3, 0.7, 0, 24], [-12, 13, 2.8, 0.62, 12, 13], [-16, 20, 2.6, 0.55, 16, 20],
  // The plaza, the plots of school, market, mine, farm, cottage and well, and those of the houses.
  [0, 1, 10, 0.78],
  [0, -15, 6.875, 0.76], [16, 0, 6.25, 0.76], [-16, 0, 5.625, 0.76], [-12, 13, 6.25, 0.76], [12, 13, 4.5, 0.76], [0, 3, 3, 0.76],
  [-16, 23, 3.2, 0.68], [-8, 23, 3.2, 0.68], [0, 23, 3.2, 0.68], [8, 23, 3.2, 0.68], [16, 23, 3.2, 0.68],
];

/** The earth that is prepared for the first building. */
export const ADVENTURE_DIRT: DirtStroke[] = [[-5, 1.5, 3.6, 0.55]];

function coverAt([x0, z0, r, opacity, x1, z1]: DirtStroke, x: number, z: number): number {
  if (x1 !== undefined && z1 !== undefined) {
    return _polyDist(
      [
        [x0, z0],
        [x1, z1],
      ],
      x,
      z,
    ) < r
      ? opacity
      : 0;
  }
  const out = Math.hypot(x - x0, z - z0) / r;
  const share = out < 0.775 ? 1 - (0.5 * (out - 0.25)) / 0.525 : (0.5 * (1 - out)) / 0.225;
  return opacity * Math.max(0, Math.min(1, share));
}

/** 0 is grass, 255 packed earth. */
export function paintDirt(strokes: readonly DirtStroke[]): Uint8Array {
  const mask = new Uint8Array(DIRT_SIZE ** 2);
  const pixelOf = (world: number) => Math.floor((world / GW + 0.5) * DIRT_SIZE);
  const worldOf = (pixel: number) => ((pixel + 0.5) / DIRT_SIZE - 0.5) * GW;
  for (const stroke of strokes) {
    const [x0, z0, r, , x1 = x0, z1 = z0] = stroke;
    for (let row = pixelOf(z0 - r); row <= pixelOf(z1 + r); row++) {
      for (let column = pixelOf(x0 - r); column <= pixelOf(x1 + r); column++) {
        const at = row * DIRT_SIZE + column;
        mask[at] += (255 - mask[at]) * coverAt(stroke, worldOf(column), worldOf(row));
      }
    }
  }
  return mask;
}

/** 255 on the ocean, fading to 0 three cells inland. The river has no beach. */
export function measureShore(): Uint8Array {
  const size = SHORE_SIZE;
  const worldOf = (cell: number) => (cell / (size - 1) - 0.5) * GW;
  const field = Uint8Array.from({ length: size * size }, (_, at) => {
    const [x, z] = [worldOf(at % size), worldOf(Math.floor(at / size))];
    return x < OCEAN_X + 3 && terrainH(x, z) < SEA_Y + 0.25 ? 255 : 0;
  });
  for (const grey of [170, 85]) {
    field.forEach((own, at) => {
      const column = at % size;
      const beside = [at - size, at + size, column ? at - 1 : at, column < size - 1 ? at + 1 : at];
      if (own === 0 && beside.some(other => field[other] > grey)) field[at] = grey;
    });
  }
  return field;
}
