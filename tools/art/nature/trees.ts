/*
 * Builds a spruce from hand-laid rings of triangles and a birch whose crown is meshed from a
 * distance field. The spruce is finished in one pass, skirt by skirt, on top of a lathed trunk.
 * The birch waits for its leaves, adds them to a trunk made with the same seed, and has its shade
 * baked once both are one mesh. The detail switch changes the spruce's skirts and the triangle
 * budget of the birch crown.
 */
import { type Colour, colourNumber } from '../palette';
import { isFine } from '../shapes/detail';
import { ellipsoid, melted, type Shape, together } from '../shapes/distance';
import { Geometry } from '../shapes/geometry';
import { lathe } from '../shapes/joinery';
import {
  add,
  clamp,
  cross,
  GOLDEN_ANGLE,
  lerp,
  scale,
  smooth,
  spline,
  unit,
  type V3,
} from '../shapes/math';
import { withBakedShade } from '../shapes/occlusion';
import { seeded } from '../shapes/random';
import { modelled } from '../shapes/surface-nets';

/** Drooping skirts with pointed rims. */
export function spruce(): Geometry {
  const random = seeded(7);
  const height = 2.6;
  const colour = colourNumber('spruce');
  const tree = lathe(
    [
      [0.13, 0],
      [0.1, 0.12],
      [0.085, 0.7],
    ],
    8,
    'bark',
  );
  // A forest draws it hundreds of times.
  const skirts = isFine() ? [11, 10, 9, 8, 7, 6] : [9, 8, 7, 6, 5];
  skirts.forEach((points, i) => {
    const up = i / (skirts.length - 1);
    // The last skirt starts at 0.42 + 1.6 × 0.98 = 1.988 and is 0.62 tall, so the tree ends at
    // about 2.61, close to `height`.
    const from = 0.42 + (height - 1) * up * 0.98;
    const radius = lerp(0.88, 0.24, up ** 0.85);
    const tall = lerp(0.95, 0.62, up);
    // A turn of its own for each skirt keeps the points of neighbouring skirts from lining up.
    const turn = random() * 6;
    const [x0, z0] = [(random() - 0.5) * 0.05, (random() - 0.5) * 0.05];
    const tip = tree.vertex([x0, from + tall, z0], [0, 1, 0], colour, 0.55, 0.66);
    // The three rings are the shoulder, the rim, and a copy of the rim for the underside.
    const rings: number[][] = [[], [], []];
    // Two steps make one point of the rim: even steps are tips, odd ones the notches between.
    const steps = points * 2;
    for (let k = 0; k < steps; k++) {
      const a = (k / steps) * Math.PI * 2 + turn;
      const [sin, cos] = [Math.sin(a), Math.cos(a)];
      const pointed = k % 2 === 0;
      const r = radius * (0.94 + random() * 0.14);
      const at = (out: number, y: number): V3 => [x0 + sin * out, from + y, z0 + cos * out];
      const facing = (y: number) => unit([sin, y, cos]);
      rings[0].push(
        tree.vertex(
          at(r * 0.42, tall * 0.52),
          facing(0.9),
          colour,
          pointed ? 0.35 : 0.2,
          pointed ? 0.66 : 0.54,
        ),
      );
      // Tips reach the full radius and hang 0.05 to 0.09 below the skirt's base, while notches
      // draw in to 0.76 of it and rise by 0.1. Tips also take the light end of the tint, which
      // makes the zigzag readable from afar.
      rings[1].push(
        pointed
          ? tree.vertex(at(r, -0.05 - random() * 0.04), facing(0.75), colour, 0.95, 0.82)
          : tree.vertex(at(r * 0.76, 0.1), facing(0.75), colour, 0.35, 0.56),
      );
      // The underside has a rim of its own: it must be closed and face down to cast a whole shadow.
      rings[2].push(tree.vertex(tree.pointAt(rings[1][k]), [0, -1, 0], colour, 0.3, 0.5));
    }
    // The underside closes on a point 0.2 above the base, so the skirt is hollow like a bell and
    // darkest at its centre.
    const heart = tree.vertex([x0, from + 0.2, z0], [0, -1, 0], colour, 0, 0.22);
    for (let k = 0; k < steps; k++) {
      const next = (k + 1) % steps;
      tree.triangle(tip, rings[0][k], rings[0][next]);
      tree.quad(rings[0][k], rings[1][k], rings[1][next], rings[0][next]);
      // `next` and `k` are swapped compared with the top, so that this face looks down.
      tree.triangle(heart, rings[2][next], rings[2][k]);
    }
  });
  // The shade drops by 0.1 at the ground and by nothing from height 1.2 up.
  return tree.faceOutward().reshade((p, shade) => shade - 0.1 * smooth(1.2, 0, p[1]));
}

