/*
 * Turns stem and cap profiles, given as radius and height, into toadstools and sets three of them
 * together at scales 1, 0.66 and 0.46.
 */
import { Geometry } from '../shapes/geometry';
import { lathe } from '../shapes/joinery';
import { GOLDEN_ANGLE } from '../shapes/math';
import { bead } from './foliage';

function toadstool(): Geometry {
  // biome-ignore format: a table
  const stem = [[0.13, 0], [0.14, 0.1], [0.09, 0.42]];
  // biome-ignore format: a table
  const cap = [[0, 0.4], [0.34, 0.37], [0.36, 0.43], [0.29, 0.56], [0.16, 0.65], [0, 0.68]];
  // `down` is the angle from the top of the cap, from 0.25 to 1.09, while the golden angle spreads
  // the dots around. The first sits at 0.4 + 0.97 × 0.27 = 0.66, just under the cap's peak of
  // 0.68.
  const dots = Array.from({ length: 7 }, (_, i) => {
    const down = 0.25 + i * 0.14;
    return bead([0, 0, 0], 0.06, 'white').move(
      [
        Math.sin(i * GOLDEN_ANGLE) * Math.sin(down) * 0.345,
        0.4 + Math.cos(down) * 0.27,
        Math.cos(i * GOLDEN_ANGLE) * Math.sin(down) * 0.345,
      ],
      [down * 0.8, i * GOLDEN_ANGLE, 0],
      [1, 0.4, 1],
    );
  });
  return lathe(stem, 8, 'linen').add(lathe(cap, 18, 'paintRed'), ...dots);
}

/** A family of three. */
export const mushrooms = (): Geometry =>
  new Geometry().add(
    toadstool(),
    toadstool().move([0.48, 0.02, 0.2], [0, 1, -0.18], 0.66),
    toadstool().move([-0.34, 0.02, 0.36], [0.15, 2, 0.15], 0.46),
  );
