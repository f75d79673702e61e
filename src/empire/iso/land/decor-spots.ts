import type { Random } from '../../../shared/random';

export interface Decor {
  type: 'tree' | 'rock' | 'bush';
  x: number;
  y: number;
  /** Size factor. */
  s: number;
}
type Spots = readonly (readonly [x: number, y: number])[];

// biome-ignore format: lists of places
const TREE_SPOTS: Spots = [
  [10, 16], [12, 14], [10, 20], [20, 10], [24, 8], [28, 10], [60, 8], [64, 10], [56, 10],
  [76, 20], [78, 16], [76, 24], [76, 60], [78, 64], [74, 64], [60, 76], [64, 78], [68, 76],
  [28, 78], [32, 78], [24, 78], [10, 68], [12, 72], [10, 66], [8, 36], [8, 40], [10, 40],
  [78, 40], [78, 44], [80, 40], [35, 15], [37, 16], [34, 18], [55, 15], [57, 14], [54, 17],
  [15, 50], [14, 52], [17, 51], [70, 50], [72, 52], [68, 51], [35, 72], [37, 74], [33, 73],
];
// biome-ignore format: lists of places
const ROCK_SPOTS: Spots = [
  [16, 24], [20, 28], [56, 10], [72, 48], [70, 48], [10, 60], [68, 20], [36, 76], [76, 36], [24, 76],
  [40, 12], [50, 70], [15, 40], [75, 55], [30, 65],
];
// biome-ignore format: lists of places
const BUSH_SPOTS: Spots = [
  [32, 14], [68, 16], [12, 40], [72, 36], [20, 72], [60, 72], [40, 80], [80, 52], [25, 30], [55, 25],
  [65, 70], [15, 65],
];

/** Single tiles of old woodland floor. */
// biome-ignore format: lists of places
export const FOREST_TILES: Spots = [
  [10, 14], [12, 14], [10, 16], [10, 20], [20, 10], [24, 8], [28, 10], [60, 8], [64, 10], [56, 10],
  [76, 20], [78, 16], [76, 24], [60, 76], [64, 78], [68, 76], [28, 78], [32, 78], [24, 78], [10, 66],
  [10, 70], [12, 72], [8, 40], [8, 44], [10, 42], [15, 12], [18, 10], [75, 12], [80, 18], [75, 70],
  [80, 72], [15, 75], [18, 78], [5, 50], [6, 52], [82, 50], [83, 48],
];

/** Trees, rocks and bushes stand at fixed places; their sizes differ at every visit. */
export const _buildDecor = (random: Random): Decor[] => [
  ...TREE_SPOTS.map(([x, y]) => ({ type: 'tree' as const, x, y, s: 0.5 + 0.4 * random() })),
  ...ROCK_SPOTS.map(([x, y]) => ({ type: 'rock' as const, x, y, s: 0.45 + 0.3 * random() })),
  ...BUSH_SPOTS.map(([x, y]) => ({ type: 'bush' as const, x, y, s: 0.6 + 0.3 * random() })),
];
