import { catalogEntry } from '../buildings/catalogue';
import type { BuildingMeta, City, Villager } from '../city';
import { type Role, VILLAGER_YIELD_BOOST } from '../villagers/roles';
import { earn } from './purse';
import { YIELD_TYPES, type YieldType } from './yields';

/** What one villager of this role adds to every yield of that building. */
export function boostOfRole(role: Role, key: string | undefined): number {
  const entry = catalogEntry(key);
  const bonus = entry?.preferredVillager === role ? entry.workerBoostBonus : 0;
  return VILLAGER_YIELD_BOOST + (bonus ?? 0);
}

export const worksAt = (villager: Villager, meta: BuildingMeta): boolean =>
  villager.present && villager.assignedKey === meta._key;

export function workerBoost(city: City, meta: BuildingMeta): number {
  let boost = 0;
  for (const villager of city._villagers) {
    if (worksAt(villager, meta)) boost += boostOfRole(villager.role, meta._key);
  }
  return boost;
}

/** Bonuses add up; they never multiply each other. */
export const bonusOf = (meta: BuildingMeta, type: YieldType, boost: number): number =>
  (meta._adjacencyBonuses?.[type] ?? 0) + (meta._auraBonus ?? 0) + boost;

/** Units a second, with the workers' boost. */
export const rateOf = (meta: BuildingMeta, type: YieldType, boost: number): number =>
  (meta.yields?.[type] ?? 0) * (1 + bonusOf(meta, type, boost));

/**
 * Answers the function that pays what has been produced since it was last called. A hidden page
 * draws no frames, but its city goes on producing.
 */
export function earnByClock(city: City): () => void {
  let paidUntil = performance.now();
  return () => {
    const now = performance.now();
    produce(city, (now - paidUntil) / 1000);
    paidUntil = now;
  };
}

export function produce(city: City, seconds: number): void {
  for (const { meta } of city.pickables) {
    const boost = workerBoost(city, meta);
    for (const type of YIELD_TYPES) earn(city, type, rateOf(meta, type, boost) * seconds);
  }
}
