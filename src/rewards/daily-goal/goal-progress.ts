import { payOnce } from '../../shared/copies/coins-and-answers';
import { dayMark, dayText } from '../../shared/day-text';
import type { PlayerState } from '../../shell/ground/state/player-state';

export const FIRST_GOAL = 20;
const LARGEST_GOAL = 60;
const GOAL_STEP = 2;
/** Goals reached on a device before the next one grows. */
const GOALS_PER_STEP = 3;
const COINS_PER_ANSWER = 15;

export const goalTarget = (player: PlayerState): number => player.dailyGoal || FIRST_GOAL;

export const goalReward = (target: number): number => Math.round(target * COINS_PER_ANSWER);

export function startGoalDay(player: PlayerState, now: Date): void {
  const today = dayText(now);
  if (player.dailyGoalDate === today) return;
  player.dailyGoalDate = today;
  player.dailyGoalProgress = 0;
  player.dailyGoalCompleted = false;
}

/** Counts one right answer. Answers the coins paid when it reached the goal, 0 otherwise. */
export function countGoalAnswer(player: PlayerState): number {
  const target = goalTarget(player);
  player.dailyGoalProgress += 1;
  if (player.dailyGoalProgress < target) return 0;
  player.dailyGoalCompleted = true;
  return payOnce(player, `${dayMark(new Date(player.dailyGoalDate))} goal`, goalReward(target));
}

/** The target that follows, given how many goals this device has seen reached. */
export const nextGoal = (target: number, goalsReached: number): number =>
  goalsReached % GOALS_PER_STEP === 0 && target < LARGEST_GOAL ? target + GOAL_STEP : target;
