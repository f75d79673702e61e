import { html, render } from 'lit-html';
import { counted } from '../../shared/counted';
import { $ } from '../../shared/element';
import { GRADE_CURRICULUM, type GradeId } from '../../shell/ground/standing/grades';
import { state } from '../../shell/ground/state/player-state';

const LARGEST = 10;

/** By the last digit of the first factor. */
const DOT_COLORS = [
  '#FBBF24',
  '#34D399',
  '#F87171',
  '#60A5FA',
  '#A78BFA',
  '#FB923C',
  '#4ADE80',
  '#F472B6',
  '#38BDF8',
  '#C084FC',
] as const;

/** Young players see small products as rows of dots. */
export const shouldShowVisualArray = (): boolean =>
  GRADE_CURRICULUM[state.grade as GradeId]?.showArray === true && state.currentMode === 'multiply';

/** Draws a × b as b rows of a dots, where that helps, and hides the picture where not. */
export function renderVisualArray(a: number, b: number): void {
  const array = $('visual-array');
  if (!array) return;
  const isSmall = [a, b].every(factor => factor >= 1 && factor <= LARGEST);
  array.hidden = !isSmall || !shouldShowVisualArray();
  if (array.hidden) return;

  array.style.setProperty('--c', DOT_COLORS[a % 10] as string);
  const rows = Array.from(
    { length: b },
    (_, row) =>
      html`<div class="va-row">${Array.from(
        { length: a },
        (_, column) =>
          html`<i class="va-dot" style="animation-delay:${(row * a + column) * 30}ms"></i>`,
      )}</div>`,
  );
  // Drawn anew each time, so that the dots pop in again.
  render(null, array);
  render(html`<p class="va-label">${counted(a, 'group')} of ${b}</p>${rows}`, array);
}
