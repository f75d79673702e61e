import { COIN_POOL, readCoinPool, writeCoinPool } from '../../../shared/coin-pool';
import { noteCoins } from '../../../shared/copies/coins-and-answers';
import { removeStored } from '../../../shared/stored';
import { state } from './player-state';
import { run } from './run-variables';

/** The coin pool as this page last took or wrote it. */
let knownPool: number | null = null;
/** Another tab's record has come, and its coins may be on their way: a browser tells of one text after the other. */
let isPoolAwaited = false;

/** The balance when record and pool last agreed. Since then, only the kingdom has changed the pool. */
let agreed = 0;

/** Takes over what the kingdom has won or spent, unless the pool belongs to an older record than this page has. */
export function takePool(): void {
  const pooled = readCoinPool();
  if (isPoolAwaited && pooled === knownPool) return;
  knownPool = pooled;
  isPoolAwaited = false;
  const coins = readCoinPool(run._unstoredCoins);
  if (coins === null) return;
  noteCoins(state, coins - agreed);
  state.money = agreed = coins;
}

/** The pool holds what the record does, or `_unstoredCoins` tells the difference. */
export function agreeOnCoins(): void {
  agreed = state.money;
}

export function awaitPool(): void {
  isPoolAwaited = true;
}

/** The record stands in the store, and its balance goes into the pool. */
export function fillPool(): void {
  run._unstoredCoins = 0;
  // Without a pool, the record's coins are the balance.
  if (!writeCoinPool(state.money)) removeStored(COIN_POOL);
  knownPool = readCoinPool();
  isPoolAwaited = false;
  agreeOnCoins();
}

/** A full store keeps an older record, and the pool the coins that belong to that one. */
export function leavePool(): void {
  knownPool = readCoinPool();
  run._unstoredCoins = state.money - (knownPool ?? 0);
  agreeOnCoins();
}
