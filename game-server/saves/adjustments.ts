import type { Adjustment, StateRecord } from '../../contract/sync-messages';
import { readCount } from '../fields';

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
export function workIn(state: StateRecord, pending: Pending): StateRecord {
  return {
    ...state,
    money: Math.max(0, readCount(state.money) + pending.money),
    totalCorrect: Math.max(0, readCount(state.totalCorrect) + pending.totalCorrect),
    dailyStreak: pending.dailyStreak ?? readCount(state.dailyStreak),
  };
}