/**
 * One ellipsoid of the crown: `size` holds its half-axes, `lobes` how many small balls cover it.
 */
interface Cloud {
  at: V3;
  size: V3;
  lobes: number;
}

const CROWN: Cloud[] = [
  { at: [0.02, 2.42, 0], size: [0.5, 0.6, 0.48], lobes: 26 },
  { at: [0.42, 1.9, 0.16], size: [0.42, 0.46, 0.42], lobes: 22 },
  { at: [-0.42, 2.05, -0.05], size: [0.42, 0.48, 0.42], lobes: 22 },
  { at: [0.02, 1.95, -0.36], size: [0.4, 0.4, 0.36], lobes: 16 },
  { at: [-0.08, 1.8, 0.36], size: [0.36, 0.36, 0.32], lobes: 16 },
];

/** Many small lobes melted together; their tops take the light end of the leaf colour. */
async function leaves(colour: Colour, seed: number): Promise<Geometry> {
  const random = seeded(seed * 13 + 1);
  const lobes = CROWN.flatMap(({ at, size, lobes: count }) =>
    Array.from({ length: count }, (_, i) => {
      // Evenly spaced heights spread the lobes evenly over a sphere. Four lobes would give 0.75,
      // 0.25, −0.25 and −0.75; the half step keeps them off the poles.
      const y = 1 - (2 * (i + 0.5)) / count;
      const a = i * GOLDEN_ANGLE + random() * 0.5;
      const r = Math.sqrt(1 - y * y);
      const out: V3 = [Math.sin(a) * r, y, Math.cos(a) * r];
      // Lobe middles sit at 0.84 of the ellipsoid, just outside the core at 0.8, so more than half
      // of each ball bulges out.
      const middle = at.map((x, axis) => x + out[axis] * size[axis] * 0.84) as V3;
      return { middle, radius: 0.17 * (0.8 + random() * 0.45) };
    }),
  );
  // The solid core fills the space behind the lobes; without it the crown could have holes and
  // inner surfaces.
  const core = together(...CROWN.map(({ at, size }) => ellipsoid(at, scale(size, 0.8))));
  const balls = lobes.map(
    ({ middle, radius }): Shape =>
      (x, y, z) =>
        Math.hypot(x - middle[0], y - middle[1], z - middle[2]) - radius,
  );
  // Tells how far up its lobe a point lies: 0 at the middle or below, 1 at the top. Lobes count up
  // to 1.25 radii away because melting lifts the surface off the balls, and the highest answer
  // wins. A point near no lobe gets 0.
  const riseAt = (p: V3) =>
    Math.max(
      0,
      ...lobes
        .filter(({ middle, radius }) => Math.hypot(...add(p, scale(middle, -1))) < radius * 1.25)
        .map(({ middle, radius }) => (p[1] - middle[1]) / radius),
    );
  // The box has to enclose the crown, so it must grow along with any change to CROWN.
  return modelled(melted(0.05, core, ...balls), {
    low: [-1.1, 1.2, -1],
    high: [1.1, 3.3, 1],
    step: 0.045,
    triangles: isFine() ? 6000 : 560,
    colour,
    // At height 2.2 the top of a lobe gets 0.3 + 0.35 + 0.06 = 0.71, and a face looking straight
    // down under it 0.24.
    tint: (p, n) => clamp(0.3 + 0.35 * riseAt(p) + 0.25 * (p[1] - 2.2) + 0.06 * n[1]),
    shade: p => clamp(0.5 + 0.2 * riseAt(p) + 0.1 * (p[1] - 2.2)),
  });
}

const TRUNK = [
  [0, 0, 0],
  [0.05, 0.5, 0.02],
  [-0.03, 1.05, 0],
  [0.06, 1.6, -0.03],
  [0.02, 2.2, 0],
];

