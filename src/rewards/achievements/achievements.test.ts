import { expect, test } from 'vitest';
import { DEFAULT_STATE } from '../../shell/ground/state/player-state';
import { ACHIEVEMENTS } from './achievement-table';
import { _achProgress } from './progress-text';
import { mayAskForReview } from './review-prompt';
import { unlockAchievements } from './unlock';

const newPlayer = () => structuredClone(DEFAULT_STATE);

test('coins of one achievement can reach the next, and nothing is paid twice', () => {
  const player = newPlayer();
  Object.assign(player, { totalCorrect: 50, money: 905, unlockedAchievements: ['first_correct'] });
  const ids = () => unlockAchievements(player, {}, 0).map(row => row.id);
  expect(ids()).toEqual(['correct_50', 'gold_1000']);
  expect(player.money).toBe(905 + 100 + 200);
  player.money = 0;
  expect(ids()).toEqual([]);
  expect(player.unlockedAchievements).toHaveLength(3);
});

test('mastered facts of every kind count, and so does the run of answers', () => {
  const mastery = { '6x7': 5, '3+4': 5, '9-2': 7, '1/2': 5, '8x8': 5, '12x12': 4 };
  const ids = unlockAchievements(newPlayer(), mastery, 10).map(row => row.id);
  expect(ids).toEqual(['streak_5', 'streak_10', 'mastery_5']);
});

test('fifty achievements, each with an id of its own', () => {
  expect(new Set(ACHIEVEMENTS.map(row => row.id)).size).toBe(50);
});

test.each([
  ['correct_500', '312/500'],
  ['daily_30', '4/30 days'],
  ['gold_10k', '$2480/$10k'],
  ['streak_30', ''],
])('%s tells "%s"', (id, text) => {
  const player = { ...DEFAULT_STATE, totalCorrect: 312, dailyStreak: 4, money: 2480 };
  expect(_achProgress(ACHIEVEMENTS.find(row => row.id === id)!, player)).toBe(text);
});

test.each([
  [2000, 9, null, false],
  [3000, 2, null, false],
  [3000, 3, null, true],
  [3000, 3, 'done', false],
  [3000, 3, 'what?', true],
  [3000, 3, String(Date.UTC(2026, 0, 4)), false], // six days ago
  [3000, 3, String(Date.UTC(2026, 0, 2)), true], // eight days ago
])('a reward of %i at streak %i, remembered %s: ask for a review? %s', (...row) => {
  const [reward, streak, asked, ask] = row;
  expect(mayAskForReview(reward, streak, asked, Date.UTC(2026, 0, 10))).toBe(ask);
});
