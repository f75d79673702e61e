/*
 * Builds three rock piles from one shared table of boulders and adds moss, gold nuggets or
 * crystals. The parts of each go through the same last step, which lifts everything below the
 * ground to zero and then bakes in the shade, so the shade belongs to the final form.
 */
import type { Colour } from '../palette';
import { Geometry } from '../shapes/geometry';
import { ball, faceted, lathe } from '../shapes/joinery';
import type { V3 } from '../shapes/math';
import { withBakedShade } from '../shapes/occlusion';
import { crownOf, type Puff, spotsOn } from './foliage';

// biome-ignore format: a table
const BOULDERS: Puff[] = [
  [0, 0.7, -0.25, 1.2, 1.1], [1.2, 0.35, 0.35, 0.8], [-1.2, 0.35, 0.2, 0.85], [0.1, 0.2, 1.05, 0.6],
  [0.7, 0.25, -1.2, 0.62], [-1.05, 0.08, 1.25, 0.32], [1.35, 0.05, 1.35, 0.26], [-1, 0.1, -1.15, 0.42],
];

/**
 * The factor tall changes both the height at which a boulder sits and its own stretch: at 0.5 the
 * first one sits at 0.35 and is stretched by 0.55.
 */
const boulders = (colour: Colour, tall = 1) =>
  new Geometry().add(
    ...BOULDERS.map(([x, y, z, radius, own = 1], seed) =>
      faceted(ball(radius, colour, { rough: 0.22, seed })).move(
        [x, y * tall, z],
        [seed * 0.1, seed, 0.15],
        [1, own * tall, 1],
      ),
    ),
  );

const outcrop = (...parts: Geometry[]) =>
  withBakedShade(
    new Geometry().add(...parts).warp(([x, y, z]) => [x, Math.max(0, y), z]),
    { strength: 0.25 },
  );

export function stoneDeposit(): Geometry {
  const moss = crownOf(
    [
      [-0.7, 0.1, 0.95, 0.36, 0.7],
      [0.85, 0.1, 1.1, 0.3, 0.7],
    ],
    'grass',
  );
  return outcrop(boulders('stone'), moss);
}

export function goldDeposit(): Geometry {
  // Only the first five, larger boulders carry gold. Sizes cycle through 0.26, 0.32 and 0.38, and
  // the factors near 0.9 draw the nuggets in towards the middle of the pile.
  const nuggets = spotsOn(BOULDERS.slice(0, 5), 13, 4, [0.1, 0.9]).map(([x, y, z], seed) =>
    faceted(ball(0.26 + (seed % 3) * 0.06, 'gold', { rough: 0.3, seed }))
      .reshade(() => 0.85)
      .move([x * 0.9, y * 0.88, z * 0.9], [seed, seed * 2, 0]),
  );
  return outcrop(boulders('stoneDark'), ...nuggets);
}

export function aetherDeposit(): Geometry {
  // biome-ignore format: a table
  const shards: [at: V3, lean: V3, size: number][] = [
    [[0, 0.4, -0.1], [0, 0, 0.05], 1], [[0.55, 0.3, 0.25], [0.25, 0, -0.45], 0.75],
    [[-0.6, 0.3, 0.2], [0.2, 0, 0.5], 0.7], [[0, 0.2, 0.75], [0.6, 0, 0], 0.55],
    [[0.2, 0.3, -0.7], [-0.55, 0, -0.1], 0.65], [[1.3, 0.3, 0.4], [0.1, 0, -0.5], 0.4],
    [[-1.3, 0.3, 0.3], [0.2, 0, 0.5], 0.42],
  ];
  // biome-ignore format: a table
  const profile = [[0.3, 0], [0.42, 1.45], [0, 2]];
  const crystals = shards.map(([at, lean, size], i) =>
    faceted(
      lathe(profile, 9, i % 3 === 2 ? 'amethyst' : 'aether', {
        // The profile is 2 high, so this runs from 0 at the foot to 1 at the tip.
        tint: (_a, y) => y / 2,
        shade: 0.8,
      }),
    ).move(at, lean, size),
  );
  return outcrop(boulders('stoneDark', 0.5), ...crystals);
}
