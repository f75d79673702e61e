import type { Adjustment, MasteryRecord, StateRecord } from '../../../contract/sync-messages';
import { deedsBeyond, isCounted, outdo } from '../../shared/deeds';
import { give, givenBeyond } from '../../shared/gifts';
import { layOver } from '../../shared/lay-over';

/** The part of a player's record by which two saves are compared. */
export interface SavedPlayer {
  money: number;
  totalCorrect: number;
  dailyStreak: number;
  playerCode?: string;
  deeds?: unknown;
  given?: unknown;
}

/**
 * Merges the server's save into the device's, in place. A copy that goes on from the other
 * takes its place. Of two that were played apart the further one stays, whole; a gift reaches
 * it all the same. Answers whether the server has to hear of it.
 */
export function mergeSaves(
  local: SavedPlayer,
  localMastery: object,
  server: StateRecord,
  serverMastery: MasteryRecord,
): boolean {
  // A guest who signs in meets another game there, with gifts of its own.
  const isSameGame = server.playerCode === local.playerCode;
  const hasGift = isSameGame && give(local, givenBeyond(server, local));
  const localDeeds = deedsBeyond(local, server);
  const serverDeeds = deedsBeyond(server, local);
  const ahead = (local.totalCorrect || 0) - (Number(server.totalCorrect) || 0);
  const areCounted = isCounted(local) && isCounted(server);
  if (areCounted && serverDeeds === 0) return hasGift || localDeeds > 0;

  if ((areCounted && localDeeds === 0) || (ahead || localDeeds - serverDeeds) < 0) {
    takeWhole(local, server);
    layOver(localMastery, serverMastery);
    console.log(`[DB] Loaded server save (${server.totalCorrect} correct)`);
    return false;
  }
  // To a record from before deeds were counted, only a higher balance tells of coins given there.
  if (!isCounted(local)) local.money = Math.max(local.money || 0, Number(server.money) || 0);
  outdo(local, server);
  return hasGift || localDeeds > 0 || ahead > 0;
}

/** What the other copy has not got goes too, or one's walls would stand among the other's houses. */
function takeWhole(local: object, server: StateRecord): void {
  const { pendingRef } = local as { pendingRef?: string };
  if (isCounted(server)) {
    for (const field of Object.keys(local)) delete (local as StateRecord)[field];
  }
  layOver(local, { ...server, ...(pendingRef && { pendingRef }) });
}

/** The loaded save with what has been given since it was stored. Its coins hold the gift already. */
export function withNews(state: StateRecord, gift: number, adjust: Adjustment = {}): StateRecord {
  const days = Number(state.dailyStreak) || 0;
  const current = { ...state, money: (Number(state.money) || 0) - gift };
  give(current, {
    money: gift + (adjust.money ?? 0),
    totalCorrect: adjust.totalCorrect ?? 0,
    dailyStreak: (adjust.dailyStreak ?? days) - days,
  });
  return current;
}

/** For a map that was lost here: what was learned since stays, all else comes back. */
export function mendMastery(local: Record<string, number>, server: MasteryRecord): void {
  const better = Object.entries(server).filter(
    ([fact, level]) => Number(level) > (local[fact] || 0),
  );
  layOver(local, Object.fromEntries(better));
}
