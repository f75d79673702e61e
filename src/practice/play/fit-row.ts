import { $ } from '../../shared/element';

const SMALLEST_SCALE = 0.55;
const CARD_MARGIN = 16;

/** What a low slate gives up, step by step: its margins, the rows of dots, the size of the letters. */
const SQUEEZES = [
  { tight: '', letters: 1 },
  { tight: 'margins', letters: 1 },
  { tight: 'margins dots', letters: 1 },
  { tight: 'margins dots', letters: 0.9 },
  { tight: 'margins dots', letters: 0.8 },
  { tight: 'margins dots', letters: 0.7 },
  // Only where the player's own letters are very large.
  { tight: 'margins dots', letters: 0.6 },
  { tight: 'margins dots', letters: 0.5 },
] as const;

/** The badge of the difficulty reaches this far into the slate. */
const HEAD_ROOM = 8;

const PRAISE_HEIGHT = 48;
const PRAISE_OUTLINE = 6;
/** Less than that between slate and keys, and no building stands there. */
const BUILDING_HEIGHT = 24;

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

/** Keeps a problem on its slate, however little height the bars above have left it. */
export function fitProblem(): void {
  const card = $('problem-card');
  if (!card) return;
  for (const { tight, letters } of SQUEEZES) {
    card.dataset.tight = tight;
    card.style.setProperty('--letters', String(letters));
    if (holdsItsParts(card)) break;
  }
  _fitProblemRow();
  keepPraiseOff(card);
}

function holdsItsParts(card: HTMLElement): boolean {
  return [...card.querySelectorAll<HTMLElement>(':scope > :not(#diff-indicator)')].every(
    ({ offsetTop, offsetHeight }) =>
      offsetHeight === 0 ||
      (offsetTop >= HEAD_ROOM && offsetTop + offsetHeight <= card.clientHeight),
  );
}

/**
 * Praise stands below the problem, or above the slate where the keys leave it no room. Where
 * they follow the slate at once, its outline ends with the slate.
 */
function keepPraiseOff(card: HTMLElement): void {
  const praise = $('compliment')?.style;
  const [screen, row, pad] = ['screen-game', 'problem-row', 'pad'].map(id =>
    $(id)?.getBoundingClientRect(),
  );
  if (!praise || !screen || !row || !pad) return;
  const isOverPad = pad.top > row.bottom;
  const floor = isOverPad ? pad.top : screen.bottom;
  if (row.height > 0 && floor - row.bottom < PRAISE_HEIGHT) {
    praise.paddingTop = '0';
    praise.paddingBottom = `${screen.height - card.offsetTop}px`;
    return;
  }
  praise.paddingTop = `${Math.max(0, row.bottom - screen.top) + PRAISE_OUTLINE}px`;
  const slateEnd = card.getBoundingClientRect().bottom;
  const endsWithSlate = isOverPad && pad.top - slateEnd < BUILDING_HEIGHT;
  praise.paddingBottom = endsWithSlate ? `${screen.bottom - slateEnd + PRAISE_OUTLINE}px` : '';
}
