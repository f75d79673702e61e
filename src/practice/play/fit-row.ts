import { $ } from '../../shared/element';

const SMALLEST_SCALE = 0.55;
const CARD_MARGIN = 16;

/** Scales a long problem down to the width of its card. */
export function _fitProblemRow(): void {
  const row = $('problem-row');
  const card = row?.parentElement;
  if (!row || !card) return;
  if (row.style.scale) row.style.scale = '';
  const available = card.clientWidth - CARD_MARGIN;
  if (available <= 0 || row.scrollWidth <= available) return;
  row.style.scale = Math.max(SMALLEST_SCALE, available / row.scrollWidth).toFixed(3);
}
