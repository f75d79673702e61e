import { type PlayerState, state } from '../../shell/ground/state/player-state';
import type { Achievement } from './achievement-table';

const of = (count: number | undefined, target: number) => `${count ?? 0}/${target}`;

/** How far the player is. Achievements that are missing here keep their secret. */
const TEXTS: Record<string, (player: PlayerState) => string> = {
  correct_500: player => of(player.totalCorrect, 500),
  correct_2500: player => of(player.totalCorrect, 2500),
  correct_5000: player => of(player.totalCorrect, 5000),
  daily_7: player => `${of(player.dailyStreak, 7)} days`,
  daily_14: player => `${of(player.dailyStreak, 14)} days`,
  daily_30: player => `${of(player.dailyStreak, 30)} days`,
  daily_100: player => `${of(player.dailyStreak, 100)} days`,
  weekly_100: player => `${of(player.weeklyXP, 100)} XP`,
  weekly_500: player => `${of(player.weeklyXP, 500)} XP`,
  fast_50: player => of(player.fastAnswers, 50),
  blitz_10: player => of(player.blitzHighScore, 10),
  blitz_25: player => of(player.blitzHighScore, 25),
  blitz_40: player => of(player.blitzHighScore, 40),
  gold_10k: player => `$${player.money ?? 0}/$10k`,
  marathon_25: player => of(player.marathonBest, 25),
  marathon_50: player => of(player.marathonBest, 50),
  marathon_100: player => of(player.marathonBest, 100),
  empire_5: player => of(player.empireBuildings?.length, 5),
  empire_10: player => of(player.empireBuildings?.length, 10),
};

/** Empty when the achievement tells nothing before it is reached. */
export const _achProgress = (achievement: Achievement, player: PlayerState = state): string =>
  TEXTS[achievement.id]?.(player) ?? '';
