import { isEntryClosed } from '../../practice/play/answer-blank';
import type { ProblemRecord } from '../../practice/problems/problem-record';
import { updateHUD } from '../../shell/ground/hud/hud';
import { showDispatch } from '../../shell/ground/hud/toasts';
import { state } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import { saveState } from '../../shell/ground/state/save';
import { checkAchievements } from '../achievements/achievements';
import { _offerHintAd } from '../offers/rewarded-offers';
import { problemOnScreen, tellAnswer } from '../offers/tell-answer';

/** The problem on which the last scroll was spent. */
let revealed: ProblemRecord | undefined;

/** Spends a scroll on the answer; without one, a video can pay for it. */
export function useHint(): void {
  const problem = problemOnScreen();
  // An answered problem has nothing left to reveal, and in a drill the button only counts the turns.
  if (isEntryClosed() || run.drillActive) return;
  if (problem && problem === revealed) {
    tellAnswer(problem);
  } else if (state.hintScrolls > 0) {
    if (!problem) return;
    revealed = problem;
    state.hintScrolls -= 1;
    state.hintsUsed += 1;
    saveState();
    checkAchievements(run.gameStreak);
    updateHUD();
    tellAnswer(problem);
  } else if (problem) {
    _offerHintAd();
  } else {
    showDispatch('NO HINT SCROLLS! Buy from Shop.', '📜');
  }
}
