import { OpenTiles } from '../../../shared/open-tiles';
import { footprintOf, type IsoGrid, type Point } from './grid';
import type { TerrainType } from './terrain';

/** Among equally good routes the earlier direction wins. */
const STEPS = [
  [1, 0],
  [-1, 0],
  [0, 1],
  [0, -1],
] as const;
const ROADS: TerrainType[] = ['path', 'sand', 'dirt'];
const ROAD_COST = 0.6;
const LARGEST_SEARCH = 9000;
const LARGEST_FLOOD = 4000;

export function _tileWalkable(grid: IsoGrid, x: number, y: number): boolean {
  const tile = grid.get(x, y);
  return tile?.walkable === true && !tile.occupiedBy;
}

/** Searches know a tile by its place in the grid's list. */
const numberOf = (grid: IsoGrid, { x, y }: Point) => y * grid.cols + x;

function walkableBeside(grid: IsoGrid, number: number): number[] {
  const { x, y } = grid.tiles[number];
  return STEPS.filter(([dx, dy]) => _tileWalkable(grid, x + dx, y + dy)).map(
    ([dx, dy]) => number + dy * grid.cols + dx,
  );
}

function walkBack(grid: IsoGrid, cameFrom: Map<number, number>, start: number, end: number) {
  const path: Point[] = [];
  for (let at = end; at !== start; at = cameFrom.get(at)!) {
    path.push({ x: grid.tiles[at].x, y: grid.tiles[at].y });
  }
  return path.reverse();
}

/**
 * The tiles after `from`, up to `to`; null when there is no way. The estimate does not know that
 * roads are cheap, so a route is always the same but not always the cheapest.
 */
export function findPath(grid: IsoGrid, from: Point, to: Point, budget = LARGEST_SEARCH) {
  if (from.x === to.x && from.y === to.y) return [];
  if (!_tileWalkable(grid, to.x, to.y)) return null;
  const [start, goal] = [numberOf(grid, from), numberOf(grid, to)];
  const costs = new Map([[start, 0]]);
  const cameFrom = new Map<number, number>();
  const open = new OpenTiles();
  open.push(start, 0);
  for (let taken = 0; open.size > 0 && taken < budget; taken++) {
    const current = open.pop();
    if (current === goal) return walkBack(grid, cameFrom, start, goal);
    for (const next of walkableBeside(grid, current)) {
      const { x, y, terrainType } = grid.tiles[next];
      const cost = costs.get(current)! + (ROADS.includes(terrainType) ? ROAD_COST : 1);
      if (cost >= (costs.get(next) ?? Number.POSITIVE_INFINITY)) continue;
      costs.set(next, cost);
      cameFrom.set(next, current);
      open.push(next, cost + Math.abs(to.x - x) + Math.abs(to.y - y));
    }
  }
  return null;
}

/** The way to whichever tile within reach lies nearest to `to`. */
function floodToward(grid: IsoGrid, from: Point, to: Point): Point[] {
  const start = numberOf(grid, from);
  const away = (at: number) => (grid.tiles[at].x - to.x) ** 2 + (grid.tiles[at].y - to.y) ** 2;
  const cameFrom = new Map([[start, start]]);
  const queue = [start];
  let nearest = start;
  for (let taken = 0; taken < Math.min(queue.length, LARGEST_FLOOD); taken++) {
    const current = queue[taken];
    if (away(current) < away(nearest)) nearest = current;
    for (const next of walkableBeside(grid, current)) {
      if (cameFrom.has(next)) continue;
      cameFrom.set(next, current);
      queue.push(next);
    }
  }
  return walkBack(grid, cameFrom, start, nearest);
}

/** Searches growing squares; what lay inside the last one is known to be closed. */
function nearestWalkable(grid: IsoGrid, centre: Point, radius: number): Point | null {
  for (let reach = 0; reach <= radius; reach++) {
    const found = squareAround(centre, reach).find(({ x, y }) => _tileWalkable(grid, x, y));
    if (found) return found;
  }
  return null;
}

export const squareAround = ({ x, y }: Point, reach: number): Point[] =>
  footprintOf(x - reach, y - reach, 2 * reach + 1, 2 * reach + 1);

export const _findNearWalkable = (grid: IsoGrid, centre: Point, radius: number): Point =>
  nearestWalkable(grid, centre, radius) ?? centre;

/** Leads as near to `to` as one can get; empty for somebody who already stands there. */
export function findPathToward(grid: IsoGrid, from: Point, to: Point): Point[] {
  const target = nearestWalkable(grid, to, 6);
  return (target && findPath(grid, from, target)) ?? floodToward(grid, from, to);
}

/** Where one stands to work on a building. */
export function _siteApproach(grid: IsoGrid, ox: number, oy: number, w: number, h: number): Point {
  const around: Point[] = [];
  for (let x = ox - 1; x <= ox + w; x++) around.push({ x, y: oy - 1 }, { x, y: oy + h });
  for (let y = oy; y < oy + h; y++) around.push({ x: ox - 1, y }, { x: ox + w, y });
  return around.find(({ x, y }) => _tileWalkable(grid, x, y)) ?? { x: ox, y: oy + h };
}
