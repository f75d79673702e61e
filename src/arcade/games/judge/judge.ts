/*
 * Keeps the rules of the true-or-false game apart from its page. A trial is changed in place:
 * passing time and wrong verdicts both go through `spendTime`, which keeps the remaining time from
 * falling below 0.
 */
import type { Random } from '../../../shared/random';
import { type ArcadeProblem, signedStep } from '../problems';

export interface Trial {
  lengthMs: number;
  /** What a wrong verdict costs. */
  penaltyMs: number;
  remainingMs: number;
  score: number;
  streak: number;
}

export interface Equation extends ArcadeProblem {
  /**
   * The result put before the player; the equation is true when it equals `answer`.
   */
  shown: number;
}

export function newTrial(easy: boolean): Trial {
  const lengthMs = easy ? 45_000 : 30_000;
  return { lengthMs, penaltyMs: easy ? 2000 : 3000, remainingMs: lengthMs, score: 0, streak: 0 };
}

/** Half of the equations are right; the others are near enough to need reckoning. */
export function makeEquation(problem: ArcadeProblem, random: Random): Equation {
  const { answer } = problem;
  if (random() < 0.5) return { ...problem, shown: answer };
  // The step is at least 1, so this differs from the answer. For 10 the reach is round(2.5) + 1 =
  // 4, giving 6 to 14 without 10; for 0 a negative result becomes 1.
  const near = answer + signedStep(Math.max(2, Math.round(answer / 4) + 1), random);
  return { ...problem, shown: near < 0 ? answer + 1 : near };
}

export function spendTime(trial: Trial, ms: number): void {
  trial.remainingMs = Math.max(0, trial.remainingMs - ms);
}

/** Answers whether the verdict was right. */
export function countVerdict(trial: Trial, equation: Equation, saidTrue: boolean): boolean {
  const right = saidTrue === (equation.shown === equation.answer);
  trial.streak = right ? trial.streak + 1 : 0;
  if (right) trial.score++;
  else spendTime(trial, trial.penaltyMs);
  return right;
}
