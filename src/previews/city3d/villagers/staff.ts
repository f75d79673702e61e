import type { Random } from '../../../shared/random';
import { builtAt, type City, type Spot, type Villager } from '../city';
import { deductCost } from '../economy/purse';
import { type Role, VILLAGER_CAPS, VILLAGER_TYPES } from './roles';
import { spotOnRing } from './walking';

export const _villagerCap = (city: City): number => VILLAGER_CAPS[city.level] ?? 3;

export const refundOf = (role: Role): number => Math.round(VILLAGER_TYPES[role].cost / 2);

/** Why nobody of this role can be recruited now, if so. Those on their way have their place already. */
export function refusalOf(city: City, role: Role): 'full' | 'poor' | undefined {
  if (city._villagers.length >= _villagerCap(city)) return 'full';
  return city._gameYields.gold < VILLAGER_TYPES[role].cost ? 'poor' : undefined;
}

export function addVillager(
  city: City,
  role: Role,
  { x, z }: Spot,
  assignedKey: string | null = null,
): Villager {
  const villager = {
    role,
    assignedKey,
    x,
    z,
    target: { x, z },
    present: false,
    headingRad: 0,
    pauseTimer: 0,
  };
  city._villagers.push(villager);
  return villager;
}

export const arrivalSpot = (random: Random): Spot => spotOnRing({ x: 0, z: 0 }, 6, 10, random);

export function recruit(city: City, role: Role, random: Random): Villager | 'full' | 'poor' {
  const refusal = refusalOf(city, role);
  if (refusal) return refusal;
  deductCost(city, { gold: VILLAGER_TYPES[role].cost });
  return addVillager(city, role, arrivalSpot(random));
}

/** Takes the villager off the list and pays `gold` back. */
export function release(city: City, villager: Villager, gold: number): void {
  const index = city._villagers.indexOf(villager);
  if (index < 0) return;
  city._villagers.splice(index, 1);
  city._gameYields.gold += gold;
}

/** Answers whether there is such a building to walk to. Without a key the villager wanders again. */
export function assign(
  city: City,
  villager: Villager,
  key: string | null,
  random: Random,
): boolean {
  villager.assignedKey = key;
  villager.pauseTimer = 0;
  const workplace = builtAt(city, key);
  if (!workplace) return false;
  const near = (value: number) => value + (random() - 0.5) * 4;
  villager.target = { x: near(workplace.x), z: near(workplace.z) };
  return true;
}
