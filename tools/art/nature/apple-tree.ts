/*
 * Builds the tree from four heaps of leaf puffs, three boughs of bark and red beads for the
 * apples, all joined into one mesh.
 */
import type { Geometry } from '../shapes/geometry';
import { add, type V3 } from '../shapes/math';
import { bead, bough, crownOf, heapOf, spotsOn } from './foliage';

const APPLE = 0.19;

/** Low, broad and laden: its boughs bend under the apples, and some have fallen. */
export function appleTree(): Geometry {
  const puffs = [
    ...heapOf([0, 3.35, 0, 1.35, 0.85], 18, 0.6, 9, -0.7),
    ...heapOf([1.45, 2.75, 0.25, 0.72], 8, 0.42, 5, -0.8),
    ...heapOf([-1.35, 2.6, 0.45, 0.78], 9, 0.42, 6, -0.8),
    ...heapOf([-0.1, 2.75, -1.35, 0.7], 7, 0.42, 7, -0.8),
  ];
  // biome-ignore format: a table
  const stems = [
    [[0, 0, 0, 0.46], [0.1, 0.45, 0, 0.29], [0.02, 1.2, 0.05, 0.25], [0.05, 2.6, 0, 0.2]],
    [[0.06, 1.1, 0.05, 0.2], [0.6, 1.6, 0.12, 0.15], [1.4, 2.5, 0.25, 0.1]],
    [[0.02, 0.95, 0.05, 0.2], [-0.6, 1.5, 0.25, 0.15], [-1.3, 2.3, 0.45, 0.1]],
  ];
  // The ripe apples are placed on the same puffs that become the crown, so they follow when a heap
  // is moved.
  const ripe = spotsOn(puffs, 30, 3, [-0.55, 0.5]);
  // Their height is APPLE itself, so they lie on the ground at zero and rise with a larger size.
  const fallen: V3[] = [
    [1.2, APPLE, 0.9],
    [-0.9, APPLE, 1.3],
    [0.4, APPLE, 1.55],
  ];
  return crownOf(puffs, 'leaf').add(
    ...stems.map(points => bough(points, 'bark', { sides: 7, steps: 5, tint: 0.6 })),
    ...[...ripe.map(at => add(at, [0, -0.08, 0])), ...fallen].map(at =>
      bead(at, APPLE, 'paintRed'),
    ),
  );
}
