import { $ } from '../../shared/element';
import { state } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';

/** Breaks off a table drill, whose answers would otherwise be taken from the next problem. */
export function leaveDrill(): void {
  if (!run.drillActive) return;
  run.drillActive = false;
  showHintScrolls();
}

/** During a drill the hint button counts the turns that are left. */
export function showHintScrolls(): void {
  const button = $('hint-btn');
  if (button) button.textContent = `📜 ${state.hintScrolls || 0}`;
}
