import { $ } from '../../../shared/element';

const LOOK_AGAIN_MS = 300;

/** A new player chooses a mentor first; whatever else wants to be seen then waits its turn. */
export function afterMentorChoice(action: () => void): void {
  if ($('mentor-intro-modal')) setTimeout(afterMentorChoice, LOOK_AGAIN_MS, action);
  else action();
}
