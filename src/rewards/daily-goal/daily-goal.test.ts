import { expect, test } from 'vitest';
import { DEFAULT_STATE } from '../../shell/ground/state/player-state';
import { countGoalAnswer, nextGoal, startGoalDay } from './goal-progress';

test('the twentieth answer of a day pays, and the next day begins at nothing', () => {
  const player = { ...DEFAULT_STATE };
  startGoalDay(player, new Date(2026, 11, 31, 23, 59));
  const paid = Array.from({ length: 20 }, () => countGoalAnswer(player));
  expect(paid).toEqual([...Array(19).fill(0), 300]);
  expect(player).toMatchObject({ money: 300, dailyGoalCompleted: true });
  startGoalDay(player, new Date(2027, 0, 1, 0, 1));
  expect(player).toMatchObject({ dailyGoalProgress: 0, dailyGoalCompleted: false });
});

test.each([
  [20, 1, 20],
  [20, 3, 22],
  [58, 9, 60],
  [60, 12, 60],
])('after a goal of %i, the %i. one reached, comes %i', (target, reached, next) => {
  expect(nextGoal(target, reached)).toBe(next);
});
