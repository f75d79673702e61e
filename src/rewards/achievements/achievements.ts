import { $ } from '../../shared/element';
import { updateHUD } from '../../shell/ground/hud/hud';
import { takeTurn } from '../../shell/ground/overlays/turns';
import { state, tableMastery } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import { saveState } from '../../shell/ground/state/save';
import { view } from '../../shell/ground/view';
import type { Achievement } from './achievement-table';
import { maybeAskForReview } from './review-prompt';
import { unlockAchievements } from './unlock';

/** Call it after anything that can move one of the counters. Without a streak the current run of right answers counts. */
export function checkAchievements(streak?: number): void {
  const unlocked = unlockAchievements(state, tableMastery, streak || run.gameStreak);
  if (unlocked.length === 0) return;
  saveState();
  updateHUD();
  for (const achievement of unlocked) {
    takeTurn('achievement', () => showAchievementToast(achievement));
    maybeAskForReview(achievement);
  }
}

export function showAchievementToast({ icon, name, reward }: Achievement): void {
  const write = (id: string, text: string) => {
    const part = $(id);
    if (part) part.textContent = text;
  };
  write('ach-toast-icon', icon);
  write('ach-toast-name', name);
  write('ach-toast-reward', `+$${reward} Gold`);
  // The mentor's card lies in the same place.
  view.Mentor?.dismiss();
  const toast = $('achievement-toast');
  toast?.classList.add('show');
  setTimeout(() => toast?.classList.remove('show'), 3500);
  view.SoundEngine?.sfx('achievement');
}
