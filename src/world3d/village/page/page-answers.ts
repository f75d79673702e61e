/*
 * Judges typed answers and words the replies, for missions and gates alike. `judge` keeps the
 * count of misses in the attempt itself; its verdict then selects one of the prepared remarks.
 */
import type { MissionProblem } from '../../../missions/mission';
import type { Remark } from '../story-text';

const MOST_PAY = 30;

export interface Attempt {
  p: MissionProblem;
  /** Wrong answers so far. */
  tries: number;
}

export type Verdict = Remark['tone'];

export const NO_NUMBER: Remark = { tone: 'shown', text: 'Type your answer as a number.' };

/** Counts a miss. What is no number is no try, and gets no verdict. */
export function judge(attempt: Attempt, typed: string): Verdict | undefined {
  // Tested before converting, because `Number` would read an empty field as 0 and `0xC` as 12.
  if (!/^\s*-?\d+(\.\d+)?\s*$/.test(typed)) return undefined;
  if (Number(typed) === attempt.p.answer) return 'right';
  // The first miss leaves another try; from the second on, the answer is shown.
  return ++attempt.tries >= 2 ? 'shown' : 'miss';
}

const worked = (p: MissionProblem) => `The answer is ${p.answer}. ${p.explain}`;

export const gateRemarks = (p: MissionProblem): Record<Verdict, string> => ({
  right: `✅ ${p.explain}`,
  miss: `❌ Not yet — ${p.hint}  (try once more)`,
  shown: worked(p),
});

export const missionRemarks = (p: MissionProblem, building: string): Record<Verdict, string> => ({
  right: `✅ Correct! ${p.explain}  (+boost to ${building})`,
  miss: `❌ Not yet — ${p.hint}`,
  shown: worked(p),
});

/**
 * An answer of 12 pays 12, one of 45 pays 30.
 */
export const missionPay = (p: MissionProblem): number => Math.min(p.answer, MOST_PAY);
