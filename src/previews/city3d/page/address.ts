const RESET = 'reset=1';

export interface Address {
  /** Of the Town Hall, 1 to 4. */
  level: number;
  /** Of the hero, 1 to 5. */
  rank: number;
  reset: boolean;
}

export function readAddress(query: string): Address {
  const keys = new URLSearchParams(query);
  const read = (key: string, highest: number, usual: number) => {
    const value = Number.parseInt(keys.get(key) ?? '', 10);
    return Number.isNaN(value) ? usual : Math.min(highest, Math.max(1, value));
  };
  return { level: read('lvl', 4, 1), rank: read('rank', 5, 4), reset: query.includes(RESET) };
}

/** Left in the address, it would wipe the new city at every reload. */
export function withoutReset(query: string): string {
  const kept = query
    .slice(1)
    .split('&')
    .filter(part => !part.includes(RESET));
  return kept.length > 0 ? `?${kept.join('&')}` : '';
}

export function withNextRank(query: string): string {
  const keys = new URLSearchParams(query);
  keys.set('rank', String((readAddress(query).rank % 5) + 1));
  return `?${keys}`;
}

export const withNextLevel = (query: string): string =>
  `?lvl=${(readAddress(query).level % 4) + 1}`;
