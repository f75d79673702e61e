import type { ProblemRecord } from '../../practice/problems/problem-record';
import { $ } from '../../shared/element';
import { showToastNow } from '../../shell/ground/hud/toasts';
import { run } from '../../shell/ground/state/run-variables';
import { view } from '../../shell/ground/view';

/** Nothing before the first problem. An answer of 0 is a real answer, so the key decides. */
export const problemOnScreen = (): ProblemRecord | undefined =>
  run.currentProb?.key ? run.currentProb : undefined;

export function tellAnswer(problem: ProblemRecord): void {
  showToastNow('answer', `💡 ANSWER IS: ${problem.ans}`, '📜');
  view.Haptic?.light();
  // On the next problem an early Enter would press the button again, and spend another scroll.
  $('problem-card')?.focus({ preventScroll: true });
}
