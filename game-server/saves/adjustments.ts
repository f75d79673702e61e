import type { Adjustment, StateRecord } from '../../contract/sync-messages';
import { countDeed } from '../../src/shared/copies/deeds';
import { give, givenBeyond } from '../../src/shared/copies/gifts';
import { isRecord } from '../../src/shared/stored';
import { readCount, readWhole } from '../fields';

/**
 * What the operator or a friend has given since the last save. It waits beside the
 * save, because a device that is playing right now will replace the save whole.
 */
export interface Pending {
  money: number;
  totalCorrect: number;
  dailyStreak: number | null;
}

export const isWaiting = ({ money, totalCorrect, dailyStreak }: Pending): boolean =>
  money !== 0 || totalCorrect !== 0 || dailyStreak !== null;

export interface Delivery {
  /** Coins to lay into the loaded state, where every device finds them. */
  gift: number;
  adjust?: Adjustment;
}

/**
 * A device takes over a balance that is higher than its own, so a gift travels in
 * the state. Anything else it would undo, and has to be told in so many words.
 */
export function deliver(pending: Pending): Delivery {
  const adjust: Adjustment = {};
  if (pending.money < 0) adjust.money = pending.money;
  if (pending.totalCorrect !== 0) adjust.totalCorrect = pending.totalCorrect;
  if (pending.dailyStreak !== null) adjust.dailyStreak = pending.dailyStreak;
  return {
    gift: Math.max(0, pending.money),
    ...(Object.keys(adjust).length > 0 && { adjust }),
  };
}

/** For a device that takes over the whole state as it comes. */
export function workIn(
  state: StateRecord,
  { money, totalCorrect, dailyStreak }: Pending,
): StateRecord {
  const days = readCount(state.dailyStreak);
  const current = { ...state };
  give(current, { money, totalCorrect, dailyStreak: (dailyStreak ?? days) - days });
  return current;
}

const UNCOUNTED = 'uncounted';

/**
 * An older game counts nothing: what it saves holds what it was told, and something may
 * have been done in it. Else its coins or answers would pass for the other devices' own.
 */
export function countFor(state: StateRecord, old: StateRecord, told: Pending): StateRecord {
  const { given } = workIn(old, told);
  const next: StateRecord = { ...state, ...(given !== undefined && { given }) };
  if (!isRecord(old.deeds)) return next;
  next.deeds = { ...(isRecord(state.deeds) && state.deeds), [UNCOUNTED]: old.deeds[UNCOUNTED] };
  countDeed(next, readCount(state.money) - readCount(old.money), UNCOUNTED);
  return next;
}

/** What a new copy holds of all that was waiting beside the old one. */
export function heldOf(pending: Pending, old: StateRecord, next: StateRecord): Pending {
  const { money, totalCorrect, dailyStreak } = givenBeyond(next, old);
  const isStreakHeld = pending.dailyStreak === readCount(old.dailyStreak) + dailyStreak;
  return {
    money: readWhole(money),
    totalCorrect: readWhole(totalCorrect),
    dailyStreak: isStreakHeld ? pending.dailyStreak : null,
  };
}
