/*
 * Feeds right and wrong answers into the topic records and checks the difficulty, the ramp and the
 * badge derived from them. The records live in the shared player state, which is reset before each
 * test.
 */
import { beforeEach, expect, test } from 'vitest';
import { resetPlayer, state } from '../../shell/ground/state/player-state';
import { diffLabel, getTopicDifficulty, getTopicRamp, recordTopicResult } from './topic-results';

beforeEach(resetPlayer);

// 1 is a right answer, 0 a wrong one.
test.each([
  ['', 1, 0.01],
  ['00', 1, 0.01], // too few to judge by
  ['000', 0, 0],
  ['110', 1, 0],
  ['1111111111', 2, 10 / 70 + 0.11],
  ['0001111111111', 2, 10 / 70 + 0.11], // only the last ten count for the accuracy
  ['1111111000', 1, 7 / 70 - 0.04],
  ['1111110000', 0, 0],
])('results %j give difficulty %i and ramp %f', (results, difficulty, ramp) => {
  for (const result of results) recordTopicResult('add', result === '1');
  expect(getTopicDifficulty('add')).toBe(difficulty);
  // Six right, then four wrong: 6 / 70 + (0.6 - 0.78) × 0.5 is just below 0, so the ramp is held
  // at 0.
  expect(getTopicRamp('add')).toBeCloseTo(ramp);
  expect(getTopicDifficulty('subtract')).toBe(1);
});

test('hard mode makes every topic hard, but leaves the size of the numbers', () => {
  state.hardMode = true;
  expect([getTopicDifficulty('add'), diffLabel('add')]).toEqual([2, '🔥 HARD']);
  // With no results the assumed accuracy gives (0.8 - 0.78) × 0.5 = 0.01.
  expect(getTopicRamp('add')).toBeCloseTo(0.01);
});

test('a damaged record counts as none', () => {
  state.topicStats = { add: 'x', divide: { h: null, n: 3 } } as never;
  recordTopicResult('add', true);
  expect(state.topicStats.add).toEqual({ h: [1], n: 1 });
  expect(getTopicDifficulty('divide')).toBe(1);
});
