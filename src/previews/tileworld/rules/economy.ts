/*
 * Works out what the island earns and books it once a second. incomeOf lists what one building
 * makes, and _economyTick adds that to the stock, then the yield of units at work. Only when the
 * sums are lifted, rounded and kept from going below zero is the change announced.
 */
import { computeAdjacency } from './adjacency';
import { BUILDINGS } from './catalogue';
import { amountsIn, type Resource, toTenths } from './resources';
import { roleOf } from './roles';
import type { Building, World } from './world';

export const adjacencyOf = ({ grid, placed }: World, { id, ox, oy }: Building) =>
  computeAdjacency(BUILDINGS[id], ox, oy, grid, placed);

/** Per second. A boost raises what the building makes itself, not what its surroundings give. */
export function incomeOf(world: World, building: Building): [Resource, number][] {
  const { id, level, boostPct, boostUntil } = building;
  // A boost ends by the clock alone, and boostPct stays behind. With 50 percent, a yield of 2 at
  // level 3 gives 2 * 3 * 1.5 = 9, while a bonus of 1 from the surroundings gives 3.
  const boost = boostUntil > world.now() ? 1 + boostPct / 100 : 1;
  const own = amountsIn(BUILDINGS[id].yields);
  const given = amountsIn(adjacencyOf(world, building).bonus);
  return [
    ...own.map(([res, amount]): [Resource, number] => [res, amount * level * boost]),
    ...given.map(([res, amount]): [Resource, number] => [res, amount * level]),
  ];
}

/** One second of the economy. Buildings earn from the moment they are placed. */
export function _economyTick(world: World): void {
  const { res } = world;
  for (const building of world.placed) {
    for (const [resource, amount] of incomeOf(world, building)) res[resource] += amount;
  }
  for (const unit of world.units) {
    const { resource } = roleOf(unit.role);
    if (resource && unit.state === 'work') res[resource] += unit.productivity * unit.level;
  }
  res.knowledge = Math.max(res.knowledge, world.player().progress);
  // Rounding each second keeps sums such as 0.1 + 0.2 at 0.3. A total gain below 0.05 in one tick
  // would be rounded away.
  for (const [resource, amount] of amountsIn(res)) res[resource] = Math.max(0, toTenths(amount));
  world.tell.resourcesChanged();
}
