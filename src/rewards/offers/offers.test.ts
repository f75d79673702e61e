// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { clearToasts, showDispatch } from '../../shell/ground/hud/toasts';
import { state } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import { view } from '../../shell/ground/view';
import { useHint } from '../shop/hints';
import { _offerStreakSave } from './rewarded-offers';

/**
 * The callback handed to the fake video service. Calling it plays the end of the video, so a test
 * decides when that happens.
 */
let finishVideo: ((amount: number) => void) | undefined;

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2026, 0, 5, 10) });
  document.body.innerHTML =
    '<div id="dispatch"><i id="dispatch-icon"></i><i id="dispatch-msg"></i></div>';
  clearToasts();
  finishVideo = undefined;
  Object.assign(view, {
    API: {
      showRewardedAd(callback: (amount: number) => void) {
        finishVideo = callback;
      },
    },
  });
});
afterEach(() => vi.useRealTimers());

/**
 * Counts a card that is still fading out as well, so tests let 280 ms pass before they expect
 * none.
 */
const cards = () => document.querySelectorAll('.rewarded-offer-overlay').length;
const tap = (label: string) =>
  [...document.querySelectorAll('button')].find(b => b.textContent?.includes(label))?.click();
const minutesPass = (minutes: number) => vi.advanceTimersByTime(minutes * 60_000);
// The no falls 12 seconds in. Five minutes later the four-minute wait after an offer is over, but
// the ten-minute wait after a no is not. Another five minutes end that one too.
test('a streak is offered back, but not again soon after a no', () => {
  _offerStreakSave(7);
  expect(cards()).toBe(1);
  // 12,000 ms until the card gives up and 280 ms of fading make 12,280, so by now it has left the
  // document.
  vi.advanceTimersByTime(12_300); // left alone, the card closes: that is a no
  expect(cards()).toBe(0);
  minutesPass(5);
  _offerStreakSave(6);
  expect(cards()).toBe(0);
  minutesPass(5);
  _offerStreakSave(6);
  tap('Save My Streak');
  tap('Let it go'); // too late
  // A new run has begun while the video plays. The reward sets the streak to the 6 that was
  // offered and does not add to it.
  run.gameStreak = 1;
  finishVideo?.(50);
  expect(run.gameStreak).toBe(6);
  // Exactly four minutes after the second offer, which shows that the full wait is enough. That
  // offer was accepted, so no new ten-minute wait began.
  minutesPass(4);
  _offerStreakSave(5);
  expect(cards()).toBe(1);
});

test('the word about a video leaves with it, whatever stood there before', () => {
  const message = () => document.getElementById('dispatch-msg')?.textContent;
  showDispatch('NEWS');
  vi.advanceTimersByTime(3000);
  _offerStreakSave(7);
  tap('Save My Streak');
  expect(message()).toBe('LOADING AD…');
  finishVideo?.(50);
  expect(message()).toBe('STREAK RESTORED! 7');
});

test('a hint tells an answer of 0 and asks for a problem first', () => {
  run.currentProb = { ...run.currentProb, key: '' };
  state.hintScrolls = 1;
  useHint();
  expect(state.hintScrolls).toBe(1);
  run.currentProb = { ...run.currentProb, key: '7-7', ans: 0 };
  useHint();
  expect([state.hintScrolls, state.hintsUsed]).toEqual([0, 1]);
  expect(document.getElementById('dispatch-msg')?.textContent).toBe('💡 ANSWER IS: 0');
  useHint();
  expect([cards(), state.hintsUsed]).toEqual([0, 1]); // a double tap pays once
  run.currentProb = { ...run.currentProb, key: '8-7', ans: 1 };
  useHint();
  expect(cards()).toBe(1);
  tap('Show Me');
  finishVideo?.(50);
  expect(state.hintsUsed).toBe(2);
  // Lets the accepted card finish fading, or it would still be counted below.
  vi.advanceTimersByTime(300);
  useHint();
  expect(cards()).toBe(0); // one offer for each problem
});

test('a hint leaves the button, which an early Enter would press again on the next problem', () => {
  // A div can take focus from a script only if it has a tabindex.
  document.body.innerHTML +=
    '<button id="hint-btn"></button><div id="problem-card" tabindex="-1"></div>';
  run.currentProb = { ...run.currentProb, key: '6-7', ans: 42 };
  state.hintScrolls = 2;
  document.getElementById('hint-btn')?.focus();
  useHint();
  expect(document.activeElement?.id).toBe('problem-card');
});
