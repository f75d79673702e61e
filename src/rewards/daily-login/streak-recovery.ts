import { $ } from '../../shared/element';
import { centerParticles } from '../../shell/ground/hud/effects';
import { showDispatch } from '../../shell/ground/hud/toasts';
import { state } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import { saveState } from '../../shell/ground/state/save';
import { view } from '../../shell/ground/view';

const RIGHT_NEEDED = 5;
const WRONG_ALLOWED = 3;

/** A banner over every screen counts the right answers until the challenge ends. */
export function armRecovery(lostStreak: number): void {
  run._streakRecoveryActive = true;
  run._streakRecoveryData = { needed: RIGHT_NEEDED, correct: 0, wrong: 0, lostStreak };
  $('recovery-hud')?.remove();
  const banner = document.createElement('div');
  banner.id = 'recovery-hud';
  banner.setAttribute('role', 'status');
  const title = document.createElement('b');
  title.textContent = '⚡ STREAK RECOVERY';
  const count = document.createElement('span');
  count.id = 'recovery-count';
  banner.append(title, count);
  document.body.append(banner);
  drawCount();
}

const drawCount = (): void => {
  const count = $('recovery-count');
  if (count) count.textContent = `Correct: ${run._streakRecoveryData.correct}/${RIGHT_NEEDED}`;
};

/** Counts one judged answer, of whatever mode, into a running challenge. */
export function _checkStreakRecovery(right: boolean): void {
  if (!run._streakRecoveryActive) return;
  const challenge = run._streakRecoveryData;
  if (right) {
    challenge.correct += 1;
    drawCount();
    if (challenge.correct >= RIGHT_NEEDED) restoreStreak(challenge.lostStreak);
    return;
  }
  challenge.wrong += 1;
  if (challenge.wrong < WRONG_ALLOWED) return;
  disarm();
  showDispatch('💔 Recovery failed. Streak starts at 1.', '💔');
}

/** Another device may have told of the days that are being won back. */
export function endNeedlessRecovery(): void {
  const { lostStreak } = run._streakRecoveryData;
  if (run._streakRecoveryActive && state.dailyStreak >= lostStreak) restoreStreak(lostStreak);
}

function restoreStreak(lostStreak: number): void {
  disarm();
  // Another device may have told of more days meanwhile.
  state.dailyStreak = Math.max(state.dailyStreak, lostStreak);
  saveState();
  view.SoundEngine?.fanfare();
  centerParticles('#F97316', 60);
  showDispatch(`🔥 STREAK RESTORED! Back to ${state.dailyStreak} days!`, '🔥');
}

function disarm(): void {
  run._streakRecoveryActive = false;
  $('recovery-hud')?.remove();
}
