// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import { checkDailyLogin } from '../../../rewards/daily-login/daily-login';
import { armRecovery } from '../../../rewards/daily-login/streak-recovery';
import { daysLater, dayText } from '../../../shared/day-text';
import { state } from '../../ground/state/player-state';
import { saveState } from '../../ground/state/save';
import { takeCloudSave } from './cloud-merge';

const TODAY = new Date(2027, 0, 13, 17);
const visited = (daysAgo: number, dailyStreak: number) => ({
  lastLogin: dayText(daysLater(TODAY, -daysAgo)),
  dailyStreak,
});

test('nothing speaks of a broken streak once another device has told of the days between', () => {
  vi.useFakeTimers({ now: TODAY });
  document.body.innerHTML = `<div id="daily-bonus-overlay"></div>
    <p id="dispatch"><i id="dispatch-icon"></i><b id="dispatch-msg"></b></p>`;
  Object.assign(state, { name: 'Mira', playerCode: 'DAY1001', ...visited(4, 9) });
  saveState();
  const phone = {
    ...structuredClone(state),
    ...visited(1, 12),
    deeds: { ...state.deeds, phone: 9 },
  };
  checkDailyLogin();
  armRecovery(9);
  vi.advanceTimersByTime(700);
  const calendar = document.getElementById('daily-bonus-overlay')!;
  expect(calendar.textContent).toContain('DAY 1 🔥');

  takeCloudSave(phone as never, {});
  expect(calendar.textContent).toMatch(/DAY 13 🔥.*\+\$375 COLLECTED/s);
  expect(document.getElementById('recovery-hud')).toBeNull();
  expect(document.getElementById('dispatch-msg')?.textContent).toContain('Back to 13 days');
});
