import { cardLane } from '../../shell/ground/hud/card-lane';

const EDGE = 12;
/** A lane as low as that is filled, or half of what lies in it would look out. */
const LOW = 140;

/** What a finger may be on its way to; and the tips, once they open. */
const CONTROLS = 'button, #help-panel';

/** The screen on view also marks what must stay readable: the slate, a run's clock, a class code. */
const KEPT_CLEAR = `${CONTROLS}, .screen.active [data-keep-clear]`;

export const keptClear = (): Element[] => [
  ...document.querySelectorAll(`.screen.active :is(button, [data-keep-clear]), #help-panel`),
];

function isClear(popup: HTMLElement, selector: string): boolean {
  const card = popup.getBoundingClientRect();
  const isUnder = (element: Element) => {
    const { left, right, top, bottom } = element.getBoundingClientRect();
    return card.left < right && left < card.right && card.top < bottom && top < card.bottom;
  };
  return [...document.querySelectorAll(selector)].every(
    element => popup.contains(element) || !isUnder(element),
  );
}

/** On the map the day's news can wait. When a lesson's picture has grown down to its foot, the card is gone. */
function panelLane(): DOMRect | undefined {
  const panel = document.querySelector('.screen.active > :is(.today, #tut-visual-area)');
  if (!panel) return undefined;
  const { left, top, width, height } = panel.getBoundingClientRect();
  return new DOMRect(left + EDGE, top + EDGE / 2, width - 2 * EDGE, height - EDGE);
}

/**
 * Moves a card that lies on something needed to the foot of the screen's lane, or to its head.
 * Answers false if there is no room either.
 */
export function findRoom(popup: HTMLElement): boolean {
  if (isClear(popup, KEPT_CLEAR)) return true;
  const lane = cardLane() ?? panelLane();
  if (!lane) return false;
  // A banner pushes every card down.
  const pushed = popup.getBoundingClientRect().top - Number.parseFloat(popup.style.top);
  popup.classList.add('slim');
  popup.style.left = `${lane.left}px`;
  popup.style.maxWidth = `${lane.width}px`;
  popup.style.setProperty('--filled', lane.height < LOW ? `${Math.floor(lane.height)}px` : null);
  const height = popup.offsetHeight;
  if (height > lane.height) return false;
  return [lane.bottom - height, lane.top].some(top => {
    popup.style.top = `${top - pushed}px`;
    return top + height <= window.innerHeight && isClear(popup, CONTROLS);
  });
}
