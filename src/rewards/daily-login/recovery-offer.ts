import { html } from 'lit-html';
import { switchMode } from '../../practice/play/mode-tabs';
import { $ } from '../../shared/element';
import { showDispatch } from '../../shell/ground/hud/toasts';
import { closeDialog, openDialog } from '../../shell/ground/overlays/dialog';
import { showScreen } from '../../shell/ground/screens/show-screen';
import { state } from '../../shell/ground/state/player-state';
import { redrawDailyBonus } from './streak-overlays';
import { armRecovery, endNeedlessRecovery } from './streak-recovery';

const OFFER = 'streak-recovery-modal';

/** Another device may have told of the days that seemed missed. */
export const isStreakBroken = (): boolean => state.dailyStreak <= 1;

/** Whatever speaks of the streak tells the days that are known by now. */
export function showStreakAnew(): void {
  redrawDailyBonus();
  endNeedlessRecovery();
  const dialog = $(OFFER);
  if (dialog && !isStreakBroken()) closeDialog(dialog);
}

/** Offers to win back a broken daily streak. Stays until the player decides. */
export function _showStreakRecoveryOffer(lostStreak: number): void {
  const restore = () => {
    closeDialog(dialog);
    _startStreakRecovery(lostStreak);
  };
  const letGo = () => {
    closeDialog(dialog);
    showDispatch('👑 WELCOME BACK! COMEBACK COINS ADDED!', '👑');
  };
  const dialog = openDialog(
    html`<div class="dialog" data-unasked role="alertdialog" aria-labelledby="recovery-title">
      <span class="trophy">💔</span>
      <h1 id="recovery-title">STREAK BROKEN!</h1>
      <p class="lost-streak">${lostStreak} DAY STREAK</p>
      <p>You missed yesterday. Answer 5 questions correctly right now to restore your streak!</p>
      <button class="tile gold" @click=${restore}>⚡ RESTORE STREAK — 5 QUESTIONS</button>
      <button class="link" @click=${letGo}>❌ Let it reset (streak = 1)</button>
    </div>`,
    { id: OFFER },
  );
}

/** Takes the player straight into practice, where the next answers count. */
export function _startStreakRecovery(lostStreak: number): void {
  armRecovery(lostStreak);
  switchMode(state.currentMode || 'multiply');
  // Changing the screen drops all messages, so ours comes after it.
  showScreen('game');
  showDispatch(`Answer 5 correctly to restore your ${lostStreak}-day streak!`, '⚡');
}
