// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import { daysLater, dayText } from '../../shared/day-text';
import { state } from '../../shell/ground/state/player-state';
import { checkDailyLogin } from './daily-login';
import { closeDailyBonus } from './streak-overlays';

test('who reads the calendar for a minute still hears of the comeback coins', () => {
  vi.useFakeTimers();
  document.body.innerHTML = `<div id="daily-bonus-overlay"></div>
    <p id="dispatch"><i id="dispatch-icon"></i><b id="dispatch-msg"></b></p>`;
  Object.assign(state, { dailyStreak: 2, lastLogin: dayText(daysLater(new Date(), -5)) });
  const message = () => document.getElementById('dispatch-msg')?.textContent;
  checkDailyLogin();
  vi.advanceTimersByTime(60_000);
  expect(message()).toBe('');
  closeDailyBonus();
  vi.advanceTimersByTime(1000);
  expect(message()).toContain('WELCOME BACK! +150');
});
