/** Walking routes over the city's square grid, for its villagers and the hero. */

import { OpenTiles } from '../shared/open-tiles';

export interface Tile {
  x: number;
  y: number;
}
type BlockedTest = (x: number, y: number) => boolean;

const GRID = 90;
// biome-ignore lint/suspicious/noApproximativeNumericConstant: The full root would turn some routes another way.
const SQRT2 = 1.41421356;
/** Bounds the work of one search, whatever the map looks like. */
const LARGEST_SEARCH = 4000;

/** Straight steps come first: among routes of equal length the earlier direction wins. */
const DIRECTIONS = [
  [-1, 0, 1],
  [1, 0, 1],
  [0, -1, 1],
  [0, 1, 1],
  [-1, -1, SQRT2],
  [1, -1, SQRT2],
  [-1, 1, SQRT2],
  [1, 1, SQRT2],
] as const;

const inside = (x: number, y: number) => x >= 0 && y >= 0 && x < GRID && y < GRID;

/** Length of the shortest walk over open ground. */
function estimate(x1: number, y1: number, x2: number, y2: number): number {
  const dx = Math.abs(x2 - x1);
  const dy = Math.abs(y2 - y1);
  return dx + dy + (SQRT2 - 2) * Math.min(dx, dy);
}

/** The free neighbour of a blocked goal that lies nearest to the start. */
function besideGoal(sx: number, sy: number, gx: number, gy: number, isBlocked: BlockedTest) {
  let best: Tile | null = null;
  let bestDistance = Number.POSITIVE_INFINITY;
  for (const [dx, dy] of DIRECTIONS) {
    const x = gx + dx;
    const y = gy + dy;
    if (!inside(x, y) || isBlocked(x, y)) continue;
    const distance = Math.abs(x - sx) + Math.abs(y - sy);
    if (distance >= bestDistance) continue;
    best = { x, y };
    bestDistance = distance;
  }
  return best;
}

/**
 * The route with both ends, or null where there is none within reach. A blocked goal is
 * approached as far as the tile beside it; the start may be blocked, so that a walker on a
 * tile that was built over can still leave it.
 */
function findPath(
  sx: number,
  sy: number,
  gx: number,
  gy: number,
  isBlocked: BlockedTest,
): Tile[] | null {
  if (sx === gx && sy === gy) return [{ x: sx, y: sy }];
  if (!inside(sx, sy) || !inside(gx, gy)) return null;
  const end = isBlocked(gx, gy) ? besideGoal(sx, sy, gx, gy, isBlocked) : { x: gx, y: gy };
  if (!end) return null;

  // Costs are kept with 32 bits on purpose: which of two equally long routes wins hangs on it.
  const costs = new Float32Array(GRID * GRID).fill(Number.POSITIVE_INFINITY);
  const totals = new Float32Array(GRID * GRID).fill(Number.POSITIVE_INFINITY);
  const before = new Int32Array(GRID * GRID).fill(-1);
  const closed = new Uint8Array(GRID * GRID);
  const open = new OpenTiles();
  const start = sy * GRID + sx;
  const goal = end.y * GRID + end.x;
  costs[start] = 0;
  totals[start] = estimate(sx, sy, end.x, end.y);
  open.push(start, totals[start]!);

  for (let popped = 0; open.size > 0 && popped < LARGEST_SEARCH; popped++) {
    const tile = open.pop();
    if (closed[tile]) continue;
    closed[tile] = 1;
    if (tile === goal) return routeTo(goal, before);
    const x = tile % GRID;
    const y = Math.floor(tile / GRID);
    for (const [dx, dy, step] of DIRECTIONS) {
      const nx = x + dx;
      const ny = y + dy;
      const next = ny * GRID + nx;
      if (!inside(nx, ny) || closed[next] || isBlocked(nx, ny)) continue;
      const cutsCorner = dx !== 0 && dy !== 0 && (isBlocked(nx, y) || isBlocked(x, ny));
      const cost = costs[tile]! + step;
      if (cutsCorner || cost >= costs[next]!) continue;
      costs[next] = cost;
      totals[next] = cost + estimate(nx, ny, end.x, end.y);
      before[next] = tile;
      open.push(next, totals[next]!);
    }
  }
  return null;
}

function routeTo(goal: number, before: Int32Array): Tile[] {
  const route: Tile[] = [];
  for (let tile = goal; tile !== -1; tile = before[tile]!) {
    route.push({ x: tile % GRID, y: Math.floor(tile / GRID) });
  }
  return route.reverse();
}

/** Leaves only the ends and the turning points: walking straight between them follows the route. */
function smoothPath<Route extends Tile[] | null>(path: Route): Route {
  if (!path || path.length <= 2) return path;
  return path.filter((point, i) => {
    const last = path[i - 1];
    const next = path[i + 1];
    if (!last || !next) return true;
    return point.x - last.x !== next.x - point.x || point.y - last.y !== next.y - point.y;
  }) as Route;
}

export const Pathfinding = { findPath, smoothPath, GRID };
