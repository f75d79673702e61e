import { initTableMastery } from '../../../practice/skill/fact-mastery';
import { checkDailyLogin } from '../../../rewards/daily-login/daily-login';
import { checkWeeklyReset } from '../../../rewards/weekly';
import { showScreen } from '../../ground/screens/show-screen';
import { withCurrentCoins } from '../../ground/state/save';
import { renderWorldMap } from '../world-map/world-map';

/** Every way into the game ends on the world map. */
export function openWorldMap(): void {
  initTableMastery();
  renderWorldMap();
  showScreen('worldmap');
}

/** Begins a new week where one has begun, then counts today's visit. */
export function countVisit(): void {
  checkWeeklyReset();
  // An app that was left in the 3D world wakes up there on the next day.
  withCurrentCoins(checkDailyLogin);
}
