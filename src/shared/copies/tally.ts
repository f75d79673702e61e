import { countOf, fieldsOf } from '../saved-values';

/**
 * Counts by the device that made them, or by their day or occasion. They only grow, so of two copies
 * of one game each can tell what the other lacks, and nothing is ever counted twice.
 */
export type Tally = Record<string, number>;

export const tallyOf = (value: unknown): Tally =>
  Object.fromEntries(
    Object.entries(fieldsOf(value)).flatMap(([mark, count]) =>
      // Whoever looks up the name of a method would find no number.
      mark in Object.prototype ? [] : [[mark, countOf(count)]],
    ),
  );

export const addTo = (tally: Tally, mark: string, more: number): Tally => ({
  ...tally,
  [mark]: (tally[mark] ?? 0) + more,
});

/** How much of a tally another one lacks. */
export const tallyBeyond = (tally: Tally, known: Tally): number =>
  Object.entries(tally).reduce(
    (sum, [mark, count]) => sum + Math.max(0, count - (known[mark] ?? 0)),
    0,
  );

export function joinTallies(tally: Tally, other: Tally): Tally {
  const joined = { ...tally };
  for (const [mark, count] of Object.entries(other)) {
    joined[mark] = Math.max(count, joined[mark] ?? 0);
  }
  return joined;
}

/** The marks that begin with a day stand in its order, and before all words. */
export function newestOf(tally: Tally, most: number): Tally {
  const marks = Object.keys(tally);
  if (marks.length <= most) return tally;
  return Object.fromEntries(
    marks
      .sort()
      .slice(-most)
      .map(mark => [mark, tally[mark] ?? 0]),
  );
}
