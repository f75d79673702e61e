/** A source of chance: numbers from 0 up to, but never, 1. The game hands in `Math.random`, tests a seeded one. */
export type Random = () => number;

/** A whole number from `low` to `high`, both included. */
export const wholeBetween = (low: number, high: number, random: Random): number =>
  low + Math.floor(random() * (high - low + 1));

export const pickOne = <T>(list: readonly T[], random: Random): T =>
  list[Math.floor(random() * list.length)] as T;

/** A new list in random order, every order equally likely. */
export function shuffled<T>(list: readonly T[], random: Random = Math.random): T[] {
  const result = [...list];
  for (let i = result.length - 1; i > 0; i--) {
    const j = Math.floor(random() * (i + 1));
    [result[i], result[j]] = [result[j] as T, result[i] as T];
  }
  return result;
}

/** A repeatable source for tests. */
export function seededRandom(seed: number): Random {
  let value = seed >>> 0;
  return () => {
    value = (value + 0x6d2b79f5) >>> 0;
    let mixed = Math.imul(value ^ (value >>> 15), 1 | value);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4_294_967_296;
  };
}
