/** Where trees and ground cover stand. What starts from a seed is the same at every start. */
import { pickOne, type Random } from '../../../shared/random';
import { layoutRandom } from '../layout-random';
import { type Circle, farFromSolids } from '../solid-circles';
import { terrainH } from '../terrain-height';
import {
  _polyDist,
  BRIDGE,
  groundSize,
  riverDist,
  SEA_Y,
  snap,
  TRIB_PTS,
  type WorldPoint,
} from '../world-layout';

export interface Placement extends WorldPoint {
  ry: number;
  s: number;
  /** Stretches the height alone. */
  tall?: number;
}

export type SpotTest = (x: number, z: number) => boolean;

export const between = (low: number, high: number, random: Random): number =>
  low + (high - low) * random();

export const spotInSquare = (half: number, random: Random): WorldPoint => ({
  x: (2 * random() - 1) * half,
  z: (2 * random() - 1) * half,
});

export function spotInClusters(clusters: readonly Circle[], random: Random): WorldPoint {
  const { x, z, r } = pickOne(clusters, random);
  const [angle, out] = [random() * 2 * Math.PI, r * Math.sqrt(random())];
  return { x: x + Math.cos(angle) * out, z: z + Math.sin(angle) * out };
}

/** Whether a thing of this radius would grow through the footbridge or block its steps. */
export function onFootbridge(x: number, z: number, r = 0): boolean {
  const [dx, dz] = [x - BRIDGE.x, z - BRIDGE.z];
  const onTheWayUp = Math.abs(dx * 0.9 - dz * 0.44) < 2.4 + r;
  return Math.hypot(dx, dz) < BRIDGE.r + (onTheWayUp ? 3 : 0.4) + r;
}

export interface Sowing {
  count: number;
  tries: number;
  spot: (random: Random) => WorldPoint;
  allowed: SpotTest;
  scale: readonly [low: number, high: number];
  tall?: readonly [low: number, high: number];
}

/** Keeps what it has placed when the tries run out. */
export function sow({ count, tries, spot, allowed, scale, tall }: Sowing, random: Random) {
  const placed: Placement[] = [];
  for (let i = 0; i < tries && placed.length < count; i++) {
    const { x, z } = spot(random);
    if (!allowed(x, z) || onFootbridge(x, z)) continue;
    const [ry, s] = [6.283 * random(), between(...scale, random)];
    placed.push({ x, z, ry, s, tall: tall && between(...tall, random) });
  }
  return placed;
}

/** The most that the ground rises or falls over a short step east or south. */
export function steepestStep(x: number, z: number): number {
  const here = terrainH(x, z);
  return Math.max(Math.abs(terrainH(x + 1.6, z) - here), Math.abs(terrainH(x, z + 1.6) - here));
}

// The birches begin nearer, as a bright belt round the clearing.
const FORESTS = {
  fir: { seed: 4242, count: 200, tries: 44000, scale: [0.6, 1.5], from: 40, riverGap: 5 },
  birch: { seed: 991, count: 130, tries: 40000, scale: [0.7, 1.5], from: 34, riverGap: 4.5 },
} as const;

export type Species = keyof typeof FORESTS;

export function planWoods(species: Species): Placement[] {
  const { seed, from, riverGap, ...sowing } = FORESTS[species];
  const allowed: SpotTest = (x, z) => {
    const [out, height] = [Math.hypot(x, z), terrainH(x, z)];
    return (
      out > from &&
      out < 148 &&
      height > SEA_Y + 0.5 &&
      height < 36 &&
      steepestStep(x, z) <= 1.6 &&
      riverDist(x, z) > riverGap &&
      _polyDist(TRIB_PTS, x, z) > 4 &&
      farFromSolids(x, z, 2)
    );
  };
  return sow({ ...sowing, allowed, spot: next => spotInSquare(148, next) }, layoutRandom(seed));
}

/** Spruce and oak come twice as often as birch and maple. */
const TREE_W = [0, 0, 1, 1, 2, 3];

/** The village's trees: spruces, oaks, birches and maples. */
export function planForest(): Placement[][] {
  const next = layoutRandom(20260608);
  const treeX: Placement[][] = [[], [], [], []];
  for (let i = 0; i < 240; i++) {
    const { x, z } = spotInSquare(groundSize / 2 - 6, next);
    if (Math.hypot(x, z) < 30) continue;
    const tree = { x: snap(x), z: snap(z), ry: 6.28 * next(), s: 0.85 + 0.5 * next() };
    treeX[TREE_W[Math.min(5, Math.floor(6 * next()))]].push(tree);
  }
  return treeX;
}

// biome-ignore format: a table
const STREETS = [
  // The middle along z, then half the extent along x and along z.
  [0, 23, 2.6], [4, 2.6, 22], [13, 18, 2.4], [20, 23, 2.2], [1, 8, 8],
];

const onStreet: SpotTest = (x, z) =>
  STREETS.some(([middle, wide, deep]) => Math.abs(x) < wide && Math.abs(z - middle) < deep);

/** The forest floor: flowers, mushrooms, ferns and rocks. */
export function planScatter(): Record<'fl' | 'ms' | 'fn' | 'rk', Placement[]> {
  const next = layoutRandom(777);
  const scat: ReturnType<typeof planScatter> = { fl: [], ms: [], fn: [], rk: [] };
  for (let i = 0; i < 320; i++) {
    const { x, z } = spotInSquare(groundSize / 2 - 8, next);
    if (Math.hypot(x, z) < 12 || onStreet(x, z)) continue;
    const piece = { x, z, ry: 6.28 * next(), s: 0.7 + 0.8 * next() };
    const kind = next();
    scat[kind < 0.34 ? 'fl' : kind < 0.6 ? 'ms' : kind < 0.8 ? 'fn' : 'rk'].push(piece);
  }
  return scat;
}

/** Up to `n` clearings for grass and flowers. */
export function makeClusters(n: number, minRiver = 4, random: Random = Math.random): Circle[] {
  const clusters: Circle[] = [];
  for (let i = 0; i < 16 * n && clusters.length < n; i++) {
    const { x, z } = spotInSquare(76, random);
    if (riverDist(x, z) <= minRiver || !farFromSolids(x, z, 3.2)) continue;
    clusters.push({ x, z, r: between(3, 7.5, random) });
  }
  return clusters;
}
