import type { Random } from '../../shared/random';

/** The source behind all that stands in the same place at every start. It can give exactly 1. */
export function layoutRandom(seed: number): Random {
  let value = seed;
  return () => {
    // The product must round as a double does: exact arithmetic would plant other forests.
    value = (value * 1103515245 + 12345) & 0x7fffffff;
    return value / 0x7fffffff;
  };
}
