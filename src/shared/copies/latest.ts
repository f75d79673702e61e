import type { StateRecord } from '../../../contract/sync-messages';
import { countOf } from '../saved-values';
import { sumsBeyond } from './coins-and-answers';

const DAY_MS = 86_400_000;

interface Group {
  since: string;
  /** Counted since then. */
  answers?: string;
  /** True once somebody has done it. */
  done?: string;
  others?: readonly string[];
}

/** Fields that belong to the day, week, building or choice at their head, of which the latest stays. */
const GROUPS: readonly Group[] = [
  { since: 'weekStart', answers: 'weeklyXP' },
  { since: 'dailyGoalDate', answers: 'dailyGoalProgress', done: 'dailyGoalCompleted' },
  { since: 'projectIndex', answers: 'projectCount' },
  { since: 'lastPuzzleDate', done: 'lastPuzzleAnswered' },
  { since: 'lastDecreeDate' },
  { since: 'lastShareDate' },
  { since: 'lastBossDate' },
  { since: 'lastRewardAdAt' },
  // Whoever chose last had heard of the choices before.
  { since: 'gradeChoices', others: ['grade', 'adultMode', 'gradeWorldUnlock'] },
];

export const LATEST_FIELDS = GROUPS.flatMap(({ since, answers = [], done = [], others = [] }) =>
  [since, answers, done, others].flat(),
);

/** A clock that was years ahead has told no day. */
function orderOf(since: unknown): number {
  if (typeof since === 'number') return since;
  const time = Date.parse(String(since));
  return time < Date.now() + 2 * DAY_MS ? time : 0;
}

/**
 * Works into a copy what another one has of later days. For the same day, the answers of both count,
 * so this comes before the answers themselves are taken over. Says whether there was anything.
 */
export function takeLatest(copy: StateRecord, other: StateRecord): boolean {
  const more = sumsBeyond(other, copy).totalCorrect;
  let isNews = false;
  for (const { since, answers = '', done = '', others = [] } of GROUPS) {
    if (orderOf(other[since]) > orderOf(copy[since])) {
      for (const field of [since, answers, done, ...others]) if (field) copy[field] = other[field];
      isNews = true;
    } else if (other[since] === copy[since]) {
      // Some of these answers may be older.
      if (answers) copy[answers] = countOf(copy[answers]) + Math.min(more, countOf(other[answers]));
      if (done && other[done]) copy[done] = true;
    }
  }
  return isNews;
}
