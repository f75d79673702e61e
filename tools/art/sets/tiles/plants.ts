/*
 * Builds a hazel bush and patches of flowers from the shared foliage shapes, in a free size that
 * the caller then scales.
 */
import { bead, bough, crownOf, heapOf } from '../../nature/foliage';
import type { Colour } from '../../palette';
import { Geometry } from '../../shapes/geometry';
import { GOLDEN_ANGLE, type V3 } from '../../shapes/math';
import { seeded } from '../../shapes/random';

/**
 * Lifts whatever hangs below the ground up to 0, so the bush sits flat.
 */
export const hazel = (): Geometry =>
  crownOf(heapOf([0, 0.6, 0, 0.85, 0.75], 16, 0.42, 5, -0.2), 'leaf', 2).warp(([x, y, z]) => [
    x,
    Math.max(0, y),
    z,
  ]);

function blossom([x, y, z]: V3, petals: Colour, heart: Colour): Geometry {
  const stalk = [
    [x * 0.8, 0, z * 0.8, 0.03],
    [x, y, z, 0.025],
  ];
  const around = [0, 1, 2, 3, 4].map(i => {
    // Petals stand 72 degrees apart, and adding `x` turns each flower differently.
    const a = (i / 5) * Math.PI * 2 + x;
    return crownOf([[x + Math.sin(a) * 0.12, y, z + Math.cos(a) * 0.12, 0.09, 0.45]], petals);
  });
  return bough(stalk, 'leaf').add(...around, bead([x, y + 0.04, z], 0.07, heart));
}

export function flowerPatch(petals: Colour[], heart: Colour, seed: number): Geometry {
  const random = seeded(seed);
  const patch = new Geometry();
  for (let i = 0; i < 12; i++) {
    // The square root spreads the twelve flowers evenly over the disc, from 0.18 out to 0.98,
    // instead of crowding them in the middle.
    const out = Math.sqrt((i + 0.4) / 12);
    const [x, z] = [Math.sin(i * GOLDEN_ANGLE) * out, Math.cos(i * GOLDEN_ANGLE) * out];
    patch.add(
      crownOf([[x * 0.8, 0.06, z * 0.8, 0.2, 0.6]], 'green'),
      blossom([x, 0.4 + random() * 0.3, z], petals[i % petals.length], heart),
    );
  }
  return patch;
}
