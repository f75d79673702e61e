/*
 * Shows the feedback sheet and sends what was written in it. `openFeedback` builds the sheet from
 * the texts of its kind and puts back a draft that could not be sent. `submitFeedback` reads the
 * fields, has the record made, sends it and turns the outcome into a toast. A failed message goes
 * into `unsent`, which lives in memory only, so a draft is gone after a reload.
 */
import { html } from 'lit-html';
import { APP_SECRET, FEEDBACK_API } from '../../../platform/build-settings';
import { $ } from '../../../shared/element';
import { isRecord } from '../../../shared/stored';
import { showDispatch } from '../../ground/hud/toasts';
import { closeDialog, openDialog } from '../../ground/overlays/dialog';
import { state } from '../../ground/state/player-state';
import { view } from '../../ground/view';
import { BUG, makeFeedback, SUGGESTION } from './feedback-record';

const FOCUS_DELAY_MS = 100;

const OUTCOMES = {
  sent: ['✅ Thank you! We read every message.', '💬'],
  refused: ['❌ Send failed — try again.', '❌'],
  unreachable: ['❌ Network error — feedback not sent.', '❌'],
} as const;

/** What could not be sent, by type of sheet. */
const unsent = new Map<string, { category: string; message: string }>();

/** Opens the sheet for a report (`bug`) or an idea. Only one is open at a time. */
export function openFeedback(type: string): void {
  // The sheet and its fields are found by fixed ids. With two sheets open, a lookup would find the
  // fields of the first one.
  closeFeedback();
  // Every type but `bug` gets the wording of a suggestion, but the type is kept as given for the
  // draft and the record.
  const kind = type === 'bug' ? BUG : SUGGESTION;
  // Without a draft the category is undefined, so no option is marked and the browser shows the
  // first.
  const { category, message = '' } = unsent.get(type) ?? {};
  const sheet = openDialog(
    html`<div class="sheet feedback" role="dialog" aria-labelledby="feedback-title">
      <header role="none">
        <h1 id="feedback-title">${kind.title}</h1>
      </header>
      <label for="fb-message">${kind.hint}</label>
      <select id="fb-category" class="field" aria-label="Category">
        ${kind.categories.map(
          ([value, label]) =>
            html`<option value=${value} ?selected=${value === category}>${label}</option>`,
        )}
      </select>
      <textarea id="fb-message" class="field" placeholder="Type your message here…"
        .value=${message}></textarea>
      <div class="actions">
        <button class="tile" @click=${closeFeedback}>CANCEL</button>
        <button class="tile ${type === 'bug' ? 'brick' : 'leaf'}"
          @click=${() => submitFeedback(type)}>${kind.send}</button>
      </div>
    </div>`,
    { id: 'feedback-overlay', dismiss: closeFeedback },
  );
  // If the sheet is closed within the delay, the focus call meets an element outside the page and
  // does nothing.
  setTimeout(() => sheet.querySelector('textarea')?.focus(), FOCUS_DELAY_MS);
}

function closeFeedback(): void {
  const sheet = $('feedback-overlay');
  if (sheet) closeDialog(sheet);
}

export async function submitFeedback(type: string): Promise<void> {
  // Read before the sending starts, so the draft kept after a failure is exactly what was
  // submitted.
  const entered = {
    type,
    category: $<HTMLSelectElement>('fb-category')?.value || type,
    message: $<HTMLTextAreaElement>('fb-message')?.value ?? '',
  };
  const feedback = makeFeedback(entered, state, {
    version: view.WEB_VERSION,
    userKey: view.DB?.getKey(),
  });
  // Too short a message leaves the sheet open with its text, and nothing is sent or kept.
  if (!feedback) {
    showDispatch('Please type a message first!', '💬');
    return;
  }
  // By the time of the answer another sheet can be open.
  const sheet = $('feedback-overlay');
  // The last button in the row is the one that sends. Disabling it stops a second press from
  // sending the same message again during the wait.
  sheet?.querySelector('.actions :last-child')?.toggleAttribute('disabled', true);
  const outcome = await sendFeedback(feedback);
  // The sheet closes after a failure as well, so the text has to be kept here for the next opening
  // of the same type.
  if (outcome === 'sent') unsent.delete(type);
  else unsent.set(type, entered);
  // The player may have closed this sheet while waiting. Only the sheet that was submitted is
  // closed, never a newer one.
  if (sheet?.isConnected) closeDialog(sheet);
  const [text, icon] = OUTCOMES[outcome];
  showDispatch(text, icon);
}

/**
 * Turns the result into one of the three outcome names. An answer without `ok: true` is a refusal,
 * and so is a missing `ZQHttp`, which yields undefined. Only a call that throws counts as
 * unreachable, so the caller needs no `try` of its own.
 */
async function sendFeedback(feedback: object): Promise<keyof typeof OUTCOMES> {
  const headers = { 'Content-Type': 'application/json', 'X-App-Secret': APP_SECRET };
  try {
    const answer = await view.ZQHttp?.postJson(FEEDBACK_API, headers, feedback);
    return isRecord(answer) && answer.ok === true ? 'sent' : 'refused';
  } catch {
    return 'unreachable';
  }
}
