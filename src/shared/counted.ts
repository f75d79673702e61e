/** The form of a noun that follows a number: 1 day, but 0 days and 2 days. */
export const nounFor = (count: number, one: string, many = `${one}s`): string =>
  count === 1 ? one : many;

export const counted = (count: number, one: string, many?: string): string =>
  `${count} ${nounFor(count, one, many)}`;
