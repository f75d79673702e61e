import { _valueNoise } from './noise';
import { BRANCH_COURSE, MAIN_COURSE } from './river';

interface Course {
  points: readonly (readonly [number, number])[];
  halfWidth: number;
}

/** The middle of the water. It rises in the woods in the west and ends in the bay. */
const COURSES: Course[] = [
  {
    halfWidth: 1.02,
    points: [
      [-74, 46],
      [-62, 42],
      [-48, 49],
      [-36, 47],
      [-22, 54],
      [-10, 52],
      ...MAIN_COURSE.map(([x, y]) => [x, y + 0.5] as const),
      [93, 57],
      [96, 61],
      [97, 72],
    ],
  },
  { halfWidth: 0.52, points: [[44.5, 56], ...BRANCH_COURSE] },
];
/** The river springs from a lake, and the branch ends in a pool. */
const POOLS = [
  { x: -76, y: 46, radius: 4 },
  { x: 52, y: 83, radius: 1.7 },
];

function distanceToSegment(
  px: number,
  py: number,
  a: readonly [number, number],
  b: readonly [number, number],
): number {
  const dx = b[0] - a[0];
  const dy = b[1] - a[1];
  const along = ((px - a[0]) * dx + (py - a[1]) * dy) / (dx * dx + dy * dy);
  const t = Math.min(1, Math.max(0, along));
  return Math.hypot(px - a[0] - t * dx, py - a[1] - t * dy);
}

/** Tiles from the shore: above 0 in the river, below 0 on land. */
export function riverDepth(gx: number, gy: number): number {
  // Far from all water the exact distance does not matter.
  if (gy < 30 || gy > 90) return -5;
  let depth = -5;
  for (const { x, y, radius } of POOLS)
    depth = Math.max(depth, radius - Math.hypot(gx - x, gy - y));
  for (const { points, halfWidth } of COURSES) {
    for (let i = 0; i + 1 < points.length; i++) {
      const [a, b] = [points[i]!, points[i + 1]!];
      if (gx < Math.min(a[0], b[0]) - 4 || gx > Math.max(a[0], b[0]) + 4) continue;
      depth = Math.max(depth, halfWidth - distanceToSegment(gx, gy, a, b));
    }
  }
  return depth + (_valueNoise(gx * 0.9, gy * 0.9) - 0.5) * 0.24;
}
