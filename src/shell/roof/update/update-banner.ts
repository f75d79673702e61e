/*
 * Builds a small banner with an install and a dismiss button and adds it to the page. Installing
 * opens the given address outside the game and leaves the banner standing.
 */
import { html, render } from 'lit-html';
import { openOutside } from '../../../platform/outside-link';
import { $ } from '../../../shared/element';

/** Offers a newer installed build along the lower edge, once at a time. */
export function _showUpdateBanner(version: string, apkUrl: string): void {
  // The element's id is the only memory: while a banner stands, a further call changes nothing,
  // and after a dismissal a new one can appear.
  if ($('update-banner')) return;
  const banner = document.createElement('div');
  banner.id = 'update-banner';
  banner.setAttribute('role', 'region');
  banner.setAttribute('aria-label', 'Update');
  render(
    html`
      <p><b>🚀 UPDATE AVAILABLE — v${version}</b><small>Tap to download & install the latest version</small></p>
      <button id="update-install-btn" class="tile gold" @click=${() => openOutside(apkUrl)}>INSTALL</button>
      <button id="update-dismiss-btn" class="round" aria-label="Not now" @click=${() => banner.remove()}>✕</button>`,
    banner,
  );
  document.body.append(banner);
}
