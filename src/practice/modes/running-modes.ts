import { bossBattle } from './boss-battle';
import { dailyDecree } from './daily-decree';
import { marathon } from './marathon';
import { speedBlitz } from './speed-blitz';

/** A timed mode, as the game screen sees it. */
export interface RunningMode {
  isRunning: () => boolean;
  /** Ends the run without a result or pay. */
  leave: () => void;
  /**
   * Counts an answer. True means that the run is over with it: later modes and
   * the rest of the road (next problem included) leave this answer alone.
   */
  onRight?: (elapsedMs: number) => boolean;
  onWrong?: () => boolean;
}

/**
 * The order counts: daily decree, speed blitz, boss battle, marathon. Several may
 * run at once, and the last answer of a decree counts for no other.
 */
const runningModes = (): readonly RunningMode[] => [dailyDecree, speedBlitz, bossBattle, marathon];

export function leaveRunningModes(): void {
  for (const mode of runningModes()) if (mode.isRunning()) mode.leave();
}

/** Answers whether the road of this right answer ends here. */
export const countRightAnswer = (elapsedMs: number): boolean =>
  runningModes().some(mode => mode.isRunning() && mode.onRight?.(elapsedMs) === true);

/** Every mode takes the miss. Answers whether the road of this answer ends here. */
export const countWrongAnswer = (): boolean =>
  runningModes().filter(mode => mode.isRunning() && mode.onWrong?.() === true).length > 0;
