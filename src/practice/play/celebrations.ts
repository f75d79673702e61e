import { bonusPercent, earnsBonus, getDailyTheme } from '../../rewards/daily-theme/theme-of-day';
import { afterPaint } from '../../shared/after-paint';
import { $ } from '../../shared/element';
import { avatarAnimate } from '../../shell/ground/hud/avatar';
import { _shouldPraise, getCompliment, showCompliment } from '../../shell/ground/hud/compliments';
import {
  centerParticles,
  flashScreen,
  screenShake,
  spawnGoldFly,
} from '../../shell/ground/hud/effects';
import { showGainToast } from '../../shell/ground/hud/toasts';
import { takeTurn } from '../../shell/ground/overlays/turns';
import { state } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import { view } from '../../shell/ground/view';
import type { ProblemRecord } from '../problems/problem-record';
import { announce } from './announce';
import { showVerdict } from './answer-blank';
import { isBelowLevel } from './answer-reward';
import { letSageStand, showMood } from './customer';
import { renderMasteryDots } from './problem-row';

export function cheer(): void {
  view.SoundEngine?.correct();
  view.Haptic?.correct();
  avatarAnimate('celebrate');
}

/** Not every answer earns a word of its own, and praise for the last one must not stand beside a miss. */
export function hushMentor(): void {
  view.Mentor?.dismiss();
  view.Voice?._stopAll();
}

/** The mentor's voice and card take the same subject. The record does not count this answer yet. */
export function speakUp(streak: number): void {
  const subject = subjectOf(streak);
  if (state.recentAnswers.at(-1) === false) hushMentor();
  // Not after the paint: it would cut off the clip of a building or project that this answer finishes.
  view.Voice?.play(subject);
  afterPaint(() => {
    view.Mentor?.show(subject);
    if (subject === 'streak10') view.Social?.maybePromptRating('streak10');
  });
}

function subjectOf(streak: number) {
  if (streak >= 10) return 'streak10';
  if (streak >= 5) return 'streak5';
  if (streak >= 3) return 'streak3';
  if (state.totalCorrect > 0 && state.totalCorrect % 25 === 0) return 'motivation';
  return Math.random() < 0.15 ? 'compliment' : 'correct';
}

export function showRightAnswer({ ans, key }: ProblemRecord, isMastered: boolean): void {
  showVerdict(String(ans), 'correct');
  announce(`Right! ${ans}.`);
  afterPaint(() => {
    renderMasteryDots(key);
    showMood('happy', 600);
    burst(isMastered);
  });
}

function burst(isMastered: boolean): void {
  centerParticles('#FCD34D', 18);
  if (run.gameStreak % 10 === 0) view.LottieEngine?.victory();
  else view.LottieEngine?.coin();
  if (!isMastered) return;
  centerParticles('#A855F7', 25);
  view.LottieEngine?.levelup();
  flashScreen();
}

/** Runs of 3, 5, 10, 15 … right answers. */
export function celebrateStreak(streak: number): void {
  if (streak !== 3 && streak % 5 !== 0) return;
  view.SoundEngine?.streakMilestone(streak);
  if (streak >= 10) view.Haptic?.victory();
  else view.Haptic?.medium();
  afterPaint(() => {
    if (streak >= 10) screenShake();
    centerParticles(streak >= 10 ? '#A855F7' : '#10B981', streak >= 10 ? 30 : 15);
  });
}

export function praise(streak: number, isMastered: boolean): void {
  if (_shouldPraise(streak)) afterPaint(() => showCompliment(getCompliment(streak, isMastered)));
}

/** Names what was earned, and now and then why it was more. */
export function showGain(gain: number): void {
  spawnGoldFly(gain);
  view.EmpireIso?.setMood(run.gameStreak >= 15 ? 2 : run.gameStreak >= 5 ? 1 : 0);
  const theme = getDailyTheme();
  const remindsOfTheme =
    earnsBonus(theme, state.currentMode) && state.totalCorrect % 10 === 0 && !isBelowLevel(state);
  if (remindsOfTheme) {
    const bonus = bonusPercent(theme);
    showGainToast(`${theme.emoji} ${theme.name}  +$${gain} (${bonus}% BONUS!)`, theme.emoji);
    return;
  }
  const combo = run.gameStreak >= 3 ? `  🔥×${run.gameStreak}` : '';
  showGainToast(`+$${gain}${combo}`, '💰');
}

/** Every eighth answer and every mastered fact bring the sage to the counter. */
export function offerAdvice(isMastered: boolean): void {
  if (run.advisorShown || !(isMastered || state.totalCorrect % 8 === 0)) return;
  run.advisorShown = true;
  afterPaint(() => takeTurn('sageVisit', showAdvisor));
}

export function showAdvisor(): void {
  const mentor = view.Mentor?.getSelected().id ?? 'archimedes';
  $('advisor-face')?.setAttribute('src', `img/mentors/mentor_${mentor}.png`);
  letSageStand(true);
}
