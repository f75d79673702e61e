import type { StateRecord } from '../../../contract/sync-messages';
import { countOf } from '../saved-values';
import { sumsBeyond } from './sums';

const DAY_MS = 86_400_000;

/** Fields that belong to the day, week or building at their head. */
const DATED: readonly { since: string; answers?: string; others?: readonly string[] }[] = [
  { since: 'weekStart', answers: 'weeklyXP' },
  { since: 'dailyGoalDate', answers: 'dailyGoalProgress', others: ['dailyGoalCompleted'] },
  { since: 'projectIndex', answers: 'projectCount' },
  { since: 'lastPuzzleDate', others: ['lastPuzzleAnswered'] },
  { since: 'lastDecreeDate' },
  { since: 'lastShareDate' },
];

export const DATED_FIELDS = DATED.flatMap(({ since, answers = [], others = [] }) =>
  [since, answers, others].flat(),
);

/** A clock that was years ahead has told no day. */
function orderOf(since: unknown): number {
  if (typeof since === 'number') return since;
  const time = Date.parse(String(since));
  return time < Date.now() + 2 * DAY_MS ? time : 0;
}

/**
 * The later one stays, and for the same one the answers of both copies count. Works into a copy what
 * another one has of it, before the answers themselves are taken over. Says whether that was anything.
 */
export function takeDated(copy: StateRecord, other: StateRecord): boolean {
  const more = sumsBeyond(other, copy).totalCorrect;
  let isNews = false;
  for (const { since, answers = '', others = [] } of DATED) {
    if (orderOf(other[since]) > orderOf(copy[since])) {
      for (const field of [since, answers, ...others]) if (field) copy[field] = other[field];
      isNews = true;
    } else if (other[since] === copy[since]) {
      // Some of these answers may be older.
      if (answers) copy[answers] = countOf(copy[answers]) + Math.min(more, countOf(other[answers]));
      for (const field of others) if (other[field]) copy[field] = true;
    }
  }
  return isNews;
}
