/** The two keypads of the challenge: nine keys that answer at once, or digits with a check key. */
import { html, render } from 'lit-html';
import { $ } from '../../../shared/element';
import { onPress } from '../../../shared/on-press';
import type { MathOp } from './gather-problems';

const ONE_TO_NINE = ['1', '2', '3', '4', '5', '6', '7', '8', '9'];
const MOST_DIGITS = 3;
const WORKED_ANSWER_MS = 1700;

interface Pad {
  singleTap: boolean;
  typed: string;
  /** The right answer, while it is shown after a miss. */
  worked?: number;
  onAnswer: (answer: number) => void;
}

let pad: Pad | undefined;
let workedTimer: number | undefined;

const digitKey = (digit: string) =>
  html`<button class="tile ivory" @click=${() => pressKey(digit)}>${digit}</button>`;

/** Types on the press. A key that answers waits for the click, or the finger would lift off the world behind. */
const typingKey = (digit: string) => {
  const press = onPress(() => pressKey(digit));
  return html`<button class="tile ivory" @pointerdown=${press} @click=${press}>${digit}</button>`;
};

const numberPad = ({ typed, worked }: Pad) => html`
  <output id="mult-disp" class="typed ${worked === undefined ? '' : 'shown'}" ?data-typed=${typed !== ''}
    >${worked === undefined ? typed || '?' : `= ${worked}`}</output>
  ${ONE_TO_NINE.map(typingKey)}
  <button class="tile" data-steps aria-label="Delete" @click=${() => pressKey('Backspace')}>⌫</button>
  ${typingKey('0')}
  <button class="tile leaf" data-steps aria-label="Check" @click=${() => pressKey('Enter')}>✓</button>`;

function drawPad(): void {
  const keys = $('advq-nums');
  if (!keys || !pad) return;
  keys.classList.toggle('nine', pad.singleTap);
  render(pad.singleTap ? ONE_TO_NINE.map(digitKey) : numberPad(pad), keys);
}

export function openPad(op: MathOp, onAnswer: Pad['onAnswer']): void {
  clearTimeout(workedTimer);
  pad = { singleTap: op === 'count' || op === 'add', typed: '', onAnswer };
  drawPad();
}

export function closePad(): void {
  pad = undefined;
}

/** `key` is named as on a keyboard. Answers whether the open pad has such a key. */
export function pressKey(key: string): boolean {
  if (!pad || !/^(\d|Backspace|Enter)$/.test(key)) return false;
  if (pad.singleTap) {
    if (ONE_TO_NINE.includes(key)) pad.onAnswer(Number(key));
  } else if (key === 'Enter') {
    if (pad.typed) pad.onAnswer(Number(pad.typed));
  } else {
    pad.typed =
      key === 'Backspace' ? pad.typed.slice(0, -1) : (pad.typed + key).slice(0, MOST_DIGITS);
    showWorkedAnswer(undefined);
  }
  return true;
}

function showWorkedAnswer(answer: number | undefined): void {
  if (!pad) return;
  clearTimeout(workedTimer);
  pad.worked = answer;
  if (answer !== undefined) {
    workedTimer = window.setTimeout(showWorkedAnswer, WORKED_ANSWER_MS, undefined);
  }
  drawPad();
}

/** Clears what was typed and shows the right answer for a moment, so that the child can enter it. */
export function correctOnPad(answer: number): void {
  if (!pad) return;
  pad.typed = '';
  showWorkedAnswer(answer);
}
