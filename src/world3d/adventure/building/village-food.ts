import type { SlotId } from './building-registry';

/** Food per minute at level 1. */
const FOOD_BLD: Partial<Record<SlotId, number>> = {
  farm: 1.6,
  bakery: 1.1,
  windmill: 0.8,
  well: 0.4,
};
const HOUSEHOLDS: readonly SlotId[] = ['cottage', 'town_hall', 'shrine', 'school'];
const UPKEEP_PER_PERSON = 0.6;

type Standing = readonly { id: SlotId; level: number }[];

export interface FoodBalance {
  folk: number;
  income: number;
  upkeep: number;
  net: number;
}

export interface Spirits {
  /** 0 to 100. */
  happiness: number;
  /** Steps with too little food since the last warning. */
  leanSteps: number;
}

export const villageCount = (buildings: Standing, workers: number): number =>
  workers + buildings.filter(({ id }) => HOUSEHOLDS.includes(id)).length;

/** Sums of tenths drift, and an even balance must not read as a loss. */
const toTenths = (value: number) => Math.round(value * 10) / 10;

export function foodBalance(buildings: Standing, workers: number): FoodBalance {
  const folk = Math.max(1, villageCount(buildings, workers));
  const income = toTenths(
    buildings.reduce((sum, { id, level }) => sum + (FOOD_BLD[id] ?? 0) * level, 0),
  );
  const upkeep = toTenths(folk * UPKEEP_PER_PERSON);
  return { folk, income, upkeep, net: toTenths(income - upkeep) };
}

/** Moves the spirits one step. Answers true when it is time to warn of hunger. */
export function stepSpirits(spirits: Spirits, net: number): boolean {
  const target = net >= 0 ? 100 : net > -1.5 ? 60 : 28;
  spirits.happiness += (target - spirits.happiness) * 0.35;
  spirits.leanSteps = net < 0 ? spirits.leanSteps + 1 : 0;
  const hungry = spirits.leanSteps >= 4 && spirits.happiness < 38;
  if (hungry) spirits.leanSteps = 0;
  return hungry;
}
