/*
 * Puts each animal together from a few coarse blobs, poles and turned shapes, the small ones with
 * very few sides. Parts overlap instead of being joined, so moving one may open a gap. Whatever
 * comes in pairs is described once, at positive x, and mirrored.
 */
import type { Colour } from '../palette';
import type { V3 } from '../shapes/math';
import { all, blob, disc, faceForward, flat, pole, turned } from './carpentry';

/** Small lodgers of roofs and yards. They look to the front and stand on the origin. */

const beak = (length: number, colour: Colour, at: V3) =>
  faceForward(
    turned(
      [
        [0.035, 0],
        [0, length],
      ],
      4,
      colour,
    ),
  ).move(at);

/**
 * Takes the place of one eye and mirrors it, so `x` must not be 0.
 */
const eyes = (x: number, y: number, z: number) => blob(0.022, 'pupil', [x, y, z], 3).onBothSides();

/**
 * The tail bends to one side only. Its upper half starts 0.02 below the end of the lower, which
 * closes the corner.
 */
export const cat = () =>
  all(
    blob([0.17, 0.22, 0.19], 'orange', [0, 0.2, 0]),
    blob([0.16, 0.13, 0.14], 'orange', [0, 0.47, 0.05]),
    blob([0.09, 0.13, 0.06], 'fur', [0, 0.24, 0.14], 4),
    turned('.06,0 0,.15', 3, 'orange').move([0.09, 0.53, 0.05], [0, 0, -0.3]).onBothSides(),
    eyes(0.06, 0.49, 0.16),
    pole([0.1, 0.08, -0.1], [0.3, 0.16, -0.15], 0.04, 'orange', 4),
    pole([0.3, 0.14, -0.15], [0.33, 0.42, -0.15], 0.04, 'orange', 4),
  );

/**
 * The colour goes to body, head and tail; comb and beak keep their own.
 */
export const hen = (colour: Colour = 'fur') =>
  all(
    blob([0.12, 0.12, 0.16], colour, [0, 0.12, 0], 5),
    blob(0.07, colour, [0, 0.28, 0.1], 4),
    blob([0.03, 0.1, 0.06], colour, [0, 0.24, -0.15], 3),
    blob([0.02, 0.04, 0.05], 'paintRed', [0, 0.36, 0.1], 3),
    beak(0.08, 'paintYellow', [0, 0.27, 0.14]),
  );

/**
 * The legs start below the nest's hollow and end inside the body, whose underside is at 0.64 -
 * 0.15 = 0.49, so neither end shows.
 */
export const storkInNest = () =>
  all(
    turned('.2,0 .45,.16 .36,.22 0,.14', 8, 'bark', 0.9),
    pole([0.05, 0.1, 0], [0.05, 0.55, 0], 0.018, 'paintRed', 3).onBothSides(),
    blob([0.15, 0.15, 0.28], 'fur', [0, 0.64, 0]),
    blob([0.15, 0.08, 0.2], 'coal', [0, 0.62, -0.2], 4),
    pole([0, 0.66, 0.16], [0, 1, 0.22], 0.045, 'fur', 4),
    blob(0.085, 'fur', [0, 1.02, 0.24], 5),
    beak(0.32, 'paintRed', [0, 1.01, 0.29]),
    eyes(0.06, 1.05, 0.28),
  );

/**
 * Pupils lie at 0.215, a little before the yellow discs at 0.2, or the two would fight for the
 * same pixels.
 */
export const owl = () =>
  all(
    blob([0.26, 0.36, 0.22], 'furBrown', [0, 0.32, 0]),
    blob([0.16, 0.2, 0.08], 'deerPale', [0, 0.22, 0.15]),
    all(
      turned('.08,0 0,.2', 3, 'furBrown').move([0.14, 0.52, 0], [0, 0, -0.4]),
      flat(disc(0.1, 0.1, 0.44), 'paintYellow', 0.2, 1, 0.9),
      flat(disc(0.05, 0.09, 0.44, 6), 'pupil', 0.215),
    ).onBothSides(),
    beak(0.1, 'orange', [0, 0.36, 0.19]),
  );

/**
 * The pupils reach z = 0.132, just beyond the whites at 0.12.
 */
export const frog = () =>
  all(
    blob([0.15, 0.1, 0.15], 'paintGreen', [0, 0.09, 0]),
    all(
      blob(0.05, 'white', [0.07, 0.19, 0.07], 4),
      blob([0.06, 0.04, 0.1], 'paintGreen', [0.14, 0.04, 0], 4),
    ).onBothSides(),
    eyes(0.07, 0.2, 0.11),
    turned('.035,.18 .06,.3 0,.25', 5, 'gold', 0.8),
  );
