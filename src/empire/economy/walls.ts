import { state } from '../../shell/ground/state/player-state';
import type { WallItem } from './city-records';

/** By tier: a new fence, a fence made a hedge, a hedge made stone. */
export const WALL_COST: readonly number[] = [50, 150, 400];
export const WALL_HP: readonly number[] = [100, 250, 600];
export const WALL_NAMES: readonly string[] = ['Wooden Fence', 'Hedge', 'Stone Wall'];

export interface Cell {
  gx: number;
  gy: number;
}

/** Builds along the cells, from the first on, as far as the purse reaches. */
export function buyWalls(cells: readonly Cell[], tier: number): { count: number; cost: number } {
  const price = WALL_COST[tier] ?? 50;
  const bought = cells.filter((_, index) => (index + 1) * price <= state.money);
  const cost = bought.length * price;
  state.money -= cost;
  const walls = bought.map(({ gx, gy }) => ({ gx, gy, tier, hp: WALL_HP[tier] ?? 0 }));
  state.empireWalls = [...(state.empireWalls ?? []), ...walls];
  return { count: bought.length, cost };
}

export const findWall = (gx: number, gy: number): WallItem | undefined =>
  state.empireWalls?.find(wall => wall.gx === gx && wall.gy === gy);

/** What the next tier is called and costs, or null for a wall that is stone already. */
export function nextWallTier(wall: WallItem): { tier: number; name: string; cost: number } | null {
  const tier = (wall.tier || 0) + 1;
  const [name, cost] = [WALL_NAMES[tier], WALL_COST[tier]];
  return name && cost ? { tier, name, cost } : null;
}

/** Answers false, and changes nothing, when the purse is too small. */
export function raiseWall(wall: WallItem, { tier, cost }: { tier: number; cost: number }): boolean {
  if (state.money < cost) return false;
  state.money -= cost;
  wall.tier = tier;
  wall.hp = WALL_HP[tier] ?? wall.hp;
  return true;
}
