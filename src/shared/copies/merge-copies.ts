import type { MasteryRecord, StateRecord } from '../../../contract/sync-messages';
import { layOver } from '../lay-over';
import { isMasteryLost, setMasteryLost } from '../lost-mastery';
import { countLightDeed, deedsBeyond, goOnFromBoth, isCounted, lossBeyond } from './deeds';
import { joinCopies } from './fields';
import { give, givenBeyond } from './gifts';
import { knowsMore, mergeMastery } from './learned';

/** The part of a player's record by which two copies are compared. */
export interface SavedPlayer {
  money: number;
  totalCorrect: number;
  dailyStreak: number;
  playerCode?: string;
  deeds?: unknown;
}

/**
 * Merges the server's copy into the device's, in place: one stays, and takes over what is joined.
 * Answers whether the server has to hear of it.
 */
export function mergeCopies(
  local: SavedPlayer,
  localMastery: Record<string, number>,
  server: StateRecord,
  serverMastery: MasteryRecord,
): boolean {
  // A guest who signs in meets another game there, with gifts of its own.
  const isSameGame = server.playerCode === local.playerCode;
  const hasGift = isSameGame && give(local, givenBeyond(server, local));
  const hasLearned = isSameGame && knowsMore(localMastery, serverMastery);
  if (isSameGame || isMasteryLost()) mergeMastery(localMastery, serverMastery);
  setMasteryLost(false);

  const copy = local as unknown as StateRecord;
  const lead = leadOver(copy, server, isSameGame);
  if (lead < 0) {
    const left = { ...copy };
    takeWhole(copy, server, isSameGame);
    if (!isSameGame) layOver(localMastery, serverMastery);
    const isNews = (isSameGame && joinCopies(copy, left)) || hasLearned;
    if (isNews) countLightDeed(copy);
    console.log(`[DB] Loaded server save (${server.totalCorrect} correct)`);
    return isNews;
  }
  const isAhead = lead > 0 || deedsBeyond(copy, server) > 0;
  // To a record from before deeds were counted, only a higher balance tells of coins given there.
  if (!isCounted(copy)) local.money = Math.max(local.money || 0, Number(server.money) || 0);
  const hasJoined = isSameGame && joinCopies(copy, server);
  if (!isCounted(copy) || deedsBeyond(server, copy) > 0) goOnFromBoth(copy, server);
  return hasGift || hasLearned || hasJoined || isAhead;
}

/** Above 0 when the copy stays, below 0 when it gives way to the other one. */
export function leadOver(copy: StateRecord, other: StateRecord, isSameGame = true): number {
  const [here, there] = [deedsBeyond(copy, other), deedsBeyond(other, copy)];
  const haveOnePast = isSameGame && isCounted(copy) && isCounted(other);
  // Then one goes on from the other.
  if (haveOnePast && (here === 0 || there === 0)) return here - there;
  const loss = haveOnePast ? lossBeyond(copy, other) - lossBeyond(other, copy) : 0;
  const answers = (Number(copy.totalCorrect) || 0) - (Number(other.totalCorrect) || 0);
  return loss || answers || here - there;
}

/** What the other copy has not got goes too, or one's walls would stand among the other's houses. */
function takeWhole(copy: StateRecord, other: StateRecord, isSameGame: boolean): void {
  const { pendingRef } = copy;
  if (isCounted(other) || !isSameGame) for (const field of Object.keys(copy)) delete copy[field];
  layOver(copy, { ...other, ...(pendingRef ? { pendingRef } : {}) });
}
