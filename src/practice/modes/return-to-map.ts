import { getActiveScreen, showScreen } from '../../shell/screens/show-screen';
import { run } from '../../shell/state/run-variables';
import { renderWorldMap } from '../../shell/world-map/world-map';

/** Leads back to the world map after a run, unless the player has gone on to something else. */
export function returnToMap(delayMs: number): void {
  const lastProblem = run.currentProb;
  setTimeout(() => {
    if (getActiveScreen() !== 'game' || run.currentProb !== lastProblem) return;
    renderWorldMap();
    showScreen('worldmap');
  }, delayMs);
}
