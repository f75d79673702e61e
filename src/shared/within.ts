/** Ends with the work, or after a while with nothing: an answer may never come. */
export function within<Result>(
  limitMs: number,
  work: Promise<Result>,
): Promise<Result | undefined> {
  let timer: ReturnType<typeof setTimeout>;
  const limit = new Promise<undefined>(resolve => {
    timer = setTimeout(() => resolve(undefined), limitMs);
  });
  return Promise.race([work, limit]).finally(() => clearTimeout(timer));
}

/** For times of the device's clock, which can be set back: a time that lies ahead makes nobody wait. */
export const isWithin = (spanMs: number, since: number, now: number): boolean =>
  now >= since && now - since < spanMs;
