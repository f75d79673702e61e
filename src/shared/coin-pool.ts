import { readStored, writeStored } from './stored';

/**
 * The coin balance that this page and the 3D world hand to each other. One of
 * them owns it at a time, and only the owner writes it.
 */
export const COIN_POOL = 'zq_shared_coins';

/** The balance as a whole number of at least 0, or null when none can be read. */
export function readCoinPool(): number | null {
  const text = readStored(COIN_POOL);
  const coins = text ? Number(text) : Number.NaN;
  return Number.isFinite(coins) ? Math.max(0, Math.round(coins)) : null;
}

/** Answers whether the balance was stored. */
export const writeCoinPool = (coins: number): boolean => writeStored(COIN_POOL, String(coins || 0));
