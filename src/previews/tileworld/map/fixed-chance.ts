import type { Random } from '../../../shared/random';

/**
 * Saves do not hold the island, so it has to come out the same on every start: one draw more or
 * less moves everything after it. The product stays below 2^53 and is therefore exact.
 */
export function fixedChance(seed: number): Random {
  let value = seed;
  return () => {
    value = (value * 1_664_525 + 1_013_904_223) % 2 ** 32;
    return value / 2 ** 32;
  };
}
