/*
 * Brings a pupil's statistics, whether sent to the class or worked out from a save, into whole
 * numbers within bounds. statsOfSave drops the points of a past week and then goes through
 * readStats as well.
 */
import type { ClassStats } from '../../contract/classroom-messages';
import type { StateRecord } from '../../contract/sync-messages';
import { classStats, MOST_TOPICS } from '../../src/shared/class-stats';
import { isRecord } from '../../src/shared/stored';
import { readCount, readText, readWhole } from '../fields';
import { currentMondays } from '../saves/current-week';

/**
 * Wrong or missing numbers become 0; improvement alone may lie below 0.
 */
export function readStats(stats: Partial<Record<keyof ClassStats, unknown>>): ClassStats {
  const topics = isRecord(stats.mastery) ? Object.entries(stats.mastery) : [];
  return {
    total_correct: readCount(stats.total_correct),
    weekly_points: readCount(stats.weekly_points),
    accuracy_pct: readPercent(stats.accuracy_pct),
    current_streak: readCount(stats.current_streak),
    mastery: Object.fromEntries(
      topics
        .slice(0, MOST_TOPICS)
        .map(([topic, percent]) => [topic.slice(0, 40), readPercent(percent)]),
    ),
    improvement_score: readWhole(stats.improvement_score),
  };
}

/** A save can have waited on its device since a past week. */
export function statsOfSave(state: StateRecord, now: number): ClassStats {
  const isThisWeek = currentMondays(now).includes(readText(state.weekStart));
  return readStats(classStats(isThisWeek ? state : { ...state, weeklyXP: 0 }));
}

/**
 * Keeps to 0 up to 100: 130 gives 100, while -5 and '50' give 0.
 */
const readPercent = (value: unknown) => Math.min(100, readCount(value));
