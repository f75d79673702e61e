/*
 * Opens and closes the operator's console and switches it between the user list and the totals.
 * Opening always goes to the users tab, and each switch records the tab in the shared run state
 * and requests its content anew. Requests and the key form are left to showAnswer.
 */
import { html } from 'lit-html';
import { unsafeHTML } from 'lit-html/directives/unsafe-html.js';
import { ADMIN_EMAIL } from '../../platform/build-settings';
import { $ } from '../../shared/element';
import { _esc } from '../../shared/escape';
import { holdFocus, releaseFocus } from '../../shell/ground/overlays/focus';
import { state } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import { showAnswer } from './console-content';
import { adminLoadUsers } from './user-list';

/** Whether the game shows the way to the console. The server decides on every request by itself. */
export const isAdmin = (): boolean =>
  ADMIN_EMAIL !== '' && state.googleEmail?.toLowerCase() === ADMIN_EMAIL.toLowerCase();

export function showAdminPanel(): void {
  const overlay = $('admin-overlay');
  if (!overlay || !isAdmin()) return;
  $('admin-identity')?.replaceChildren(ADMIN_EMAIL);
  overlay.hidden = false;
  // Comes before the focus is held, so that a key form drawn for want of a key is already in the
  // page.
  adminSwitchTab('users');
  holdFocus(overlay, hideAdminPanel);
}

export function hideAdminPanel(): void {
  const overlay = $('admin-overlay');
  if (!overlay) return;
  overlay.hidden = true;
  releaseFocus(overlay);
}

export function adminSwitchTab(tab: typeof run._adminTab): void {
  run._adminTab = tab;
  for (const name of ['users', 'stats']) {
    const button = $(`admin-tab-${name}`);
    button?.classList.toggle('active', name === tab);
    button?.setAttribute('aria-current', String(name === tab));
  }
  // Searching and paging apply to the user list alone.
  for (const id of ['admin-search-bar', 'admin-pagination']) {
    const bar = $(id);
    if (bar) bar.hidden = tab !== 'users';
  }
  // Returning to the users starts again at page 1 with no search.
  if (tab === 'users') adminLoadUsers(1);
  else adminLoadStats();
}

export function adminLoadStats(): void {
  // The cards are strings of markup, which lit-html would otherwise show as text. That is why
  // _adminStatCard escapes what it inserts.
  showAnswer(
    { action: 'stats' },
    answer => html`<div class="figures">
      ${unsafeHTML(_adminStatCard('👥 TOTAL USERS', answer.total_users))}
      ${unsafeHTML(_adminStatCard('✅ TOTAL CORRECT', answer.total_correct))}
      ${unsafeHTML(_adminStatCard('💰 TOTAL GOLD', answer.total_gold))}
    </div>`,
  );
}

export const _adminStatCard = (label: string, value: number | undefined): string =>
  `<div>${_esc(label)} <b>${_esc((value || 0).toLocaleString())}</b></div>`;
