import { getActiveScreen, showScreen } from '../../shell/ground/screens/show-screen';
import { run } from '../../shell/ground/state/run-variables';
import { view } from '../../shell/ground/view';

/** Whoever is there by now has been on the map already, and does not come back to the empty game screen. */
const BEYOND_MAP = new Set(['tutorial', 'arcade', 'arcade-game']);

/**
 * Leads back to the world map after a run, from whatever screen is up: the run has
 * left no problem behind to return to. A player who plays on already is left alone.
 */
export function returnToMap(delayMs: number, showResult: () => void): void {
  const lastProblem = run.currentProb;
  setTimeout(() => {
    if (run.currentProb !== lastProblem) return;
    if (!BEYOND_MAP.has(getActiveScreen())) {
      view.renderWorldMap?.();
      showScreen('worldmap');
    }
    // The change of screen has taken the result away before it could be read.
    showResult();
  }, delayMs);
}
