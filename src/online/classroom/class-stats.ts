import type { ClassStats } from '../../../contract/classroom-messages';
import { isWithin } from '../../shared/within';
import { type PlayerState, state } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import { _classroomFetch } from './classroom-requests';
import { confirmClass } from './join-class';

const PAUSE_MS = 90_000;

/** Tells the student's class how it goes. Every save calls this; few of them send anything. */
export function _pushClassStats(): void {
  const now = Date.now();
  if (!state.classCode || isWithin(PAUSE_MS, run._lastClassPush, now)) return;
  run._lastClassPush = now;
  _classroomFetch('sync_class_stats', { stats: classStats(state) }).then(
    answer => confirmClass(answer?.ok === true),
    () => {
      // Offline: a later save tells more.
    },
  );
}

export function classStats(player: PlayerState): ClassStats {
  const topics = Object.entries(player.topicStats).filter(([, { h }]) => h?.length > 0);
  return {
    total_correct: player.totalCorrect || 0,
    weekly_points: player.weeklyXP || 0,
    accuracy_pct: percentOf(player.recentAnswers),
    current_streak: player.dailyStreak || 0,
    mastery: Object.fromEntries(topics.map(([mode, { h }]) => [mode, percentOf(h)])),
    improvement_score: player.weeklyXP || 0,
  };
}

/** The share of right ones among results, rounded. */
const percentOf = (results: readonly (boolean | number)[]): number =>
  Math.round((results.filter(Boolean).length / (results.length || 1)) * 100);
