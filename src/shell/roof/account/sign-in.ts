import { readStored } from '../../../shared/stored';
import { showDispatch } from '../../ground/hud/toasts';
import { state } from '../../ground/state/player-state';
import { saveState } from '../../ground/state/save';
import { view } from '../../ground/view';
import { applyGradeCurriculum, showGradeScreen } from '../onboarding/grade-screen';
import { openWorldMap } from '../start/open-world-map';
import { type CloudAnswer, rememberGuestSaves, takeCloudSave } from './cloud-merge';
import { forgetSignIn } from './logout';
import { ensurePlayerCode } from './player-code';

interface SignedInAccount {
  name?: string;
  email?: string;
}

/** The player has signed in with Google: takes the account's save and goes on with the game. */
export function finishGoogleSignIn(account: SignedInAccount): void {
  if (state.isGoogle && state.googleEmail && state.gradeSelected) {
    finishSignInAgain(account);
    return;
  }
  noteGuestSave();
  if (account.name) state.name = account.name;
  state.isGoogle = true;
  state.googleEmail = account.email ?? '';
  if (account.email) view.DB?.setEmailKey(account.email);
  const enter = (...cloudSave: CloudAnswer) => {
    takeCloudSave(...cloudSave);
    enterSignedIn(account);
  };
  if (view.DB) view.DB.load(enter);
  else enter();
}

/** The player goes on where they are, under the name that they chose. */
function finishSignInAgain({ email = '' }: SignedInAccount): void {
  if (email && email.toLowerCase() !== state.googleEmail.toLowerCase()) {
    // The game of another account must not take the place of this one.
    forgetSignIn();
    showDispatch(`THIS GAME IS SAVED UNDER ${state.googleEmail}. SIGN IN WITH THAT ACCOUNT.`, '🔐');
    return;
  }
  view.DB?.load((...cloudSave) => {
    takeCloudSave(...cloudSave);
    saveState();
    if (cloudSave[0]) showDispatch(`WELCOME BACK, ${state.name.toUpperCase()}!`, '🌟');
  });
}

/** The game moves to the account's key, and its record under the guest's key stays behind. */
function noteGuestSave(): void {
  const key = view.DB?.getKey();
  if (!key || !state.playerCode || state.isGoogle) return;
  rememberGuestSaves(state.guestSaves, [{ key, code: state.playerCode }]);
}

function enterSignedIn(account: SignedInAccount): void {
  // A record without a name counts as no player at the next start.
  state.name ||= 'Ruler';
  ensurePlayerCode();
  if (!state.gradeSelected && readStored('zq_onboarded') !== '1') {
    showGradeScreen();
    return;
  }
  if (!state.gradeSelected) applyGradeCurriculum(readStored('zq_last_grade') || '4');
  saveState();
  openWorldMap();
  view.API?.initAdMob();
  showDispatch(`WELCOME, ${(account.name || 'Ruler').toUpperCase()}!`, '🌟');
}
