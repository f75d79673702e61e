import { clamp, lerp, spline, turnOf, unit, type V3 } from './math';

/** How far a point lies outside a shape; negative inside. Clay shapes are built from these. */
export type Shape = (x: number, y: number, z: number) => number;

export const sphere =
  (at: V3, r: number): Shape =>
  (x, y, z) =>
    Math.hypot(x - at[0], y - at[1], z - at[2]) - r;

/** Looks at a shape from a place of its own: moved, turned and scaled. */
export function placed(shape: Shape, at: V3, angles: V3 = [0, 0, 0], size = 1): Shape {
  const m = turnOf(...angles);
  return (px, py, pz) => {
    const x = (px - at[0]) / size;
    const y = (py - at[1]) / size;
    const z = (pz - at[2]) / size;
    return (
      size *
      shape(
        m[0] * x + m[3] * y + m[6] * z,
        m[1] * x + m[4] * y + m[7] * z,
        m[2] * x + m[5] * y + m[8] * z,
      )
    );
  };
}

export function ellipsoid(at: V3, radii: V3, angles?: V3): Shape {
  const [rx, ry, rz] = radii;
  const least = Math.min(...radii);
  const centred: Shape = (x, y, z) => {
    const near = Math.hypot(x / rx, y / ry, z / rz);
    const slope = Math.hypot(x / (rx * rx), y / (ry * ry), z / (rz * rz));
    return slope < 1e-9 ? -least : (near * (near - 1)) / slope;
  };
  if (angles) return placed(centred, at, angles);
  return (x, y, z) => centred(x - at[0], y - at[1], z - at[2]);
}

export const box = (at: V3, half: V3, round = 0, angles?: V3): Shape =>
  placed(
    (x, y, z) => {
      const dx = Math.abs(x) - half[0] + round;
      const dy = Math.abs(y) - half[1] + round;
      const dz = Math.abs(z) - half[2] + round;
      const outside = Math.hypot(Math.max(dx, 0), Math.max(dy, 0), Math.max(dz, 0));
      return outside + Math.min(Math.max(dx, dy, dz), 0) - round;
    },
    at,
    angles,
  );

/** A limb: a rounded cone from `a` to `b`. */
export function limb(a: V3, b: V3, ra: number, rb: number): Shape {
  const [bx, by, bz] = [b[0] - a[0], b[1] - a[1], b[2] - a[2]];
  const long = bx * bx + by * by + bz * bz;
  const thinner = ra - rb;
  const slant = long - thinner * thinner;
  if (slant <= 1e-9) return ra > rb ? sphere(a, ra) : sphere(b, rb);
  return (x, y, z) => {
    const [px, py, pz] = [x - a[0], y - a[1], z - a[2]];
    const along = px * bx + py * by + pz * bz;
    const beyond = along - long;
    const across =
      (px * long - bx * along) ** 2 + (py * long - by * along) ** 2 + (pz * long - bz * along) ** 2;
    const edge = Math.sign(thinner) * thinner * thinner * across;
    if (Math.sign(beyond) * slant * beyond * beyond * long > edge) {
      return Math.sqrt(across + beyond * beyond * long) / long - rb;
    }
    if (Math.sign(along) * slant * along * along * long < edge) {
      return Math.sqrt(across + along * along * long) / long - ra;
    }
    return (Math.sqrt((across * slant) / long) + along * thinner) / long - ra;
  };
}

export const ring = (at: V3, radius: number, thick: number, angles?: V3): Shape =>
  placed((x, y, z) => Math.hypot(Math.hypot(x, z) - radius, y) - thick, at, angles);

const softMin = (a: number, b: number, soft: number) => {
  const h = Math.max(soft - Math.abs(a - b), 0) / soft;
  return Math.min(a, b) - h * h * soft * 0.25;
};

export const together =
  (...shapes: Shape[]): Shape =>
  (x, y, z) => {
    let d = Infinity;
    for (const shape of shapes) d = Math.min(d, shape(x, y, z));
    return d;
  };

/** Melts shapes into each other, like clay smoothed with a thumb. */
export const melted =
  (soft: number, ...shapes: Shape[]): Shape =>
  (x, y, z) => {
    let d = shapes[0](x, y, z);
    for (let i = 1; i < shapes.length; i++) d = softMin(d, shapes[i](x, y, z), soft);
    return d;
  };

export const carved =
  (soft: number, shape: Shape, ...away: Shape[]): Shape =>
  (x, y, z) => {
    let d = shape(x, y, z);
    for (const hole of away) d = -softMin(-d, hole(x, y, z), soft);
    return d;
  };

/** What lies in all of the shapes. */
export const common = (soft: number, shape: Shape, ...within: Shape[]): Shape =>
  carved(soft, shape, ...within.map(limit => inverted(limit)));

