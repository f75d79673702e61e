import { COIN_POOL, readCoinPool, writeCoinPool } from '../../shared/coin-pool';
import { onShown } from '../engine/visibility';
import { findHost, startWorldAnew, weHoldThePurse } from './host';

const SETTLE_EVERY_MS = 2000;

/** Where this view keeps its coins. */
export interface Purse {
  read(): number;
  write(coins: number): void;
  /** Stores what coins were traded for, and says so with `settleTrades`. */
  save?(): void;
}

let purse: Purse | undefined;
/** The purse as it was when it last agreed with the pool. */
let settled = 0;
/**
 * Coins that came with a change of the kingdom, or below 0 went for it, while the store does not
 * hold that change. The pool hears of them with the save, so that a restart undoes both or neither.
 */
let traded = 0;

const unstored = () => findHost()?._unstoredCoins ?? 0;

const pooledCoins = (): number => readCoinPool(unstored()) ?? settled;

/** Won here since, or below 0 spent, without what waits for a save. */
const changeOf = (joined: Purse): number => joined.read() - traded - settled;

/** The player's balance without what waits for a save. */
const balanceOf = (joined: Purse): number => Math.max(0, pooledCoins() + changeOf(joined));

/**
 * Brings purse and pool together. Only what was won or spent here is handed over, so
 * a balance that the main view or another tab has moved meanwhile is never overwritten.
 */
export function settleCoins(): void {
  if (!purse) return;
  if (traded !== 0) purse.save?.();
  const coins = balanceOf(purse);
  if (coins + traded < 0) {
    // What we owe has been spent elsewhere meanwhile: the kingdom comes back as the store holds it.
    if (weHoldThePurse()) startWorldAnew();
    return;
  }
  const isNews = changeOf(purse) !== 0 && weHoldThePurse();
  settled = isNews && writeCoinPool(coins - unstored()) ? coins : pooledCoins();
  if (coins + traded !== purse.read()) purse.write(coins + traded);
}

/** Takes coins, or with a minus pays them, for a change of the kingdom that the next save will hold. */
export function tradeCoins(coins: number): void {
  traded += coins;
  purse?.write(purse.read() + coins);
}

/** While the main view has the coins, or has spent them, nothing may be saved that is still owed. */
export const canSettleTrades = (): boolean =>
  traded === 0 || !purse || (weHoldThePurse() && balanceOf(purse) + traded >= 0);

/** The store holds all that was bought, given and torn down. */
export function settleTrades(): void {
  traded = 0;
  settleCoins();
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
