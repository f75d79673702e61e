import { showScreen } from '../../shell/screens/show-screen';
import { run } from '../../shell/state/run-variables';
import { renderWorldMap } from '../../shell/world-map/world-map';

/**
 * Leads back to the world map after a run, from whatever screen is up: the run has
 * left no problem behind to return to. A player who plays on already is left alone.
 */
export function returnToMap(delayMs: number): void {
  const lastProblem = run.currentProb;
  setTimeout(() => {
    if (run.currentProb !== lastProblem) return;
    renderWorldMap();
    showScreen('worldmap');
  }, delayMs);
}
