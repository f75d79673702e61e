/*
 * Asks a player whom the server no longer recognises to prove that the game is theirs, with Google
 * or with the player code, in a dialog over the running game. The code goes to the server, whose
 * answer decides the cloud key; then the save under that key is loaded and the result is saved. If
 * the answer proves nothing, the reason replaces the text in the dialog and the key stays as it
 * was.
 */
import { html, nothing, render } from 'lit-html';
import { randomUuid } from '../../../online/cloud-save/cloud-key';
import { keepSession } from '../../../online/identity/session';
import { findGoogleSignIn } from '../../../platform/google-sign-in';
import { $ } from '../../../shared/element';
import { showDispatch } from '../../ground/hud/toasts';
import { closeDialog, openDialog } from '../../ground/overlays/dialog';
import { takeTurn } from '../../ground/overlays/turns';
import { state } from '../../ground/state/player-state';
import { saveState } from '../../ground/state/save';
import { view } from '../../ground/view';
import { signInWithGoogle } from '../onboarding/welcome-screen';
import { loadCloudSave } from './cloud-merge';
import { askByCode, keyOf, refusalText } from './restore';

const EXPLANATION =
  "The server can't tell that this game is yours. Until you sign in, your progress is kept on this device only.";

const DIALOG = 'sign-in-again';

/** The server has just said that it does not know this device any more. By the time of the offer it may again. */
export const offerSignIn = (isNeeded: () => boolean): void =>
  takeTurn('signIn', () => isNeeded() && askToSignIn(true));

export function askToSignIn(isUnasked = false): void {
  // One dialog at a time, and none without a player, as there is then no game to prove.
  if ($(DIALOG) || !state.name) return;
  const close = () => closeDialog(layer);
  const useGoogle = () => {
    close();
    signInWithGoogle();
  };
  const useCode = async () => {
    draw('Searching for your empire…', true);
    const answer = await askByCode(state.playerCode);
    // LATER may have closed the dialog during the search. The answer must then be dropped before
    // proveByCode, which changes the session and the key.
    if (!layer.isConnected) return;
    const fault = proveByCode(answer);
    if (fault) {
      draw(fault);
      return;
    }
    close();
    // The load needs the key that proveByCode has just set, and the save waits for it so that it
    // holds what the cloud brought.
    await loadCloudSave();
    saveState();
    showDispatch(`WELCOME BACK, ${state.name.toUpperCase()}!`, '🔑');
  };
  const card = (message = EXPLANATION, isBusy = false) => html`
    <div class="dialog" role="dialog" aria-labelledby="sign-in-again-title" ?data-unasked=${isUnasked}>
      <span class="emblem">🔐</span>
      <h1 id="sign-in-again-title">SIGN IN AGAIN</h1>
      <p role="status">${message}</p>
      ${
        findGoogleSignIn()
          ? html`<button class="tile gold" ?disabled=${isBusy} @click=${useGoogle}>SIGN IN WITH GOOGLE</button>`
          : nothing
      }
      <button class="tile ${findGoogleSignIn() ? '' : 'gold'}" ?disabled=${isBusy} @click=${useCode}>
        🔑 USE MY PLAYER CODE</button>
      <button class="link" @click=${close}>LATER</button>
    </div>`;
  // While busy, both ways to sign in are disabled, so a second tap starts no second search; LATER
  // still works.
  const draw = (message: string, isBusy = false) => render(card(message, isBusy), layer);
  const layer = openDialog(card(), { id: DIALOG, dismiss: close });
}

/** Answers why the code proves nothing, or an empty text. */
function proveByCode(answer: Record<string, unknown>): string {
  const { playerCode } = state;
  // An account that is gone cannot be proven. In a browser, where nobody signs in, the game gets a key of its own.
  const isGone = answer.error === 'not_found' && !findGoogleSignIn();
  // Returns before the session, the key or the state is touched, so a refused player can simply
  // try again.
  if (answer.ok !== true && !isGone) return refusalText(answer, playerCode);
  const key = isGone ? randomUuid() : keyOf(answer, playerCode);
  keepSession(answer);
  view.DB?.setEmailKey(key);
  // A key without @ is no e-mail account. If the Google marks stayed, finishGoogleSignIn could
  // still take this for the old account and turn away a sign-in with another address.
  if (!key.includes('@')) Object.assign(state, { isGoogle: false, googleEmail: '' });
  return '';
}
