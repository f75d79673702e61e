import { $ } from '../../shared/element';
import { fitProblem } from './fit-row';

/** Follows the game screen through turns of the phone, banners and the bars of timed runs. */
export function watchGameScreen(): void {
  const watch = new ResizeObserver(() => {
    fitProblem();
    markFreeRoom();
  });
  // By their outer size, which fitting leaves as it is.
  for (const part of document.querySelectorAll('.game-top, #game-gold, #problem-card')) {
    watch.observe(part, { box: 'border-box' });
  }
}

/** Tells the style sheet where messages hide nothing that counts: beside the purse, and on the tabs. */
function markFreeRoom(): void {
  const [screen, purse, shop, tabs] = [
    'screen-game',
    'game-gold',
    'open-shop-btn',
    'mode-tabs',
  ].map(id => $(id)?.getBoundingClientRect());
  if (!screen?.width || !purse || !shop || !tabs) return;
  const mark = (id: string, left: number, right: number, top: number) => {
    const style = $(id)?.style;
    style?.setProperty('--room-left', `${left - screen.left}px`);
    style?.setProperty('--room-width', `${right - left}px`);
    style?.setProperty('--room-top', `${top - screen.top}px`);
  };
  // The purse swells when coins arrive; its place in the layout stays.
  const purseEnd = purse.left + (purse.width + ($('game-gold')?.offsetWidth ?? 0)) / 2;
  mark('dispatch', purseEnd + 2, shop.right, shop.top);
  mark('achievement-toast', tabs.left, tabs.right, tabs.top);
}
