import { html, render } from 'lit-html';
import { $ } from '../../shared/element';
import { readRecord, writeStored } from '../../shared/stored';
import { unbroken } from '../../shared/unbroken';
import { hasOpenLayer } from '../../shell/ground/overlays/focus';
import { getActiveScreen } from '../../shell/ground/screens/show-screen';
import { run } from '../../shell/ground/state/run-variables';
import { view } from '../../shell/ground/view';
import { isEntryClosed } from '../play/answer-blank';
import type { ProblemRecord } from '../problems/problem-record';
import { HELP_CONTENT, type HelpTopic } from './help-content';
import { LESSON_HOOKS } from './lesson-hooks';
import { speakText } from './speak-text';
import { EquationEngine } from './worked-solution';
import type { WorkedOp } from './worked-steps';

/** The topics whose problems are solved step by step. */
export const EQE_OP: Readonly<Record<string, WorkedOp>> = {
  add: '+',
  subtract: '-',
  multiply: '*',
  divide: '/',
};

const READ_AFTER_MS = 400;
const LOOK_AGAIN_MS = 100;
const LONGEST_GREETING_MS = 6000;

/** The watchdog may take the panel out of the page; it is kept here to be put back. */
let panel: HTMLElement | null = null;

let reading: ReturnType<typeof setTimeout> | undefined;
let nextLook: ReturnType<typeof setTimeout> | undefined;
let cameByKeyboard = false;

/** Teaches how to solve the problem on the game screen. */
export function showHelpPanel(): void {
  clearTimeout(nextLook);
  if (hasOpenLayer()) return;
  if (isEntryClosed()) {
    // The next problem is on its way, and the tips come with it unless the player leaves.
    if (getActiveScreen() === 'game') nextLook = setTimeout(showHelpPanel, LOOK_AGAIN_MS);
    return;
  }
  const problem = run.currentProb;
  const topic = problem.topic || 'multiply';
  const lesson = topic.startsWith('divide') ? 'divide' : topic;
  const help = HELP_CONTENT[lesson] ?? (HELP_CONTENT['multiply'] as HelpTopic);
  markOpened(topic);
  greetAsMentor();
  if (!restorePanel()) return;

  silence();
  write('help-panel-title', help.title);
  write('help-panel-icon', help.icon);
  const hook = LESSON_HOOKS[lesson];
  write('help-panel-hook', hook ? `💡 Remember: ${hook}` : '');
  $('help-panel-hook')?.toggleAttribute('hidden', !hook);
  panel?.classList.add('open');
  panel?.scrollTo(0, 0);
  view.Haptic?.light();

  const op = EQE_OP[lesson];
  const operands = [problem.a ?? Number.NaN, problem.b ?? Number.NaN].map(Number);
  if (op && operands.every(Number.isInteger)) {
    showWorkedSolution(problem, topic, op, operands as [number, number]);
  } else {
    showLessonLines(problem, help);
  }
  takeFocus();
}

/**
 * The sum stays in view above the panel, and its answer can still be typed. Only
 * who came by keyboard is led into the panel, and back out of it.
 */
function takeFocus(): void {
  const button = $('help-btn-game');
  cameByKeyboard = button?.matches(':focus-visible') === true;
  if (cameByKeyboard) panel?.querySelector('button')?.focus();
  // A clicked button would take the Enter that is meant for the answer.
  else button?.blur();
  document.addEventListener('keydown', closeOnEscape);
}

const closeOnEscape = ({ key }: KeyboardEvent) => {
  if (key === 'Escape') closeHelpPanel();
};

/** Closes the panel; no step and no word of the lesson comes after that. */
export function closeHelpPanel(): void {
  $('help-panel')?.classList.remove('open');
  silence();
  EquationEngine.stop();
  document.removeEventListener('keydown', closeOnEscape);
  if (cameByKeyboard) $('help-btn-game')?.focus();
  cameByKeyboard = false;
}

function silence(): void {
  clearTimeout(reading);
  globalThis.speechSynthesis?.cancel();
  view.MegaVoice?.stop();
}

