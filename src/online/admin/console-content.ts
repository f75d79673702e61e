/*
 * Runs a console request and draws its outcome in the content area. A missing key leads to the key
 * form instead of a request. Submitting the form stores the key and repeats the same request with
 * the same drawing function, so the operator lands where they were heading.
 */
import { html, nothing, render } from 'lit-html';
import type { AdminAction, AdminRequests } from '../../../contract/admin-messages';
import { $ } from '../../shared/element';
import { awaitContent } from '../boards/await-content';
import { _adminFetch, type Done, hasAdminKey, takeAdminKey } from './admin-requests';

/** Fills the console with what the server answers. Without a key, or with a wrong one, it asks for that first. */
export function showAnswer<Action extends AdminAction>(
  request: { action: Action } & AdminRequests[Action],
  draw: (answer: Done<Action>) => unknown,
): void {
  const content = $('admin-content');
  if (!content) return;
  const goOn = (key: string) => {
    takeAdminKey(key);
    showAnswer(request, draw);
  };
  if (!hasAdminKey()) {
    render(keyForm(goOn), content);
    return;
  }
  const fill = awaitContent(content, html`<p class="board-note">Loading…</p>`);
  // The form returns only for errors whose text begins with "forbidden"; others show the message
  // alone.
  _adminFetch(
    request,
    answer => fill(draw(answer)),
    error =>
      fill(html`
        <p class="failure" role="alert">${error}</p>
        ${error.startsWith('forbidden') ? keyForm(goOn) : nothing}`),
  );
}

function keyForm(goOn: (key: string) => void) {
  const submit = (event: Event) => {
    // Without this the browser would submit the form itself and load a page, losing the key held
    // in memory.
    event.preventDefault();
    const key = $<HTMLInputElement>('admin-key-input')?.value.trim();
    // A blank entry does nothing, and the form stays.
    if (key) goOn(key);
  };
  return html`<form class="panel admin-key" @submit=${submit}>
    <label for="admin-key-input">Admin key</label>
    <div class="join">
      <input id="admin-key-input" class="field" type="password" autocomplete="off" data-first>
      <button class="tile gold">OPEN</button>
    </div>
    <small>It is forgotten when you leave the game.</small>
  </form>`;
}
