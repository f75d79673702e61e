// @vitest-environment happy-dom
import { afterEach, expect, test, vi } from 'vitest';
import { state } from '../../shell/ground/state/player-state';
import { showDailyPuzzle } from './daily-puzzle';
import { DAILY_PUZZLES } from './puzzles';

afterEach(() => vi.useRealTimers());

test('the riddle of a day pays once, also after a miss, and changes at midnight', () => {
  vi.useFakeTimers({ now: new Date(2026, 6, 1, 0, 30) });
  document.body.innerHTML =
    '<div id="puzzle-overlay"></div><div id="dispatch"><i id="dispatch-icon"></i><i id="dispatch-msg"></i></div>';
  const overlay = document.getElementById('puzzle-overlay')!;
  const choose = (index: number) => {
    showDailyPuzzle();
    overlay.querySelectorAll<HTMLElement>('.choices button')[index]?.click();
  };
  state.money = 0;
  state.unlockedAchievements = ['faction_join'];

  choose(2);
  expect([state.money, overlay.textContent]).toEqual([0, expect.stringContaining('Not quite.')]);
  choose(0);
  expect(state.money).toBe(300);
  choose(0);
  expect(state.money).toBe(300);
  expect(overlay.textContent).toContain('SOLVED TODAY');
  expect(overlay.textContent).toContain(DAILY_PUZZLES[182 % 20]?.q);

  vi.setSystemTime(new Date(2026, 6, 2, 0, 1));
  showDailyPuzzle();
  expect(overlay.textContent).toContain(DAILY_PUZZLES[183 % 20]?.q);
  expect(overlay.textContent).not.toContain('SOLVED TODAY');

  // Solved only after midnight, it is still the old day's riddle.
  vi.setSystemTime(new Date(2026, 6, 3, 0, 0));
  overlay.querySelector<HTMLElement>('.choices button')?.click();
  choose(0);
  expect(state.money).toBe(900);
});

test('every riddle offers four different answers', () => {
  expect(DAILY_PUZZLES).toHaveLength(20);
  for (const { q, choices } of DAILY_PUZZLES) expect(new Set(choices).size, q).toBe(4);
});
