import { _checkFarmProduction } from '../../../empire/economy/production';
import { passTrial } from '../../../shared/live-set';
import { spawnWelcomeParticles } from '../../ground/hud/effects';
import { showScreen } from '../../ground/screens/show-screen';
import { state } from '../../ground/state/player-state';
import { view } from '../../ground/view';
import { ensurePlayerCode } from '../account/player-code';
import { finishGoogleSignIn } from '../account/sign-in';
import { checkForUpdate } from '../update/live-update';
import { attempt } from './attempt';
import { _consumeStudyDeepLink } from './deep-links';
import { countVisit, openWorldMap } from './open-world-map';

const UPDATE_CHECK_DELAY_MS = 3000;

/** Starts what runs beside the game and shows the world map, or the welcome screen to a new player. */
export function showInitialScreen(): void {
  _checkFarmProduction();
  startReminders();
  setTimeout(checkForUpdate, UPDATE_CHECK_DELAY_MS);

  if (state.name) {
    if (state.gradeSelected) ensurePlayerCode();
    state.gradeSelected = true;
    openWorldMap();
    countVisit();
    view.API?.initAdMob();
  } else {
    spawnWelcomeParticles();
    showScreen('welcome');
  }

  // A downloaded copy of this script has proved itself, or the loader would soon drop it.
  if (view._liveJsActive) passTrial();

  view.API?.initGoogleSignIn(finishGoogleSignIn);
  attempt(_consumeStudyDeepLink, '[Boot] study link:');
}

async function startReminders(): Promise<void> {
  await view.Notify?.init();
  if (state.name) view.Notify?.scheduleDailyReturn(state.dailyStreak || 0);
}
