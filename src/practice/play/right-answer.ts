import { _advanceConstruction } from '../../empire/economy/construction';
import { creditPlayer } from '../../empire/economy/storage-caps';
import { logEvent } from '../../online/reports/telemetry';
import { checkAchievements } from '../../rewards/achievements/achievements';
import { tickDailyGoal } from '../../rewards/daily-goal/daily-goal';
import { _checkStreakRecovery } from '../../rewards/daily-login/streak-recovery';
import { getGoldMultiplier } from '../../rewards/gold-multiplier';
import { countWeeklyAnswer } from '../../rewards/weekly';
import { afterPaint } from '../../shared/after-paint';
import { countAnswer } from '../../shared/copies/coins-and-answers';
import { state } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import { saveState } from '../../shell/ground/state/save';
import { checkPhasePromotion } from '../curriculum/phase-strip';
import { countRightAnswer } from '../modes/running-modes';
import type { ProblemRecord } from '../problems/problem-record';
import { SRS } from '../scheduler/review-boxes';
import { MASTERED, raiseMastery } from '../skill/fact-mastery';
import { rememberAnswer } from '../skill/recent-answers';
import { recordTopicResult } from '../skill/topic-results';
import { closeEntry } from './answer-blank';
import { answerGain } from './answer-reward';
import {
  celebrateStreak,
  cheer,
  offerAdvice,
  praise,
  showGain,
  showRightAnswer,
  speakUp,
} from './celebrations';
import { nextProblem } from './next-problem';
import { advanceProject } from './project';

const FAST_MS = 3000;
const NEXT_AFTER_MS = 750;

/** Pays for a right answer and keeps what it tells about the player. `elapsed` is its time in ms. */
export function handleCorrect(elapsed: number): void {
  const problem = run.currentProb;
  closeEntry();
  run.gameStreak += 1;
  run._topicWrongStreak[problem.topic] = 0;
  cheer();
  _checkStreakRecovery(true);
  speakUp(run.gameStreak);
  countProgress(elapsed);
  const gain = payAnswer();
  _advanceConstruction(1);
  reportAnswer(problem.topic, elapsed);
  tickDailyGoal();
  recordTopicResult(problem.topic, true);
  const isMastered = learnFact(problem);
  advanceProject();

  celebrateStreak(run.gameStreak);
  showRightAnswer(problem, isMastered);
  praise(run.gameStreak, isMastered);
  afterPaint(() => showGain(gain));
  offerAdvice(isMastered);
  // The last answer of a decree belongs to the decree alone.
  if (countRightAnswer(elapsed)) {
    saveState();
    return;
  }

  checkPhasePromotion();
  checkAchievements();
  saveState();
  setTimeout(() => {
    // By then the player may have turned to another problem, which stays.
    if (run.currentProb === problem) nextProblem();
  }, NEXT_AFTER_MS);
}

function reportAnswer(topic: string, elapsed: number): void {
  const streak = run.gameStreak;
  afterPaint(() => logEvent('problem_solved', { topic, correct: true, time_ms: elapsed, streak }));
}

function countProgress(elapsed: number): void {
  countWeeklyAnswer();
  state.bestStreak = Math.max(state.bestStreak, run.gameStreak);
  if (elapsed < FAST_MS) state.fastAnswers += 1;
  rememberAnswer(true);
  countAnswer(state);
  state.worldProgress[state.currentWorld] = (state.worldProgress[state.currentWorld] ?? 0) + 1;
}

/** Answers the coins earned, of which a full purse keeps fewer. */
function payAnswer(): number {
  const gain = answerGain(state, run.gameStreak, getGoldMultiplier(), Math.random);
  creditPlayer({ gold: gain, kp: run.gameStreak % 5 === 0 ? 2 : 1 });
  return gain;
}

/** Answers whether the fact stands at the level of mastery now. */
function learnFact({ key }: ProblemRecord): boolean {
  if (!key) return false;
  const level = raiseMastery(key);
  SRS.review(key, true);
  return level === MASTERED;
}
