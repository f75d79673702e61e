import { MAIN_VIEW_PATH } from '../../platform/build-settings';
import { openPage } from '../../platform/open-page';
import { $ } from '../../shared/element';
import { settleCoins } from './coin-pool';
import { findHost } from './host';

/** Gives the screen and the coins back to the main view. Answers false when there is none around us. */
export function handBackToHost(): boolean {
  // The main view reads the pool as it takes over, so the last coins must be in it before.
  settleCoins();
  try {
    const host = findHost();
    if (!host?.ruvNav) return false;
    host.document.getElementById('empire3d-overlay')?.style.setProperty('display', 'none');
    host.ruvNav('study');
    return true;
  } catch {
    // The caller has another way out.
    return false;
  }
}

export function installStudyButton(): void {
  $('btn-study')?.addEventListener('click', () => {
    if (!handBackToHost()) void openPage(MAIN_VIEW_PATH);
  });
}
