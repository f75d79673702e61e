import type { City } from '../city';
import { type YieldMap, type YieldType, yieldEntries } from './yields';

export const canAfford = (city: City, cost: YieldMap): boolean =>
  yieldEntries(cost).every(([type, amount]) => city._gameYields[type] >= amount);

/** Answers false, and takes nothing, when one of the balances is too small. */
export function deductCost(city: City, cost: YieldMap): boolean {
  if (!canAfford(city, cost)) return false;
  for (const [type, amount] of yieldEntries(cost)) city._gameYields[type] -= amount;
  return true;
}

/** For what is produced or won. Money that merely comes back must not count toward the eras. */
export function earn(city: City, type: YieldType, amount: number): void {
  city._gameYields[type] += amount;
  city._lifetimeYields[type] += amount;
}
