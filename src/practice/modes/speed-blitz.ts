import { econGold } from '../../empire/catalogue/economy-tuning';
import { checkAchievements } from '../../rewards/achievements/achievements';
import { coinHtml, coinText } from '../../shell/ground/hud/coin-text';
import { centerParticles } from '../../shell/ground/hud/effects';
import { showDispatch } from '../../shell/ground/hud/toasts';
import { showScreen } from '../../shell/ground/screens/show-screen';
import { state } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import { saveState, withCurrentCoins } from '../../shell/ground/state/save';
import { view } from '../../shell/ground/view';
import { openGame, showBar, write, writeClock } from './open-game';
import { closeResult, showResult } from './result-card';
import type { RunningMode } from './running-modes';

const SECONDS = 60;

/** As many right answers as possible in a minute. */
export function startBlitz(): void {
  if (run.blitzActive) showScreen('game');
  if (run.blitzActive || run.decreeActive) return;
  openGame();
  run.blitzActive = true;
  run.blitzData = { score: 0, timerLeft: SECONDS, intervalId: setInterval(tick, 1000) };
  showBar('blitz-bar', true);
  _updateBlitzBar();
  view.SoundEngine?.fanfare();
  view.Haptic?.confirm();
  showDispatch('⚡ SPEED BLITZ! 60 seconds — answer as many as you can!', '⚡');
}

function tick(): void {
  run.blitzData.timerLeft -= 1;
  _updateBlitzBar();
  // The player may be in the 3D world by now.
  if (run.blitzData.timerLeft <= 0) withCurrentCoins(endBlitz);
}

export function _updateBlitzBar(): void {
  const { score, timerLeft } = run.blitzData;
  writeClock('blitz-timer', `${timerLeft}s`, timerLeft <= 10);
  write('blitz-score', score);
  write('blitz-high', state.blitzHighScore);
}

function leave(): void {
  run.blitzActive = false;
  clearInterval(run.blitzData.intervalId ?? undefined);
  showBar('blitz-bar', false);
}

export const speedBlitz: RunningMode = {
  isRunning: () => run.blitzActive,
  leave,
  onRight() {
    run.blitzData.score += 1;
    _updateBlitzBar();
    const { score } = run.blitzData;
    if (score % 10 === 0) showDispatch(`⚡ ${score} in blitz! BLAZING!`, '⚡');
    return false;
  },
};

export function endBlitz(): void {
  if (!run.blitzActive) return;
  leave();
  const { score } = run.blitzData;

  const isRecord = score > state.blitzHighScore;
  if (isRecord) state.blitzHighScore = score;
  const bonus = isRecord ? econGold(100) : 0;
  const reward = econGold(5 * score) + bonus;
  state.money += reward;
  saveState();

  showResult('blitz', {
    icon: isRecord ? '🏆' : score >= 20 ? '⚡' : '⚔️',
    title: isRecord ? '🏆 NEW RECORD!' : 'BLITZ COMPLETE!',
    score: `Score: ${score} correct in ${SECONDS}s`,
    high: `Personal Best: ${state.blitzHighScore}`,
    reward: `+${coinHtml(reward, 13)}${isRecord ? `  (+${coinText(bonus)} RECORD BONUS!)` : ''}`,
  });
  // After the result has opened, so that they wait for it.
  checkAchievements(run.gameStreak);
  if (isRecord) {
    view.LottieEngine?.victory();
    centerParticles('#FCD34D', 40);
    centerParticles('#F97316', 30);
    view.SoundEngine?.fanfare();
    view.Haptic?.victory();
  } else {
    centerParticles('#FCD34D', 20);
    view.SoundEngine?.streakMilestone(5);
  }
}

export const closeBlitzResult = (): void => closeResult('blitz');
