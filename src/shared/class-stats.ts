import type { ClassStats } from '../../contract/classroom-messages';
import { countOf, fieldsOf, listOf } from './saved-values';

/** More than the game has. To look through all of a crafted list would keep everybody else waiting. */
export const MOST_TOPICS = 100;

/** What a teacher hears of a pupil's game. */
export function classStats(game: object): ClassStats {
  const player = fieldsOf(game);
  const topics = Object.entries(fieldsOf(player.topicStats))
    .slice(0, MOST_TOPICS)
    .map(([mode, topic]) => [mode, listOf(fieldsOf(topic).h)] as const)
    .filter(([, results]) => results.length > 0);
  return {
    total_correct: countOf(player.totalCorrect),
    weekly_points: countOf(player.weeklyXP),
    accuracy_pct: percentOf(listOf(player.recentAnswers)),
    current_streak: countOf(player.dailyStreak),
    mastery: Object.fromEntries(topics.map(([mode, results]) => [mode, percentOf(results)])),
    improvement_score: countOf(player.weeklyXP),
  };
}

/** The share of right ones among results, rounded. */
const percentOf = (results: unknown[]): number =>
  Math.round((results.filter(Boolean).length / (results.length || 1)) * 100);
