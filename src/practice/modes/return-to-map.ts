import { showScreen } from '../../shell/ground/screens/show-screen';
import { run } from '../../shell/ground/state/run-variables';
import { view } from '../../shell/ground/view';

/**
 * Leads back to the world map after a run, from whatever screen is up: the run has
 * left no problem behind to return to. A player who plays on already is left alone.
 */
export function returnToMap(delayMs: number, showResult: () => void): void {
  const lastProblem = run.currentProb;
  setTimeout(() => {
    if (run.currentProb !== lastProblem) return;
    view.renderWorldMap?.();
    showScreen('worldmap');
    // The change of screen has taken the result away before it could be read.
    showResult();
  }, delayMs);
}
