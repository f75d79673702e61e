import { type CatalogEntry, catalogEntry } from './buildings/catalogue';
import { metaOf } from './buildings/construction';
import { type City, makeCity } from './city';
import type { Role } from './villagers/roles';
import { addVillager } from './villagers/staff';

export const entryOf = (key: string) => catalogEntry(key) as CatalogEntry;

/** For tests: a city whose one building stands at 30, 0, with these villagers at work in it. */
export function cityWith(key: string, ...workers: Role[]): City {
  const city = makeCity(1);
  const spot = { x: 30, z: 0 };
  city._builtBuildings.push({ key, ...spot, rot: 0 });
  city.buildings.push({ name: key, ...spot, r: 8 });
  city.pickables.push({ root: { position: spot }, meta: metaOf(entryOf(key)) });
  for (const role of workers) addVillager(city, role, spot, key).present = true;
  return city;
}
