import type { Pixels } from '../../art-set';
import { clamp, smooth, unit } from '../../shapes/math';
import { noise, seeded } from '../../shapes/random';

/** `colourAt` gets places and gives channels from 0 to 1. */
function painted(side: number, colourAt: (u: number, v: number) => number[]): Pixels {
  const data = Uint8Array.from(
    Array.from({ length: side * side }, (_, i) =>
      colourAt((i % side) / side, Math.floor(i / side) / side),
    ).flat(),
    value => Math.round(clamp(value) * 255),
  );
  return { width: side, height: side, channels: 3, data };
}

/** Level where the city grows, since the hero and the castles stand at height 0; rolling further out. */
export const heights = (): Pixels =>
  painted(128, (u, v) => {
    const wild = smooth(0.17, 0.36, Math.hypot(u - 0.5, v - 0.5));
    const grey = 0.5 + wild * (0.5 * noise(u * 7, 2.5, v * 7) + 0.2 * noise(u * 17, 8.5, v * 17));
    return [grey, grey, grey];
  });

/** Soft hummocks from waves that fit the picture a whole number of times, so that it tiles. */
export function hummocks(): Pixels {
  const random = seeded(7);
  const waves = Array.from({ length: 60 }, (_, i) => {
    const [angle, length] = [random() * Math.PI * 2, 2 + i * 0.4];
    return {
      across: Math.round(Math.cos(angle) * length),
      down: Math.round(Math.sin(angle) * length),
      start: random(),
    };
  });
  return painted(256, (u, v) => {
    let [x, y] = [0, 0];
    for (const { across, down, start } of waves) {
      const slope =
        (0.035 * Math.cos((across * u + down * v + start) * Math.PI * 2)) /
        Math.hypot(across, down);
      x += slope * across;
      y += slope * down;
    }
    return unit([x, y, 1]).map(value => 0.5 + value / 2);
  });
}
