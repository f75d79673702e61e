import { layOver } from '../../../shared/lay-over';
import { isNumber } from '../../../shared/saved-values';
import { isRecord } from '../../../shared/stored';
import { gradeRow } from '../standing/grades';
import { PROJECT_ANSWERS } from '../standing/projects';
import { DEFAULT_STATE, type PlayerState } from './player-state';

/** Fields that never stay empty, null or 0 where their default says more. */
const ALWAYS_FILLED = new Set<string>([
  'unlockedAchievements',
  'bestStreak',
  'fastAnswers',
  'recentAnswers',
  'storyFragmentsCount',
  'grade',
  'lastDecreeDate',
  'lastBossDate',
  'empireBuildings',
  'gender',
  'tutorialsSeen',
  'dailyGoal',
  'dailyGoalDate',
  'worldProgress',
] satisfies (keyof PlayerState)[]);

/**
 * The city walks through their entries: records, or plain ids in the oldest saves.
 * A new player has no walls yet.
 */
const CITY_LISTS = ['empireBuildings', 'empireWalls'] satisfies (keyof PlayerState)[];

/** They pick a row of a table. */
const ROW_NUMBERS = ['currentPhase', 'projectIndex'] satisfies (keyof PlayerState)[];

const LATER_NUMBERS = [
  'classWeeklyGoal',
  'lastEmpireGold',
  'lastEmpireProjectIndex',
  'lastRewardAdAt',
] satisfies (keyof PlayerState)[];

/** Lays a stored record over a fresh one. */
export function takeStoredRecord(state: PlayerState, stored: Record<string, unknown>): void {
  layOver(state, stored);
  takeLegacyGold(state as PlayerState & { gold?: number });
  mendRecord(state);
  if (!('gradeWorldUnlock' in stored)) state.gradeWorldUnlock = gradeRow(state.grade).minCorrect;
  if (state.name) state.gradeSelected = true;
}

/** Older saves kept the balance in `gold`. */
function takeLegacyGold(state: PlayerState & { gold?: number }): void {
  if (!('gold' in state)) return;
  const gold = Number(state.gold) || 0;
  if (!state.money || state.money < gold) state.money = gold;
  delete state.gold;
}

/**
 * Gives every field the kind of value that the game reads from it, so that a
 * damaged or foreign record cannot stop a start.
 */
export function mendRecord(state: PlayerState): void {
  const record = state as unknown as Record<string, unknown>;
  for (const [field, fallback] of Object.entries(structuredClone(DEFAULT_STATE))) {
    const value = record[field];
    record[field] = !value && ALWAYS_FILLED.has(field) ? fallback : ofSameKind(value, fallback);
  }
  for (const field of CITY_LISTS) {
    const list = record[field];
    if (field in record) record[field] = Array.isArray(list) ? list.filter(isRecordOrId) : [];
  }
  for (const field of ROW_NUMBERS) if (!Number.isInteger(state[field])) state[field] = 0;
  // Answers of two devices can be more than a building needs. The next one finishes it.
  state.projectCount = Math.min(state.projectCount, PROJECT_ANSWERS - 1);
  for (const field of LATER_NUMBERS) if (field in state) state[field] = numberOf(state[field]) ?? 0;
  state.upgrades = countsOf(state.upgrades);
  state.worldProgress = { ...DEFAULT_STATE.worldProgress, ...countsOf(state.worldProgress) };
}

/** Takes a text that holds a number, too. No number of the record is ever below 0. */
function numberOf(value: unknown): number | undefined {
  const number = typeof value === 'string' && value ? Number(value) : value;
  return isNumber(number) && number >= 0 ? number : undefined;
}

/** The entries that are numbers; whoever reads a missing one takes 0. */
export const countsOf = (record: Record<string, unknown>): Record<string, number> =>
  Object.fromEntries(
    Object.entries(record).flatMap(([key, value]) => {
      const count = numberOf(value);
      return count === undefined ? [] : [[key, count]];
    }),
  );

const isRecordOrId = (item: unknown): boolean => isRecord(item) || typeof item === 'string';

function ofSameKind(value: unknown, fallback: unknown): unknown {
  if (Array.isArray(fallback)) return Array.isArray(value) ? value : fallback;
  if (isRecord(fallback)) return isRecord(value) ? value : fallback;
  if (typeof fallback === 'number') return numberOf(value) ?? fallback;
  if (value === null || typeof value === typeof fallback) return value;
  if (typeof value === 'object' || value === undefined) return fallback;
  return typeof fallback === 'string' ? String(value) : Boolean(value);
}
