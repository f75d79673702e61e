/*
 * Runs the placement quiz: it draws one question at a time, takes digits from the pad or the
 * keyboard, scores the answers and ends with a suggested grade. Pad and keyboard both lead to
 * `handleQuizKey`, which edits the input in `quizState` or submits it. A submitted answer sets
 * `verdict`, moves the index on and starts a timer that draws the next question or the result.
 * Drawing reads this shared state afresh, so the state has to be changed before the draw that
 * should show it.
 */
import { html, nothing, render, type TemplateResult } from 'lit-html';
import { focusNothingClicked } from '../../../shared/click-focus';
import { $ } from '../../../shared/element';
import { onPress } from '../../../shared/on-press';
import { getActiveScreen, showScreen } from '../../ground/screens/show-screen';
import { selectGrade } from './grade-screen';
import { QUIZ_QUESTIONS, suggestedGrade } from './quiz-questions';

const MOST_DIGITS = 5;
const NEXT_QUESTION_DELAY_MS = 900;
const RESULT_DELAY_MS = 1000;

const PAD = ['1', '2', '3', '4', '5', '6', '7', '8', '9', 'del', '0', 'enter'] as const;
const PAD_SIGNS: Record<string, string> = { del: '⌫', enter: '✓' };
const PAD_NAMES: Record<string, string> = { del: 'Delete', enter: 'Check' };
const PAD_COLORS: Record<string, string> = { del: '', enter: 'leaf' };

/** One run of the quiz. Nothing of it is saved. */
export const quizState = { idx: 0, score: 0, input: '', active: false };

/** What the last answer was worth; it stands until the next question is drawn. */
let verdict: { right: boolean; answer: number } | null = null;
/**
 * The one waiting draw. Starting a run and submitting an answer both clear it first, so two draws
 * are never pending together.
 */
let nextDraw: ReturnType<typeof setTimeout> | undefined;

export function startPlacementQuiz(): void {
  // A run started again during a pause would otherwise be hit by the old timer, which could even
  // show a result in the middle of the new run.
  clearTimeout(nextDraw);
  Object.assign(quizState, { idx: 0, score: 0, input: '', active: true });
  showScreen('quiz');
  renderQuizQuestion();
}

/**
 * The verdict goes before the draw, which would otherwise show the old feedback under the new
 * question. The input is left alone, because digits typed during the pause belong to the question
 * drawn now.
 */
export function renderQuizQuestion(): void {
  verdict = null;
  draw(quizState.idx);
}

export function handleQuizKey(key: string): void {
  if (!quizState.active) return;
  if (key === 'enter') {
    // The second half of a double tap would answer a question that nobody has seen.
    if (!verdict || quizState.input) submitQuizAnswer();
    return;
  }
  // Deleting from an empty input leaves it empty, and a sixth digit is dropped.
  if (key === 'del') quizState.input = quizState.input.slice(0, -1);
  else if (quizState.input.length < MOST_DIGITS) quizState.input += key;
  // While a verdict stands, the index already points to the next question, so the one on view is a
  // step back. After the first answer the index is 1, and a digit typed in the pause redraws
  // question 0 with that digit in its field.
  draw(verdict ? quizState.idx - 1 : quizState.idx);
}

const KEYBOARD: Record<string, string> = { Enter: 'enter', Backspace: 'del' };

/** On a desktop the quiz takes the keyboard as well as its own keys. */
export function bindQuizKeys(): void {
  focusNothingClicked($('quiz-overlay'));
  document.addEventListener('keydown', event => {
    // The listener sits on the whole document and stays there, so it has to step aside on other
    // screens and after the quiz has ended.
    if (getActiveScreen() !== 'quiz' || !quizState.active) return;
    const key = /^\d$/.test(event.key) ? event.key : KEYBOARD[event.key];
    // Enter on a focused button presses that button while nothing is typed. Once there are digits,
    // Enter checks the answer instead, and `preventDefault` keeps the button from being pressed
    // too. A key held down counts once.
    const pressesButton = event.key === 'Enter' && event.target instanceof HTMLButtonElement;
    if (!key || event.repeat || (pressesButton && !quizState.input)) return;
    event.preventDefault();
    handleQuizKey(key);
  });
}

