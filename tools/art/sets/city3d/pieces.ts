import {
  all,
  around,
  blob,
  faceForward,
  flat,
  pole,
  prism,
  slab,
  turned,
} from '../../buildings/carpentry';
import { tallWindow } from '../../buildings/walls';
import { bough, crownOf, heapOf } from '../../nature/foliage';
import type { Colour } from '../../palette';
import type { Geometry } from '../../shapes/geometry';
import { plate, plusOutline } from '../../shapes/joinery';
import type { V3 } from '../../shapes/math';

/** What several of the city's own buildings are made of, in the measures of `carpentry.ts`. */

export const sized = (mesh: Geometry, size: V3 | number, at: V3 = [0, 0, 0]) =>
  mesh.move(at, [0, 0, 0], size);

/** Large faces have their only vertices in corners, where baked shade is deepest. */
export const bright = (mesh: Geometry) => mesh.reshade(() => 0.86);

/** An outline in x and z, laid on the ground. */
export const paving = (outline: number[][], colour: Colour, y = 0.02) =>
  flat(
    outline.map(([x, z]) => [x, -z]),
    colour,
    0,
    0.6,
    0.8,
  ).move([0, y, 0], [-Math.PI / 2, 0, 0]);

export const drum = (radius: number, from: number, to: number, colour: Colour, sides = 12) =>
  bright(
    turned(
      [
        [radius, from],
        [radius, to],
        [0, to],
      ],
      sides,
      colour,
    ),
  );

/** Still water within a rim of stones; both are 1 in radius. */
export const pool = (rim: Colour) =>
  all(
    turned('1.08,0 1.05,.14 .95,.14 .93,.04', 14, rim, 0.8),
    bright(turned('.95,.07 .5,.07 0,.07', 14, 'water')).retint(
      ([x, , z]) => 0.1 + 0.5 * Math.hypot(x, z),
    ),
  );

/** It stands on its rim and shows its plus to the front. */
export const bigCoin = (radius: number) =>
  bright(
    all(
      faceForward(
        turned('0,-.08 .8,-.08 .84,-.14 1,-.14 1,.14 .84,.14 .8,.08 0,.08', 16, 'gold', 0.7),
      ),
      around(2, () => plate(plusOutline(0.5, 0.14), 0.15, 'goldDeep')),
    ),
  ).move([0, radius, 0], [0, 0, 0], radius);

export const roundTree = (height: number, leaves: Colour, at: V3) =>
  sized(
    all(
      bough(
        [
          [0, 0, 0, 0.07],
          [0.02, 0.25, 0, 0.045],
          [0, 0.5, 0, 0.04],
        ],
        'bark',
        { steps: 2 },
      ),
      crownOf(heapOf([0, 0.64, 0, 0.24], 6, 0.16, height * 10), leaves),
    ),
    height,
    at,
  );

export const tulip = (colour: Colour, at: V3) =>
  all(
    pole([0, 0, 0], [0, 0.34, 0], 0.025, 'leaf', 3),
    bright(turned('0,.3 .12,.36 .13,.5 .08,.58 0,.5', 5, colour)),
  ).move(at);

export const bench = () =>
  all(
    slab([0.9, 0.06, 0.3], 'white', [0, 0.24, 0]),
    slab([0.9, 0.22, 0.05], 'white', [0, 0.36, -0.15]),
    slab([0.06, 0.5, 0.26], 'iron', [0.38, 0, -0.04])
      .warp(([x, y, z]) => [x, z > 0 ? y / 2 : y, z])
      .onBothSides(),
  );

export const topiary = (at: V3) =>
  all(
    turned('.16,0 .24,.3 0,.3', 6, 'brick'),
    blob([0.3, 0.5, 0.3], 'spruce', [0, 0.72, 0], 7),
  ).move(at);

/** An eight-sided tower with a window to each quarter at the heights given. */
export const shaft = (
  radius: number,
  height: number,
  colour: Colour,
  windows: number[],
  frames: Colour = 'white',
) =>
  all(
    prism(
      [
        [radius + 0.16, 0],
        [radius + 0.1, 0.4],
        [radius, 0.45],
      ],
      8,
      'stoneDark',
      0.8,
    ),
    bright(
      prism(
        [
          [radius, 0.4],
          [radius, height],
          [0, height],
        ],
        8,
        colour,
      ),
    ),
    windows.map(y => around(4, () => tallWindow(0.3, 0.62, frames).move([0, y, radius * 0.92]))),
  );
