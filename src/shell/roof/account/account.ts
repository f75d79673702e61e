import { html, render } from 'lit-html';
import { askPlayer } from '../../../platform/dialogs';
import { findGoogleSignIn } from '../../../platform/google-sign-in';
import { $ } from '../../../shared/element';
import { readStored, removeStored, writeStored } from '../../../shared/stored';
import { spawnWelcomeParticles } from '../../ground/hud/effects';
import { closeDialog, openDialog } from '../../ground/overlays/dialog';
import { holdFocus } from '../../ground/overlays/focus';
import { showScreen } from '../../ground/screens/show-screen';
import { resetPlayer, state } from '../../ground/state/player-state';
import { LOGGED_OUT_KEY, MASTERY_KEY, SAVE_KEY, saveState } from '../../ground/state/save';
import { view } from '../../ground/view';
import { backupKeys } from './backup';

const LONGEST_WAIT_FOR_CLOUD_MS = 2500;

/** Parks the player's game under the player code and makes room for the next player. */
export async function logoutPlayer(): Promise<void> {
  const question = `Log out and return to the welcome screen?\n\nYour progress is saved — use your Player Code (${state.playerCode || '???'}) to restore it on any device.`;
  if (!askPlayer(question)) return;
  saveState();
  parkSave();
  view.hideSettings?.();
  view.EmpireIso?.destroy();
  await sendLastSave();

  removeStored(SAVE_KEY);
  removeStored(MASTERY_KEY);
  resetPlayer();
  hideChrome();
  forgetIdentity();
  reload();
}

function parkSave(): void {
  if (!state.playerCode) return;
  const backup = backupKeys(state.playerCode);
  writeStored(backup.save, readStored(SAVE_KEY) ?? '');
  writeStored(backup.mastery, readStored(MASTERY_KEY) ?? '');
  // Under a new key the game would be on the server twice, and an account's save stays shut without its session.
  view.DB?.getUserKey(user_key => {
    writeStored(backup.cloud, JSON.stringify({ user_key, session: readStored('zq_session') }));
  });
}

/** The reload would end a save that still waits for its turn. */
async function sendLastSave(): Promise<void> {
  if (!view.DB) return;
  const notice = openDialog(
    html`<div class="dialog" role="status"><h1>Saving your progress…</h1></div>`,
  );
  const limit = new Promise(resolve => setTimeout(resolve, LONGEST_WAIT_FOR_CLOUD_MS));
  await Promise.race([view.DB.flush(), limit]);
  closeDialog(notice);
}

function hideChrome(): void {
  $('ruv-bottom-nav')?.classList.add('hide-nav');
  $('ruv-topbar')?.classList.add('hide-bar');
  document.body.classList.add('no-topbar');
}

/** The next player on this device must not reach the cloud save of this one. */
function forgetIdentity(): void {
  writeStored(LOGGED_OUT_KEY, '1');
  // The phone's own identifier was this player's key; the next one needs a fresh key.
  writeStored('zq_device_key_spent', '1');
  for (const key of ['zq_user_key', 'zq_sync_queue', 'zq_session']) removeStored(key);
  void signOut();
  view.DB?.setIdToken(null);
}

async function signOut(): Promise<void> {
  try {
    await findGoogleSignIn()?.signOut?.();
  } catch {
    // Then nobody was signed in.
  }
}

function reload(): void {
  try {
    location.reload();
  } catch {
    spawnWelcomeParticles();
    showScreen('welcome');
  }
}

type DeletionStep = 'asking' | 'deleting' | 'failed';

const MESSAGES: Record<DeletionStep, string> = {
  asking: '',
  deleting: 'Erasing your data…',
  failed: "Couldn't reach the server. Check your connection and try again.",
};

export function confirmDeleteAccount(): void {
  const close = () => closeDialog(layer);
  const erase = () => {
    holdFocus(layer);
    draw('deleting');
    if (view.DB) view.DB.deleteAccount(_finishAccountDeletion, fail);
    else _finishAccountDeletion();
  };
  const fail = () => {
    draw('failed');
    holdFocus(layer, close);
  };
  const card = (step: DeletionStep) => html`
    <div class="dialog" role="alertdialog" aria-labelledby="delete-title">
      <span class="emblem">🗑</span>
      <h1 id="delete-title">DELETE YOUR ACCOUNT?</h1>
      <p>This permanently erases your account and ALL progress — your empire, gold, streaks, and
        achievements — from this device and our servers.</p>
      <strong class="warning">This cannot be undone.</strong>
      <p class="message" role="status">${MESSAGES[step]}</p>
      <div class="pair">
        <button class="tile gold" ?disabled=${step === 'deleting'} @click=${close}>KEEP IT</button>
        <button class="tile brick" ?disabled=${step === 'deleting'} @click=${erase}>
          ${step === 'deleting' ? 'Deleting…' : 'DELETE FOREVER'}</button>
      </div>
    </div>`;
  const draw = (step: DeletionStep) => render(card(step), layer);
  const layer = openDialog(card('asking'), { id: 'delete-account-modal' });
  holdFocus(layer, close);
}

/** Empties the device and starts as on a new one. */
export function _finishAccountDeletion(): void {
  // The 3D world saves when its page goes, so it has to go before the store is emptied.
  $('empire3d-frame')?.remove();
  resetPlayer();
  try {
    localStorage.clear();
  } catch {
    // A store that cannot be reached holds nothing either.
  }
  location.reload();
}
