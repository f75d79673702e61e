/*
 * Builds the templates that the arcade's screens share: heads, question lines and the card at the
 * end of a game. They hold no state and draw nothing themselves; a caller renders what they
 * return. Leaving a game goes through `exitToArcade`, both from the back button and from the end
 * card.
 */
import { html, nothing, type TemplateResult } from 'lit-html';
import type { Standing } from './scores';
import { exitToArcade } from './session';

/**
 * A constant will do, because a template result is a description that can be rendered in several
 * places.
 */
export const backButton = html`
  <button type="button" class="round" aria-label="Back" @click=${exitToArcade}>←</button>`;

export const header = (label: string, suffix: string, tally: string) => html`
  <header class="arc-head">
    ${backButton}
    <h1 tabindex="-1"><small>${label}</small><i> • </i>${suffix}</h1>
    <b class="chip">${tally}</b>
  </header>`;

export const bestScore = (best: number) => html`<span>BEST <b>${best}</b></span>`;

const digit = (sign: string) => html`<span class="d${sign}">${sign}</span>`;

/** Digits have the colours that they have in the practice game. */
const coloured = (text: string) =>
  text.split(/(\d+)/).map((part, i) => {
    // Splitting on a captured group puts the numbers at the odd places: "12 + 7" gives "", "12", "
    // + ", "7", "". The empty ends are dropped below.
    if (i % 2 === 1) return html`<span class="prob-num">${[...part].map(digit)}</span>`;
    return part ? html`<span class="prob-op">${part}</span>` : nothing;
  });

/** A question, or with `result` an equation. */
export function problemLine(text: string, result?: number) {
  // Compared with undefined, so that a result of 0 still shows as a number and not as the question
  // mark.
  const ending =
    result === undefined ? html`<span class="prob-answer">?</span>` : coloured(String(result));
  return html`<p class="arc-problem" aria-live="polite" aria-atomic="true">${coloured(`${text} = `)}${ending}</p>`;
}

export interface Ending {
  title: string;
  line: TemplateResult | string;
  /**
   * Left out by games that keep no record, such as the race; the end card then has no line for the
   * best.
   */
  standing?: Standing;
  /** What follows the best, such as " moves". */
  unit?: string;
  againText?: string;
}

/**
 * A new best shows the record line without its number; otherwise the unit follows the number
 * directly and must bring its own space.
 */
const bestLine = ({ best, isNew }: Standing, unit = '') =>
  isNew ? html`<p class="record">🌟 NEW BEST!</p>` : html`<p>Best ${best}${unit}</p>`;

export const overCard = (ending: Ending, again: () => void) => html`
  <div class="feast">
    <span class="arc-window"></span>
    <h2 id="arc-over-title">${ending.title}</h2>
    <div class="arc-result" id="arc-over-result">
      <p>${ending.line}</p>
      ${ending.standing ? bestLine(ending.standing, ending.unit) : nothing}
    </div>
    <button type="button" class="tile gold big" @click=${again}>${ending.againText ?? 'PLAY AGAIN'}</button>
    <button type="button" class="tile" @click=${exitToArcade}>← ARCADE</button>
  </div>`;
