import type { Adjustment, StateRecord } from '../../../contract/sync-messages';
import { isRecord } from '../stored';

/** What operator and friends have given in all, or taken away. A copy of a game carries the sum that it contains. */
export interface Given {
  money: number;
  totalCorrect: number;
  dailyStreak: number;
}

interface Copy {
  money?: unknown;
  totalCorrect?: unknown;
  dailyStreak?: unknown;
  days?: unknown;
  given?: unknown;
}

const FIELDS = ['money', 'totalCorrect', 'dailyStreak'] as const;

const sums = (amount: (field: (typeof FIELDS)[number]) => number): Given => ({
  money: amount('money'),
  totalCorrect: amount('totalCorrect'),
  dailyStreak: amount('dailyStreak'),
});

const wholeIn = (record: object, field: string): number =>
  Math.trunc(Number((record as Record<string, unknown>)[field])) || 0;

/** What one copy has been given and another has not. */
export const givenBeyond = ({ given }: Copy, other: Copy = {}): Given =>
  sums(
    field =>
      (isRecord(given) ? wholeIn(given, field) : 0) -
      (isRecord(other.given) ? wholeIn(other.given, field) : 0),
  );

/** Works a gift into a copy, which then never takes it again. Answers whether there was one. */
export function give(copy: Copy, gift: Given): boolean {
  if (FIELDS.every(field => gift[field] === 0)) return false;
  const before = givenBeyond(copy);
  for (const field of FIELDS) copy[field] = Math.max(0, wholeIn(copy, field) + gift[field]);
  copy.given = sums(field => before[field] + gift[field]);
  // Else the days before would bring the old streak back.
  if (gift.dailyStreak !== 0) delete copy.days;
  return true;
}

/** The loaded save with what has been given since it was stored. Its coins hold the gift already. */
export function withNews(state: StateRecord, gift: number, adjust: Adjustment = {}): StateRecord {
  const days = Number(state.dailyStreak) || 0;
  const current = { ...state, money: (Number(state.money) || 0) - gift };
  give(current, {
    money: gift + (adjust.money ?? 0),
    totalCorrect: adjust.totalCorrect ?? 0,
    dailyStreak: (adjust.dailyStreak ?? days) - days,
  });
  return current;
}
