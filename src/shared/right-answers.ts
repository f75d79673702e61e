import { isLaterDay } from './day-text';
import { isRecord } from './stored';
import { countApartIn, countIn, joinTallies, type Tally, tallyBeyond, tallyOf } from './tally';

/** The fields of a game to which a right answer adds. The week's points are not among them, since they start anew. */
const FIELDS = ['totalCorrect', 'money', 'kp'] as const;
type Amounts = Record<(typeof FIELDS)[number], number>;

/** What right answers brought, by the device on which they were given. */
export type Answered = Record<(typeof FIELDS)[number], Tally>;

interface Copy extends Partial<Record<keyof Amounts, unknown>> {
  answered?: unknown;
  given?: unknown;
  weekStart?: unknown;
  weeklyXP?: unknown;
}

const forEachField = <Value>(make: (field: keyof Amounts) => Value) =>
  Object.fromEntries(FIELDS.map(field => [field, make(field)])) as Record<keyof Amounts, Value>;

const wholeOf = (value: unknown): number => Math.trunc(Number(value)) || 0;

const answeredIn = ({ answered }: Copy): Answered =>
  forEachField(field => tallyOf(isRecord(answered) ? answered[field] : {}));

/** Notes one right answer with the coins and the knowledge that it paid. */
export function tallyAnswer(copy: Copy, money: number, kp: number, mark: string): void {
  const [answered, paid] = [answeredIn(copy), { totalCorrect: 1, money, kp }];
  copy.answered = forEachField(field => countIn(answered[field], mark, paid[field]));
}

/** What was answered in a copy and is missing in another one. */
export function answersBeyond(copy: Copy, other: Copy): Amounts {
  const [answered, known] = [answeredIn(copy), answeredIn(other)];
  return forEachField(field => tallyBeyond(answered[field], known[field]));
}

/** Whether the tallies tell of all answers in which two copies differ. An older game keeps none. */
export function areAnswersTold(copy: Copy, other: Copy): boolean {
  const untold = (each: Copy) => {
    const gifts = isRecord(each.given) ? wholeOf(each.given.totalCorrect) : 0;
    return wholeOf(each.totalCorrect) - gifts - answersBeyond(each, {}).totalCorrect;
  };
  return untold(copy) === untold(other);
}

/** Works into a copy what only another one has answered. Says whether there was anything. */
export function takeAnswers(copy: Copy, other: Copy): boolean {
  const more = answersBeyond(other, copy);
  if (more.totalCorrect === 0) return false;
  const [answered, others] = [answeredIn(copy), answeredIn(other)];
  copy.answered = forEachField(field => joinTallies(answered[field], others[field]));
  for (const field of FIELDS) copy[field] = wholeOf(copy[field]) + more[field];

  if (isLaterDay(other.weekStart, copy.weekStart)) {
    Object.assign(copy, { weekStart: other.weekStart, weeklyXP: 0 });
  }
  if (copy.weekStart === other.weekStart) {
    // Some of these answers may be older than the week.
    copy.weeklyXP = wholeOf(copy.weeklyXP) + Math.min(more.totalCorrect, wholeOf(other.weeklyXP));
  }
  return true;
}

/** A full store kept an older copy: what was answered since is counted under another mark. */
export function countAnswersApart(copy: Copy, stored: Copy, mark: string, later: string): void {
  if (!isRecord(copy.answered)) return;
  const [answered, before] = [answeredIn(copy), answeredIn(stored)];
  copy.answered = forEachField(field => countApartIn(answered[field], before[field], mark, later));
}
