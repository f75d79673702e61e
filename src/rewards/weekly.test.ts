/*
 * Checks, in a time zone with summer time, on which day a week begins and that its points start
 * anew.
 */
import { expect, test, vi } from 'vitest';
import { state } from '../shell/ground/state/player-state';
import { countWeeklyAnswer, getThisMonday } from './weekly';

// The dates below name no zone and are read as local time, so the zone is fixed.
vi.stubEnv('TZ', 'America/New_York');

test.each([
  ['2026-03-09T00:05', 'Mon Mar 09 2026'],
  ['2026-03-08T23:55', 'Mon Mar 02 2026'], // Sunday ends the week, and this one lost an hour
  ['2026-01-01T12:00', 'Mon Dec 29 2025'],
])('the week of %s began on %s', (now, monday) => {
  expect(getThisMonday(new Date(now))).toBe(monday);
});

test('answers after midnight on Sunday count for the new week', () => {
  Object.assign(state, { weekStart: 'Mon Mar 02 2026', weeklyXP: 40 });
  vi.useFakeTimers({ now: new Date('2026-03-09T00:05') });
  countWeeklyAnswer();
  // A second answer shows that the reset happens once: the 40 points go, then 1 and 2 are counted.
  countWeeklyAnswer();
  expect(state).toMatchObject({ weekStart: 'Mon Mar 09 2026', weeklyXP: 2 });
});