function restorePanel(): boolean {
  const onPage = $('help-panel');
  if (onPage) panel = onPage;
  else if (panel) {
    panel.classList.remove('open');
    panel.removeAttribute('data-sm-spawned');
    document.body.append(panel);
  }
  return panel !== null;
}

/** The tips button glows for a topic until this has happened. */
function markOpened(topic: string): void {
  writeStored('zq_tips_opened', JSON.stringify({ ...readRecord('zq_tips_opened'), [topic]: true }));
  $('help-btn-game')?.classList.remove('pulse');
}

function greetAsMentor(): void {
  try {
    view.Voice?.play('hint');
    view.Mentor?.show('hint');
  } catch {
    // The lesson does not need a greeting.
  }
}

/** Counts the worked solutions of a topic and answers how many there were before. */
function countLesson(topic: string): number {
  const seen = readRecord('zq_lesson_seen');
  const before = Number(seen?.[topic]) || 0;
  writeStored('zq_lesson_seen', JSON.stringify({ ...seen, [topic]: before + 1 }));
  return before;
}

/** The first time the player watches, from then on the last step is theirs. */
function showWorkedSolution(
  problem: ProblemRecord,
  topic: string,
  op: WorkedOp,
  [a, b]: [number, number],
): void {
  const board = emptySteps();
  const options = { onComplete: () => tellRemainder(board, problem) };
  const mentor = mentorName();
  if (countLesson(topic) === 0) {
    write('help-panel-mentor', `${mentor} shows you`);
    EquationEngine.animate(board, a, op, b, options);
  } else {
    write('help-panel-mentor', `Your turn — ${mentor} is watching`);
    EquationEngine.practice(board, a, op, b, options);
  }
}

/** The solution ends on quotient and remainder, but these problems ask for the remainder alone. */
function tellRemainder(board: HTMLElement | null, { topic, a, ans }: ProblemRecord): void {
  if (topic !== 'divide_remainder' || !board) return;
  const line = document.createElement('p');
  line.className = 'help-left-over';
  line.textContent = `Left over: ${a} − ${Number(a) - Number(ans)} = ${ans}`;
  board.after(line);
  line.scrollIntoView?.({ block: 'nearest' });
}

function showLessonLines(problem: ProblemRecord, help: HelpTopic): void {
  write('help-panel-mentor', `${mentorName()} teaches`);
  const lines = help.steps(problem);
  const list = emptySteps();
  if (list) render(lines.map(lessonLine), list);
  const sentences = [help.title, ...lines].map(line => line.replace(/\.$/, ''));
  readAfterMentor(sentences.join('. '), LONGEST_GREETING_MS);
}

/** The mentor finishes the greeting first, unless its clip has stalled. */
function readAfterMentor(text: string, patienceMs: number): void {
  reading = setTimeout(() => {
    const waits = patienceMs > 0 && view.Voice?.isSpeaking?.();
    if (waits) readAfterMentor(text, patienceMs - READ_AFTER_MS);
    else speakText(text);
  }, READ_AFTER_MS);
}

const lessonLine = (line: string, index: number) => {
  const isAnswer = /^answer\s*:/i.test(line);
  return html`<p class="help-step ${isAnswer ? 'help-step-answer' : ''}">
    <span class="help-step-num">${isAnswer ? '✓' : index + 1}</span>
    <span class="help-step-text">${unbroken(line)}</span>
  </p>`;
};

/** A fresh block for the lesson, so that nothing of the last one is left. */
function emptySteps(): HTMLElement | null {
  const steps = $('help-panel-steps');
  if (!steps) return null;
  const block = document.createElement('div');
  steps.replaceChildren(block);
  return block;
}

function mentorName(): string {
  const { name, emoji } = view.Mentor?.getSelected() ?? { name: 'Sage', emoji: '📜' };
  return `${name} ${emoji}`;
}

function write(id: string, text: string): void {
  const element = $(id);
  if (element) element.textContent = text;
}
