/*
 * Makes small yard props, each built round its own origin out of carpentry pieces. Those that take
 * a place are moved there as their last step; the fences, the woodpile and the wheel leave that to
 * the caller. Variation comes from the index or the position and not from chance, so the same
 * arguments give the same shape.
 */
import type { Colour } from '../palette';
import type { Geometry } from '../shapes/geometry';
import { plate, starOutline } from '../shapes/joinery';
import type { V3 } from '../shapes/math';
import {
  all,
  around,
  blob,
  disc,
  faceForward,
  flat,
  points,
  pole,
  slab,
  times,
  turned,
} from './carpentry';

/** What stands and lies round a house, in the measures of `carpentry.ts`. */

/** Runs along x from the origin. */
export function picketFence(length: number, colour: Colour = 'woodPale'): Geometry {
  // Counts the gaps, not the pickets, and stretches them to fit: a length of 2 gives 8 gaps of
  // 0.25 and 9 pickets. A length under 0.13 would round to no gaps and divide by zero.
  const pickets = Math.round(length / 0.26);
  const picket = points('-.07,0 .07,0 .07,.4 0,.5 -.07,.4');
  return all(
    times(pickets + 1, i =>
      plate(picket, 0.03, colour, { back: true, tint: (i * 0.37) % 1, shade: 0.8 }).move(
        [(i / pickets) * length, 0, 0],
        [0, 0, Math.sin(i * 5) * 0.04],
      ),
    ),
    slab([length, 0.06, 0.03], 'wood', [length / 2, 0.24, -0.015]),
  );
}

/** Runs along x from the origin. */
export function railFence(length: number): Geometry {
  // Same reckoning as for pickets: a length of 3 gives 3 bays and 4 posts. The length must be at
  // least 0.55 to yield one bay.
  const bays = Math.round(length / 1.1);
  return all(
    times(bays + 1, i => slab([0.09, 0.55, 0.09], 'wood', [(i / bays) * length, 0, 0])),
    [0.2, 0.42].map(y => pole([-0.1, y, 0.05], [length + 0.1, y, 0.05], 0.035, 'woodPale', 4)),
  );
}

/**
 * The hoops follow the bulge about 0.015 outside the staves, at 0.2 where the wood measures 0.186,
 * so they are not swallowed by it.
 */
export const cask = (at: V3) =>
  all(
    turned('.17,0 .22,.25 .17,.5 0,.48', 7, 'wood', 0.7),
    turned('.2,.08 .214,.14', 7, 'iron'),
    turned('.214,.36 .2,.42', 7, 'iron'),
  ).move(at);

export const sack = (at: V3, colour: Colour = 'linen') =>
  turned('.16,0 .22,.14 .17,.34 .06,.42 .12,.52 0,.48', 6, colour).move(at);

/** A crate heaped with fruit or loaves. */
export const crateOf = (colour: Colour, at: V3) =>
  all(
    slab([0.52, 0.16, 0.36], 'woodPale'),
    times(5, i =>
      blob(0.1, colour, i < 3 ? [(i - 1) * 0.16, 0.18, 0.07] : [(i - 3.5) * 0.2, 0.23, -0.07], 5),
    ),
  ).move(at);

export const woodpile = () =>
  all(
    [3, 2, 1].map((count, row) =>
      times(count, i => {
        // Centres each row on 0, so a row of three lies at -0.24, 0 and 0.24, and the two above it
        // at -0.12 and 0.12, over the hollows.
        const [x, y] = [(i - (count - 1) / 2) * 0.24, 0.11 + row * 0.2];
        // The log ends at 0.4; its pale end face is set at 0.412 to stay in front of the bark.
        return pole([x, y, -0.4], [x, y, 0.4], 0.125, 'bark', 6).add(
          flat(disc(0.095, x, y, 6), 'logEnd', 0.412, 0.2, 0.9),
        );
      }),
    ),
  );

export const sunflower = (at: V3, height: number) =>
  all(
    pole([0, 0, 0], [0, height, 0], 0.022, 'leaf', 3),
    blob([0.12, 0.03, 0.06], 'leaf', [0.1, height * 0.5, 0], 3),
    plate(starOutline(7, 0.2, 0.11), 0.01, 'paintYellow', { back: true, shade: 0.85 })
      .add(flat(disc(0.085, 0, 0, 6), 'bark', 0.025))
      .move([0, height, 0.03], [-0.4, 0, 0]),
  ).move(at);

/**
 * The x position doubles as the turn, so shrubs at different x show different sides without
 * another argument.
 */
export const shrub = (at: V3, size = 0.4) =>
  all(blob([1, 0.85, 1], 'leaf', [0, 0.85, 0], 7), blob(0.62, 'leaf', [0.8, 0.62, 0.35]))
    .reshade(() => 0.95)
    .move(at, [0, at[0], 0], size);

/** It hangs below the origin. */
export const lantern = (at: V3) =>
  all(
    turned('0,-.36 .07,-.36 .11,-.14', 4, 'glass'),
    turned('0,-.14 .15,-.14 0,0', 4, 'iron'),
  ).move(at);

/** Its axle runs from back to front. */
export const wheel = (radius: number, colour: Colour) =>
  faceForward(
    all(
      turned('.8,-.08 1,-.08 1,.08 .8,.08 .8,-.08', 10, colour),
      around(3, () => slab([1.7, 0.1, 0.12], 'woodPale', [0, -0.05, 0]), 0.3),
    ),
  ).move([0, 0, 0], [0, 0, 0], radius);

/**
 * The tint fades with height over all the tongues at once, for example 0.55 at height 0.5. It is
 * set before the final move, so size and place do not shift the gradient.
 */
export const fire = (size: number, at: V3) =>
  all(
    turned('.2,0 .42,.3 .3,.62 .08,.95 0,1.3', 6, 'flame').warp(([x, y, z]) => [
      x + Math.sin(y * 5) * 0.08,
      y,
      z,
    ]),
    around(
      4,
      i =>
        turned('.1,0 .2,.2 0,.7', 4, 'flame').move([0, 0, 0.3], [0.25, 0, 0], 0.8 + (i % 2) * 0.3),
      0.6,
    ),
  )
    .retint(([, y]) => 1 - y * 0.9)
    .move(at, [0, 0, 0], size);
