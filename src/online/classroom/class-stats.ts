import { classStats } from '../../shared/class-stats';
import { isWithin } from '../../shared/within';
import { state } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import { _classroomFetch } from './classroom-requests';
import { confirmClass } from './join-class';

const PAUSE_MS = 90_000;

/**
 * Tells the student's class how it goes. Every save calls this; few of them send anything.
 * What comes in between the class learns from the save itself.
 */
export function _pushClassStats(): void {
  const now = Date.now();
  if (!state.classCode || isWithin(PAUSE_MS, run._lastClassPush, now)) return;
  run._lastClassPush = now;
  _classroomFetch('sync_class_stats', { stats: classStats(state) }).then(
    answer => confirmClass(answer?.ok === true),
    () => {
      // Offline: a later save tells more.
    },
  );
}
