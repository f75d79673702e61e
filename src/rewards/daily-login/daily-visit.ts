import { daysLater, dayText } from '../../shared/day-text';
import type { PlayerState } from '../../shell/ground/state/player-state';
import { getDailyReward } from './daily-reward';

export const COMEBACK_COINS = 150;

export interface Visit {
  /** What became of the streak: started, carried on, saved by a streak freeze, or broken. */
  streak: 'first' | 'next' | 'frozen' | 'broken';
  /** Days of the streak that broke. */
  lostStreak: number;
  /** Coins of the streak day. */
  reward: number;
}

/** Counts the first visit of a local day and pays for it. Answers null when today is counted already. */
export function payDailyVisit(player: PlayerState, now: Date): Visit | null {
  const today = dayText(now);
  if (player.lastLogin === today) return null;
  const visit: Visit = { streak: 'next', lostStreak: 0, reward: 0 };

  if (!player.lastLogin) {
    visit.streak = 'first';
    player.dailyStreak = 1;
  } else if (player.lastLogin === dayText(daysLater(now, -1))) {
    player.dailyStreak += 1;
  } else if (player.streakFreezes > 0) {
    visit.streak = 'frozen';
    player.streakFreezes -= 1;
    player.streakFreezeUsed += 1;
    player.dailyStreak += 1;
  } else {
    visit.streak = 'broken';
    visit.lostStreak = player.dailyStreak;
    player.dailyStreak = 1;
    player.money += COMEBACK_COINS;
  }

  player.lastLogin = today;
  visit.reward = getDailyReward(player.dailyStreak);
  player.money += visit.reward;
  return visit;
}
