import { html, render } from 'lit-html';
import { STORE_APP_URL, STORE_WEB_URL, VERSION_CHECK_URL } from '../../../platform/build-settings';
import { tellPlayer } from '../../../platform/dialogs';
import { findHttp } from '../../../platform/http';
import { openOutside } from '../../../platform/outside-link';
import { openStoreApp } from '../../../platform/store-app';
import { isRecord, readStored } from '../../../shared/stored';
import { compareVersions } from '../../../shared/version';
import { view } from '../../ground/view';

const LONGEST_WAIT_MS = 4000;

/** The gate that stops an installed build which the server no longer serves. No answer lets everybody in. */
export const ForceUpdate = {
  check(): void {
    let done = false;
    const timer = setTimeout(() => {
      done = true;
    }, LONGEST_WAIT_MS);
    fetchVersionFile().then(
      file => {
        if (done) return;
        done = true;
        clearTimeout(timer);
        if (file) compare(file);
      },
      () => {
        // Play goes on; the next start asks again.
      },
    );
  },
  _vCmp: compareVersions,
};

/** Asks past every cache: an old answer could lock a player out who has just updated. */
async function fetchVersionFile(): Promise<Record<string, unknown> | null> {
  const url = `${VERSION_CHECK_URL}?cb=${Date.now()}`;
  const http = findHttp();
  if (!http) {
    const response = await fetch(url, { cache: 'no-store' });
    const file: unknown = await response.json();
    return isRecord(file) ? file : null;
  }
  const answer = await http.get({ url, headers: { 'Cache-Control': 'no-store' } });
  if (answer.status < 200 || answer.status > 299) return null;
  const file: unknown = typeof answer.data === 'string' ? JSON.parse(answer.data) : answer.data;
  return isRecord(file) ? file : null;
}

function compare(file: Record<string, unknown>): void {
  const installed = view.APP_VERSION || '0.0.0';
  const text = (value: unknown) => (typeof value === 'string' ? value : '');
  if (compareVersions(installed, text(file.min_version) || '0.0.0') >= 0) return;
  const needed = text(file.min_version) || text(file.version) || installed;
  showWall(installed, needed);
  view.logEvent?.('force_update_shown', { installed, min: needed, latest: text(file.version) });
}

/** A modal dialog of the browser: neither taps, keys nor screen readers reach what lies behind it. */
function showWall(installed: string, needed: string): void {
  const wall = document.createElement('dialog');
  wall.id = 'force-update-overlay';
  wall.setAttribute('aria-label', 'Update required');
  render(
    html`
      <div class="dialog">
        <img class="crown" src="img/ui/crown.svg" alt="">
        <small>— Update Required —</small>
        <h1>A new version is ready</h1>
        <p>Your installed Calcarion (<b>v${installed}</b>) is below the minimum supported version
          (<b>v${needed}</b>). Please update to keep playing. Your progress is saved and will be
          restored automatically.</p>
        <button id="fu-update" class="tile gold big" @click=${openStore}>⬆ Update from Play Store</button>
        <button id="fu-restore" class="tile" @click=${showPlayerCode}>🔑 I have a Player Code</button>
      </div>`,
    wall,
  );
  document.body.append(wall);
  // Escape closes such a dialog, but a wall stands.
  wall.addEventListener('close', () => wall.showModal());
  wall.showModal();
}

/** Where the store's own app does not take over, its web page follows. */
function openStore(): void {
  if (openStoreApp(STORE_APP_URL)) setTimeout(openOutside, 1500, STORE_WEB_URL);
  else openOutside(STORE_WEB_URL);
}

function showPlayerCode(): void {
  try {
    const record: unknown = JSON.parse(readStored('imperial_v3') ?? '{}');
    const code = (isRecord(record) && record.playerCode) || '(none yet)';
    tellPlayer(
      `Your Player Code:\n\n${code}\n\nWrite it down. After updating, enter it on the Restore Progress screen to recover your kingdom.`,
    );
  } catch {
    tellPlayer('No player code on this device. Updating will start a fresh save.');
  }
}
