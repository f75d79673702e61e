import { dayText } from '../../src/shared/day-text';

const HOUR_MS = 3_600_000;
/** Local time runs from 12 hours behind the server's to 14 ahead. */
const LATEST_ZONE = -12;
const EARLIEST_ZONE = 14;

/**
 * The Mondays, as saves hold them, on which a week began that somewhere is the
 * current one: for a day around Sunday night there are two.
 */
export function currentMondays(now: number): string[] {
  const mondays = [LATEST_ZONE, EARLIEST_ZONE].map(zone => dayText(mondayIn(zone, now)));
  return [...new Set(mondays)];
}

/** What was sent before this time belongs to a past week everywhere. */
export function weekBeganAt(now: number): number {
  const monday = mondayIn(LATEST_ZONE, now);
  const midnight = Date.UTC(monday.getFullYear(), monday.getMonth(), monday.getDate());
  return midnight - EARLIEST_ZONE * HOUR_MS;
}

function mondayIn(zone: number, now: number): Date {
  const there = new Date(now + zone * HOUR_MS);
  const daysSinceMonday = (there.getUTCDay() + 6) % 7;
  return new Date(
    there.getUTCFullYear(),
    there.getUTCMonth(),
    there.getUTCDate() - daysSinceMonday,
  );
}
