/*
 * Offers a video in return for a lost streak or for the answer to the current problem. Both paths
 * leave a mark in run before the card opens, and the reward follows from onAccept when the video
 * calls back. Waiting times hold back the streak offer, a flag the hint offer.
 */
import { html } from 'lit-html';
import { logEvent } from '../../online/reports/telemetry';
import { isWithin } from '../../shared/within';
import { _updateStreakVisual, updateHUD } from '../../shell/ground/hud/hud';
import { showDispatch } from '../../shell/ground/hud/toasts';
import { state } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import { saveState } from '../../shell/ground/state/save';
import { view } from '../../shell/ground/view';
import { _showRewardedOfferModal } from './offer-card';
import { problemOnScreen, tellAnswer } from './tell-answer';

const AFTER_OFFER_MS = 4 * 60 * 1000;
const AFTER_DECLINE_MS = 10 * 60 * 1000;

/**
 * Both waits must be over. An offer at 10:00 that is declined at 10:01 blocks the next one until
 * 10:11, not 10:04.
 */
export const mayOfferStreakSave = (now: number, offeredAt: number, declinedAt: number): boolean =>
  !isWithin(AFTER_OFFER_MS, offeredAt, now) && !isWithin(AFTER_DECLINE_MS, declinedAt, now);

/** Offers to bring back a run of right answers that a mistake just ended. */
export function _offerStreakSave(brokenStreak: number): void {
  const now = Date.now();
  if (!mayOfferStreakSave(now, run._lastStreakSaveOfferAt, run._streakSaveDeclinedAt)) return;
  // Set before the card opens, so an accepted offer starts the four-minute wait too.
  run._lastStreakSaveOfferAt = now;
  _showRewardedOfferModal({
    icon: '🔥',
    title: `SAVE YOUR ${brokenStreak} STREAK?`,
    body: html`Watch a short ad and your <b>${brokenStreak}-answer streak</b> is restored. Your
      combo multiplier stays intact.`,
    ctaText: 'Save My Streak',
    declineText: 'Let it go',
    onAccept: () => restoreRun(brokenStreak),
    // Also runs when the card times out or no video service exists. It reads the clock again
    // because the card may have stood open for seconds.
    onDecline: () => {
      run._streakSaveDeclinedAt = Date.now();
    },
  });
}

function restoreRun(streak: number): void {
  run.gameStreak = streak;
  _updateStreakVisual(streak);
  updateHUD();
  showDispatch(`🔥 STREAK RESTORED! ${streak} 🔥`, '🔥');
  view.Haptic?.victory();
  view.SoundEngine?.streakMilestone(streak);
  logEvent('rewarded_ad_streak_save', { streak });
}

/** One offer for each problem, whether the player takes it or not. */
export function _offerHintAd(): void {
  if (run._hintAdOfferShown) {
    showDispatch('Already used this round. Try the next one!', '📜');
    return;
  }
  // Set on opening, so a refusal uses up the offer as well.
  run._hintAdOfferShown = true;
  _showRewardedOfferModal({
    icon: '💡',
    title: 'NEED A HINT?',
    body: "Watch a short ad and we'll reveal the answer to this problem.",
    ctaText: 'Show Me',
    declineText: "I'll try myself",
    onAccept: revealAnswer,
  });
}

function revealAnswer(): void {
  // Looked up when the video ends, so it tells the answer to the problem on screen then.
  const problem = problemOnScreen();
  if (!problem) return;
  state.hintsUsed += 1;
  saveState();
  tellAnswer(problem);
  logEvent('rewarded_ad_hint', { topic: problem.topic });
}
