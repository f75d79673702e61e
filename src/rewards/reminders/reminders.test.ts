/*
 * Checks when reminders fall and what they say, at fixed moments in New York local time. The dates
 * lie around both clock changes and the turn of the year, where counting in blocks of 24 hours
 * would miss the expected hour.
 */
import { expect, test, vi } from 'vitest';
import { planReminders, planStreakSaver } from './reminder-plan';

// Date strings without an offset are read as local time, so the zone is fixed before the first one
// is parsed.
vi.stubEnv('TZ', 'America/New_York');

/** Id, local time and title of each reminder. */
const plan = (streak: number, now: string) =>
  planReminders(streak, new Date(now), () => 0).map(({ id, title, schedule }) => [
    id,
    schedule.at.toString().slice(0, 21),
    title,
  ]);

test('a start in the morning plans tonight, six afternoons and the next Monday', () => {
  expect(plan(6, '2026-03-06T10:00')).toEqual([
    [1000, 'Fri Mar 06 2026 19:00', '⚡ TOMORROW: 7-Day Milestone!'],
    [1001, 'Sat Mar 07 2026 17:00', '🏆 Week 1 hero — keep going!'],
    // The clocks change in this night.
    [1002, 'Sun Mar 08 2026 17:00', '🏆 Week 1 hero — keep going!'],
    [1003, 'Mon Mar 09 2026 17:00', '🏆 Week 1 hero — keep going!'],
    [1004, 'Tue Mar 10 2026 17:00', '🏆 Week 1 hero — keep going!'],
    [1005, 'Wed Mar 11 2026 17:00', '🏆 Week 1 hero — keep going!'],
    [1006, 'Thu Mar 12 2026 17:00', '🏆 Week 1 hero — keep going!'],
    [2002, 'Mon Mar 09 2026 08:00', '📊 New week — fresh leaderboard!'],
  ]);
});

test('a late start leaves tonight out, and a Monday plans the Monday after', () => {
  const late = plan(0, '2026-12-28T20:00');
  // 20:00 is past tonight's 19:00, so id 1000 is missing and the list starts at 1001.
  expect(late[0]?.[0]).toBe(1001);
  expect(late.map(row => row[2]).slice(0, 2)).toEqual([
    '🏰 Your Empire Awaits, Ruler!',
    "🔥 2-day streak — don't lose it!",
  ]);
  expect(late.at(-1)?.[1]).toBe('Mon Jan 04 2027 08:00');
  expect(plan(30, '2026-12-27T09:00').at(-1)?.[1]).toBe('Mon Dec 28 2026 08:00');
});

test.each([
  [
    13,
    '2026-03-07T12:30',
    'Sun Mar 08 2026 10:30',
    '⚡ TOMORROW: 14-day MILESTONE is within reach!',
  ],
  [2, '2026-10-31T12:30', 'Sun Nov 01 2026 10:30', '🔥 Your 2-day streak expires tonight!'],
])('a streak of %i seen at %s is saved at %s', (streak, now, at, title) => {
  // From 12:30 to 10:30 is 22 hours on the clock, but 21 real hours in March and 23 in November.
  const saver = planStreakSaver(streak, new Date(now));
  expect([saver.schedule.at.toString().slice(0, 21), saver.title]).toEqual([at, title]);
});
