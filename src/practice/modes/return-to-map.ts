import { getActiveScreen, showScreen } from '../../shell/screens/show-screen';
import { run } from '../../shell/state/run-variables';
import { renderWorldMap } from '../../shell/world-map/world-map';
import { isTimedModeRunning } from './timed-mode';

/** Leads back to the world map after a run, unless the player has gone on to something else. */
export function returnToMap(delayMs: number): void {
  setTimeout(() => {
    if (getActiveScreen() !== 'game' || run.drillActive || isTimedModeRunning()) return;
    renderWorldMap();
    showScreen('worldmap');
  }, delayMs);
}
