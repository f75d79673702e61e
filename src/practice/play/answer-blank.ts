import { $ } from '../../shared/element';
import { run } from '../../shell/ground/state/run-variables';
import type { ProblemRecord } from '../problems/problem-record';
import { _fitProblemRow } from './fit-row';

/** Shows what has been typed, or "?" for nothing. */
export function refreshAnswer(text: string): void {
  writeBlank(text, '');
  $('answer-blank')?.toggleAttribute('data-typed', text !== '?');
}

export function showVerdict(text: string, verdict: 'correct' | 'wrong'): void {
  writeBlank(text, verdict);
  $('answer-blank')?.removeAttribute('data-typed');
}

function writeBlank(text: string, verdict: string): void {
  const blank = $('answer-blank');
  if (!blank) return;
  blank.className = `prob-answer ${verdict}`.trim();
  blank.textContent = text;
  requestAnimationFrame(_fitProblemRow);
}

let closed: ProblemRecord | null = null;

/** Takes no more answers to the problem on screen. The next one is another record, and open. */
export function closeEntry(): void {
  closed = run.currentProb;
  run.currentInput = '';
}

export const isEntryClosed = (): boolean => closed === run.currentProb;
