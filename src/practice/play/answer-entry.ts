import { afterPaint } from '../../shared/after-paint';
import { $ } from '../../shared/element';
import { pickOne } from '../../shared/random';
import { _shouldPraise, showCompliment } from '../../shell/ground/hud/compliments';
import { screenShake, spawnParticles } from '../../shell/ground/hud/effects';
import { COMPLIMENTS } from '../../shell/ground/hud/praise-lines';
import { run } from '../../shell/ground/state/run-variables';
import { view } from '../../shell/ground/view';
import { _handleDrillCorrect, _handleDrillWrong } from '../modes/table-drill';
import { announce } from './announce';
import { closeEntry, isEntryClosed, refreshAnswer, showVerdict } from './answer-blank';
import { handleCorrect } from './right-answer';
import { handleWrong } from './wrong-answer';

const LONGEST_ANSWER = 5;

/** Takes a digit, "del", "enter" or, where answers have decimals, "point". */
export function handleKey(key: string): void {
  view.SoundEngine?.resume();
  if (isEntryClosed()) return;
  if (key === 'enter') checkAnswer();
  else if (key === 'del') type('');
  else if (key === 'point') typePoint();
  else typeDigit(key);
}

function type(text: string): void {
  run.currentInput = text;
  refreshAnswer(text || '?');
}

function typeDigit(digit: string): void {
  if (run.currentInput.length >= LONGEST_ANSWER) return;
  view.SoundEngine?.digit(Number(digit));
  type(run.currentInput + digit);
  afterPaint(() => sparkle(digit));
}

/** One point in an answer, and a 0 before a leading one. */
function typePoint(): void {
  if (run.currentProb.topic !== 'decimal' || run.currentInput.includes('.')) return;
  if (run.currentInput.length < LONGEST_ANSWER) type(`${run.currentInput || '0'}.`);
}

function sparkle(digit: string): void {
  const box = $('pad')?.querySelector(`[data-key="${digit}"]`)?.getBoundingClientRect();
  if (box) spawnParticles(box.left + box.width / 2, box.top + box.height / 2, '#FCD34D', 4);
}

/** Judges what has been typed. Nothing typed is no answer. */
export function checkAnswer(): void {
  const answer = Number(run.currentInput);
  if (run.currentInput === '' || Number.isNaN(answer) || isEntryClosed()) return;
  // Some slopes are texts, "2" as well as "1/3".
  const isRight = answer === Number(run.currentProb.ans);
  const elapsed = Date.now() - run.problemStartTime;
  if (run.drillActive) judgeDrill(isRight);
  else if (isRight) handleCorrect(elapsed);
  else handleWrong(elapsed);
}

/** A drill costs and pays nothing, and goes on after every answer. */
function judgeDrill(isRight: boolean): void {
  const { ans } = run.currentProb;
  closeEntry();
  if (isRight) {
    view.SoundEngine?.correct();
    view.Haptic?.correct();
    showVerdict('✓', 'correct');
    announce(`Right! ${ans}.`);
    if (_shouldPraise(0)) showCompliment(pickOne(COMPLIMENTS.base, Math.random));
    _handleDrillCorrect();
  } else {
    view.SoundEngine?.wrong();
    view.Haptic?.wrong();
    showVerdict(String(ans), 'wrong');
    announce(`The answer is ${ans}.`);
    screenShake();
    _handleDrillWrong();
  }
}
