/*
 * Keeps the chosen practice mode in a module variable and draws the row of chips that changes it.
 * A tap stores the mode and draws the row again to move the highlight. The problem already on the
 * board stays as it is, because the mode is read when a challenge opens.
 */
import { html, render } from 'lit-html';
import { $ } from '../../../shared/element';
import { roomPop } from '../../engine/messages';

const CHIPS = [
  ['multiply', '×'],
  ['add', '+'],
  ['subtract', '−'],
  ['divide', '÷'],
  ['mixed', '🎲'],
  ['count', '①'],
] as const;

let focus = 'multiply';

/** What the challenges practise; sets it when a mode is given. Every visit starts anew. */
export function mathFocus(mode?: string): string {
  if (mode) focus = mode;
  return focus;
}

function choose(mode: string, sign: string): void {
  focus = mode;
  showFocusPicker(true);
  roomPop(`Focus → ${sign}`);
}

const chip = ([mode, sign]: (typeof CHIPS)[number]) => html`
  <button class=${mode === focus ? 'active' : ''} aria-pressed=${mode === focus}
    title="Practice: ${mode}" @click=${() => choose(mode, sign)}>${sign}</button>`;

export function showFocusPicker(shown: boolean): void {
  const row = $('advq-focus')!;
  row.hidden = !shown;
  render(
    html`<small>What shall we practice?</small><div class="choice">${CHIPS.map(chip)}</div>`,
    row,
  );
}
