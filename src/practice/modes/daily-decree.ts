import { econGold } from '../../empire/catalogue/economy-tuning';
import { payOnce } from '../../shared/copies/coins-and-answers';
import { dayMark, dayText } from '../../shared/day-text';
import { coinHtml } from '../../shell/ground/hud/coin-text';
import { centerParticles } from '../../shell/ground/hud/effects';
import { showDispatch } from '../../shell/ground/hud/toasts';
import { showScreen } from '../../shell/ground/screens/show-screen';
import { state } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import { saveState, withCurrentCoins } from '../../shell/ground/state/save';
import { view } from '../../shell/ground/view';
import { closeEntry, isEntryClosed } from '../play/answer-blank';
import { nextProblem } from '../play/next-problem';
import { openGame, showBar, write, writeClock } from './open-game';
import { closeResult, showResult } from './result-card';
import type { RunningMode } from './running-modes';

const QUESTIONS = 10;
const SECONDS = 60;
/** Every answer within three seconds. */
const BEST_SCORE = 30;

/** By the share of the best score. */
const VERDICTS = [
  { from: 0.8, icon: '👑', title: 'CHALLENGE MASTERED' },
  { from: 0.5, icon: '⚔️', title: 'WELL DONE' },
  { from: 0, icon: '🛡️', title: 'CHALLENGE DONE' },
] as const;

/** Once a day: ten questions in a minute, and quick answers count more. */
export function startRoyalDecree(): void {
  if (state.lastDecreeDate === dayText(new Date())) {
    showDispatch('DAILY CHALLENGE ALREADY COMPLETE TODAY!', '⚡');
    return;
  }
  if (run.decreeActive) {
    showScreen('game');
    return;
  }
  openGame();
  run.decreeActive = true;
  run.decreeData = {
    count: 0,
    score: 0,
    timerLeft: SECONDS,
    intervalId: setInterval(tickDecree, 1000),
  };
  showBar('decree-bar', true);
  updateDecreeBar();
  showDispatch('⚡ DAILY CHALLENGE! 10 questions, 60 seconds!', '⚡');
}

export function tickDecree(): void {
  run.decreeData.timerLeft -= 1;
  updateDecreeBar();
  // The player may be in the 3D world by now.
  if (run.decreeData.timerLeft <= 0) withCurrentCoins(endDecree);
}

export function updateDecreeBar(): void {
  const { count, score, timerLeft } = run.decreeData;
  write('decree-q', `Q ${count}/${QUESTIONS}`);
  write('decree-score', `⭐ ${score}`);
  writeClock('decree-timer', `⏱ ${timerLeft}`, timerLeft <= 10);
}

/** Answers whether this was the last question; its verdict stays in view for `verdictMs`. */
function countQuestion(points: number, verdictMs: number): boolean {
  const decree = run.decreeData;
  decree.count += 1;
  decree.score += points;
  updateDecreeBar();
  if (decree.count < QUESTIONS) return false;
  closeEntry();
  // By then the player may have left this decree and begun another.
  setTimeout(() => run.decreeData === decree && withCurrentCoins(endDecree), verdictMs);
  return true;
}

const speedPoints = (elapsedMs: number) => (elapsedMs < 3000 ? 3 : elapsedMs < 5000 ? 2 : 1);

function leave(): void {
  run.decreeActive = false;
  clearInterval(run.decreeData.intervalId ?? undefined);
  showBar('decree-bar', false);
}

export const dailyDecree: RunningMode = {
  isRunning: () => run.decreeActive,
  leave,
  onRight: elapsedMs => countQuestion(speedPoints(elapsedMs), 600),
  onWrong: () => countQuestion(0, 1200),
};

export function endDecree(): void {
  if (!run.decreeActive) return;
  leave();
  const { count, score } = run.decreeData;

  state.lastDecreeDate = dayText(new Date());
  const share = Math.min(score / BEST_SCORE, 1);
  const reward = econGold(Math.round(50 + share * 450));
  payOnce(state, `${dayMark(new Date())} decree`, reward);
  saveState();

  const { icon, title } = VERDICTS.find(({ from }) => share >= from) ?? VERDICTS[2];
  showResult('decree', {
    icon,
    title: state.name ? `${title}, ${state.name.toUpperCase()}!` : `${title}!`,
    score: `${count}/${QUESTIONS} answered  ·  ${score} pts`,
    reward: `+${coinHtml(reward, 13)} AWARDED`,
  });
  centerParticles('#FCD34D', 30);
  if (share >= 0.8) {
    centerParticles('#A855F7', 20);
    view.SoundEngine?.fanfare();
  } else {
    view.SoundEngine?.streakMilestone(5);
  }
  // The phone's back button can take the result away; the game then goes on beneath it.
  if (isEntryClosed()) nextProblem();
}

export const closeDecreeResult = (): void => closeResult('decree');
