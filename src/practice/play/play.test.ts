// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ACHIEVEMENTS } from '../../rewards/achievements/achievement-table';
import { showScreen } from '../../shell/ground/screens/show-screen';
import { resetPlayer, state, tableMastery } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import type { ProblemRecord } from '../problems/problem-record';
import { handleKey } from './answer-entry';
import page from './game.html?raw';
import { nextProblem } from './next-problem';
import { renderProblemRow } from './problem-row';

beforeEach(() => {
  vi.useFakeTimers({ now: Date.UTC(2026, 0, 5, 12) });
  // Monday's theme is multiplication; chance gives neither luck nor a chest.
  vi.spyOn(Math, 'random').mockReturnValue(0.99);
  document.body.innerHTML = page;
  showScreen('game');
  resetPlayer();
  Object.assign(state, { money: 100, currentWorld: 'village', currentMode: 'add' });
  // Their coins would blur the sums.
  state.unlockedAchievements = ACHIEVEMENTS.map(({ id }) => id);
  Object.assign(run, { gameStreak: 0, _topicWrongStreak: {}, _projectPerfect: true });
});
afterEach(() => {
  vi.runOnlyPendingTimers();
  vi.useRealTimers();
  vi.restoreAllMocks();
});

function pose(problem: Partial<ProblemRecord> = {}): void {
  run.currentProb = { topic: 'add', a: 3, b: 4, ans: 7, key: 'add3_4', display: '', ...problem };
  run.problemStartTime = Date.now();
  run.currentInput = '';
  run.advisorShown = false;
  renderProblemRow(run.currentProb);
}

const KEYS: Record<string, string> = { '⏎': 'enter', '⌫': 'del', '.': 'point' };
const type = (keys: string) => {
  for (const key of keys) handleKey(KEYS[key] ?? key);
};
const blank = () => document.getElementById('answer-blank')!;

test('a right answer is paid once, however often Enter is pressed, and the next problem follows', () => {
  pose();
  type('007⏎⏎7⏎');
  expect(state).toMatchObject({ money: 112, kp: 1, totalCorrect: 1, weeklyXP: 1, fastAnswers: 1 });
  expect([tableMastery.add3_4, state.srs?.add3_4?.box, run.gameStreak]).toEqual([1, 1, 1]);
  expect([blank().textContent, blank().className]).toEqual(['7', 'prob-answer correct']);
  vi.advanceTimersByTime(750);
  expect(run.currentProb.key).not.toBe('add3_4');
  expect(blank().textContent).toBe('?');
});

test('a miss shows the answer, and what is typed next is a new try', () => {
  pose();
  run.gameStreak = 4;
  type('9⏎⏎');
  expect([state.money, run.gameStreak, state.recentAnswers]).toEqual([95, 0, [false]]);
  expect([blank().textContent, blank().className]).toEqual(['7', 'prob-answer wrong']);
  vi.advanceTimersByTime(900);
  expect(document.getElementById('advisor-box')?.hidden).toBe(false);
  type('7');
  vi.advanceTimersByTime(1000);
  expect(blank().textContent).toBe('7');
  type('⏎');
  expect([state.totalCorrect, run.gameStreak]).toEqual([1, 1]);
});

test('praise and comfort end with the next verdict, where it is the opposite one', () => {
  const dismiss = vi.fn();
  const _stopAll = vi.fn();
  vi.stubGlobal('Mentor', { show() {}, dismiss, getSelected: () => ({ id: 'archimedes' }) });
  vi.stubGlobal('Voice', { play() {}, _stopAll });
  const hushed = [...'7711177'].map(answer => {
    pose();
    dismiss.mockClear();
    _stopAll.mockClear();
    type(`${answer}⏎`);
    return dismiss.mock.calls.length > 0 && _stopAll.mock.calls.length > 0;
  });
  expect(hushed).toEqual([false, false, true, true, true, true, false]);
  vi.unstubAllGlobals();
});

test.each([
  ['the last coins', { money: 3 }, 4, 0, 0],
  ['a streak kept by the tome', { upgrades: { tome: 1 } }, 4, 95, 4],
  ['no streak for the tome to keep', { upgrades: { tome: 1 } }, 0, 95, 0],
])('a miss costs 5 coins and the streak: %s', (_, player, streak, money, streakAfter) => {
  pose();
  Object.assign(state, player);
  run.gameStreak = streak;
  type('1⏎');
  expect([state.money, run.gameStreak]).toEqual([money, streakAfter]);
});

test.each([
  [4995, 5000],
  [8000, 8000], // came from elsewhere and is never cut
])('with %i coins in a purse for 5000 a right answer leaves %i', (before, after) => {
  pose();
  state.money = before;
  type('7⏎');
  expect(state.money).toBe(after);
});

test.each([
  [true, 100 + 12 + 300, 51, 1],
  [false, 100 + 12 + 150, 26, 0],
])('the 25th answer finishes the project (no miss: %s)', (isPerfect, money, kp, perfectRuns) => {
  pose();
  state.projectCount = 24;
  run._projectPerfect = isPerfect;
  type('7⏎');
  expect(document.getElementById('project-fill')?.style.width).toBe('100%');
  expect(state).toMatchObject({ money, kp, perfectRuns, projectCount: 0, projectIndex: 1 });
  expect(run._projectPerfect).toBe(true);
});

test.each<[topic: string, keys: string, ans: number | string, right: number]>([
  ['decimal', '1.2⏎', 1.2, 1],
  ['decimal', '.5⏎', 0.5, 1],
  ['decimal', '1..2⏎', 1.2, 1],
  ['add', '1.2⏎', 12, 1], // no point where answers are whole
  ['add', '123456⏎', 12_345, 1],
  ['add', '99⌫7⏎', 7, 1],
  ['add', '⏎', 0, 0],
  ['graphing', '2⏎', '2', 1], // typed instead of chosen
])('%s: %s answers %s', (topic, keys, ans, right) => {
  pose({ topic, ans });
  type(keys);
  expect([state.totalCorrect, state.recentAnswers.length]).toEqual([right, right]);
});

test('a problem that the player turned to meanwhile stays', () => {
  pose();
  type('7⏎');
  nextProblem();
  const chosen = run.currentProb;
  type('1');
  vi.advanceTimersByTime(2000);
  expect(run.currentProb).toBe(chosen);
  expect(blank().textContent).toBe('1');
});
