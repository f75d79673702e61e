/** Vectors, turns and curves. Everything faces +z, y points up, x to the figure's left. */
export type V3 = [number, number, number];
/** A 3 × 3 turn, row by row. */
export type Turn = number[];

export const add = (a: V3, b: V3): V3 => [a[0] + b[0], a[1] + b[1], a[2] + b[2]];
export const sub = (a: V3, b: V3): V3 => [a[0] - b[0], a[1] - b[1], a[2] - b[2]];
export const scale = (a: V3, by: number): V3 => [a[0] * by, a[1] * by, a[2] * by];
export const dot = (a: V3, b: V3) => a[0] * b[0] + a[1] * b[1] + a[2] * b[2];
export const cross = (a: V3, b: V3): V3 => [
  a[1] * b[2] - a[2] * b[1],
  a[2] * b[0] - a[0] * b[2],
  a[0] * b[1] - a[1] * b[0],
];
export const unit = (a: V3): V3 => scale(a, 1 / (Math.hypot(...a) || 1));

export const lerp = (a: number, b: number, t: number) => a + (b - a) * t;
export const clamp = (x: number, low = 0, high = 1) => Math.min(high, Math.max(low, x));
export const rad = (degrees: number) => (degrees * Math.PI) / 180;

/** 0 at `from`, 1 at `to`, with soft ends; `from` may be the larger one. */
export const smooth = (from: number, to: number, x: number) => {
  const t = clamp((x - from) / (to - from));
  return t * t * (3 - 2 * t);
};

/** Turns about x first, then y, then z. */
export function turnOf(x: number, y: number, z: number): Turn {
  const [cx, sx, cy, sy, cz, sz] = [x, y, z].flatMap(a => [Math.cos(a), Math.sin(a)]) as number[];
  return [
    cz * cy,
    cz * sy * sx - sz * cx,
    cz * sy * cx + sz * sx,
    sz * cy,
    sz * sy * sx + cz * cx,
    sz * sy * cx - cz * sx,
    -sy,
    cy * sx,
    cy * cx,
  ];
}

export const turned = (m: Turn, p: V3): V3 => [
  m[0] * p[0] + m[1] * p[1] + m[2] * p[2],
  m[3] * p[0] + m[4] * p[1] + m[5] * p[2],
  m[6] * p[0] + m[7] * p[1] + m[8] * p[2],
];

/** A smooth curve through points of any dimension; `t` runs from 0 to 1. */
export function spline(points: number[][], t: number): number[] {
  const last = points.length - 1;
  const at = clamp(t) * last;
  const i = Math.min(last - 1, Math.floor(at));
  const u = at - i;
  const before = points[Math.max(0, i - 1)];
  const a = points[i];
  const b = points[i + 1];
  const after = points[Math.min(last, i + 2)];
  return a.map(
    (_, k) =>
      0.5 *
      (2 * a[k] +
        (b[k] - before[k]) * u +
        (2 * before[k] - 5 * a[k] + 4 * b[k] - after[k]) * u * u +
        (3 * a[k] - before[k] - 3 * b[k] + after[k]) * u ** 3),
  );
}

/** Directions spread evenly over the sphere. */
export const evenDirections = (count: number): V3[] =>
  Array.from({ length: count }, (_, i) => {
    const y = 1 - (2 * (i + 0.5)) / count;
    const r = Math.sqrt(1 - y * y);
    return [Math.cos(i * GOLDEN_ANGLE) * r, y, Math.sin(i * GOLDEN_ANGLE) * r];
  });

export const GOLDEN_ANGLE = 2.39996;
