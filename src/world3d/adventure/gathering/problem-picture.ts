import { html, nothing, type TemplateResult } from 'lit-html';
import type { GatherProblem, MathOp } from './gather-problems';

const VERBS = {
  count: 'Count',
  add: 'Add',
  subtract: 'Subtract',
  multiply: 'Multiply',
  divide: 'Share',
} satisfies Record<MathOp, string>;

/** Larger products are too many things to take in. */
const LARGEST_PICTURED_FACTOR = 6;

export const problemTitle = (op: MathOp, noun: string): string => `${VERBS[op]} the ${noun}!`;

const repeat = <T>(times: number, make: (index: number) => T) =>
  Array.from({ length: times }, (_, index) => make(index));

const digits = (number: number) =>
  [...String(number)].map(digit => html`<span class="d${digit}">${digit}</span>`);

/** The note says what is asked for, so it stands under the question mark. */
const equation = (a: number, sign: string, b: number, note?: string) =>
  html`<p class="equation">${digits(a)} <i>${sign}</i> ${digits(b)} <i>= <span>?${
    note ? html` <small>${note}</small>` : nothing
  }</span></i></p>`;

/** The last `taken` things are crossed out. */
const heap = (thing: string, count: number, taken = 0) =>
  html`<div class="heap">${repeat(
    count,
    index => html`<i class=${index >= count - taken ? 'taken' : ''}>${thing}</i>`,
  )}</div>`;

const groups = (thing: string, rows: number, each: number) =>
  html`<div class="things">${repeat(
    rows,
    () => html`<p>${repeat(each, () => html`<i>${thing}</i>`)}</p>`,
  )}</div>`;

/** The sum, and the things to count or group that make it plain. */
export function problemPicture({ op, a, b, answer }: GatherProblem, thing: string): TemplateResult {
  switch (op) {
    case 'multiply': {
      const pictured = Math.max(a, b) <= LARGEST_PICTURED_FACTOR;
      return html`${equation(a, '×', b)}${pictured ? groups(thing, a, b) : nothing}`;
    }
    case 'divide':
      return html`${equation(a, '÷', b, '(per group)')}${groups(thing, b, answer)}`;
    case 'subtract':
      return html`${equation(a, '−', b)}${heap(thing, a, b)}`;
    case 'add':
      return html`${heap(thing, a)}<span class="plus">+</span>${heap(thing, b)}`;
    case 'count':
      return heap(thing, a);
  }
}
