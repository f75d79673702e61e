import { readCoinPool, writeCoinPool } from '../../../shared/coin-pool';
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
import { takeStoredRecord } from './stored-record';

export const SAVE_KEY = 'imperial_v3';
export const MASTERY_KEY = 'imperial_mastery_v3';
export const LOGGED_OUT_KEY = 'zq_logged_out';

/** Keeps the whole record: in the browser's store at once, on the server a little later. */
export function saveState(): void {
  storeRecord();
  view.DB?.queueCloudSave(state, tableMastery);
  try {
    view._pushClassStats?.();
  } catch {
    // The class can wait. Whoever saves goes on.
  }
}

function storeRecord(): void {
  const stored =
    writeStored(SAVE_KEY, JSON.stringify(state)) &&
    writeStored(MASTERY_KEY, JSON.stringify(tableMastery)) &&
    // While the 3D world is open it spends from the pool; our balance is older than its.
    (run._e3dActive || writeCoinPool(state.money));
  if (stored && state.name) removeStored(LOGGED_OUT_KEY);
}

/** Reads the stored record over the fresh one. Called once, before the first screen is chosen. */
export function loadState(): void {
  if (isLoggedOut()) return;
  if (hasDamagedSave()) {
    // The next save overwrites it, so what can perhaps be repaired by hand is kept beside it.
    writeStored('zq_damaged_save', readStored(SAVE_KEY) ?? '');
    view.API?.logError('damaged_save', 'The stored record cannot be read');
    return;
  }
  const stored = readRecord(SAVE_KEY);
  if (stored) takeStoredRecord(state, stored, readCoinPool());
  const mastery = readRecord(MASTERY_KEY);
  if (mastery) replaceRecord(tableMastery, mastery);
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
