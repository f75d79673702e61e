import { html, render } from 'lit-html';
import { startAnew } from '../../../platform/open-page';
import { $ } from '../../../shared/element';
import { writeStored } from '../../../shared/stored';
import { closeDialog, openDialog } from '../../ground/overlays/dialog';
import { holdFocus } from '../../ground/overlays/focus';
import { resetPlayer, state } from '../../ground/state/player-state';
import { isLoggedOut, NEWS_MS, stopSaving } from '../../ground/state/save';
import { view } from '../../ground/view';
import { othersOnDevice } from './backup';
import { markDeparture } from './logout';
import { askToSignIn } from './sign-in-again';

type DeletionStep = 'asking' | 'deleting' | 'unreachable' | 'signedOut' | 'refused';

const MESSAGES: Record<DeletionStep, string> = {
  asking: '',
  deleting: 'Erasing your data…',
  unreachable: "Couldn't reach the server. Check your connection and try again.",
  signedOut: 'Sign in again first, so that the server knows that this account is yours.',
  refused: 'The server could not erase your data now. Try again in ten minutes.',
};

const STEP_AFTER: Record<string, DeletionStep> = {
  network: 'unreachable',
  sign_in_required: 'signedOut',
};

const REST_MS = 1000;

export function confirmDeleteAccount(): void {
  const close = () => closeDialog(layer);
  const erase = () => {
    holdFocus(layer);
    draw('deleting');
    if (view.DB) view.DB.deleteAccount(_finishAccountDeletion, fail);
    else _finishAccountDeletion();
  };
  const fail = (reason: string) => {
    draw(STEP_AFTER[reason] ?? 'refused');
    holdFocus(layer, close);
  };
  const signIn = () => {
    close();
    askToSignIn();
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
        ${
          step === 'signedOut'
            ? html`<button class="tile" @click=${signIn}>SIGN IN AGAIN</button>`
            : html`<button class="tile brick" ?disabled=${step === 'deleting'} @click=${erase}>
                ${step === 'deleting' ? 'Deleting…' : 'DELETE FOREVER'}</button>`
        }
      </div>
    </div>`;
  const draw = (step: DeletionStep) => render(card(step), layer);
  const layer = openDialog(card('asking'), { id: 'delete-account-modal' });
  holdFocus(layer, close);
  waitForRest(layer.querySelector<HTMLElement>('.brick')!);
}

/** Fingers that hammer on have not read what the button does: it takes a tap once they have rested. */
function waitForRest({ style }: HTMLElement): void {
  const rested = new AbortController();
  let end: ReturnType<typeof setTimeout>;
  const wait = () => {
    clearTimeout(end);
    end = setTimeout(() => {
      style.pointerEvents = '';
      rested.abort();
    }, REST_MS);
  };
  style.pointerEvents = 'none';
  addEventListener('pointerdown', wait, { capture: true, signal: rested.signal });
  wait();
}

/** Empties the device and starts as on a new one. */
export function _finishAccountDeletion(): void {
  // The 3D world saves when its page goes, so it has to go before the store is emptied.
  $('empire3d-frame')?.remove();
  stopSaving();
  const { playerCode } = state;
  resetPlayer();
  emptyStore(playerCode);
  // Until another tab hears of it, it may save once more. While this page slept, somebody may have begun there.
  setTimeout(() => {
    if (isLoggedOut()) emptyStore(playerCode);
    void startAnew();
  }, NEWS_MS);
}

function emptyStore(playerCode: string): void {
  const others = othersOnDevice(playerCode);
  try {
    localStorage.clear();
  } catch {
    // A store that cannot be reached holds nothing either.
  }
  for (const [key, text] of others) writeStored(key, text);
  markDeparture();
}
