/*
 * Assembles leafy trees and bushes by joining stems from bough with crowns from heapOf and
 * crownOf. Where a tree carries berries or ribbons, spotsOn is given the same puffs as the crown,
 * so the trimmings sit on its surface. Places are plain numbers in each builder, so moving a crown
 * also means moving the stem that reaches into it.
 */
import { type Colour, colourNumber } from '../palette';
import type { Geometry } from '../shapes/geometry';
import { block } from '../shapes/joinery';
import { add, lerp, smooth, spline, type V3 } from '../shapes/math';
import { bead, bough, crownOf, heapOf, type Puff, spotsOn } from './foliage';

/** The leafy trees and bushes of the 3D world. */

function birchStem(points: number[][], marks: number, sides = 6): Geometry {
  const stem = bough(points, 'birch', { sides, tint: 0.02 });
  // The edges are given in reverse: tint is 0.52 at the ground and falls to 0.02 at height 0.3. It
  // runs before the marks are added, so they keep their 0.95.
  stem.retint(([, y]) => 0.02 + 0.5 * smooth(0.3, 0, y));
  for (let i = 0; i < marks; i++) {
    const [x, y, z, radius] = spline(points, lerp(0.14, 0.72, i / marks));
    const corner = (turn: number, up: number) => {
      const n: V3 = [Math.sin(i * 2.4 + turn), 0, Math.cos(i * 2.4 + turn)];
      // A tenth more than the stem's radius holds the mark clear of the bark.
      const out = radius * 1.1;
      return stem.vertex([x + n[0] * out, y + up, z + n[2] * out], n, colourNumber('birch'), 0.95);
    };
    // Both triangles share this upright middle edge, so the diamond folds there and follows the
    // curve of the stem, 0.8 radians to each side.
    const [low, high] = [corner(0, -radius * 0.26), corner(0, radius * 0.26)];
    stem.triangle(corner(-0.8, 0), low, high);
    stem.triangle(low, corner(0.8, 0), high);
  }
  return stem;
}

export function forestBirch(): Geometry {
  const stem = [
    [0, 0, 0, 0.21],
    [0.07, 0.9, 0.03, 0.15],
    [-0.04, 1.9, 0, 0.13],
    [0.04, 3, 0, 0.1],
  ];
  // The core reaches down to 3.45 − 1.05 × 1.3 = 2.085, so the stem's end at 3 is hidden in
  // leaves.
  return birchStem(stem, 9).add(crownOf(heapOf([0, 3.45, 0, 1.05, 1.3], 7, 0.72, 4, -0.8), 'leaf'));
}

/** Two stems under a golden crown, with ribbons tied to its boughs. */
export function sacredBirch(): Geometry {
  const puffs = [
    ...heapOf([0.25, 4.95, 0, 1.1], 20, 0.46, 2, -0.8),
    ...heapOf([1.25, 4.3, -0.1, 0.62], 9, 0.36, 5, -0.8),
    ...heapOf([0, 4.1, 1.15, 0.62], 8, 0.36, 6, -0.8),
    ...heapOf([-1.35, 3.85, 0.25, 0.85], 15, 0.4, 3, -0.9),
  ];
  // biome-ignore format: a table
  const stems = [
    [[0, 0, 0, 0.36], [0.12, 1, 0, 0.25], [0.05, 2.4, 0, 0.2], [0.25, 4.2, 0, 0.14]],
    [[-0.1, 0.3, 0.05, 0.22], [-0.5, 1.3, 0.15, 0.17], [-0.95, 2.3, 0.2, 0.14], [-1.35, 3.5, 0.25, 0.1]],
    [[0.08, 2.7, 0, 0.12], [0.55, 3.1, 0, 0.1], [1, 3.5, -0.05, 0.09], [1.25, 4.1, -0.1, 0.07]],
  ];
  const colours: Colour[] = ['paintRed', 'white', 'paintBlue', 'paintRed'];
  // The last 16 puffs are exactly the fourth heap, its core and 15 around it; change that count
  // and this one together. The range of heights picks the undersides of the puffs.
  const ribbons = spotsOn(puffs.slice(-16), 6, 8, [-0.95, -0.7]).map((at, i) => {
    const long = 0.7 + (i % 3) * 0.2;
    const ribbon = block([0.11, long, 0.02], colours[i % 4]);
    // The block's middle is lowered so that its top ends 0.1 above the spot, inside the leaves,
    // whatever the length: at 0.9 the middle sits 0.35 below.
    return ribbon.move(add(at, [0, 0.1 - long / 2, 0]), [0, i * 1.3, 0]);
  });
  // A cuff slightly thicker than the first stem, whose radius is 0.25 at height 1, so that it
  // shows outside the bark.
  const band = bough(
    [
      [0.12, 1.05, 0, 0.275],
      [0.115, 1.25, 0, 0.265],
    ],
    'paintRed',
    { sides: 8, steps: 1 },
  );
  // The lighter shade is applied before the stems, band and ribbons join, so it touches the leaves
  // alone.
  return crownOf(puffs, 'leafGold')

    .reshade((_p, shade) => shade + 0.06)
    .add(...stems.map(s => birchStem(s, 8, 8)), band, ...ribbons);
}

