import { payOnce } from '../../shared/copies/coins-and-answers';
import type { MasteryMap, PlayerState } from '../../shell/ground/state/player-state';
import { ACHIEVEMENTS, type Achievement } from './achievement-table';

/** Unlocks and pays everything newly reached, in table order, and answers it. */
export function unlockAchievements(
  player: PlayerState,
  mastery: MasteryMap,
  answerStreak: number,
): Achievement[] {
  // Old saves come without the list.
  player.unlockedAchievements ??= [];
  const unlocked: Achievement[] = [];
  for (const achievement of ACHIEVEMENTS) {
    if (player.unlockedAchievements.includes(achievement.id)) continue;
    if (!achievement.check(player, answerStreak, mastery)) continue;
    player.unlockedAchievements.push(achievement.id);
    payOnce(player, achievement.id, achievement.reward);
    unlocked.push(achievement);
  }
  return unlocked;
}
