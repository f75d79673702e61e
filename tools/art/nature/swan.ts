/*
 * Models a swan from melted distance shapes, with beads for the small details. Body, wings and
 * beak are meshed separately because each mesh has one colour and its own triangle budget, and are
 * then joined. All of it is laid out facing +z; the final move turns the finished bird.
 */
import type { Colour } from '../palette';
import { bothSides, common, ellipsoid, melted, type Shape, strand } from '../shapes/distance';
import type { Geometry } from '../shapes/geometry';
import { clamp } from '../shapes/math';
import { modelled } from '../shapes/surface-nets';
import { bead } from './foliage';

/**
 * All parts share this box, so a shape that grows past it would be cut off.
 */
const part = (shape: Shape, colour: Colour, triangles: number) =>
  modelled(shape, {
    low: [-0.45, -0.05, -0.8],
    high: [0.45, 1.15, 0.75],
    step: 0.014,
    triangles,
    colour,
    tint: p => clamp(0.3 + p[1]),
    // The shade brightens with height and stops at 0.85, reached at 0.475.
    shade: p => clamp(0.66 + p[1] * 0.4, 0, 0.85),
  });

/** Cut off at the waterline, with raised wings and a little crown. It swims toward −x. */
export async function swan(): Promise<Geometry> {
  // biome-ignore format: a table
  const body = melted(
    0.07,
    ellipsoid([0, 0.1, -0.02], [0.27, 0.21, 0.44]),
    strand([[0, 0.18, -0.34, 0.11], [0, 0.27, -0.52, 0.07], [0, 0.37, -0.64, 0.015]], 3, 0.2),
    strand([[0, 0.16, 0.27, 0.14], [0, 0.35, 0.41, 0.088], [0, 0.56, 0.36, 0.07], [0, 0.74, 0.3, 0.066], [0, 0.85, 0.37, 0.07]], 4, 0.2),
    ellipsoid([0, 0.86, 0.42], [0.095, 0.09, 0.115]),
  );
  // Feathers are laid out on the +x side only and mirrored later. Each one sits higher and further
  // in than the last: the tips go from (0.17, 0.26, −0.52) to (0.11, 0.56, −0.34).
  const feathers = [0, 1, 2, 3].map(i =>
    strand([
      [0.2 - i * 0.01, 0.14 + i * 0.03, 0.17, 0.06],
      [0.27 - i * 0.03, 0.13 + i * 0.075, -0.1, 0.075],
      [0.22 - i * 0.025, 0.18 + i * 0.09, -0.34 + i * 0.03, 0.055],
      [0.17 - i * 0.02, 0.26 + i * 0.1, -0.52 + i * 0.06, 0.012],
    ]),
  );
  // −y is negative above the water, so the overlap keeps only that half.
  const afloat = common(0.01, body, (_x, y) => -y);
  const eye = bead([0.078, 0.885, 0.465], 0.022, 'pupil');
  // Five beads a fifth of a turn apart, twice as tall as wide, form the crown's points.
  const points = [0, 1, 2, 3, 4].map(i =>
    bead([0, 0, 0], 0.018, 'gold').move(
      [Math.sin(i * 1.257) * 0.036, 0.965, 0.41 + Math.cos(i * 1.257) * 0.036],
      [0, 0, 0],
      [1.2, 2.4, 1.2],
    ),
  );
  return (await part(afloat, 'white', 640))
    .add(
      await part(bothSides(melted(0.012, ...feathers)), 'white', 560),
      await part(ellipsoid([0, 0.835, 0.56], [0.045, 0.028, 0.085], [0.25, 0, 0]), 'orange', 60),
      bead([0, 0.872, 0.525], 0.03, 'ink'),
      eye.onBothSides(),
      ...points,
    )
    .move([0, 0, 0], [0, -Math.PI / 2, 0]);
}
