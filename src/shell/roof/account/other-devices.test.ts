// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import { dayText } from '../../../shared/day-text';
import { state } from '../../ground/state/player-state';
import { followOtherDevices } from './other-devices';

test('whoever plays on at a page that was left in view for days has come on that day, and in that week', async () => {
  // Sunday is the last day of the week that began on Mon Jan 04, so one step of the clock crosses
  // into a new day and a new week.
  const sunday = new Date(2027, 0, 10, 17);
  vi.useFakeTimers({ now: sunday });
  const week = { weekStart: 'Mon Jan 04 2027', weeklyXP: 40 };
  Object.assign(state, { name: 'Mira', lastLogin: dayText(sunday), dailyStreak: 9, ...week });
  followOtherDevices();
  // 23 hours pass without an event, far more than the pause of 60,000 ms, so the next key counts
  // as a return although the page was never hidden.
  vi.setSystemTime(new Date(2027, 0, 11, 16));
  document.dispatchEvent(new KeyboardEvent('keydown', { key: '7' }));
  // The visit is counted only after the awaited cloud load, so pending promises and timers must
  // run first.
  await vi.advanceTimersByTimeAsync(3000);
  expect(state).toMatchObject({ dailyStreak: 10, weekStart: 'Mon Jan 11 2027', weeklyXP: 0 });
});
