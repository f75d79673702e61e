/*
 * Lets a parent link a child's player code and look at that child's progress. The code goes from
 * the form through submitParentLink into state.parentLinkedCode, which is saved;
 * openParentDashboard reads it back from there and asks the server. The answer, or the lack of
 * one, decides which of four panels fills the dialog. Both dialogs are found by their element ids,
 * which is how they are closed again.
 */
import { html } from 'lit-html';
import type { ParentView, ParentViewAnswer } from '../../../contract/sync-messages';
import { APP_SECRET_VAL } from '../../platform/build-settings';
import { nounFor } from '../../shared/counted';
import { $ } from '../../shared/element';
import { tooManyText } from '../../shared/too-many';
import { cleanCode } from '../../shared/typed-code';
import { showDispatch } from '../../shell/ground/hud/toasts';
import { closeDialog, openDialog } from '../../shell/ground/overlays/dialog';
import { state } from '../../shell/ground/state/player-state';
import { saveState } from '../../shell/ground/state/save';
import { view } from '../../shell/ground/view';
import { awaitContent } from '../boards/await-content';
import { readSync } from '../boards/read-sync';

/**
 * Compared after cleanCode has run, so it is the cleaned text that needs four characters, not the
 * typed one.
 */
const SHORTEST_CODE = 4;
const FOCUS_DELAY_MS = 100;
const OPEN_DELAY_MS = 600;

const LINK_FORM = 'parent-link-overlay';
const DASHBOARD = 'parent-dashboard-overlay';

/** Asks a parent for the code of the child whose progress they want to see. */
export function openParentLink(): void {
  // Closes a form that is still open, since a second one would put the same ids on the page twice.
  close(LINK_FORM);
  const submit = (event: Event) => {
    // Without this the browser would submit the form itself and load the page anew.
    event.preventDefault();
    submitParentLink();
  };
  // LINK has no type and so submits the form, as the Enter key does. CANCEL needs type="button",
  // or it would submit too.
  openDialog(
    html`<form class="dialog" novalidate aria-labelledby="parent-link-title" @submit=${submit}>
      <h1 id="parent-link-title">🧑‍🍼 LINK YOUR CHILD</h1>
      <p>Ask your child for their Player Code (found in Settings → Your Player Code). Enter it
        below to track their math progress.</p>
      <input id="parent-code-input" class="field" maxlength="20" aria-label="Player Code"
        placeholder="Player Code (e.g. SKY8234)" autocomplete="off" autocapitalize="characters"
        spellcheck="false" enterkeyhint="go">
      <div class="pair">
        <button type="button" class="tile" @click=${() => close(LINK_FORM)}>CANCEL</button>
        <button class="tile gold">🔗 LINK</button>
      </div>
    </form>`,
    { id: LINK_FORM, dismiss: () => close(LINK_FORM) },
  ).classList.add('code-form');
  // Some phones open their keyboard only for a field that has been on the page for a moment.
  setTimeout(() => $('parent-code-input')?.focus(), FOCUS_DELAY_MS);
}

/** Keeps the typed code, whoever it belongs to; the parent's view finds out. */
export function submitParentLink(): void {
  // A field that is gone counts as an empty code, which the length check then refuses.
  const code = cleanCode($<HTMLInputElement>('parent-code-input')?.value ?? '');
  if (code.length < SHORTEST_CODE) {
    showDispatch('ENTER A VALID PLAYER CODE', '❌');
    return;
  }
  // There is room for one child: a new code replaces the one linked before.
  state.parentLinkedCode = code;
  saveState();
  close(LINK_FORM);
  showDispatch('🔗 LINKED! Opening progress…', '🧑‍🍼');
  view.renderSettings?.();
  // The dashboard reads the code when the timer fires, not now. Unlinking within these 600 ms
  // therefore ends in the "link a child first" message.
  setTimeout(openParentDashboard, OPEN_DELAY_MS);
}

/**
 * Null is what makes openParentDashboard stop at its first check. A dashboard already open is left
 * as it is.
 */
export function unlinkParent(): void {
  state.parentLinkedCode = null;
  saveState();
  view.renderSettings?.();
  showDispatch('🔓 UNLINKED', '🧑‍🍼');
}

export async function openParentDashboard(): Promise<void> {
  // Read once, so that the heading, the request and the failure panel name the same code even if
  // the link changes during the wait.
  const code = state.parentLinkedCode;
  if (!code) {
    showDispatch('LINK A CHILD FIRST', '❌');
    return;
  }
  close(DASHBOARD);
  openDialog(
    html`<div class="parent-view" role="dialog" aria-labelledby="parent-view-title">
      <header class="head" role="none">
        <h1 id="parent-view-title">🧑‍🍼 PARENT VIEW</h1>
        <button type="button" class="round" aria-label="Close" @click=${() => close(DASHBOARD)}>×</button>
      </header>
      <p>PLAYER CODE: <b>${code}</b></p>
      <div id="parent-view-body" role="status"></div>
    </div>`,
    { id: DASHBOARD, dismiss: () => close(DASHBOARD) },
  );
  // The body can be looked up only after openDialog has put the dialog on the page.
  const body = $('parent-view-body');
  if (!body) return;
  const fill = awaitContent(body, html`<p class="board-note">⏳ Loading progress…</p>`);
  const query = { action: 'parent_view', code, secret: APP_SECRET_VAL };
  try {
    const answer = await readSync<ParentViewAnswer>(query);
    // Only "too_many" gets a panel of its own. Any other refusal, an empty answer, or a yes
    // without a player is shown as an unknown code.
    if (answer?.ok && answer.player) fill(progress(answer.player));
    else if (answer?.ok === false && answer.error === 'too_many') fill(tooMany(answer.retry_after));
    else fill(unknownCode());
  } catch {
    fill(outOfReach(code));
  }
}

/**
 * Does nothing if no such dialog is open, so the functions above may call it without checking
 * first.
 */
function close(id: string): void {
  const layer = $(id);
  if (layer) closeDialog(layer);
}

/**
 * Any field may be missing from the answer, so each has a fallback: 0 for the counts, "?" for the
 * grade and "Peasant" for the rank.
 */
const progress = (child: Partial<ParentView>) => html`
  <div class="figures">
    <div><b>${child.totalCorrect || 0}</b> ${nounFor(child.totalCorrect ?? 0, 'PROBLEM', 'PROBLEMS')} SOLVED</div>
    <div><b>${child.dailyStreak || 0}🔥</b> DAILY STREAK</div>
    <div><b>${child.bestStreak || 0}</b> BEST STREAK</div>
    <div><b>Grade ${child.grade || '?'}</b> CURRENT GRADE</div>
  </div>
  <section class="child-rank"><small>CURRENT RANK</small><b>${child.rank || 'Peasant'}</b></section>
  <small>This is a read-only view. Your child plays from their own device — they keep their own
    progress, you just get to celebrate their wins.</small>`;

const tooMany = (retryAfter?: number) =>
  html`<section class="panel"><p>${tooManyText(retryAfter)}</p></section>`;

const unknownCode = () => html`
  <section class="panel">
    <h2>Player code not found.</h2>
    <p>Double-check the code with your child. It's in their Settings → YOUR PLAYER CODE.</p>
  </section>`;

/**
 * lit-html puts the code in as text, so markup typed into the field is displayed and not
 * interpreted.
 */
const outOfReach = (code: string) => html`
  <section class="panel">
    <h2>📡 Coming online soon</h2>
    <p>Parent view is rolling out across our servers this week. Your linked code
      <b>${code}</b> is saved — open this view again in a day or two to see live progress.</p>
  </section>`;
