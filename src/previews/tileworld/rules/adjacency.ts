/*
 * Works out what the ring of tiles around a building adds to its income. computeAdjacency runs
 * each rule of the definition over the ring and returns both the total per resource and one line
 * per rule that found something. linesPerMinute then turns those lines into figures for a given
 * level.
 */
import { footprintOf, type IsoGrid, type Tile } from '../map/grid';
import { type AdjacencyRule, BUILDINGS, type BuildingDefinition } from './catalogue';
import { type Amounts, type Resource, toHundredths, toTenths } from './resources';
import type { Building } from './world';

interface AdjacencyLine {
  res: Resource;
  /** Per second. */
  amount: number;
  label: string;
  count: number;
}

/**
 * Takes an area one tile larger on each side and drops the footprint: a 2×2 building gets 16 − 4 =
 * 12 tiles, corners included. Places without a tile fall out.
 */
function neighborTiles(ox: number, oy: number, w: number, h: number, grid: IsoGrid): Tile[] {
  return footprintOf(ox - 1, oy - 1, w + 2, h + 2)
    .filter(({ x, y }) => x < ox || x >= ox + w || y < oy || y >= oy + h)
    .flatMap(({ x, y }) => grid.get(x, y) ?? []);
}

/** A building counts once, however many tiles of the ring it covers. */
function countFor({ match, cat, ids }: AdjacencyRule, ring: Tile[], placed: Building[]): number {
  if (match) return ring.filter(tile => match.includes(tile.terrainType)).length;
  return placed.filter(
    ({ id, uid }) =>
      (cat?.includes(BUILDINGS[id].category) || ids?.includes(id)) &&
      ring.some(tile => tile.occupiedBy === uid),
  ).length;
}

/** What its surroundings give a building, whether it stands there or is only being tried out. */
export function computeAdjacency(
  def: BuildingDefinition,
  ox: number,
  oy: number,
  grid: IsoGrid,
  placed: Building[],
) {
  const ring = neighborTiles(ox, oy, def.footprint.width, def.footprint.height, grid);
  const bonus: Amounts = {};
  const lines: AdjacencyLine[] = [];
  for (const rule of def.adjacency) {
    const count = countFor(rule, ring, placed);
    if (count === 0) continue;
    // Two river tiles at 0.6 give a farm 1.2 food per second. A meadow tile adds 0.4 through its
    // own rule, so bonus.food ends at 1.6.
    const amount = toHundredths(rule.per * count);
    bonus[rule.res] = toHundredths((bonus[rule.res] ?? 0) + amount);
    lines.push({ res: rule.res, amount, label: rule.label, count });
  }
  return { bonus, lines };
}

/**
 * At level 1 an amount of 1.2 becomes 72 per minute, at level 2 it becomes 144.
 */
export const linesPerMinute = (lines: AdjacencyLine[], level: number) =>
  lines.map(({ res, label, count, amount }) => ({
    res,
    label,
    count,
    perMin: toTenths(amount * level * 60),
  }));
