/*
 * Brings up the player's state behind the splash and then hands over to the first screen. The
 * steps of bootStart run in order, and those wrapped in attempt cannot stop the ones after them.
 * Two ways lead to endBoot, the normal finish and a fail-safe timer, and whichever comes first
 * wins.
 */
import { logEvent } from '../../../online/reports/telemetry';
import { $ } from '../../../shared/element';
import { pickOne } from '../../../shared/random';
import { spawnWelcomeParticles } from '../../ground/hud/effects';
import { showScreen } from '../../ground/screens/show-screen';
import { state } from '../../ground/state/player-state';
import { hasDamagedSave, loadState } from '../../ground/state/save';
import { view } from '../../ground/view';
import { loadCloudSave } from '../account/cloud-merge';
import { attempt } from './attempt';
import { BOOT_QUOTES } from './boot-quotes';
import { describePlayer } from './describe-player';
import { showInitialScreen } from './first-screen';

const SHORTEST_SPLASH_MS = 1600;
const FAIL_SAFE_MS = 4000;
const FADE_MS = 500;

/** Loads the player behind the splash. Whatever fails or hangs, the splash ends. */
export function bootStart(): void {
  attempt(() => view.MusicEngine?.init(), '[Boot] music:');
  attempt(
    () => logEvent('app_open', { version: view.APP_VERSION, web: view.WEB_VERSION }),
    '[Boot] app_open:',
  );
  attempt(() => view.ForceUpdate?.check(), '[Boot] version gate:');
  attempt(fillSplash, '[Boot] splash:');
  // Asked before loadState runs, so the answer describes the stored record as it was found.
  const damaged = hasDamagedSave();
  attempt(loadState, '[Boot] loadState:');
  attempt(describePlayer, '[Boot] analytics:');

  // Started before the cloud is asked: if loadCloudSave hangs or rejects, finish never runs and
  // this timer alone ends the splash.
  const failSafe = setTimeout(endBoot, FAIL_SAFE_MS);
  const finish = once(() => {
    clearTimeout(failSafe);
    endBoot();
  });
  // A record that cannot be read may still stand whole on the server.
  if (view.DB && (state.name || damaged)) void loadCloudSave().then(finish);
  else setTimeout(finish, SHORTEST_SPLASH_MS);
}

function fillSplash(): void {
  const quote = $('boot-quote');
  if (quote) quote.textContent = pickOne(BOOT_QUOTES, Math.random);
  setTimeout(() => $('boot-bar')?.style.setProperty('width', '100%'), 50);
}

function once(action: () => void): () => void {
  let done = false;
  return () => {
    if (!done) action();
    done = true;
  };
}

export function endBoot(): void {
  const splash = $('boot');
  // A second call during the fade or after it does nothing, so the first screen is not opened
  // twice.
  if (!splash || splash.hidden || splash.classList.contains('fade-out')) return;
  splash.classList.add('fade-out');
  // Without a cloud load the first screen comes after about 1600 + 500 = 2100 ms, and by the
  // fail-safe after about 4000 + 500 = 4500 ms.
  setTimeout(() => {
    splash.hidden = true;
    try {
      showInitialScreen();
    } catch (error) {
      console.error('[Boot] showInitialScreen failed:', error);
      spawnWelcomeParticles();
      showScreen('welcome');
    }
  }, FADE_MS);
}
