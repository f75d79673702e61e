import {
  LIVE_CSS_URL,
  LIVE_ISO_URL,
  LIVE_JS_URL,
  VERSION_CHECK_URL,
} from '../../../platform/build-settings';
import { reloadIfThere } from '../../../platform/open-page';
import { $ } from '../../../shared/element';
import {
  type Integrity,
  isIntegrity,
  isSound,
  type LiveSet,
  storedLiveVersion,
  storeLiveSet,
} from '../../../shared/live-set';
import { isRecord } from '../../../shared/stored';
import { compareVersions } from '../../../shared/version';
import { showDispatch } from '../../ground/hud/toasts';
import { view } from '../../ground/view';
import { _showUpdateBanner } from './update-banner';

interface Announced {
  version: string;
  webVersion: string;
  /** The page was built after the set. */
  isOutdated: boolean;
  apkUrl: string;
  integrity: Integrity | null;
}

/** 1 when `a` is newer, -1 when it is older, 0 when they are equal. */
export const _cmpSemver = (a: string, b: string): number => Math.sign(compareVersions(a, b));

/** A part such as `1-beta` counts as 0, so that a trial build is offered to nobody. */
const plainNumbers = (version: string) => version.replace(/[^.]*[^.\d][^.]*/g, '0');

/** Looks for a newer live set, then for a newer installed build. Says nothing when there is no answer. */
export async function checkForUpdate(): Promise<void> {
  try {
    const announced = await fetchAnnounced();
    if (!announced.isOutdated && _cmpSemver(announced.webVersion, runningWebVersion()) > 0) {
      await _checkLiveUpdate(announced.webVersion, announced.integrity);
      return;
    }
    if (!announced.version || !announced.apkUrl) return;
    if (_cmpSemver(plainNumbers(announced.version), view.APP_VERSION ?? '') > 0) {
      _showUpdateBanner(announced.version, announced.apkUrl);
    }
  } catch {
    // The next start asks again.
  }
}

/** Downloads, checks and stores the announced set, then starts it. */
export async function _checkLiveUpdate(
  remoteWebVersion: string,
  integrity: Integrity | null,
): Promise<void> {
  if (_cmpSemver(remoteWebVersion, storedLiveVersion()) <= 0) return;
  const set = await fetchLiveSet();
  if (!integrity || !isSound(set, integrity)) return;
  if (!storeLiveSet(set, integrity, remoteWebVersion)) return;
  showDispatch('✨ UPDATE APPLIED — reloading…', '🔄');
  setTimeout(reloadIfThere, 1200);
}

/** The player's own button: takes whatever set the server holds. */
export async function forceUpdate(): Promise<void> {
  const button = $<HTMLButtonElement>('force-update-btn');
  const say = (text: string, busy: boolean) => {
    if (!button) return;
    button.textContent = text;
    button.disabled = busy;
  };
  say('Downloading…', true);
  try {
    const [announced, set] = await Promise.all([fetchAnnounced(), fetchLiveSet()]);
    const version = declaredWebVersion(set.js) ?? runningWebVersion();
    if (!announced.integrity || !isSound(set, announced.integrity)) throw new Error('damaged set');
    if (!storeLiveSet(set, announced.integrity, version)) throw new Error('store is full');
    say(`Updated to v${version} — reloading…`, true);
    setTimeout(reloadIfThere, 800);
  } catch {
    say('Download failed — try again', false);
  }
}

export async function _fetchText(url: string): Promise<string> {
  const text = await view.ZQHttp?.getText(`${url}?t=${Date.now()}`);
  if (text === undefined) throw new Error('no HTTP bridge');
  return text;
}

async function fetchLiveSet(): Promise<LiveSet> {
  const urls = [LIVE_JS_URL, LIVE_ISO_URL, LIVE_CSS_URL];
  const [js = '', iso = '', css = ''] = await Promise.all(urls.map(_fetchText));
  return { js, iso, css };
}

async function fetchAnnounced(): Promise<Announced> {
  const file: unknown = await view.ZQHttp?.getJson(`${VERSION_CHECK_URL}?t=${Date.now()}`);
  if (!isRecord(file)) throw new Error('no version file');
  const text = (value: unknown) => (typeof value === 'string' ? value : '');
  return {
    version: text(file.version),
    webVersion: text(file.web_version),
    isOutdated: Number(file.web_built_at) < (view.BUILT_AT ?? 0),
    apkUrl: text(file.apk_url),
    integrity: isIntegrity(file.integrity) ? file.integrity : null,
  };
}

/** The build writes this constant into the text after minifying. */
const declaredWebVersion = (script: string): string | undefined =>
  script.match(/WEB_VERSION\s*=\s*'([^']+)'/)?.[1];

/** That of the script which runs now, which may be a live copy. */
const runningWebVersion = (): string => view.WEB_VERSION ?? '0';
