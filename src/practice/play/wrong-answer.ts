import { logEvent } from '../../online/reports/telemetry';
import { _checkStreakRecovery } from '../../rewards/daily-login/streak-recovery';
import { _offerStreakSave } from '../../rewards/offers/rewarded-offers';
import { getUpgradeLevel } from '../../rewards/shop/upgrades';
import { $ } from '../../shared/element';
import { avatarAnimate } from '../../shell/ground/hud/avatar';
import { formatCoins } from '../../shell/ground/hud/coin-text';
import { showEncouragement } from '../../shell/ground/hud/compliments';
import { screenShake } from '../../shell/ground/hud/effects';
import { _updateStreakVisual, updateHUD } from '../../shell/ground/hud/hud';
import { showToastNow } from '../../shell/ground/hud/toasts';
import { takeTurn } from '../../shell/ground/overlays/turns';
import { state } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import { saveState } from '../../shell/ground/state/save';
import { view } from '../../shell/ground/view';
import { pickWisdom, showWisdom } from '../lessons/wisdom-screen';
import { countWrongAnswer } from '../modes/running-modes';
import type { ProblemRecord } from '../problems/problem-record';
import { SRS } from '../scheduler/review-boxes';
import { rememberAnswer } from '../skill/recent-answers';
import { recordTopicResult } from '../skill/topic-results';
import { announce } from './announce';
import { isEntryClosed, refreshAnswer, showVerdict } from './answer-blank';
import { hushMentor, showAdvisor } from './celebrations';
import { showMood } from './customer';

const PENALTY = 5;
const TRY_AGAIN_AFTER_MS = 1200;

/** A broken run of this length is worth an offer to save it. */
const STREAK_TO_SAVE = 5;

/** Charges for a wrong answer, shows the right one and leaves the problem for another try. */
export function handleWrong(elapsed: number): void {
  const problem = run.currentProb;
  const streak = run.gameStreak;
  // Typed digits are judged once: what is typed from now on is a new answer.
  run.currentInput = '';
  sympathize();
  run._projectPerfect = false;
  _checkStreakRecovery(false);
  rememberAnswer(false);
  recordTopicResult(problem.topic, false);
  SRS.review(problem.key, false);
  logEvent('problem_solved', { topic: problem.topic, correct: false, time_ms: elapsed, streak });
  state.money = Math.max(0, state.money - PENALTY);
  breakStreak(problem);
  showMiss(problem);
  const isOver = countWrongAnswer();
  saveState();
  if (isOver) return;

  showEncouragement();
  offerHelp(problem.topic);
  setTimeout(() => {
    if (run.currentProb === problem && !run.currentInput && !isEntryClosed()) refreshAnswer('?');
    updateHUD();
  }, TRY_AGAIN_AFTER_MS);
}

function sympathize(): void {
  hushMentor();
  view.SoundEngine?.wrong();
  view.Haptic?.wrong();
  view.Voice?.play('wrong');
  view.Mentor?.show('wrong');
  avatarAnimate('shake');
}

/** The tome keeps a streak alive. */
function breakStreak({ ans }: ProblemRecord): void {
  if (getUpgradeLevel('tome') >= 1 && run.gameStreak > 0) {
    showToastNow('answer', `TOME SAVED YOUR STREAK! -${formatCoins(PENALTY)} A+ COINS`, '📕');
    return;
  }
  const broken = run.gameStreak;
  run.gameStreak = 0;
  showToastNow('answer', `-$${PENALTY} · Answer: ${ans}`, '❌');
  if (broken >= STREAK_TO_SAVE) takeTurn('streakOffer', () => _offerStreakSave(broken));
}

function showMiss({ ans }: ProblemRecord): void {
  showVerdict(String(ans), 'wrong');
  announce(`Not yet. The answer is ${ans}.`);
  showMood('sad', 500);
  shakeCard();
  _updateStreakVisual(0);
  view.EmpireIso?.setMood(-1);
  setTimeout(() => view.EmpireIso?.setMood(0), 2000);
  screenShake();
}

function shakeCard(): void {
  const card = $('problem-card');
  if (!card) return;
  // Reading the layout in between restarts a shake that is under way.
  if (card.classList.contains('wrong-shake')) {
    card.classList.remove('wrong-shake');
    void card.offsetWidth;
  }
  card.classList.add('wrong-shake');
  setTimeout(() => card.classList.remove('wrong-shake'), 500);
}

/** Once for each problem: the sage steps up, and speaks unasked after three misses in a row on the topic. */
function offerHelp(topic: string): void {
  const misses = (run._topicWrongStreak[topic] ?? 0) + 1;
  run._topicWrongStreak[topic] = misses;
  if (run.advisorShown) return;
  run.advisorShown = true;
  if (misses >= 2) previewWisdom(topic);
  if (misses >= 3) takeTurn('advice', () => showWisdom(topic), 1600);
  else takeTurn('advice', showAdvisor, 800);
}

function previewWisdom(topic: string): void {
  const { tag, body } = pickWisdom(topic);
  const line = $('advisor-sub');
  if (line) line.textContent = `${tag}: ${body.slice(0, 60)}…`;
}
