import { html, render } from 'lit-html';
import { $ } from '../../shared/element';
import { dropAnswerToast } from '../../shell/ground/hud/toasts';
import type { ProblemRecord } from '../problems/problem-record';
import { spokenProblem } from '../problems/spoken-problem';
import { getMastery, MASTERED } from '../skill/fact-mastery';
import { announce } from './announce';
import { fitProblem } from './fit-row';

/** Parts that need a line of their own. */
const TALL_PARTS = '.word-prob-story, .prob-q, .prob-line, .prob-caption';

/** Shows a problem with an empty answer blank and the number pad. */
export function renderProblemRow(problem: ProblemRecord): void {
  const row = $('problem-row');
  if (!row) return;
  dropAnswerToast();
  row.innerHTML = `${problem.display} <span id="answer-blank" class="prob-answer">?</span>`;
  const isTall = row.querySelector(TALL_PARTS) !== null;
  row.classList.toggle('column', isTall);
  // Praise must not cover the answer.
  $('compliment')?.classList.toggle('over-building', isTall);
  $('rounding-note')?.toggleAttribute('hidden', !problem.isRounded);
  answerBy('pad');
  showPointKey(problem.topic === 'decimal');
  const words = spokenProblem(problem.display);
  row.setAttribute('aria-label', words);
  announce(words);
  // The screen may open only after this; by the next frame it has its size.
  requestAnimationFrame(fitProblem);
}

function answerBy(means: 'pad' | 'choice'): void {
  $('pad')?.toggleAttribute('hidden', means !== 'pad');
  $('graphing-choices')?.toggleAttribute('hidden', means !== 'choice');
  $('screen-game')?.classList.toggle('by-choice', means === 'choice');
  $('compliment')?.classList.toggle('over-choices', means === 'choice');
}

function showPointKey(isShown: boolean): void {
  const pad = $('pad');
  pad?.classList.toggle('with-point', isShown);
  pad?.querySelector('[data-key="point"]')?.toggleAttribute('hidden', !isShown);
}

/** How well the player knows a fact. */
export function renderMasteryDots(key: string): void {
  const dots = $('mastery-dots');
  if (!dots) return;
  const level = getMastery(key);
  const look = (dot: number) => (level >= MASTERED ? ' mastered' : dot < level ? ' filled' : '');
  dots.setAttribute('aria-label', `Mastery ${Math.min(level, MASTERED)} of ${MASTERED}`);
  render(
    Array.from({ length: MASTERED }, (_, dot) => html`<i class="mastery-dot${look(dot)}"></i>`),
    dots,
  );
}

/** Answers to choose from, in place of the pad. */
export function showChoices(choices: readonly (number | string)[]): void {
  const list = $('graphing-choices');
  if (!list) return;
  const buttons = choices.map(choice => {
    const button = document.createElement('button');
    button.type = 'button';
    button.className = 'tile';
    button.textContent = String(choice);
    return button;
  });
  list.replaceChildren(...buttons);
  answerBy('choice');
}
