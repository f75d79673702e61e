import { html } from 'lit-html';
import { askPlayer } from '../../../platform/dialogs';
import { findGoogleSignIn } from '../../../platform/google-sign-in';
import { isPageThere, startAnew, waitWithPlayer } from '../../../platform/open-page';
import { $ } from '../../../shared/element';
import { isMasteryLost, setMasteryLost } from '../../../shared/lost-mastery';
import { readRecord, readStored, removeStored, writeStored } from '../../../shared/stored';
import { WEAKNESS_KEY } from '../../../shared/weakness-key';
import { within } from '../../../shared/within';
import { closeDialog, openDialog } from '../../ground/overlays/dialog';
import { holdFocus } from '../../ground/overlays/focus';
import { mergeLearning } from '../../ground/state/merge-learning';
import { resetPlayer, state, tableMastery } from '../../ground/state/player-state';
import {
  LOGGED_OUT_KEY,
  MASTERY_KEY,
  SAVE_KEY,
  saveState,
  stopSaving,
} from '../../ground/state/save';
import { view } from '../../ground/view';
import { parkGame } from './backup';
import { LONGEST_WAIT_FOR_CLOUD_MS } from './cloud-merge';

const STILL_HERE = [
  'YOU ARE STILL LOGGED IN',
  'The next player can only begin with the internet on. Play on, and try again later.',
] as const;

/** Parks the player's game under the player code and makes room for the next player. */
export async function logoutPlayer(): Promise<void> {
  const seemsOnline = navigator.onLine && $('offline-indicator')?.hidden !== false;
  if (!askPlayer(question(seemsOnline))) return;
  // A 3D world that was opened by its own address has told nobody else what it learned.
  mergeLearning(state, { cognitiveWeaknesses: readRecord(WEAKNESS_KEY) ?? {} });
  saveState();
  view.hideSettings?.();
  const hasArrived = await sendLastSave();
  // The welcome screen comes with a page that is loaded anew.
  if (!(await waitWithPlayer(isPageThere(location.href), STILL_HERE))) return;
  // The first question promised more than has come true.
  if (seemsOnline && !hasArrived && !askPlayer(question(false))) return;
  if (!putGameAway()) {
    explainFullStore();
    return;
  }
  stopSaving();
  view.EmpireIso?.destroy();
  resetPlayer();
  hideChrome();
  forgetIdentity();
  await startAnew();
}

function question(isOnServer: boolean): string {
  const code = `your Player Code (${state.playerCode || '???'})`;
  const promise = isOnServer
    ? `Your progress is saved — use ${code} to restore it on any device.`
    : `Your newest progress is on this device only, and not on the server yet. Use ${code} to restore it here.`;
  return `Log out and return to the welcome screen?\n\n${promise}`;
}

/** The reload would end a save that still waits for its turn. Answers whether the server has it. */
async function sendLastSave(): Promise<boolean> {
  if (!view.DB) return false;
  const notice = openDialog(
    html`<div class="dialog" role="status"><h1>Saving your progress…</h1></div>`,
  );
  const hasArrived = await within(LONGEST_WAIT_FOR_CLOUD_MS, view.DB.flush());
  closeDialog(notice);
  return hasArrived === true;
}

function putGameAway(): boolean {
  // A save that failed waits there as one more copy, and takes room.
  removeStored('zq_sync_queue');
  if (!state.playerCode) {
    for (const key of [SAVE_KEY, MASTERY_KEY, WEAKNESS_KEY]) removeStored(key);
    return true;
  }
  // Under a new key the game would be on the server twice, and an account's save stays shut without its session.
  const cloud = {
    user_key: view.DB?.getKey(),
    session: readStored('zq_session'),
    ...(isMasteryLost() && { masteryLost: true }),
  };
  return parkGame(state.playerCode, { state, mastery: tableMastery, cloud });
}

function explainFullStore(): void {
  const close = () => closeDialog(layer);
  const layer = openDialog(
    html`<div class="dialog" role="alertdialog" aria-labelledby="store-full-title">
      <span class="emblem">💾</span>
      <h1 id="store-full-title">YOU ARE STILL LOGGED IN</h1>
      <p>This device has no room to put your game away, so logging out could lose it.</p>
      <button class="tile gold" @click=${close}>KEEP PLAYING</button>
    </div>`,
  );
  holdFocus(layer, close);
}

function hideChrome(): void {
  $('ruv-bottom-nav')?.classList.add('hide-nav');
  $('ruv-topbar')?.classList.add('hide-bar');
  document.body.classList.add('no-topbar');
}

/** For the other tabs, and for the next player on this device. */
export function markDeparture(): void {
  writeStored(LOGGED_OUT_KEY, '1');
  // The phone's own identifier was this player's key, and may still be on another device.
  writeStored('zq_device_key_spent', '1');
}

/** The next player on this device must not reach the cloud save of this one. */
function forgetIdentity(): void {
  markDeparture();
  for (const key of ['zq_user_key', 'zq_session']) removeStored(key);
  setMasteryLost(false);
  void forgetSignIn();
}

/** The next sign-in asks again which account it shall be. */
export async function forgetSignIn(): Promise<void> {
  view.DB?.setIdToken(null);
  try {
    await findGoogleSignIn()?.signOut?.();
  } catch {
    // Then nobody was signed in.
  }
}
