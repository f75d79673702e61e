import { paidOccasions, payOnce } from '../../shared/copies/coins-and-answers';
import { countVisitDay, isPlayedOn } from '../../shared/copies/days-in-a-row';
import { tallyOf } from '../../shared/copies/tally';
import { dayMark, daysLater } from '../../shared/day-text';
import type { PlayerState } from '../../shell/ground/state/player-state';
import { getDailyReward } from './daily-reward';

export const COMEBACK_COINS = 150;

export interface Visit {
  /** What became of the streak: started, carried on, saved by a streak freeze, or broken. */
  streak: 'first' | 'next' | 'frozen' | 'broken';
  /** Days of the streak that broke. */
  lostStreak: number;
}

const visitOn = (day: string): string => `${day} visit`;

/** Counts the first visit of a local day and pays for it. Answers null when today is counted already. */
export function payDailyVisit(player: PlayerState, now: Date): Visit | null {
  if (isPlayedOn(now, player)) return null;
  const { dailyStreak, streakFreezes, lastLogin } = player;
  const isNext = isPlayedOn(daysLater(now, -1), player);
  countVisitDay(player, now);

  let streak: Visit['streak'] = 'broken';
  if (!lastLogin) streak = 'first';
  else if (isNext) streak = 'next';
  else if (player.streakFreezes < streakFreezes) streak = 'frozen';
  const isBroken = streak === 'broken';
  const reward = getDailyReward(player.dailyStreak) + (isBroken ? COMEBACK_COINS : 0);
  payOnce(player, visitOn(dayMark(now)), reward);
  return { streak, lostStreak: isBroken ? dailyStreak : 0 };
}

/**
 * Each day pays what the streak deserves, also when only another device knew of the days before.
 * One on which five right answers won the streak back made it no longer, and has paid as a first day.
 */
export function payJoinedDays(player: PlayerState): void {
  const paid = new Set(paidOccasions(player));
  let before = Number.POSITIVE_INFINITY;
  for (const [day, streak] of Object.entries(tallyOf(player.days)).sort()) {
    const isLonger = streak > before;
    if (isLonger && paid.has(visitOn(day))) payOnce(player, visitOn(day), getDailyReward(streak));
    before = streak;
  }
}
