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

/** Opens the sheet for a report (`bug`) or an idea. Only one is open at a time. */
export function openFeedback(type: string): void {
  closeFeedback();
  const kind = type === 'bug' ? BUG : SUGGESTION;
  const sheet = openDialog(
    html`<div class="sheet feedback" role="dialog" aria-labelledby="feedback-title">
      <header role="none">
        <h1 id="feedback-title">${kind.title}</h1>
      </header>
      <label for="fb-message">${kind.hint}</label>
      <select id="fb-category" class="field" aria-label="Category">
        ${kind.categories.map(([value, label]) => html`<option value=${value}>${label}</option>`)}
      </select>
      <textarea id="fb-message" class="field" placeholder="Type your message here…"></textarea>
      <div class="actions">
        <button class="tile" @click=${closeFeedback}>CANCEL</button>
        <button class="tile ${type === 'bug' ? 'brick' : 'leaf'}"
          @click=${() => submitFeedback(type)}>${kind.send}</button>
      </div>
    </div>`,
    { id: 'feedback-overlay', dismiss: closeFeedback },
  );
  setTimeout(() => sheet.querySelector('textarea')?.focus(), FOCUS_DELAY_MS);
}

function closeFeedback(): void {
  const sheet = $('feedback-overlay');
  if (sheet) closeDialog(sheet);
}

export async function submitFeedback(type: string): Promise<void> {
  const entered = {
    type,
    category: $<HTMLSelectElement>('fb-category')?.value || type,
    message: $<HTMLTextAreaElement>('fb-message')?.value ?? '',
  };
  const feedback = makeFeedback(entered, state, {
    version: view.WEB_VERSION,
    userKey: view.DB?.getKey(),
  });
  if (!feedback) {
    showDispatch('Please type a message first!', '💬');
    return;
  }
  const outcome = await sendFeedback(feedback);
  closeFeedback();
  showDispatch(...outcome);
}

async function sendFeedback(feedback: object): Promise<[text: string, icon: string]> {
  const headers = { 'Content-Type': 'application/json', 'X-App-Secret': APP_SECRET };
  try {
    const answer = await view.ZQHttp?.postJson(FEEDBACK_API, headers, feedback);
    return isRecord(answer) && answer.ok === true
      ? ['✅ Thank you! We read every message.', '💬']
      : ['❌ Send failed — try again.', '❌'];
  } catch {
    return ['❌ Network error — feedback not sent.', '❌'];
  }
}
