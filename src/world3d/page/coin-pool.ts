import { COIN_POOL, readCoinPool, writeCoinPool } from '../../shared/coin-pool';
import { onShown } from '../engine/visibility';
import { findHost, weHoldThePurse } from './host';

const SETTLE_EVERY_MS = 2000;

/** Where this view keeps its coins. */
export interface Purse {
  read(): number;
  write(coins: number): void;
}

let purse: Purse | undefined;
/** The purse as it was when it last agreed with the pool. */
let settled = 0;

const unstored = () => findHost()?._unstoredCoins ?? 0;

/**
 * Brings purse and pool together. Only what was won or spent here is handed over, so
 * a balance that the main view or another tab has moved meanwhile is never overwritten.
 */
export function settleCoins(): void {
  if (!purse) return;
  const change = purse.read() - settled;
  const pooled = readCoinPool(unstored()) ?? settled;
  const coins = Math.max(0, pooled + change);
  const handedOver = change !== 0 && weHoldThePurse() && writeCoinPool(coins - unstored());
  settled = handedOver ? coins : pooled;
  if (coins !== purse.read()) purse.write(coins);
}

/**
 * Makes the purse and the main view's coins one balance. The purse starts with what
 * `opening` makes of the pool, which is null when the pool holds no number.
 */
export function joinCoinPool(joining: Purse, opening: (pooled: number | null) => number): void {
  const pooled = readCoinPool(unstored());
  purse = joining;
  settled = pooled ?? 0;
  purse.write(opening(pooled));
  settleCoins();

  setInterval(settleCoins, SETTLE_EVERY_MS);
  onShown(settleCoins);
  addEventListener('pagehide', settleCoins);
  addEventListener('beforeunload', settleCoins);
  addEventListener('storage', event => {
    if (event.key === COIN_POOL) settleCoins();
  });
}
