/*
 * Groups the palette's buildings into ages by the region each one requires.
 */
import { BuildingsRegistry, type SlotId } from './building-registry';

/** The order of the palette's cards. */
const REG_ORDER: readonly SlotId[] = [
  'oak_rampart',
  'gold_mine',
  'windmill',
  'quarry',
  'marketplace',
  'town_hall',
  'cottage',
  'bakery',
  'farm',
  'well',
  'school',
  'shrine',
  'sentinel_spire',
];

/** An age begins with a region and holds the buildings that this region opens. */
const TIER_META = [
  { numeral: 'I', name: 'Hearth Age', region: 1 },
  { numeral: 'II', name: 'Village Age', region: 3 },
  { numeral: 'III', name: 'Kingdom Age', region: 5 },
  { numeral: 'IV', name: 'Empire Age', region: 7 },
  { numeral: 'V', name: 'Golden Age', region: 9 },
] as const;

export type Age = (typeof TIER_META)[number];

/**
 * Takes the last age that has begun: region 4 gives the Village Age, which begins at 3. Region 0
 * falls back to the first.
 */
export const ageOfRegion = (region: number): Age =>
  TIER_META.findLast(age => age.region <= region) ?? TIER_META[0];

/**
 * Ages are compared by identity, so pass an entry of the table, not a copy.
 */
export const slotsOfAge = (age: Age): SlotId[] =>
  REG_ORDER.filter(id => ageOfRegion(BuildingsRegistry[id].requiredSector) === age);

export const agesWithBuildings = (): Age[] => TIER_META.filter(age => slotsOfAge(age).length > 0);
