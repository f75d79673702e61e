import { $ } from '../../shared/element';
import { showDispatch } from '../../shell/ground/hud/toasts';
import { state } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import { saveState } from '../../shell/ground/state/save';
import { checkAchievements } from '../achievements/achievements';
import { _offerHintAd } from '../offers/rewarded-offers';
import { problemOnScreen, tellAnswer } from '../offers/tell-answer';

/** Spends a scroll on the answer; without one, a video can pay for it. */
export function useHint(): void {
  const problem = problemOnScreen();
  if (state.hintScrolls > 0) {
    if (!problem) return;
    state.hintScrolls -= 1;
    state.hintsUsed += 1;
    saveState();
    checkAchievements(run.gameStreak);
    const button = $('hint-btn');
    if (button) button.textContent = `📜 ${state.hintScrolls}`;
    tellAnswer(problem);
  } else if (problem) {
    _offerHintAd();
  } else {
    showDispatch('NO HINT SCROLLS! Buy from Shop.', '📜');
  }
}
