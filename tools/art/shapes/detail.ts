/**
 * The same recipe makes the fine model for pictures and the light one for phones. The setting
 * belongs to the whole build of one model, so it is not handed through every shape.
 */
let fine = true;

export const isFine = () => fine;

export async function coarsely<T>(make: () => T | Promise<T>): Promise<T> {
  fine = false;
  try {
    return await make();
  } finally {
    fine = true;
  }
}

/** Fewer rows, columns and sides on phones. */
export const count = (full: number, share = 0.7, least = 5) =>
  fine ? full : Math.max(least, Math.round(full * share));
