/*
 * Lists the users page by page and sends the operator's corrections to their accounts. The current
 * page and search live in the shared run state: loading writes them, while paging and the reload
 * after a correction read them. Quick buttons send a correction at once, deletion asks first, and
 * the sheet reads its amounts from number fields. All corrections pass through one helper, which
 * reports the outcome.
 */
import { html } from 'lit-html';
import type { AdminAction, AdminRequests, AdminUserRow } from '../../../contract/admin-messages';
import { askPlayer } from '../../platform/dialogs';
import { $ } from '../../shared/element';
import { showDispatch } from '../../shell/ground/hud/toasts';
import { closeDialog, openDialog } from '../../shell/ground/overlays/dialog';
import { run } from '../../shell/ground/state/run-variables';
import { _adminFetch, type Done } from './admin-requests';
import { showAnswer } from './console-content';

const SHORT_KEY = 10;
const SHEET = 'admin-action-sheet';

/**
 * These need exactly six digits, because _adminBtnStyle appends two more for opacity: #34D399
 * becomes #34D39944 for the border.
 */
const GREEN = '#34D399';
const VIOLET = '#A78BFA';
const RED = '#F87171';

export function adminLoadUsers(page: number, search = ''): void {
  // Stored before the request goes out, so that paging works from the page asked for, even while
  // its answer is pending.
  run._adminPage = page;
  run._adminSearch = search;
  $('admin-page-label')?.replaceChildren(`Page ${page}`);
  // A missing list compares as false and shows the note, just as an empty one does.
  showAnswer({ action: 'list_users', page, search }, ({ users }) =>
    users?.length > 0
      ? html`<ul class="users">${users.map(userCard)}</ul>`
      : html`<p class="board-note">No users found.</p>`,
  );
}

export const adminSearch = (): void =>
  adminLoadUsers(1, $<HTMLInputElement>('admin-search-input')?.value.trim());

/** The server does not tell how many pages there are; one past the last is empty. */
export const adminChangePage = (step: number): void =>
  adminLoadUsers(Math.max(1, run._adminPage + step), run._adminSearch);

const userCard = (user: AdminUserRow) => html`
  <li>
    <div><b>${user.name}</b>
      <small>${user.email || shortKey(user.user_key)} · Grade ${user.grade}</small></div>
    <div class="counts"><span>✅ ${grouped(user.total_correct)}</span>
      <span>💰 ${grouped(user.money)}</span> <span>🔥 ${user.streak}d</span></div>
    <div class="actions">
      ${smallButton('+1k 💰', GREEN, () => adminQuickGold(user.user_key, 1000))}
      ${smallButton('+5k 💰', GREEN, () => adminQuickGold(user.user_key, 5000))}
      ${smallButton('⚙️ MORE', VIOLET, () => adminCustomAction(user.user_key))}
      ${smallButton('🗑️ DEL', RED, () => adminConfirmRemove(user.user_key, user.name))}
    </div>
  </li>`;

/**
 * Punctuation goes before the cut, so "user:ab-12cd34" becomes "userab12cd".
 */
const shortKey = (key: string) => key.replace(/[^a-z0-9]/gi, '').slice(0, SHORT_KEY);

/**
 * A missing number is shown as 0.
 */
const grouped = (value: number | undefined) => (value || 0).toLocaleString();

const smallButton = (label: string, color: string, action: () => void) => html`
  <button type="button" style=${_adminBtnStyle(color)} @click=${action}>${label}</button>`;

/** A small button tinted in one colour, given as six hex digits. */
export const _adminBtnStyle = (color: string): string =>
  `padding:5px 10px;border:1px solid ${color}44;border-radius:6px;background:${color}22;color:${color};font:400 0.625rem/1.2 var(--display)`;

/** Sends a correction, tells how it went and loads the same page again. */
function correct<Action extends AdminAction>(
  request: { action: Action } & AdminRequests[Action],
  success: (answer: Done<Action>) => string,
): void {
  // Page and search are read when the answer arrives, so the reload follows any paging done
  // meanwhile. After an error the list stays as it was.
  _adminFetch(
    request,
    answer => {
      showDispatch(success(answer), '🛡️');
      adminLoadUsers(run._adminPage, run._adminSearch);
    },
    error => showDispatch(`❌ ${error}`, '🛡️'),
  );
}