/**
 * The trunk bends aside by `lean` at 0.6 of its height and comes back above its foot, so crowns
 * can be centred on x 0.
 */
const trunk = (high: number, thick: number, lean = 0.1) =>
  bough(
    [
      [0, 0, 0, thick * 1.5],
      [lean * 0.5, high * 0.2, 0, thick],
      [lean, high * 0.6, 0.05, thick * 0.85],
      [0, high, 0, thick * 0.75],
    ],
    'bark',
    { sides: 7, steps: 5, tint: 0.6 },
  );

function berriesOn(puffs: Puff[], bunches: number, size: number): Geometry[] {
  return spotsOn(puffs, bunches, 3).flatMap((at, bunch) =>
    [0, 1, 2].map(i => {
      // 2.1 radians is about a third of a turn, so three beads climb round the spot, from 0.6 of
      // `size` below it to 0.6 above. Adding the bunch number turns each bunch differently.
      const a = bunch + i * 2.1;
      const off: V3 = [Math.sin(a) * size, (i - 1) * size * 0.6, Math.cos(a) * size];
      return bead(add(at, off), size, 'paintRed');
    }),
  );
}

export function rowan(): Geometry {
  const puffs = heapOf([0, 3.9, 0, 1.5, 1.05], 18, 0.7, 9, -0.75);
  return trunk(3, 0.22).add(crownOf(puffs, 'leaf'), ...berriesOn(puffs, 20, 0.13));
}

export function kalina(): Geometry {
  const puffs = heapOf([0, 0.62, 0, 0.95, 0.65], 10, 0.48, 12, -0.2);
  const bush = crownOf(puffs, 'green').add(...berriesOn(puffs, 14, 0.085));
  // The berries are already part of the bush here, so anything that hangs below the ground is
  // pressed flat with the leaves.
  return bush.warp(([x, y, z]) => [x, Math.max(0, y), z]);
}

/** A dome from which long tresses hang. */
export function willow(): Geometry {
  const tresses = Array.from({ length: 13 }, (_, i): Puff => {
    const a = (i / 13) * Math.PI * 2;
    const out = 1.85 + (i % 2) * 0.2;
    // The stretch and the height vary in threes, which gives uneven ends: the undersides lie at
    // about 1.66, 2.02 and 2.39.
    return [Math.sin(a) * out, 3.1 + (i % 3) * 0.22, Math.cos(a) * out, 0.48, 3 - (i % 3) * 0.3];
  });
  const dome = heapOf([0, 4.3, 0, 1.7, 0.62], 10, 0.72, 14, -0.1);
  return trunk(3.8, 0.34, 0.35).add(crownOf([...dome, ...tresses], 'grass'));
}

export const broadTree = (leaf: Colour): Geometry =>
  trunk(2.6, 0.26).add(crownOf(heapOf([0, 3.3, 0, 1.2, 1.2], 26, 0.55, 21, -0.8), leaf, 2));