export function submitQuizAnswer(): void {
  const question = QUIZ_QUESTIONS[quizState.idx];
  // After the last question the index is 11, which has no row. Digits and Enter typed while the
  // result is awaited therefore score nothing and leave the timer running.
  if (!question) return;
  // An empty input parses to NaN, which equals no answer and so counts as a miss. Leading zeros do
  // no harm: `007` is 7.
  const right = Number.parseInt(quizState.input, 10) === question.answer;
  if (right) quizState.score++;
  verdict = { right, answer: question.answer };
  quizState.input = '';
  // Drawn before the index moves on, so that the verdict appears with the question it belongs to.
  draw(quizState.idx);

  quizState.idx++;
  const isLast = quizState.idx === QUIZ_QUESTIONS.length;
  // An answer typed and entered during the pause is scored before its question was drawn. The
  // earlier timer must go, or it would wipe the new verdict too soon.
  clearTimeout(nextDraw);
  nextDraw = isLast
    ? setTimeout(showQuizResult, RESULT_DELAY_MS)
    : setTimeout(renderQuizQuestion, NEXT_QUESTION_DELAY_MS);
}

export const getQuizSuggestedGrade = (): string => suggestedGrade(quizState.score);

/**
 * Keys are shut off first, so none can draw a question over the result. The emblem follows the
 * rounded percentage: 8 of 11 is 73% and gets the star, 5 is 45% and gets the swords, 4 is 36% and
 * gets the seedling.
 */
export function showQuizResult(): void {
  quizState.active = false;
  const grade = getQuizSuggestedGrade();
  const percent = Math.round((quizState.score / QUIZ_QUESTIONS.length) * 100);
  const accept = () => {
    selectGrade(grade);
    showScreen('grade');
  };
  drawQuiz(html`
    <div class="quiz-result">
      <span class="emblem">${percent >= 70 ? '🌟' : percent >= 40 ? '⚔️' : '🌱'}</span>
      <h2>QUIZ COMPLETE!</h2>
      <p>Score: ${quizState.score}/${QUIZ_QUESTIONS.length}</p>
      <small>RECOMMENDED GRADE</small>
      <b class="quiz-grade">${grade}</b>
      <button class="tile gold big" id="quiz-accept-btn" @click=${accept}>USE GRADE ${grade}</button>
      <button class="link" id="quiz-manual-btn" @click=${() => showScreen('grade')}>
        CHOOSE MY OWN GRADE
      </button>
    </div>`);
  // With the focus here, Enter accepts the grade: the quiz is no longer active, so the key
  // listener leaves that key to the button.
  $('quiz-accept-btn')?.focus();
}

/**
 * Takes the index as an argument because the question on view is not always the current one.
 * `signs` counts the characters of the line and reserves at least two for the answer: `3 + 4 = `
 * is 8, so it gives 10 until a third digit makes it 11.
 */
function draw(index: number): void {
  const question = QUIZ_QUESTIONS[index];
  if (!question) return;
  const percent = Math.round((index / QUIZ_QUESTIONS.length) * 100);
  const signs = `${question.text} = `.length + Math.max(2, quizState.input.length);
  drawQuiz(html`
    <div class="quiz-progress">
      <span class="bar quiz-bar"><i class="quiz-bar-fill" style="width:${percent}%"></i></span>
      <small>Question ${index + 1} of ${QUIZ_QUESTIONS.length}</small>
    </div>
    <div class="quiz-card">
      <p class="quiz-question" style="--signs:${signs}" role="status">${question.text} = ${answerField()}</p>
      ${feedbackLine()}
    </div>
    <div id="quiz-pad">${PAD.map(padKey)}</div>`);
}

/**
 * Typed digits win over the verdict, and the verdict's answer wins over the question mark. The
 * right or wrong mark goes as soon as a digit is typed, while the feedback line below keeps its
 * text. `nothing` removes the `data-typed` attribute altogether.
 */
function answerField() {
  const mark = verdict && !quizState.input ? (verdict.right ? 'correct' : 'wrong') : '';
  const text = quizState.input || (verdict ? String(verdict.answer) : '?');
  return html`<span id="quiz-ans-display" class="prob-answer ${mark}"
    data-typed=${quizState.input ? '' : nothing}>${text}</span>`;
}

function feedbackLine() {
  const mark = verdict ? (verdict.right ? 'quiz-correct' : 'quiz-wrong') : '';
  const text = verdict ? (verdict.right ? '✓ Correct!' : `✗ Answer: ${verdict.answer}`) : '';
  return html`<p id="quiz-feedback" class="quiz-feedback ${mark}" role="status">${text}</p>`;
}

/**
 * `??` falls back only where the table has no entry, so the empty colour of `del` stays empty
 * while digits become ivory.
 */
function padKey(key: string) {
  const press = onPress(() => handleQuizKey(key));
  return html`<button class="tile ${PAD_COLORS[key] ?? 'ivory'}" aria-label=${PAD_NAMES[key] ?? key}
    @pointerdown=${press} @click=${press}>${PAD_SIGNS[key] ?? key}</button>`;
}

/**
 * Without the overlay nothing is drawn, but the score, index and timers go on as usual.
 */
function drawQuiz(content: TemplateResult): void {
  const place = $('quiz-overlay');
  if (place) render(content, place);
}
