/*
 * Runs a round of grocery problems that pay gold. Opening the market clears the run's streak and
 * earnings and poses a problem; a numeric answer is judged, paid or not, and a timer then brings
 * the next problem. The round lives in the variables below and in the counters on run, and
 * drawMarket reads them all, so a change shows only once it is called. Closing stops the timer and
 * reports what was earned.
 */
import { html } from 'lit-html';
import { keyed } from 'lit-html/directives/keyed.js';
import { $ } from '../../../shared/element';
import { coinText } from '../../../shell/ground/hud/coin-text';
import { showDispatch } from '../../../shell/ground/hud/toasts';
import { state } from '../../../shell/ground/state/player-state';
import { run } from '../../../shell/ground/state/run-variables';
import { saveState } from '../../../shell/ground/state/save';
import { view } from '../../../shell/ground/view';
import { showBalances } from '../balances';
import { closeInterior, type Place, showInterior } from './interior';
import { _genMarketProblem, type MarketProblem } from './market-problems';

const FOCUS_DELAY_MS = 200;
const NEXT_AFTER_RIGHT_MS = 1200;
const NEXT_AFTER_WRONG_MS = 2200;

interface Feedback {
  text: string;
  tone: 'good' | 'bad';
}

let place: Place | undefined;
let problem: MarketProblem;
/** A problem is judged once; its solution stands on the screen afterwards. */
let isJudged = false;
let feedback: Feedback | null = null;
let nextTimer: ReturnType<typeof setTimeout> | undefined;

export function _openMarketInterior(at?: Place): void {
  place = at;
  run._marketStreak = 0;
  run._marketEarned = 0;
  poseProblem();
}

export function _showNextMarketProblem(): void {
  // The missing area means that the market is no longer on the page; posing a problem then would
  // draw the interior again.
  if ($('market-problem-area')) poseProblem();
}

function poseProblem(): void {
  problem = _genMarketProblem();
  run._currentMarketAnswer = problem.answer;
  isJudged = false;
  feedback = null;
  drawMarket();
  setTimeout(() => $('market-answer-input')?.focus(), FOCUS_DELAY_MS);
}

/** Judges the typed answer. */
export function _checkMarketAnswer(): void {
  const field = $<HTMLInputElement>('market-answer-input');
  // After judging, the form stays on screen until the timer fires, so a second Enter would
  // otherwise be paid again.
  if (!field || isJudged) return;
  // Reads a leading number and ignores what follows: "12 apples" counts as 12, while "$12" or an
  // empty field gives NaN. That only asks for a number and leaves the streak and the problem as
  // they are.
  const typed = Number.parseFloat(field.value);
  if (Number.isNaN(typed)) {
    feedback = { text: 'Type a number!', tone: 'bad' };
    drawMarket();
    return;
  }
  isJudged = true;
  const isRight = Math.abs(typed - run._currentMarketAnswer) < 0.01;
  if (isRight) payForAnswer();
  else loseStreak();
  drawMarket();
  nextTimer = setTimeout(
    _showNextMarketProblem,
    isRight ? NEXT_AFTER_RIGHT_MS : NEXT_AFTER_WRONG_MS,
  );
}

/** What is earned at the market always fits the purse. */
function payForAnswer(): void {
  // The streak grows before the reward is worked out, so the first right answer pays 15, the
  // second 20 and the third 25.
  run._marketStreak += 1;
  const reward = 10 + 5 * run._marketStreak;
  run._marketEarned += reward;
  state.money += reward;
  saveState();
  showBalances();
  view.SoundEngine?.sfx('coin');
  feedback = { text: `✓ Correct! +${reward} gold`, tone: 'good' };
}

function loseStreak(): void {
  run._marketStreak = 0;
  view.Haptic?.light();
  feedback = {
    text: `Not quite! The answer is ${problem.sign}${run._currentMarketAnswer}`,
    tone: 'bad',
  };
}

export function _closeMarket(): void {
  // Without this, a pending timer could pose a problem in a market opened again soon afterwards.
  clearTimeout(nextTimer);
  closeInterior();
  if (run._marketEarned > 0) {
    showDispatch(`🏪 Market trip: +${coinText(run._marketEarned)} earned!`, '🏪');
  }
}

/**
 * The card is keyed by the problem object: redrawing for feedback keeps the input and its typed
 * text, while a new problem gets a fresh, empty field.
 */
function drawMarket(): void {
  showInterior({
    title: '🏪 Market',
    place,
    leave: _closeMarket,
    note: html`<span class="chip" id="market-earned">+${run._marketEarned} gold</span>`,
    content: html`
      <p>Solve grocery problems to earn gold!</p>
      <div id="market-problem-area">
        ${keyed(problem, problemCard())}
        <p id="market-feedback" class=${feedback?.tone ?? ''} role="status">${feedback?.text}</p>
        <p class="chip">Streak: ${run._marketStreak} 🔥</p>
      </div>`,
  });
}

/**
 * The capturing group keeps the numbers in the split result, at the odd positions: "Buy 3 for $2"
 * gives "Buy ", "3", " for ", "$2" and "", so 3 and $2 turn bold.
 */
const problemCard = () => html`
  <form class="stand" @submit=${submit}>
    <p>${problem.story.split(/(\$?\d+)/).map((part, i) => (i % 2 ? html`<b>${part}</b>` : part))}</p>
    <div>
      ${problem.sign && html`<span aria-hidden="true">${problem.sign}</span>`}
      <input id="market-answer-input" class="field" inputmode="numeric" autocomplete="off"
        placeholder="?" aria-label="Your answer">
      <button class="tile leaf" aria-label="Check">✓</button>
    </div>
  </form>`;

/** The Enter key and the button both arrive here. */
function submit(event: Event): void {
  event.preventDefault();
  _checkMarketAnswer();
}
