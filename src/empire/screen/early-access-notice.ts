/*
 * Shows a welcome dialog until the player has accepted it for the running version. The accepted
 * version is stored, and the notice is due while the two differ. The button and leaving the dialog
 * share one handler, so either way counts as read.
 */
import { html } from 'lit-html';
import { $ } from '../../shared/element';
import { readStored, writeStored } from '../../shared/stored';
import { closeDialog, openDialog } from '../../shell/ground/overlays/dialog';
import { view } from '../../shell/ground/view';

const ID = 'early-access-notice';
const SEEN_KEY = 'early_access_shown_v';

/** Every version says once how far the game has come. */
export const isNoticeDue = (): boolean => readStored(SEEN_KEY) !== view.APP_VERSION_NAME;

export function _showEarlyAccessNotice(): void {
  // A second call while the dialog stands would add another one with the same id.
  if ($(ID)) return;
  // May name the layer before it is assigned, because it runs only after the dialog has opened.
  const accept = () => {
    writeStored(SEEN_KEY, view.APP_VERSION_NAME ?? '');
    closeDialog(layer);
  };
  const layer = openDialog(
    html`<div class="dialog" role="dialog" aria-labelledby="early-access-title">
      <span class="emblem" aria-hidden="true">🚀</span>
      <h1 id="early-access-title">Welcome, Early Builders!</h1>
      <p>This is an early version of Calcarion — about 20% of what's planned.</p>
      <p>We're adding new lessons, characters, and features every week.</p>
      <p>Thanks for being one of the first!</p>
      <button type="button" id="early-access-ok" class="tile gold" @click=${accept}>
        LET'S BUILD ✓
      </button>
    </div>`,
    { id: ID, leave: accept },
  );
}
