import { dayMark, daysLater, dayText } from '../day-text';
import { joinTallies, newestOf, type Tally, tallyBeyond, tallyOf } from './tally';

interface Copy {
  /** The last day on which somebody played, and how many in a row that made. */
  lastLogin?: unknown;
  dailyStreak?: unknown;
  /** The same for the days before, such as `{ "2026-12-27": 15 }`. */
  days?: unknown;
  streakFreezes?: unknown;
  streakFreezeUsed?: unknown;
}

const MOST_DAYS = 60;

const dateOf = (mark: string): Date => new Date(`${mark}T00:00`);

/** The days on which a copy was played, up to a last one: a clock may have been ahead. */
function daysUntil(last: Date, { lastLogin, dailyStreak, days }: Copy): Tally {
  const known = tallyOf(days);
  // What the operator or an older game has changed since counts.
  if (lastLogin) known[dayMark(new Date(String(lastLogin)))] = Number(dailyStreak) || 0;
  return Object.fromEntries(Object.entries(known).filter(([day]) => day <= dayMark(last)));
}

export const isPlayedOn = (day: Date, copy: Copy): boolean => dayMark(day) in daysUntil(day, copy);

/** Counts a visit, unless that day has one. */
export const countVisitDay = (copy: Copy, today: Date): void =>
  addDays(copy, daysUntil(today, copy), { [dayMark(today)]: 1 });

/** Days in a row count on whichever device they were played. Says whether there were new ones. */
export function takeDays(copy: Copy, other: Copy, now = new Date()): boolean {
  // On a device far from here it may be tomorrow.
  const tomorrow = daysLater(now, 1);
  const [known, others] = [daysUntil(tomorrow, copy), daysUntil(tomorrow, other)];
  if (tallyBeyond(others, known) === 0) return false;
  addDays(copy, known, others);
  return true;
}

function addDays(copy: Copy, known: Tally, more: Tally): void {
  const knownDays = Object.keys(known).sort();
  const lastKnown = knownDays.at(-1) ?? '';
  // After these, a freeze or five right answers kept the row.
  const keptAfter = knownDays.filter((day, i) => {
    const next = knownDays[i + 1];
    return next && isGap(day, next) && Number(known[next]) > 1;
  });
  const days = joinTallies(known, more);
  const held = Number(copy.streakFreezes) || 0;
  // Freezes that were used for days on which another device was played, less those used instead.
  let spare = 0;
  let before = '';
  let isNew = false;
  for (const day of Object.keys(days).sort()) {
    const count = days[day] ?? 0;
    isNew ||= count > (known[day] ?? -1);
    if (keptAfter.includes(before)) spare++;
    const isMissed = isGap(before, day);
    // What was bought later saves no older row.
    const isKept = !isMissed || count > 1 || spare + (day > lastKnown ? held : 0) > 0;
    if (isNew && isKept) days[day] = Math.max(count, (days[before] ?? 0) + 1);
    if (isMissed && isKept) spare--;
    before = day;
  }
  copy.days = newestOf(days, MOST_DAYS);
  copy.lastLogin = dayText(dateOf(before));
  copy.dailyStreak = days[before];
  // Where right answers kept the row, no freeze was used that could come back.
  const used = Number(copy.streakFreezeUsed) || 0;
  const back = Math.min(spare, used);
  copy.streakFreezes = Math.max(0, held + back);
  copy.streakFreezeUsed = used - back;
}

const isGap = (before: string, day: string): boolean =>
  before !== '' && before !== dayMark(daysLater(dateOf(day), -1));
