import { readRecord, readStored, writeStored } from './stored';

/**
 * The coin balance that this page and the 3D world hand to each other. One of
 * them owns it at a time, and only the owner writes it.
 */
export const COIN_POOL = 'zq_shared_coins';

/** Where the main view keeps the player's record. */
export const SAVE_KEY = 'imperial_v3';

/** Older records kept the balance in `gold`. */
export const coinsOf = ({ money, gold }: Record<string, unknown>): number =>
  Math.max(Number(money) || 0, Number(gold) || 0);

/**
 * The balance as a whole number of at least 0, or null for nobody. Without a pool the record's
 * coins are the balance. `unstored` are the coins that a full store has not heard of.
 */
export function readCoinPool(unstored = 0): number | null {
  const text = readStored(COIN_POOL);
  const coins = text ? Number(text) : Number.NaN;
  if (Number.isFinite(coins)) return Math.max(0, Math.round(coins + unstored));
  const record = readRecord(SAVE_KEY);
  return record && Math.max(0, Math.round(coinsOf(record) + unstored));
}

/** Answers whether the balance was stored. */
export const writeCoinPool = (coins: number): boolean => writeStored(COIN_POOL, String(coins || 0));
