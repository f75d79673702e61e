import type { Random } from '../../shared/random';

/** Draws one of a list, each as likely as its weight says. */
export function pickWeighted<T>(
  list: readonly T[],
  weightOf: (item: T) => number,
  random: Random,
): T {
  const weights = list.map(weightOf);
  let left = random() * weights.reduce((total, weight) => total + weight, 0);
  const index = weights.findIndex(weight => {
    left -= weight;
    return left <= 0;
  });
  // Rounding can leave a crumb after the last one.
  return list.at(index) as T;
}

/** A times-table fact; those that the player knows least come most often. */
export function pickFact(
  factors: readonly number[],
  masteryOf: (key: string) => number,
  random: Random,
): { a: number; b: number; key: string; weight: number } {
  const facts = factors.flatMap(a =>
    factors.map(b => {
      const key = `${a}x${b}`;
      return { a, b, key, weight: 2 * Math.max(1, 6 - masteryOf(key)) };
    }),
  );
  return pickWeighted(facts, fact => fact.weight, random);
}
