/*
 * Works out what buildings give each other by standing close. computeAdjacency compares each
 * producer with the others, has reasonsBetween match their titles against the rules, and stores
 * sums and reasons in the meta, where the rates and the panel read them. Each call replaces the
 * earlier results, so repeating it counts nothing twice.
 */
import { type BuildingMeta, distance, lettersOf, type Pickable } from '../city';
import type { YieldType } from './yields';

const ADJACENCY_RANGE = 22;

/** Two neighbours match a rule when each title holds one of its names. */
const ADJACENCY_RULES: { names: [string, string]; yield: YieldType; bonus: number }[] = [
  { names: ['bakery', 'windmill'], yield: 'food', bonus: 0.25 },
  { names: ['bakery', 'watermill'], yield: 'food', bonus: 0.25 },
  { names: ['bookstore', 'church'], yield: 'knowledge', bonus: 0.25 },
  { names: ['bookstore', 'clocktower'], yield: 'knowledge', bonus: 0.15 },
  { names: ['bank', 'antiquarian'], yield: 'gold', bonus: 0.2 },
  { names: ['candlemaker', 'weaver'], yield: 'production', bonus: 0.2 },
  { names: ['inn', 'bakery'], yield: 'food', bonus: 0.15 },
];

/** Writes into each producing building what its neighbours give it, and why. */
export function computeAdjacency(pickables: readonly Pickable[]): void {
  // A building without yields neither receives nor gives anything, not even an aura. An empty
  // yields object still counts as a producer.
  const producers = pickables.filter(({ meta }) => meta.yields);
  for (const building of producers) {
    const others = producers.filter(other => other !== building);
    const gap = (other: Pickable) => distance(building.root.position, other.root.position);
    const neighbours = others.filter(other => gap(other) <= ADJACENCY_RANGE);
    const { meta } = building;

    meta._adjacencyReasons = neighbours.flatMap(other => reasonsBetween(meta, other.meta));
    const bonuses: BuildingMeta['_adjacencyBonuses'] = {};
    // Matches for one type add up: a bakery near a windmill and a watermill gets 0.25 + 0.25 = 0.5
    // on food.
    for (const { yield: type, bonus } of meta._adjacencyReasons) {
      bonuses[type] = (bonuses[type] ?? 0) + bonus;
    }
    meta._adjacencyBonuses = bonuses;

    // Searches all the others, not just the neighbours, because an aura has its own range.
    meta._auraReasons = others.flatMap(other => {
      const { aura, title } = other.meta;
      return aura && gap(other) <= aura.range ? { multiplier: aura.multiplier, source: title } : [];
    });
    meta._auraBonus = meta._auraReasons.reduce((sum, reason) => sum + reason.multiplier, 0);
  }
}

function reasonsBetween(own: BuildingMeta, partner: BuildingMeta) {
  const [ours, theirs] = [lettersOf(own.title), lettersOf(partner.title)];
  const match = (a: string, b: string) => ours.includes(a) && theirs.includes(b);
  // Tried both ways round, so both partners get the bonus whichever is named first.
  return ADJACENCY_RULES.filter(({ names: [a, b] }) => match(a, b) || match(b, a)).map(rule => ({
    yield: rule.yield,
    bonus: rule.bonus,
    partner: partner.title,
  }));
}