const inverted =
  (shape: Shape): Shape =>
  (x, y, z) =>
    -shape(x, y, z);

export const thicker =
  (shape: Shape, by: number): Shape =>
  (x, y, z) =>
    shape(x, y, z) - by;

/** Both sides of the body. Where they melt in the middle, write them out: this leaves a crease. */
export const bothSides =
  (shape: Shape): Shape =>
  (x, y, z) =>
    shape(Math.abs(x), y, z);

/** A lock of hair, a cord, a tail: points are [x, y, z, radius]. */
export function strand(points: number[][], smoothness = 3, reach = 0.06): Shape {
  const steps = (points.length - 1) * smoothness;
  const along = Array.from({ length: steps + 1 }, (_, i) => spline(points, i / steps));
  const parts = along
    .slice(1)
    .map((to, i) =>
      limb(
        along[i].slice(0, 3) as V3,
        to.slice(0, 3) as V3,
        Math.max(along[i][3], 1e-4),
        Math.max(to[3], 1e-4),
      ),
    );
  const middle = [0, 1, 2].map(k => along.reduce((sum, p) => sum + p[k], 0) / along.length) as V3;
  const radius = Math.max(
    ...along.map(p => Math.hypot(p[0] - middle[0], p[1] - middle[1], p[2] - middle[2]) + p[3]),
  );
  const exact = together(...parts);
  const around = sphere(middle, radius);
  // Far away the ball is near enough and much faster; `reach` must exceed the softness of a melt.
  return (x, y, z) => {
    const far = around(x, y, z);
    return far > reach ? far : exact(x, y, z);
  };
}

/**
 * A solid of revolution: [height, radius] from low to high, flattened front to back by `depth`.
 * Exact only near its surface, which is where it is cut into triangles.
 */
export function revolved(
  profile: number[][],
  depth = 1,
  at: [x: number, z: number] = [0, 0],
): Shape {
  const STEPS = 64;
  const low = profile[0][0];
  const high = profile[profile.length - 1][0];
  const slopeAt = (i: number) => {
    const before = profile[Math.max(0, i - 1)];
    const after = profile[Math.min(profile.length - 1, i + 1)];
    return (after[1] - before[1]) / (after[0] - before[0]);
  };
  const radii = Array.from({ length: STEPS + 1 }, (_, i) => {
    const y = lerp(low, high, i / STEPS);
    let k = 0;
    while (k < profile.length - 2 && profile[k + 1][0] < y) k++;
    const [from, to] = [profile[k], profile[k + 1]];
    const span = to[0] - from[0];
    const t = (y - from[0]) / span;
    return (
      (2 * t ** 3 - 3 * t ** 2 + 1) * from[1] +
      (t ** 3 - 2 * t ** 2 + t) * slopeAt(k) * span +
      (-2 * t ** 3 + 3 * t ** 2) * to[1] +
      (t ** 3 - t ** 2) * slopeAt(k + 1) * span
    );
  });
  const step = (high - low) / STEPS;
  const flat = depth < 1 ? (1 + depth) / 2 : 1;
  const round = 0.014;
  return (x, y, z) => {
    const place = clamp((y - low) / (high - low)) * STEPS;
    const i = Math.min(STEPS - 1, Math.floor(place));
    const radius = lerp(radii[i], radii[i + 1], place - i);
    const slope = (radii[i + 1] - radii[i]) / step;
    const side =
      ((Math.hypot(x - at[0], (z - at[1]) / depth) - radius) * flat) /
      Math.sqrt(1 + Math.min(slope * slope, 9));
    const end = Math.max(low - y, y - high);
    if (Math.max(side, end) <= -round) return Math.max(side, end);
    const [a, b] = [side + round, end + round];
    return Math.hypot(Math.max(a, 0), Math.max(b, 0)) - round + Math.min(Math.max(a, b), 0);
  };
}

/** The direction in which the distance grows: the normal at the surface. */
export const outward = (shape: Shape, x: number, y: number, z: number, step = 1e-4): V3 =>
  unit([
    shape(x + step, y, z) - shape(x - step, y, z),
    shape(x, y + step, z) - shape(x, y - step, z),
    shape(x, y, z + step) - shape(x, y, z - step),
  ]);

/** Walks from outside along a straight line to the surface; answers the distance walked. */
export function walkTo(shape: Shape, from: V3, direction: V3, furthest = 3): number {
  let walked = 0;
  for (let step = 0; step < 70 && walked < furthest; step++) {
    const d = shape(
      from[0] + direction[0] * walked,
      from[1] + direction[1] * walked,
      from[2] + direction[2] * walked,
    );
    if (d < 5e-5) break;
    walked += d * 0.85;
  }
  return walked;
}
