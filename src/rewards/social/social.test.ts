// @vitest-environment happy-dom
import { afterEach, expect, test, vi } from 'vitest';
import { closeDialog, openDialog } from '../../shell/ground/overlays/dialog';
import { takeTurn } from '../../shell/ground/overlays/turns';
import { state } from '../../shell/ground/state/player-state';
import { view } from '../../shell/ground/view';
import { invitation, mayAskForRating, shareBonusBalance } from './prompt-rules';
import { Social } from './social';

// Runs after a failed test too, so a fake clock does not leak into the next one.
afterEach(() => vi.useRealTimers());

const NOW = Date.UTC(2026, 0, 31);
const daysAgo = (days: number) => NOW - days * 86_400_000;

// The rows sit on the edges: 49 and 50 right answers, 29.9 and 30 days. In the last one 40 days
// are enough, but the 6 since "later" fall short of 7.
test.each([
  [{}, 49, false],
  [{}, 50, true],
  [{ permanentlyDeclined: true }, 900, false],
  [{ alreadyRated: true }, 900, false],
  [{ lastPromptAt: daysAgo(29.9) }, 900, false],
  [{ lastPromptAt: daysAgo(30), lastDeferredAt: daysAgo(30) }, 900, true],
  [{ lastPromptAt: daysAgo(40), lastDeferredAt: daysAgo(6) }, 900, false],
])('with %j and %i right answers the question may come: %s', (record, correct, may) => {
  expect(mayAskForRating(record, correct, NOW)).toBe(may);
});

test('"Don\'t ask again" holds for questions that were already on their way', () => {
  vi.useFakeTimers();
  Object.assign(view, { state, takeTurn, openDialog, closeDialog });
  state.totalCorrect = 50;
  // Not among the dedicated triggers, so no question is queued for it.
  Social.maybePromptRating('streak5');
  Social.maybePromptRating('streak10');
  vi.advanceTimersByTime(2000);
  Social.maybePromptRating('streak10');
  // Completes the first question's delay of 2500 ms, while the second, asked 500 ms ago, is still
  // waiting.
  vi.advanceTimersByTime(500);
  const dialog = document.getElementById('rating-dialog')!;
  [...dialog.querySelectorAll('button')].at(-1)?.click();
  // Long enough for the second question to come up, find the refusal in storage and stay away.
  vi.advanceTimersByTime(5000);
  expect(document.getElementById('rating-dialog')).toBeNull();
  expect(JSON.parse(localStorage.getItem('zq_social_v1')!).permanentlyDeclined).toBe(true);
});

// Without a rank the streak of 12 is not mentioned and the solved problems speak; with neither,
// the plain invitation is left.
test.each([
  [{ bestStreak: 12, totalCorrect: 400, rank: 'NOBLE' }, /^Mira just hit a 12-streak .* a NOBLE!/],
  [{ bestStreak: 12, totalCorrect: 400, rank: '' }, /400 problems solved/],
  [{ bestStreak: 4, totalCorrect: 0, rank: 'NOBLE' }, /^Check out Calcarion/],
])('%j invites by %s', (boast, text) => {
  expect(invitation({ name: 'Mira', ...boast }, 'https://game.example/')).toMatch(text);
});

// 4900 + 150 would be 5050 and stops at the cap; 7000 is above it already and stays.
test.each([
  [100, 5000, 250],
  [4900, 5000, 5000],
  [7000, 5000, 7000],
])('%i coins under a cap of %i become %i', (money, cap, balance) => {
  expect(shareBonusBalance(money, cap, 150)).toBe(balance);
});
