// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import { daysLater, dayText } from '../../shared/day-text';
import { showScreen } from '../../shell/ground/screens/show-screen';
import { state } from '../../shell/ground/state/player-state';
import { checkDailyLogin } from './daily-login';
import { closeDailyBonus } from './streak-overlays';

test.each([
  ['the comeback coins', 0, 'WELCOME BACK! +150'],
  ['a streak freeze', 1, 'STREAK FREEZE USED! Streak saved at day 3!'],
])(
  'who reads the calendar for a minute and then plays on at once still hears of %s',
  (_, streakFreezes, news) => {
    vi.useFakeTimers();
    document.body.innerHTML = `<div id="daily-bonus-overlay"></div>
      <p id="dispatch"><i id="dispatch-icon"></i><b id="dispatch-msg"></b></p>`;
    const lastLogin = dayText(daysLater(new Date(), -5));
    Object.assign(state, { dailyStreak: 2, lastLogin, days: {}, streakFreezes });
    const message = () =>
      document.querySelector('#dispatch.show #dispatch-msg')?.textContent ?? 'none';
    checkDailyLogin();
    showScreen('game');
    vi.advanceTimersByTime(60_000);
    expect(message()).toBe('none');
    closeDailyBonus();
    vi.advanceTimersByTime(1000);
    showScreen('game');
    expect(message()).toContain(news);
    vi.advanceTimersByTime(3000);
    showScreen('worldmap');
    expect(message()).toBe('none');
  },
);
