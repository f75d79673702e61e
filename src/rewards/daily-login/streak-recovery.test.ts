// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import { state } from '../../shell/ground/state/player-state';
import { _checkStreakRecovery, armRecovery } from './streak-recovery';

test.each([
  ['12112111', 9], // two misses are forgiven
  ['1111222', 1],
])('the answers %s (2 is wrong) leave a streak of %i', (answers, streak) => {
  state.dailyStreak = 1;
  _checkStreakRecovery(true); // before the challenge nothing counts
  armRecovery(9);
  for (const answer of answers) _checkStreakRecovery(answer === '1');
  expect(state.dailyStreak).toBe(streak);
  expect(document.getElementById('recovery-hud')).toBeNull();
});
