import {
  COIN_POOL,
  coinsOf,
  readCoinPool,
  SAVE_KEY,
  writeCoinPool,
} from '../../../shared/coin-pool';
import {
  countAnswers,
  countApart,
  countDeed,
  countOn,
  countOwnChange,
  deedsBeyond,
  isCounted,
  outdo,
  playedBeyond,
} from '../../../shared/deeds';
import { setMasteryLost } from '../../../shared/lost-mastery';
import { mergeMastery } from '../../../shared/merge-mastery';
import { answersBeyond, areAnswersTold, takeAnswers } from '../../../shared/right-answers';
import {
  isRecord,
  readRecord,
  readStored,
  removeStored,
  writeStored,
} from '../../../shared/stored';
import { view } from '../view';
import { mergeLearning } from './merge-learning';
import { DEFAULT_STATE, replaceRecord, state, tableMastery } from './player-state';
import { run } from './run-variables';
import { countsOf, takeStoredRecord } from './stored-record';

export { SAVE_KEY };
export const MASTERY_KEY = 'imperial_mastery_v3';
export const LOGGED_OUT_KEY = 'zq_logged_out';

/** The stored record as this page last read or wrote it. */
let knownText: string | null = null;
/** The record as it was when its deeds were last counted. */
let counted = { text: '', money: 0, levels: 0, answered: state.answered };
/** The coin pool as this page last took or wrote it. */
let knownPool: number | null = null;
/** Another tab's record has come, and its coins may be on their way: a browser tells of one text after the other. */
let isPoolAwaited = false;
/** The balance is being changed here, whoever spends from it. */
let holdsCoins = false;
let hasLeft = false;

/** Keeps what the player did: in the browser's store at once, on the server a little later. */
export const saveState = (): void => save(countDeeds);

/**
 * Keeps what the game has changed by itself, such as a new week, with the coins that it paid.
 * What a player did on another device must never give way to that.
 */
export const saveOwnChange = (coins = 0): void => save(() => countOwnChanges(coins));

function save(count: () => void): void {
  if (hasLeft) return;
  // While the 3D world is open, it spends from the pool.
  if (run._e3dActive && !holdsCoins) takeCoins();
  count();
  if (isOvertaken()) return;
  storeRecord();
  view.DB?.queueCloudSave(state, tableMastery);
  try {
    view._pushClassStats?.();
  } catch {
    // The class can wait. Whoever saves goes on.
  }
}

const isChanged = () =>
  JSON.stringify(state) !== counted.text || levelsLearned() !== counted.levels;

/** The map itself also changes when it is filled with facts that nobody has learned yet. */
const levelsLearned = () =>
  Object.values(tableMastery).reduce((sum, level) => sum + (Number(level) || 0), 0);

/** Notes in the record that something was done here since it was stored, loaded or taken over. */
function countDeeds(): void {
  const answers = answersBeyond(state, counted);
  const coins = state.money - counted.money - answers.money;
  const hasAnswered = answers.totalCorrect > 0;
  if (hasAnswered) countAnswers(state, answers.money);
  // What else an answer changes belongs to it.
  if (coins !== 0 || (!hasAnswered && isChanged())) countDeed(state, coins);
}

/** The same for what the game did. Only answers and the coins of the 3D world can wait here to be counted. */
export function countOwnChanges(coins = 0): void {
  const answers = answersBeyond(state, counted);
  const played = state.money - coins - counted.money - answers.money;
  if (answers.totalCorrect > 0) countAnswers(state, answers.money);
  if (isChanged()) countOwnChange(state, coins);
  if (played !== 0) countDeed(state, played);
}

/** Keeps the record on this device alone. */
export function storeRecord(): void {
  if (hasLeft) return;
  const text = JSON.stringify(state);
  counted = { text, money: state.money, levels: levelsLearned(), answered: state.answered };
  if (!writeStored(SAVE_KEY, text)) {
    countApart(state, readRecord(SAVE_KEY) ?? {});
    counted.text = JSON.stringify(state);
    knownPool = readCoinPool();
    run._unstoredCoins = state.money - (knownPool ?? 0);
    return;
  }
  knownText = text;
  run._unstoredCoins = 0;
  // Without a pool, the record's coins are the balance.
  if (!writeCoinPool(state.money)) removeStored(COIN_POOL);
  knownPool = readCoinPool();
  isPoolAwaited = false;
  writeStored(MASTERY_KEY, JSON.stringify(tableMastery));
  if (state.name) removeStored(LOGGED_OUT_KEY);
}

/** The balance in the coin pool, or null while it belongs to another record than this page has. */
function pooledCoins(): number | null {
  const pooled = readCoinPool();
  const isOlder = isPoolAwaited && pooled === knownPool;
  const isNewer = isChangedElsewhere() && readStored(SAVE_KEY) !== null;
  if (isOlder || isNewer) return null;
  knownPool = pooled;
  isPoolAwaited = false;
  return readCoinPool(run._unstoredCoins);
}

/** The 3D world may have changed the balance, here or in another tab. */
export function takeCoins(): void {
  state.money = pooledCoins() ?? state.money;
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

/** Takes over what another tab has saved. */
export function followRecord(stored: Record<string, unknown>): void {
  const isPlayedHereAlone = playedBeyond(state, stored) > 0 && playedBeyond(stored, state) === 0;
  // What a full store has not taken reaches that tab through the server.
  const wasStored = counted.text === knownText;
  if (isPlayedHereAlone && wasStored && isCounted(stored)) {
    // That tab had yet to hear of what the player has just done in this one.
    outdo(state, stored);
    saveOwnChange();
    return;
  }
  countOn(state, stored);
  const left = { ...state };
  replaceRecord(state, structuredClone(DEFAULT_STATE));
  isPoolAwaited = true;
  loadState();
  const { money } = state;
  if (state.name && areAnswersTold(state, left) && takeAnswers(state, left)) {
    // Not stored at once, since the other tab may be logging out.
    run._unstoredCoins += state.money - money;
    countOwnChanges();
    view.DB?.queueCloudSave(state, tableMastery);
  }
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
    takeStoredRecord(state, stored, pooledCoins());
    // What the 3D world did to the coins since is still to be counted.
    const text = JSON.stringify(state);
    counted = { ...counted, text, money: coinsOf(stored), answered: state.answered };
  }
  if (!loadMastery() && state.totalCorrect > 0) setMasteryLost(true);
}

/** Answers whether there was a map to read. */
export function loadMastery(): boolean {
  const mastery = readRecord(MASTERY_KEY);
  if (mastery) mergeMastery(tableMastery, countsOf(mastery));
  counted.levels = levelsLearned();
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
