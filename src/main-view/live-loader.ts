import { $ } from '../shared/element';
import {
  countTrial,
  failedTrials,
  forgetLiveVersion,
  readSoundLiveSet,
  storedLiveVersion,
} from '../shared/live-set';
import { buildTimeOf, compareVersions } from '../shared/version';
import { view } from '../shell/ground/view';
import { APP_VERSION_NAME } from './native-build';

/** A set that was run this often without reaching a first screen stays off. */
const LARGEST_TRIALS = 3;

/** Runs the stored live set in place of the shipped files when it is newer than them and whole. */
function runLiveSet(): void {
  if (compareVersions(storedLiveVersion(), APP_VERSION_NAME) <= 0) return;
  const set = readSoundLiveSet();
  if (!set) {
    forgetLiveVersion();
    return;
  }
  // The shipped files are newer, whatever the host has called the set. It stays stored, so that nothing fetches it again.
  if (buildTimeOf(set.js) < (view.BUILT_AT ?? 0)) return;
  if (failedTrials() >= LARGEST_TRIALS) return;
  countTrial();

  const style = document.createElement('style');
  style.textContent = set.css;
  document.head.append(style);
  view._liveIsoActive = true;
  runScript(set.iso);
  view._liveJsActive = true;
  runScript(set.js);

  // Only the last statement of the main script sets this mark.
  if (view._mainScriptRan) return;
  view._liveIsoActive = false;
  view._liveJsActive = false;
  style.remove();
  // The error guard has shown the welcome screen. The shipped files start as ever, behind the splash.
  const splash = $('boot');
  if (splash) splash.hidden = false;
  $('screen-welcome')?.classList.remove('active');
}

/** An error inside does not come back here; the page's error guard reports it. */
function runScript(text: string): void {
  const script = document.createElement('script');
  script.textContent = text;
  document.body.append(script);
}

runLiveSet();
