import { COIN_POOL, coinsOf, SAVE_KEY } from '../../../shared/coin-pool';
import { deedsBeyond, goOnFromBoth, isCounted, lossBeyond } from '../../../shared/copies/deeds';
import { joinCopies } from '../../../shared/copies/fields';
import { mergeMastery } from '../../../shared/copies/learned';
import { leadOver } from '../../../shared/copies/merge-copies';
import { countApart, countOn } from '../../../shared/copies/older-store';
import { setMasteryLost } from '../../../shared/lost-mastery';
import {
  isRecord,
  readRecord,
  readStored,
  removeStored,
  writeStored,
} from '../../../shared/stored';
import { view } from '../view';
import { countChanges, countFrom, countLevels } from './count-changes';
import { mergeLearning } from './merge-learning';
import { DEFAULT_STATE, replaceRecord, state, tableMastery } from './player-state';
import { agreeOnCoins, awaitPool, fillPool, leavePool, takePool } from './purse';
import { run } from './run-variables';
import { countsOf, takeStoredRecord } from './stored-record';

export { SAVE_KEY };
export const MASTERY_KEY = 'imperial_mastery_v3';
export const LOGGED_OUT_KEY = 'zq_logged_out';

/** By then a page has heard of all that another tab did at a time. */
export const NEWS_MS = 300;

/** The record as this page last read it from the store or wrote it there. */
let knownText: string | null = null;
/** A named player's record was read or written here. */
let hasPlayer = false;
/** The store has taken the last save. */
let hasRoom = true;
/** The balance is being changed here, whoever spends from it. */
let holdsCoins = false;
/** The player has left, and the page is about to go. */
let hasLeft = false;

/** Keeps what the player did: in the browser's store at once, on the server a little later. */
export const saveState = (): void => save(false);

/**
 * Keeps what the game has changed by itself, such as a new week. What a player did on another
 * device or in another tab must never give way to that: a page that slept does the same again
 * when it has heard of it.
 */
export function saveOwnChange(): void {
  if (!isChangedElsewhere()) save(true);
}

function save(isOwnChange: boolean): void {
  if (hasLeft) return;
  // While the 3D world is open, it spends from the pool.
  if (run._e3dActive && !holdsCoins) takeCoins();
  const loss = countChanges(isOwnChange);
  if (isOvertaken()) return;
  storeRecord(loss);
  view.DB?.queueCloudSave(state, tableMastery);
  try {
    view._pushClassStats?.();
  } catch {
    // The class can wait. Whoever saves goes on.
  }
}

/** Keeps the record on this device alone. */
export function storeRecord(loss?: string): void {
  if (hasLeft) return;
  const text = JSON.stringify(state);
  hasRoom = writeStored(SAVE_KEY, text);
  if (!hasRoom) {
    countApart(state, readRecord(SAVE_KEY) ?? {});
    countFrom(JSON.stringify(state));
    leavePool();
    return;
  }
  knownText = text;
  countFrom(text, loss);
  fillPool();
  writeStored(MASTERY_KEY, JSON.stringify(tableMastery));
  // The next player begins. A tab of the one who left may save before it hears of that.
  if (state.name && !hasPlayer) removeStored(LOGGED_OUT_KEY);
  hasPlayer ||= !!state.name;
}

/** The 3D world may have changed the balance, here or in another tab. */
export function takeCoins(): void {
  // The pool of a record that this page has yet to take over is not for the one that it has.
  const isForeign = isChangedElsewhere() && readStored(SAVE_KEY) !== null;
  if (!isForeign) takePool();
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

/** Whether another tab has written or removed the record, or put its player out. */
export const isChangedElsewhere = (): boolean =>
  !hasLeft && (readStored(SAVE_KEY) !== knownText || (hasPlayer && isLoggedOut()));

/** A page that slept would write an older game over that of another tab. It hears of that one soon. */
const isOvertaken = (): boolean =>
  isChangedElsewhere() && deedsBeyond(readPlayer() ?? {}, state) > 0;

/** The player has left and the page is about to reload: no timer or late answer saves anything more. */
export function stopSaving(): void {
  hasLeft = true;
  run._e3dActive = false;
  view.DB?.stop?.();
}

/** Takes over what another tab has saved. */
export function followRecord(stored: Record<string, unknown>): void {
  const record = state as unknown as Record<string, unknown>;
  const isLossHere = leadOver(record, stored) > 0 && lossBeyond(stored, state) === 0;
  // What a full store has not taken reaches that tab through the server.
  if (isLossHere && hasRoom && isCounted(stored)) {
    // That tab had yet to hear of what the player has just done in this one.
    joinCopies(record, stored);
    goOnFromBoth(state, stored);
    knownText = readStored(SAVE_KEY);
    awaitPool();
    storeSoon(coinsOf(stored));
    return;
  }
  countOn(state, stored);
  const { coins, ...left } = state;
  replaceRecord(state, structuredClone(DEFAULT_STATE));
  awaitPool();
  loadState();
  const { money } = state;
  // The pool brings the coins of the kingdom.
  if (state.name && joinCopies(record, { ...left, coins: { once: coins?.once } })) {
    countChanges(true);
    storeSoon(money);
  }
}

/** Not at once, since the other tab may be logging out. Until then, the pool holds what belongs to its record. */
function storeSoon(storedCoins: number): void {
  run._unstoredCoins = state.money - storedCoins;
  agreeOnCoins();
  setTimeout(saveOwnChange, NEWS_MS);
}

/** Reads the stored record over the fresh one. */
export function loadState(): void {
  knownText = readStored(SAVE_KEY);
  hasPlayer = false;
  if (isLoggedOut()) return;
  if (hasDamagedSave()) {
    // The next save overwrites it, so what can perhaps be repaired by hand is kept beside it.
    writeStored('zq_damaged_save', readStored(SAVE_KEY) ?? '');
    // Its coins would pass for what the kingdom has won since another record.
    removeStored(COIN_POOL);
    view.API?.logError('damaged_save', 'The stored record cannot be read');
    return;
  }
  const stored = readRecord(SAVE_KEY);
  run._unstoredCoins = 0;
  if (stored) {
    takeStoredRecord(state, stored);
    countFrom(JSON.stringify(state));
    agreeOnCoins();
    takePool();
    hasPlayer = !!state.name;
  }
  if (!loadMastery() && state.totalCorrect > 0) setMasteryLost(true);
}

/** Answers whether there was a map to read. */
export function loadMastery(): boolean {
  const mastery = readRecord(MASTERY_KEY);
  if (mastery) mergeMastery(tableMastery, countsOf(mastery));
  countLevels();
  return mastery !== null;
}

/** A record is stored but cannot be read, so the player may be known although no name was loaded. */
export const hasDamagedSave = (): boolean =>
  !isLoggedOut() && !!readStored(SAVE_KEY) && !readRecord(SAVE_KEY);

export const isLoggedOut = (): boolean => readStored(LOGGED_OUT_KEY) === '1';

/** The stored record. One that a tab has written since its player left is nobody's. */
export const readPlayer = () => (isLoggedOut() ? null : readRecord(SAVE_KEY));

/** The 3D world hands over what it learned about the player. */
export function __zqMergeState(partial: unknown): void {
  if (!isRecord(partial)) return;
  mergeLearning(state, partial);
  saveState();
}
