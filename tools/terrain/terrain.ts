import { type Random, seededRandom } from '../../src/shared/random';

/** M meadow, S sand, F forest, W water, R rock. Villagers walk on meadow and sand. */
export type Letter = 'M' | 'S' | 'F' | 'W' | 'R';
export const GRID = 90;

type Spot = readonly [x: number, y: number];

interface Patch {
  letter: Letter;
  tiles: number;
  /** Columns and rows that the patch spans, both ends included. */
  x: Spot;
  y: Spot;
  /** The patch grows round a line through these places. */
  from: readonly Spot[];
}

const CLEARING: Patch = {
  letter: 'M',
  tiles: 625,
  x: [29, 68],
  y: [34, 58],
  from: [
    [29, 44],
    [45, 45],
    [68, 45],
    [50, 45],
    [50, 34],
    [46, 45],
    [46, 58],
  ],
};

/** Later patches grow only over what is still forest. */
// biome-ignore format: a table
const PATCHES: readonly Patch[] = [
  { letter: 'R', tiles: 62, x: [77, 89], y: [69, 77], from: [[77, 72], [83, 69], [84, 77], [89, 73]] },
  { letter: 'R', tiles: 18, x: [62, 67], y: [0, 9], from: [[67, 0], [66, 5], [62, 9]] },
  { letter: 'R', tiles: 8, x: [70, 71], y: [11, 15], from: [[70, 11], [71, 15]] },
  { letter: 'R', tiles: 8, x: [0, 1], y: [7, 13], from: [[0, 7], [1, 13]] },
  { letter: 'R', tiles: 7, x: [18, 19], y: [15, 19], from: [[18, 15], [19, 19]] },
  // A strip of meadow keeps the two pools on the northern edge apart.
  { letter: 'M', tiles: 24, x: [42, 49], y: [0, 12], from: [[42, 0], [43, 3], [48, 8], [48, 12]] },
  { letter: 'W', tiles: 104, x: [28, 47], y: [0, 10], from: [[28, 2], [38, 4], [40, 8], [47, 10], [36, 6], [36, 0]] },
  { letter: 'W', tiles: 122, x: [44, 65], y: [0, 10], from: [[44, 0], [56, 2], [65, 2], [59, 10], [58, 0]] },
  { letter: 'W', tiles: 82, x: [69, 77], y: [3, 28], from: [[69, 3], [72, 10], [74, 18], [77, 24], [75, 28]] },
  { letter: 'S', tiles: 40, x: [13, 27], y: [0, 9], from: [[27, 0], [20, 3], [13, 9]] },
  { letter: 'S', tiles: 50, x: [16, 33], y: [74, 85], from: [[16, 85], [25, 79], [33, 74]] },
  { letter: 'M', tiles: 92, x: [12, 19], y: [5, 19], from: [[19, 5], [15, 12], [12, 19]] },
  { letter: 'M', tiles: 140, x: [40, 56], y: [11, 22], from: [[49, 12], [44, 16], [53, 18], [47, 21]] },
  { letter: 'M', tiles: 50, x: [60, 70], y: [85, 89], from: [[60, 87], [65, 85], [65, 89], [70, 87]] },
];
/** Bare sand on the southern side of the clearing, where the river runs. */
const CLEARING_SAND = 20;

/** The whole map as rows of letters. */
export function makeTerrain(random: Random = seededRandom(645)): string[] {
  const map: Letter[][] = Array.from({ length: GRID }, () => Array(GRID).fill('F'));
  const clearing = grow(map, CLEARING, random);
  for (const [x, y] of clearing.toSorted((a, b) => b[1] - a[1]).slice(0, CLEARING_SAND))
    map[y]![x] = 'S';
  for (const patch of PATCHES) grow(map, patch, random);
  return map.map(row => row.join(''));
}

/** Lays a line of tiles and then adds neighbours, the near ones first, until the patch is full. */
function grow(map: Letter[][], { letter, tiles, x, y, from }: Patch, random: Random): Spot[] {
  const taken: Spot[] = [];
  const open = new Map<string, { spot: Spot; cost: number }>();
  const take = (spot: Spot) => {
    open.delete(spot.join());
    if (map[spot[1]]![spot[0]] !== 'F') return;
    map[spot[1]]![spot[0]] = letter;
    taken.push(spot);
    for (const [dx, dy] of [
      [1, 0],
      [-1, 0],
      [0, 1],
      [0, -1],
    ] as const) {
      const next: Spot = [spot[0] + dx, spot[1] + dy];
      const isInside = next[0] >= x[0] && next[0] <= x[1] && next[1] >= y[0] && next[1] <= y[1];
      if (!isInside || map[next[1]]![next[0]] !== 'F' || open.has(next.join())) continue;
      open.set(next.join(), { spot: next, cost: distanceToLine(next, from) + 2.5 * random() });
    }
  };
  for (const spot of line(from)) take(spot);
  while (taken.length < tiles && open.size > 0) {
    take([...open.values()].reduce((a, b) => (b.cost < a.cost ? b : a)).spot);
  }
  return taken;
}

/** Tiles from place to place, each beside the one before. */
function line(places: readonly Spot[]): Spot[] {
  const tiles: Spot[] = [places[0]!];
  for (const [tx, ty] of places) {
    let [x, y] = tiles.at(-1)!;
    while (x !== tx || y !== ty) {
      if (Math.abs(tx - x) >= Math.abs(ty - y)) x += Math.sign(tx - x);
      else y += Math.sign(ty - y);
      tiles.push([x, y]);
    }
  }
  return tiles;
}

const distanceToLine = ([x, y]: Spot, places: readonly Spot[]) =>
  Math.min(...line(places).map(([px, py]) => Math.hypot(x - px, y - py)));
