import type { Random } from '../../../shared/random';
import { isRecord } from '../../../shared/stored';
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

const isNumber = (value: unknown): value is number => Number.isFinite(value);

const isSpot = (entry: Record<string, unknown>): entry is Record<string, unknown> & Spot =>
  isNumber(entry.x) && isNumber(entry.z);

const recordsIn = (list: unknown) => (Array.isArray(list) ? list.filter(isRecord) : []);

/** The sound entries of a stored city's buildings, with whatever else they carry. */
export function savedBuildings(text: string | null): BuiltBuilding[] {
  const record = parsed(text);
  return recordsIn(isRecord(record) && record.built).flatMap(entry => {
    const known = catalogEntry(entry.key);
    if (!known || !isSpot(entry)) return [];
    return { ...entry, key: known.key, rot: isNumber(entry.rot) ? entry.rot : undefined };
  });
}

function copyYields(target: YieldRecord, stored: unknown): void {
  if (!isRecord(stored)) return;
  for (const type of YIELD_TYPES) {
    const amount = stored[type];
    if (isNumber(amount)) target[type] = Math.max(0, amount);
  }
}

/** Answers whether there was a city to go on with. Without a building, the player has the starter gold. */
export function loadEmpire(city: City, text: string | null): boolean {
  const record = parsed(text);
  if (isRecord(record)) {
    copyYields(city._gameYields, record.yields);
    copyYields(city._lifetimeYields, record.lifetime);
  }
  for (const built of savedBuildings(text)) {
    if (!builtAt(city, built.key)) city._builtBuildings.push(built);
  }
  if (city._builtBuildings.length > 0) return true;
  city._gameYields.gold = STARTER_GOLD;
  return false;
}

/** All come back, free of charge and whatever the Town Hall's level. */
export function loadVillagersFromSave(city: City, text: string | null, random: Random): void {
  for (const entry of recordsIn(parsed(text))) {
    const role = ROLES.find(known => known === entry.role);
    if (!role) continue;
    const key = typeof entry.assignedKey === 'string' ? entry.assignedKey : null;
    addVillager(city, role, isSpot(entry) ? entry : arrivalSpot(random), key);
  }
}