/** White bark with dark marks. */
function birchTrunk(seed: number): Geometry {
  const trunk = new Geometry();
  const random = seeded(seed);
  const bark = colourNumber('birch');
  // The radius tapers from 0.105 to 0.045, and the exponential adds a flare at the root: 0.155 at
  // t = 0, nearly gone by t = 0.2.
  const thick = (t: number) => lerp(0.105, 0.045, t) + 0.05 * Math.exp(-t * 18);
  const sides = 10;
  const tube = (pointAt: (t: number) => V3, radiusAt: (t: number) => number, steps: number) => {
    const rings = Array.from({ length: steps + 1 }, (_, i) => {
      const t = i / steps;
      // Clamping keeps both samples on the curve, so the direction at either end comes from one
      // side only.
      const along = unit(
        add(pointAt(Math.min(1, t + 0.05)), scale(pointAt(Math.max(0, t - 0.05)), -1)),
      );
      // This needs a tube that does not run along z, where the cross product would vanish; the
      // trunk and both branches keep well away from that.
      const right = unit(cross(along, [0, 0, 1]));
      const front = cross(right, along);
      return Array.from({ length: sides }, (_, k) => {
        const a = (k / sides) * Math.PI * 2;
        const out = add(scale(right, Math.cos(a)), scale(front, Math.sin(a)));
        // Comparing the functions tells the trunk from the branches. Only the trunk's first ring
        // is darkened as a foot; a branch starts inside the trunk and keeps the white bark.
        const foot = radiusAt === thick && i === 0;
        return trunk.vertex(
          add(pointAt(t), scale(out, radiusAt(t))),
          out,
          bark,
          foot ? 0.55 : 0.02,
          foot ? 0.5 : 0.74,
        );
      });
    });
    rings.slice(1).forEach((ring, i) => {
      ring.forEach((vertex, k) => {
        const next = (k + 1) % sides;
        trunk.quad(rings[i][k], rings[i][next], ring[next], vertex);
      });
    });
  };
  const onTrunk = (t: number) => spline(TRUNK, t) as V3;
  tube(onTrunk, thick, 9);
  for (const [from, to, radius] of [
    [[0, 1.25, 0], [0.42, 1.6, 0.16], 0.035],
    [[0.03, 1.45, 0], [-0.4, 1.85, -0.1], 0.032],
  ] as [V3, V3, number][]) {
    tube(
      t => from.map((x, axis) => lerp(x, to[axis], t)) as V3,
      t => radius * (1 - 0.4 * t),
      2,
    );
  }
  for (let i = 0; i < 13; i++) {
    // The marks climb from t = 0.06 to 0.756, so the thin top stays plain.
    const t = 0.06 + i * 0.058;
    const a = i * 2.3 + random();
    const [x, y, z] = onTrunk(t);
    // The small extra radius holds the marks just off the bark, where they would otherwise flicker
    // against it.
    const r = thick(t) + 0.004;
    const half = 0.45 + random() * 0.35;
    const tall = 0.016 + random() * 0.014;
    // All four corners share the normal of the mark's middle, whatever their own turn, so a mark
    // is lit as one flat patch.
    const mark = (turn: number, up: number, lift: number) =>
      trunk.vertex(
        [x + Math.sin(a + turn) * (r + lift), y + up, z + Math.cos(a + turn) * (r + lift)],
        [Math.sin(a), 0, Math.cos(a)],
        bark,
        0.95,
      );
    trunk.quad(
      mark(-half, 0.006, 0),
      mark(0, -tall, 0.002),
      mark(half, -0.004, 0),
      mark(0, tall, 0.002),
    );
  }
  return trunk;
}

export async function birch(season: 'summer' | 'autumn' = 'summer'): Promise<Geometry> {
  // The seed feeds both leaves and trunk, so the two seasons differ in shape as well as in colour.
  const seed = season === 'summer' ? 3 : 5;
  const crown = await leaves(season === 'summer' ? 'leaf' : 'leafGold', seed);
  // The crown is joined before the baking, so trunk and leaves are shaded as one body.
  return withBakedShade(birchTrunk(seed).add(crown).faceOutward(), { reach: 0.6, strength: 0.35 });
}
