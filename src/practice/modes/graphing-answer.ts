import { $ } from '../../shared/element';
import { isTimedModeRunning, run } from '../../shell/ground/state/run-variables';
import { view } from '../../shell/ground/view';
import { speakText } from '../lessons/speak-text';
import { closeEntry, isEntryClosed, showVerdict } from '../play/answer-blank';
import { fitProblem } from '../play/fit-row';
import { nextProblem } from '../play/next-problem';
import { handleCorrect } from '../play/right-answer';
import { handleWrong } from '../play/wrong-answer';
import type { ProblemRecord } from '../problems/problem-record';

const NEXT_AFTER_MS = 1800;

/** Judges a tapped choice and puts the explanation in the place of the choices. */
export function submitGraphingAnswer(choice: string): void {
  const problem = run.currentProb;
  if (!problem.isGraphing || isEntryClosed()) return;
  const elapsed = Date.now() - run.problemStartTime;
  const isRight = choice === String(problem.ans);
  showVerdict(choice, isRight ? 'correct' : 'wrong');
  // The chosen button is about to go; from here the Tab key reaches the next choices.
  $('problem-card')?.focus({ preventScroll: true });
  explain(problem, isRight);
  if (isRight) handleCorrect(elapsed);
  else moveOnAfterMiss(problem, elapsed);
  // The mentor has a word on every answer, and would talk over the explanation.
  const speech = globalThis.speechSynthesis;
  if (speech?.speaking || speech?.pending) view.Voice?._stopAll();
}

function moveOnAfterMiss(problem: ProblemRecord, elapsed: number): void {
  const wasTimed = isTimedModeRunning();
  handleWrong(elapsed);
  // The right answer is on screen and the choices are gone, so there is no second try.
  closeEntry();
  setTimeout(() => {
    const isOver = wasTimed && !isTimedModeRunning();
    if (run.currentProb === problem && !isOver) nextProblem();
  }, NEXT_AFTER_MS);
}

function explain({ explainText }: ProblemRecord, isRight: boolean): void {
  const choices = $('graphing-choices');
  if (!explainText || !choices) return;
  const note = document.createElement('p');
  note.className = 'graph-note';
  note.textContent = `${isRight ? '✅' : '💡'} ${explainText}`;
  choices.replaceChildren(note);
  fitProblem();
  speakText(explainText);
}