export function adminQuickGold(user_key: string, amount: number): void {
  correct(
    { action: 'give_gold', user_key, amount },
    answer => `💰 +${amount} gold → balance: ${answer.new_balance}`,
  );
}

export function adminConfirmRemove(user_key: string, name: string): void {
  // Nothing is sent unless the operator confirms.
  if (!askPlayer(`Permanently delete "${name}"?\nThis cannot be undone.`)) return;
  correct(
    { action: 'remove_user', user_key },
    answer => `🗑️ User deleted (${answer.deleted || 0} row)`,
  );
}

export function adminCustomAction(userKey: string): void {
  // An earlier sheet must go first, since the fields are found by id and two sheets would share
  // them.
  closeSheet();
  // The ids given here are the ones the adjusting functions read, so both have to change together.
  // The hint serves as placeholder and as accessible name.
  const row = (id: string, hint: string, buttons: [string, () => void][]) => html`
    <div class="join">
      <input id=${id} class="field" type="number" inputmode="numeric" placeholder=${hint}
        aria-label=${hint}>
      ${buttons.map(
        ([label, action]) =>
          html`<button type="button" class="tile" @click=${action}>${label}</button>`,
      )}
    </div>`;
  openDialog(
    html`<div class="sheet" role="dialog" aria-labelledby="admin-sheet-title">
      <h1 id="admin-sheet-title">⚙️ ADMIN ACTIONS</h1>
      <small>${userKey.slice(0, 16)}…</small>
      ${row('aas-gold', 'Gold amount', [
        ['+ GOLD', () => adminAdjustGold(userKey, 1)],
        ['− GOLD', () => adminAdjustGold(userKey, -1)],
      ])}
      ${row('aas-pts', 'Points (totalCorrect)', [
        ['+ PTS', () => adminAdjustPoints(userKey, 1)],
        ['− PTS', () => adminAdjustPoints(userKey, -1)],
      ])}
      ${row('aas-streak', 'Set streak days', [['SET 🔥', () => adminCustomStreak(userKey)]])}
      <button type="button" class="link" @click=${closeSheet}>✕ CANCEL</button>
    </div>`,
    { id: SHEET, dismiss: closeSheet },
  );
}

function closeSheet(): void {
  // May be called with no sheet open, as adminCustomAction does.
  const sheet = $(SHEET);
  if (sheet) closeDialog(sheet);
}

/** The whole number in a field of the sheet; an empty field is 0. */
const typedNumber = (id: string): number =>
  Number.parseInt($<HTMLInputElement>(id)?.value || '0', 10);

/**
 * The amount comes in without its sign: −1 and 50 give "−50".
 */
const signed = (sign: 1 | -1, amount: number) => `${sign > 0 ? '+' : '−'}${amount}`;

export function adminAdjustGold(user_key: string, sign: 1 | -1): void {
  // Read before the sheet closes, because the field belongs to it.
  const amount = typedNumber('aas-gold');
  // Written as a negation so that NaN is refused along with 0 and negative numbers. The direction
  // comes from the button alone: 50 with sign −1 sends −50.
  if (!(amount > 0)) return;
  closeSheet();
  correct(
    { action: 'give_gold', user_key, amount: sign * amount },
    answer => `💰 ${signed(sign, amount)} gold → balance: ${answer.new_balance}`,
  );
}

export function adminAdjustPoints(user_key: string, sign: 1 | -1): void {
  const amount = typedNumber('aas-pts');
  // An empty field reads as 0 and stops here, leaving the sheet open for another try.
  if (!(amount > 0)) return;
  closeSheet();
  correct(
    { action: 'give_points', user_key, amount: sign * amount },
    answer => `✅ ${signed(sign, amount)} pts → total: ${answer.new_total}`,
  );
}

export function adminCustomStreak(user_key: string): void {
  const streak = typedNumber('aas-streak');
  // Unlike the amounts, 0 is allowed, so an empty field resets the streak. The value replaces the
  // old streak instead of being added to it.
  if (!(streak >= 0)) return;
  closeSheet();
  correct({ action: 'set_streak', user_key, streak }, () => `🔥 Streak set to ${streak}`);
}
