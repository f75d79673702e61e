import { type BuildingMeta, type BuiltBuilding, builtAt, type City } from '../city';
import { isEraUnlocked } from '../economy/eras';
import { canAfford, deductCost } from '../economy/purse';
import type { CatalogEntry } from './catalogue';

export type Offer = 'built' | 'affordable' | 'locked';

export function offerOf(city: City, entry: CatalogEntry): Offer {
  if (builtAt(city, entry.key)) return 'built';
  const isOpen = isEraUnlocked(city._lifetimeYields, entry.era);
  return isOpen && canAfford(city, entry.cost) ? 'affordable' : 'locked';
}

/**
 * Pays for the building and enters it in the city's list. The gold may have gone to a
 * recruit since the building was chosen: then it answers nothing and changes nothing.
 */
export function buyBuilding(
  city: City,
  entry: CatalogEntry,
  { x, z, rot }: Omit<BuiltBuilding, 'key'>,
): BuiltBuilding | undefined {
  if (offerOf(city, entry) !== 'affordable') return undefined;
  deductCost(city, entry.cost);
  const built = { key: entry.key, x, z, rot };
  city._builtBuildings.push(built);
  return built;
}

export function metaOf({ key, title, subtitle, icon, yields, desc }: CatalogEntry): BuildingMeta {
  return { _key: key, title, subtitle, icon, yields, desc, perks: [] };
}
