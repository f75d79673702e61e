import { view } from '../../main-view/view';
import type { ProblemRecord } from '../../practice/problems/problem-record';
import { showDispatch } from '../../shell/hud/toasts';
import { run } from '../../shell/state/run-variables';

/** Nothing before the first problem. An answer of 0 is a real answer, so the key decides. */
export const problemOnScreen = (): ProblemRecord | undefined =>
  run.currentProb?.key ? run.currentProb : undefined;

export function tellAnswer(problem: ProblemRecord): void {
  showDispatch(`💡 ANSWER IS: ${problem.ans}`, '📜');
  view.Haptic?.light();
}
