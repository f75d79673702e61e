/*
 * Runs the quiz card of a building: it asks one problem, takes one answer, pays for it and closes
 * itself a moment later. `openMath` picks the topic from the building's title and keeps the
 * problem in `current`, which `_answerMath` reads when an option is clicked. `drawOptions` serves
 * both stages, since the look of the buttons follows from whether `picked` is set. `closing` holds
 * the timer that ends the card after the verdict.
 */
import { html, nothing } from 'lit-html';
import { $ } from '../../../shared/element';
import type { City, Pickable } from '../city';
import { earn } from '../economy/purse';
import { YIELD_ICONS, type YieldType } from '../economy/yields';
import { closeOverlay, draw, openOverlay, setText } from '../page/overlays';
import { PROBLEM_GEN, type StudyProblem } from './problems';
import { studyReward, topicOf } from './topics';

const VERDICT_MS = 1800;
/** Up to this many letters a question is a sum, and is set large. */
const SHORT_QUESTION = 16;

interface Study {
  building: Pickable;
  problem: StudyProblem;
  picked?: string;
}

export function makeStudyCard(
  city: City,
  onReward: (building: Pickable, amount: number, type: YieldType) => void,
) {
  let current: Study | undefined;
  let closing: number | undefined;

  function drawOptions({ problem, picked }: Study): void {
    const verdictOf = (option: string) => {
      if (picked === undefined) return '';
      // The right option is marked even if another was picked, so a miss shows both. Options are
      // texts and the answer may be a number, hence the conversion.
      if (option === String(problem.answer)) return 'correct';
      return option === picked ? 'wrong' : '';
    };
    const button = (option: string) =>
      html`<button class="math-opt tile ivory ${verdictOf(option)}" ?disabled=${picked !== undefined} @click=${() => _answerMath(option)}>${option}</button>`;
    draw('math-options', problem.options.map(button));
  }

  function openMath(building: Pickable): void {
    // A card answered just before may still have its timer running, which would close this new one
    // early.
    clearTimeout(closing);
    const { icon, title } = building.meta;
    const topic = topicOf(title);
    const problem = PROBLEM_GEN[topic.generator](Math.random);
    current = { building, problem };
    setText('math-bldg-icon', icon);
    setText('math-bldg-title', title);
    setText('math-topic-label', topic.label.toUpperCase());
    setText('math-question', problem.question);
    $('math-question')?.classList.toggle('long', problem.question.length > SHORT_QUESTION);
    drawOptions(current);
    draw('math-result', nothing);
    openOverlay('math-overlay');
  }

  function _answerMath(option: string): void {
    // Only the first answer counts. Without this a second click could earn the reward again.
    if (!current || current.picked !== undefined) return;
    current.picked = option;
    const { building, problem } = current;
    const isRight = option === String(problem.answer);
    const { type, amount } = studyReward(building.meta, isRight);
    earn(city, type, amount);

    const gain = `+${amount} ${YIELD_ICONS[type]}`;
    drawOptions(current);
    draw(
      'math-result',
      isRight
        ? html`<span class="math-result-win">✓ Correct!</span>  <span class="math-yield-pop">${gain}</span>`
        : html`<span class="math-result-loss">Answer: ${problem.answer}  ·  </span><span class="math-yield-pop">${gain} for trying</span>`,
    );
    onReward(building, amount, type);
    closing = window.setTimeout(closeMath, VERDICT_MS);
  }

  function closeMath(): void {
    clearTimeout(closing);
    // With no current study, a click that still reaches an option does nothing.
    current = undefined;
    closeOverlay('math-overlay');
  }

  return { openMath, closeMath };
}
