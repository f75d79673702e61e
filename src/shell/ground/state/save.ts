import {
  COIN_POOL,
  coinsOf,
  readCoinPool,
  SAVE_KEY,
  writeCoinPool,
} from '../../../shared/coin-pool';
import { countApart, countDeed, deedsBeyond } from '../../../shared/deeds';
import { setMasteryLost } from '../../../shared/lost-mastery';
import {
  isRecord,
  readRecord,
  readStored,
  removeStored,
  writeStored,
} from '../../../shared/stored';
import { view } from '../view';
import { mergeLearning } from './merge-learning';
import { replaceRecord, state, tableMastery } from './player-state';
import { run } from './run-variables';
import { countsOf, takeStoredRecord } from './stored-record';

export { SAVE_KEY };
export const MASTERY_KEY = 'imperial_mastery_v3';
export const LOGGED_OUT_KEY = 'zq_logged_out';

/** The stored record as this page last read or wrote it. */
let knownText: string | null = null;
/** The record as it was when its deeds were last counted. */
let counted = { text: '', money: 0 };
/** The balance is being changed here, whoever spends from it. */
let holdsCoins = false;
let hasLeft = false;

/** Keeps the whole record: in the browser's store at once, on the server a little later. */
export function saveState(): void {
  if (hasLeft || isOvertaken()) return;
  // While the 3D world is open, it spends from the pool.
  if (run._e3dActive && !holdsCoins) takeCoins();
  countDeeds();
  storeRecord();
  view.DB?.queueCloudSave(state, tableMastery);
  try {
    view._pushClassStats?.();
  } catch {
    // The class can wait. Whoever saves goes on.
  }
}

/** Notes in the record that something was done here since it was stored, loaded or taken over. */
export function countDeeds(): void {
  const coins = state.money - counted.money;
  if (coins !== 0 || JSON.stringify(state) !== counted.text) countDeed(state, coins);
}

/** Keeps the record on this device alone. */
export function storeRecord(): void {
  if (hasLeft) return;
  const text = JSON.stringify(state);
  counted = { text, money: state.money };
  if (!writeStored(SAVE_KEY, text)) {
    countApart(state, readRecord(SAVE_KEY) ?? {});
    run._unstoredCoins = state.money - (readCoinPool() ?? 0);
    return;
  }
  knownText = text;
  run._unstoredCoins = 0;
  // Without a pool, the record's coins are the balance.
  if (!writeCoinPool(state.money)) removeStored(COIN_POOL);
  writeStored(MASTERY_KEY, JSON.stringify(tableMastery));
  if (state.name) removeStored(LOGGED_OUT_KEY);
}

function takeCoins(): void {
  state.money = readCoinPool(run._unstoredCoins) ?? state.money;
}

/** For what changes the balance unasked, and saves it. The 3D world may be open, here or in another tab. */
export function withCurrentCoins(change: () => void): void {
  // After a logout the pool still holds the coins of the player who left.
  if (!isLoggedOut()) takeCoins();
  holdsCoins = true;
  try {
    change();
  } finally {
    holdsCoins = false;
  }
}

/** Whether another tab has written or removed the record. */
export const isChangedElsewhere = (): boolean => !hasLeft && readStored(SAVE_KEY) !== knownText;

/** A page that slept would write an older game over that of another tab. It hears of that one soon. */
const isOvertaken = (): boolean =>
  isChangedElsewhere() && deedsBeyond(readRecord(SAVE_KEY) ?? {}, state) > 0;

/** The player has left and the page is about to reload: no timer or late answer saves anything more. */
export function stopSaving(): void {
  hasLeft = true;
  run._e3dActive = false;
  view.DB?.stop?.();
}

/** Reads the stored record over the fresh one. */
export function loadState(): void {
  knownText = readStored(SAVE_KEY);
  if (isLoggedOut()) return;
  if (hasDamagedSave()) {
    // The next save overwrites it, so what can perhaps be repaired by hand is kept beside it.
    writeStored('zq_damaged_save', readStored(SAVE_KEY) ?? '');
    view.API?.logError('damaged_save', 'The stored record cannot be read');
    return;
  }
  const stored = readRecord(SAVE_KEY);
  run._unstoredCoins = 0;
  if (stored) {
    takeStoredRecord(state, stored, readCoinPool());
    // What the 3D world did to the coins since is still to be counted.
    counted = { text: JSON.stringify(state), money: coinsOf(stored) };
  }
  if (!loadMastery() && state.totalCorrect > 0) setMasteryLost(true);
}

/** Answers whether there was a map to read. */
export function loadMastery(): boolean {
  const mastery = readRecord(MASTERY_KEY);
  if (mastery) replaceRecord(tableMastery, countsOf(mastery));
  return mastery !== null;
}

/** A record is stored but cannot be read, so the player may be known although no name was loaded. */
export const hasDamagedSave = (): boolean =>
  !isLoggedOut() && !!readStored(SAVE_KEY) && !readRecord(SAVE_KEY);

const isLoggedOut = () => readStored(LOGGED_OUT_KEY) === '1';

/** The 3D world hands over what it learned about the player. */
export function __zqMergeState(partial: unknown): void {
  if (!isRecord(partial)) return;
  mergeLearning(state, partial);
  saveState();
}
