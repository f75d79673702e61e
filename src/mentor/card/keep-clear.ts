import { $ } from '../../shared/element';

const GAP = 4;

/** What the screen on view marks as never to be hidden: the slate, the keys, a class code. */
export const keptClear = (): Element[] => [
  ...document.querySelectorAll('.screen.active [data-keep-clear]'),
];

const overlap = (a: DOMRect, b: DOMRect) =>
  a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom;

/** Moves a card that lies on such a thing: at play onto the tabs, elsewhere to the foot of the screen. */
export function stepAside(popup: HTMLElement): void {
  const card = popup.getBoundingClientRect();
  if (!keptClear().some(element => overlap(card, element.getBoundingClientRect()))) return;
  // A banner pushes every card down.
  const pushed = card.top - Number.parseFloat(popup.style.top);
  const tabs = $('mode-tabs')?.getBoundingClientRect();
  const tips = $('help-btn-game')?.getBoundingClientRect();
  if (!tabs?.width || !tips) {
    popup.style.top = `${window.innerHeight - card.height - 3 * GAP - pushed}px`;
    return;
  }
  popup.classList.add('slim');
  popup.style.left = `${tabs.left}px`;
  popup.style.maxWidth = `${tabs.width}px`;
  popup.style.top = `${Math.min(tabs.top, tips.top - GAP - popup.offsetHeight) - pushed}px`;
}
