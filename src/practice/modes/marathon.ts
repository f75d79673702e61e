/*
 * Runs a game that lasts until the third miss. Score and lives are kept in `run.marathonData`, and
 * `run.marathonActive` guards counting and ending, which do nothing outside a run. Answers arrive
 * through onRight and onWrong of `marathon`, and both return false, so the answer goes on along
 * its usual road. The last miss calls endMarathon, which pays, saves and shows the result, while
 * `leave` alone ends the run without pay.
 */
import { checkAchievements } from '../../rewards/achievements/achievements';
import { centerParticles } from '../../shell/ground/hud/effects';
import { showDispatch, showToastNow } from '../../shell/ground/hud/toasts';
import { showScreen } from '../../shell/ground/screens/show-screen';
import { state } from '../../shell/ground/state/player-state';
import { isTimedModeRunning, run } from '../../shell/ground/state/run-variables';
import { saveState } from '../../shell/ground/state/save';
import { view } from '../../shell/ground/view';
import { closeEntry } from '../play/answer-blank';
import { openGame, showBar, write } from './open-game';
import { returnToMap } from './return-to-map';
import type { RunningMode } from './running-modes';

const LIVES = 3;

/** As far as three lives carry, without a clock. */
export function startMarathon(): void {
  // A marathon that still runs is brought back to the screen with its score and lives untouched.
  if (run.marathonActive) showScreen('game');
  if (run.marathonActive || run.blitzActive || run.decreeActive || run.bossActive) return;
  openGame();
  run.marathonActive = true;
  run.marathonData = { score: 0, lives: LIVES, maxLives: LIVES };
  showBar('marathon-bar', true);
  _updateMarathonBar();
  showDispatch('🏃 MARATHON! 3 lives — go as far as you can!', '🏃');
}

export function _updateMarathonBar(): void {
  const { score, lives, maxLives } = run.marathonData;
  // `repeat` throws on a negative count; the run ends when the lives reach 0, so they do not fall
  // below it.
  write('marathon-lives', '❤️'.repeat(lives) + '🖤'.repeat(maxLives - lives));
  write('marathon-score', score);
  write('marathon-high-display', `🏆 ${state.marathonBest}`);
}

export function _marathonCorrect(): void {
  if (!run.marathonActive) return;
  run.marathonData.score += 1;
  _updateMarathonBar();
  const { score } = run.marathonData;
  if (score % 25 === 0) showDispatch(`🏃 ${score} in Marathon! LEGENDARY!`, '🏃');
}

export function _marathonWrong(): void {
  if (!run.marathonActive) return;
  run.marathonData.lives -= 1;
  _updateMarathonBar();
  if (run.marathonData.lives <= 0) endMarathon();
}

function leave(): void {
  run.marathonActive = false;
  showBar('marathon-bar', false);
}

export const marathon: RunningMode = {
  isRunning: () => run.marathonActive,
  leave,
  onRight() {
    _marathonCorrect();
    return false;
  },
  onWrong() {
    _marathonWrong();
    return false;
  },
};

export function endMarathon(): void {
  if (!run.marathonActive) return;
  // Clears the flag first, so a second call stops at the guard and cannot pay twice. The score
  // remains readable.
  leave();

  const { score } = run.marathonData;
  const isRecord = score > state.marathonBest;
  if (isRecord) state.marathonBest = score;
  // A first run with 40 right answers pays 8 × 40 + 300 = 620. A score of 0 is no record, even
  // against a best of 0.
  const reward = 8 * score + (isRecord ? 300 : 0);
  state.money += reward;
  saveState();

  centerParticles('#A855F7', 30);
  if (isRecord) {
    centerParticles('#FCD34D', 40);
    view.SoundEngine?.fanfare();
  } else {
    view.SoundEngine?.streakMilestone(3);
  }
  const result = `🏃 MARATHON: ${score} correct!${isRecord ? ' 🏆 NEW RECORD!' : ''} +$${reward}`;
  const showResult = () => showToastNow('result', result, '🏃');
  showResult();
  checkAchievements(run.gameStreak);
  // A clock that still runs keeps the player at play.
  if (isTimedModeRunning()) return;
  closeEntry();
  returnToMap(2000, showResult);
}
