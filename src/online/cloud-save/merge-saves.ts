import type { Adjustment, MasteryRecord, StateRecord } from '../../../contract/sync-messages';
import {
  countOwnChange,
  deedsBeyond,
  doneBeyond,
  isCounted,
  outdo,
  playedBeyond,
} from '../../shared/deeds';
import { give, givenBeyond } from '../../shared/gifts';
import { layOver } from '../../shared/lay-over';
import { isMasteryLost, setMasteryLost } from '../../shared/lost-mastery';
import { knowsMore, mergeMastery } from '../../shared/merge-mastery';
import { areAnswersTold, takeAnswers } from '../../shared/right-answers';

/** The part that tells of the player's class. */
interface Joined {
  classCode?: unknown;
  classStatus?: unknown;
  classUid?: unknown;
}

/** The part of a player's record by which two saves are compared. */
export interface SavedPlayer extends Joined {
  money: number;
  totalCorrect: number;
  dailyStreak: number;
  playerCode?: string;
  deeds?: unknown;
  given?: unknown;
}

/**
 * Merges the server's save into the device's, in place. One copy stays, whole: the one that goes
 * on from the other, as their version vectors (`deeds`) tell, or of two that were played apart the
 * one in which more was done. Right answers, gifts, a class and what was learned reach it all the
 * same. Answers whether the server has to hear of it.
 */
export function mergeSaves(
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
  const joinedHere = isSameGame && classBeyond(local, server);
  if (isSameGame) layOver(local, classBeyond(server, local) ?? {});
  const localDeeds = deedsBeyond(local, server);
  const serverDeeds = deedsBeyond(server, local);
  // One device counts the deeds of all who play on it under one mark.
  const haveOnePast = isSameGame && isCounted(local) && isCounted(server);
  if (haveOnePast && serverDeeds === 0) return hasGift || hasLearned || localDeeds > 0;

  const done = doneBeyond(local, server) - doneBeyond(server, local);
  // Tallied answers are safe, so what would be lost decides. An older page's live in its copy alone.
  const lead =
    (haveOnePast && areAnswersTold(local, server) && done) || leadOver(local, server, haveOnePast);
  if ((haveOnePast && localDeeds === 0) || lead < 0) {
    const left = { ...local };
    takeWhole(local, server);
    const hasAnswered = haveOnePast && takeAnswers(local, left);
    if (!isSameGame) layOver(localMastery, serverMastery);
    if (joinedHere) layOver(local, joinedHere);
    const isNews = hasLearned || hasAnswered || !!joinedHere;
    if (isNews) countOwnChange(local);
    console.log(`[DB] Loaded server save (${server.totalCorrect} correct)`);
    return isNews;
  }
  // To a record from before deeds were counted, only a higher balance tells of coins given there.
  if (!isCounted(local)) local.money = Math.max(local.money || 0, Number(server.money) || 0);
  if (haveOnePast) takeAnswers(local, server);
  outdo(local, server);
  return hasGift || hasLearned || localDeeds > 0 || lead > 0;
}

/** The class of a copy, where the other one has none. Nobody leaves a class. */
function classBeyond(copy: Joined, other: Joined): Joined | undefined {
  const { classCode, classStatus = '', classUid = '' } = copy;
  return classCode && !other.classCode ? { classCode, classStatus, classUid } : undefined;
}

/** Above 0 when the device's copy is the further one, below 0 when the server's is. */
function leadOver(local: SavedPlayer, server: StateRecord, haveOnePast: boolean): number {
  const here = playedBeyond(local, server);
  const there = playedBeyond(server, local);
  // Where nobody played, the game only did what it does on every device.
  if (haveOnePast && (here === 0) !== (there === 0)) return here - there;
  const ahead = (local.totalCorrect || 0) - (Number(server.totalCorrect) || 0);
  return ahead || here - there || deedsBeyond(local, server) - deedsBeyond(server, local);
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
