import { readCoinPool, writeCoinPool } from '../../../shared/coin-pool';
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

export const SAVE_KEY = 'imperial_v3';
export const MASTERY_KEY = 'imperial_mastery_v3';
export const LOGGED_OUT_KEY = 'zq_logged_out';

/** The stored record as this page last read or wrote it. */
let knownText: string | null = null;
let hasLeft = false;

/** Keeps the whole record: in the browser's store at once, on the server a little later. */
export function saveState(): void {
  if (hasLeft) return;
  storeRecord();
  view.DB?.queueCloudSave(state, tableMastery);
  try {
    view._pushClassStats?.();
  } catch {
    // The class can wait. Whoever saves goes on.
  }
}

/** Keeps the record on this device alone. */
export function storeRecord(): void {
  if (hasLeft) return;
  const text = JSON.stringify(state);
  if (!writeStored(SAVE_KEY, text)) return;
  knownText = text;
  const stored =
    writeStored(MASTERY_KEY, JSON.stringify(tableMastery)) &&
    // While the 3D world is open it spends from the pool; our balance is older than its.
    (run._e3dActive || writeCoinPool(state.money));
  if (stored && state.name) removeStored(LOGGED_OUT_KEY);
}

/** For what changes the balance unasked. While the 3D world is open, the balance lies in the pool. */
export function withCurrentCoins(change: () => void): void {
  if (run._e3dActive) state.money = readCoinPool() ?? state.money;
  change();
  if (run._e3dActive) writeCoinPool(state.money);
}

/** Whether another tab has written or removed the record. */
export const isChangedElsewhere = (): boolean => !hasLeft && readStored(SAVE_KEY) !== knownText;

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
  if (stored) takeStoredRecord(state, stored, readCoinPool());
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
