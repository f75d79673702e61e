import type { Random } from '../../../shared/random';
import { amountOf, fieldsOf, isNumber, recordsOf } from '../../../shared/saved-values';
import { catalogEntry } from '../buildings/catalogue';
import { type BuiltBuilding, builtAt, type City, type Spot } from '../city';
import { YIELD_TYPES, type YieldRecord } from '../economy/yields';
import { ROLES } from '../villagers/roles';
import { addVillager, arrivalSpot } from '../villagers/staff';

export const CITY_KEY = 'calcarion_3d_v1';
export const VILLAGERS_KEY = 'calcarion_villagers_v1';

const STARTER_GOLD = 100;

export const cityText = (city: City, now: number): string =>
  JSON.stringify({
    built: city._builtBuildings,
    yields: city._gameYields,
    lifetime: city._lifetimeYields,
    ts: now,
  });

export function villagersText(city: City): string {
  const short = (value: number) => Math.round(value * 100) / 100;
  return JSON.stringify(
    city._villagers.map(({ role, assignedKey, x, z }) => ({
      role,
      assignedKey,
      x: short(x),
      z: short(z),
    })),
  );
}

function parsed(text: string | null): unknown {
  try {
    return JSON.parse(text ?? '');
  } catch {
    // A record that cannot be read counts as none.
    return null;
  }
}

/** Further out there is no land, and nobody could find what stands there. */
const LAND_REACH = 1250;

const isOnLand = (at: unknown) => isNumber(at) && Math.abs(at) <= LAND_REACH;

const isSpot = (entry: Record<string, unknown>): entry is Record<string, unknown> & Spot =>
  isOnLand(entry.x) && isOnLand(entry.z);

/** The sound entries of a stored city's buildings, with whatever else they carry. */
export function savedBuildings(text: string | null): BuiltBuilding[] {
  return recordsOf(fieldsOf(parsed(text)).built).flatMap(entry => {
    const known = catalogEntry(entry.key);
    if (!known || !isSpot(entry)) return [];
    return { ...entry, key: known.key, rot: isNumber(entry.rot) ? entry.rot : undefined };
  });
}

function copyYields(target: YieldRecord, stored: unknown): void {
  for (const type of YIELD_TYPES) target[type] = amountOf(fieldsOf(stored)[type]) ?? target[type];
}

/** Answers whether there was a city to go on with. Without a building, the player has the starter gold. */
export function loadEmpire(city: City, text: string | null): boolean {
  const { yields, lifetime } = fieldsOf(parsed(text));
  copyYields(city._gameYields, yields);
  copyYields(city._lifetimeYields, lifetime);
  for (const built of savedBuildings(text)) {
    if (!builtAt(city, built.key)) city._builtBuildings.push(built);
  }
  if (city._builtBuildings.length > 0) return true;
  city._gameYields.gold = STARTER_GOLD;
  return false;
}

/** All come back, free of charge and whatever the Town Hall's level. */
export function loadVillagersFromSave(city: City, text: string | null, random: Random): void {
  for (const entry of recordsOf(parsed(text))) {
    const role = ROLES.find(known => known === entry.role);
    if (!role) continue;
    const key = typeof entry.assignedKey === 'string' ? entry.assignedKey : null;
    addVillager(city, role, isSpot(entry) ? entry : arrivalSpot(random), key);
  }
}
