import type { Adjustment, MasteryRecord, StateRecord } from '../../../contract/sync-messages';
import { layOver } from '../../shared/lay-over';

/** The part of a player's record by which two saves are compared. */
export interface SavedPlayer {
  money: number;
  totalCorrect: number;
  dailyStreak: number;
}

/**
 * Merges the server's save into the device's, in place: more right answers win.
 * A higher balance on the server counts in any case, so that coins given there arrive.
 * Answers whether the device is ahead.
 */
export function mergeSaves(
  local: SavedPlayer,
  localMastery: object,
  server: StateRecord,
  serverMastery: MasteryRecord,
): boolean {
  const localCorrect = local.totalCorrect || 0;
  const serverCorrect = Number(server.totalCorrect) || 0;
  if (serverCorrect > localCorrect) {
    layOver(local, server);
    layOver(localMastery, serverMastery);
    console.log(`[DB] Loaded server save (${serverCorrect} correct)`);
  }
  const serverMoney = Number(server.money) || 0;
  if (serverMoney > (local.money || 0)) {
    local.money = serverMoney;
    console.log(`[DB] Admin gold applied: ${serverMoney}`);
  }
  return localCorrect > serverCorrect;
}

/** Takes over what the operator has corrected. */
export function applyAdjustment(local: SavedPlayer, adjust: Adjustment): void {
  const added = (value: number, change = 0) => Math.max(0, (value || 0) + change);
  local.money = added(local.money, adjust.money);
  local.totalCorrect = added(local.totalCorrect, adjust.totalCorrect);
  local.dailyStreak = adjust.dailyStreak ?? local.dailyStreak;
}

/** A correction is told until a save holds it, and counts once however often that is. */
export function takeBackAdjustment(local: SavedPlayer, taken: Adjustment): void {
  applyAdjustment(local, {
    money: -Number(taken.money) || 0,
    totalCorrect: -Number(taken.totalCorrect) || 0,
  });
}

/** For a map that was lost here: what was learned since stays, all else comes back. */
export function mendMastery(local: Record<string, number>, server: MasteryRecord): void {
  const better = Object.entries(server).filter(
    ([fact, level]) => Number(level) > (local[fact] || 0),
  );
  layOver(local, Object.fromEntries(better));
}
