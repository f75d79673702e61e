import { expect, test, vi } from 'vitest';
import { DEFAULT_STATE } from '../../shell/ground/state/player-state';
import { getDailyReward } from './daily-reward';
import { payDailyVisit } from './daily-visit';

vi.stubEnv('TZ', 'America/New_York');

test.each([
  [1, [50, 75, 100, 150, 200, 300, 500]],
  [8, [63, 94, 125, 188, 250, 375, 1000]],
  [15, [75, 113, 150, 225, 300, 450, 750]],
  [29, [100, 2000, 200]],
  [99, [225, 5000, 450]],
])('from day %i the streak pays %j', (first, coins) => {
  expect(coins.map((_, i) => getDailyReward(first + i))).toEqual(coins);
});

test.each([
  // last visit, now, what becomes of a streak of 5 with no freeze, coins
  ['Mon Mar 02 2026', '2026-03-03T00:05', 'next', 6, 300],
  ['Wed Dec 31 2025', '2026-01-01T09:00', 'next', 6, 300],
  ['Sun Mar 08 2026', '2026-03-09T00:30', 'next', 6, 300], // the day before had 23 hours
  ['Sat Oct 31 2026', '2026-11-01T23:30', 'next', 6, 300], // this day has 25
  ['Sun Mar 01 2026', '2026-03-03T00:05', 'broken', 1, 200],
  ['Fri Mar 06 2026', '2026-03-03T00:05', 'broken', 1, 200], // the clock was set back
  ['', '2026-03-03T00:05', 'first', 1, 50],
])('after "%s" a visit at %s is %s', (lastLogin, now, streak, days, coins) => {
  const player = { ...DEFAULT_STATE, lastLogin, dailyStreak: lastLogin ? 5 : 0 };
  expect(payDailyVisit(player, new Date(now))?.streak).toBe(streak);
  expect([player.dailyStreak, player.money]).toEqual([days, coins]);
  expect(payDailyVisit(player, new Date(now))).toBeNull();
  expect(player.money).toBe(coins);
});

test('one freeze bridges a gap of any length, also onto a milestone', () => {
  const player = {
    ...DEFAULT_STATE,
    lastLogin: 'Mon Mar 02 2026',
    dailyStreak: 6,
    streakFreezes: 2,
  };
  payDailyVisit(player, new Date('2026-03-20T12:00'));
  expect(player).toMatchObject({
    dailyStreak: 7,
    money: 500,
    streakFreezes: 1,
    streakFreezeUsed: 1,
  });
});
