import { html, nothing } from 'lit-html';

const MEDALS = ['🥇', '🥈', '🥉'];

/** "🥇" to "🥉", then "#4" and so on. */
export const medalOrNumber = (index: number): string => MEDALS[index] ?? `#${index + 1}`;

export interface BoardRow {
  place: string;
  name: unknown;
  /** Parts of the small line under the name. */
  line: unknown[];
  /** What stands under that line. */
  more?: unknown;
  score: string | number;
  /** What the score counts. */
  unit: string;
  /** The player's own row stands out. */
  isOwn?: boolean;
  color?: string;
}

export const boardRow = ({ place, name, line, more, score, unit, isOwn, color }: BoardRow) => html`
  <li class=${isOwn ? 'own' : ''} style=${color ? `--c:${color}` : nothing}>
    <span class="medal">${place}</span>
    <span class="who"><b>${name}</b><small>${line.map(linePart)}</small>${more}</span>
    <span class="score"><b>${score}</b><small>${unit}</small></span>
  </li>`;

const linePart = (part: unknown, index: number) =>
  html`${index > 0 ? html`<i> · </i>` : nothing}<span>${part}</span>`;

/** What a board says when it has no rows. */
export const boardNote = (text: string) => html`<p class="board-note" role="status">${text}</p>`;
