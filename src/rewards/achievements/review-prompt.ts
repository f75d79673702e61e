import { html } from 'lit-html';
import { STORE_APP_URL, STORE_WEB_URL } from '../../platform/build-settings';
import { openOutside } from '../../platform/outside-link';
import { openStoreApp } from '../../platform/store-app';
import { requestStoreReview } from '../../platform/store-review';
import { readStored, writeStored } from '../../shared/stored';
import { closeDialog, openDialog } from '../../shell/ground/overlays/dialog';
import { takeTurn } from '../../shell/ground/overlays/turns';
import { state } from '../../shell/ground/state/player-state';
import type { Achievement } from './achievement-table';

const ASKED_KEY = 'zq_review_asked';
const DONE = 'done';
const SNOOZE_MS = 7 * 24 * 60 * 60 * 1000;
/** The achievement's own message is gone by then. */
const DELAY_MS = 4200;

/** `asked` is what the device remembers: "done", or the time of the last "Maybe later". */
export function mayAskForReview(
  reward: number,
  dailyStreak: number,
  asked: string | null,
  now: number,
): boolean {
  if (reward < 3000 || dailyStreak < 3 || asked === DONE) return false;
  const snoozedAt = Number.parseInt(asked ?? '', 10);
  return Number.isNaN(snoozedAt) || now - snoozedAt >= SNOOZE_MS;
}

/** A big achievement of a regular player is a good moment to ask. */
export function maybeAskForReview({ reward }: Achievement): void {
  const mayAsk = () =>
    mayAskForReview(reward, state.dailyStreak, readStored(ASKED_KEY), Date.now());
  // While it waits, the player may answer the question of another achievement.
  if (mayAsk()) takeTurn('rating', () => mayAsk() && showReviewPrompt(), DELAY_MS);
}

export function showReviewPrompt(): void {
  // Several big achievements at once still make one question.
  if (document.getElementById('review-prompt')) return;
  const answer = (remembered: string) => {
    writeStored(ASKED_KEY, remembered);
    closeDialog(dialog);
  };
  const later = () => answer(String(Date.now()));
  const rate = () => {
    answer(DONE);
    openStoreListing();
  };
  const dialog = openDialog(
    html`<div class="dialog" data-unasked role="dialog" aria-labelledby="review-title">
      <span class="trophy">🏆</span>
      <h1 id="review-title">Your kingdom is thriving!</h1>
      <p>
        You're doing wonderfully. Would you help more young rulers discover Calcarion by leaving a
        quick review?
      </p>
      <button class="tile gold" @click=${rate}>⭐ RATE CALCARION</button>
      <button class="link" @click=${later}>Maybe later</button>
    </div>`,
    { id: 'review-prompt', leave: later },
  );
}

export function openStoreListing(): void {
  if (requestStoreReview() || openStoreApp(STORE_APP_URL)) return;
  openOutside(STORE_WEB_URL);
}
