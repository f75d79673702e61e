import { cardLane } from '../../shell/ground/hud/card-lane';

const EDGE = 12;

/** What the screen on view marks as never to be hidden: the slate, the keys, a class code; and the tips, once they open. */
export const keptClear = (): Element[] => [
  ...document.querySelectorAll('.screen.active [data-keep-clear], #help-panel'),
];

const overlap = (a: DOMRect, b: DOMRect) =>
  a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom;

/** When a lesson's picture has grown down to there, the card is gone. */
function footOfPicture(): DOMRect | undefined {
  const picture = document.querySelector('.screen.active > #tut-visual-area');
  if (!picture) return undefined;
  const { left, bottom, width } = picture.getBoundingClientRect();
  return new DOMRect(left + EDGE, bottom - EDGE, width - 2 * EDGE, 0);
}

/** Moves a card that lies on such a thing: at play and in a lesson into its lane, elsewhere to the foot of the screen. */
export function stepAside(popup: HTMLElement): void {
  const card = popup.getBoundingClientRect();
  if (!keptClear().some(element => overlap(card, element.getBoundingClientRect()))) return;
  // A banner pushes every card down.
  const pushed = card.top - Number.parseFloat(popup.style.top);
  const lane = cardLane() ?? footOfPicture();
  if (!lane) {
    popup.style.top = `${window.innerHeight - card.height - EDGE - pushed}px`;
    return;
  }
  popup.classList.add('slim');
  popup.style.left = `${lane.left}px`;
  popup.style.maxWidth = `${lane.width}px`;
  popup.style.top = `${Math.min(lane.top, lane.bottom - popup.offsetHeight) - pushed}px`;
}
