import { STORE_WEB_URL } from '../../../platform/build-settings';
import { isPhoneApp } from '../../../platform/phone-plugin';
import { $ } from '../../../shared/element';
import { readStored, writeStored } from '../../../shared/stored';

const DISMISSED_KEY = 'zq_wpb';
const DELAY_MS = 500;

/** Tells players in a browser, until they close the note, that there is an app. */
export function announceWebPreview(): void {
  const show = () => setTimeout(showBanner, DELAY_MS);
  if (document.readyState === 'loading') document.addEventListener('DOMContentLoaded', show);
  else show();
}

function showBanner(): void {
  const banner = $('web-preview-banner');
  if (!banner || isPhoneApp() || readStored(DISMISSED_KEY) === '1') return;
  $('web-preview-store')?.setAttribute('href', STORE_WEB_URL);
  $('web-preview-close')?.addEventListener('click', () => {
    writeStored(DISMISSED_KEY, '1');
    banner.style.display = 'none';
  });
  banner.style.display = 'flex';
  new ResizeObserver(() => makeRoom(banner.offsetHeight)).observe(banner);
}

/** The page and whatever opens over it move down, or the note would hide their upper edge. */
function makeRoom(heightPx: number): void {
  document.body.classList.toggle('has-note', heightPx > 0);
  document.body.style.setProperty('--over', `${heightPx}px`);
}
