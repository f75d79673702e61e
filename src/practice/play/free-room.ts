import { $ } from '../../shared/element';
import { fitProblem } from './fit-row';

/** Follows the game screen through turns of the phone, banners and the bars of timed runs. */
export function watchGameScreen(): void {
  const watch = (id: string, onResize: () => void) => {
    const element = $(id);
    if (element) new ResizeObserver(onResize).observe(element);
  };
  watch('problem-card', fitProblem);
  watch('problem-card', markFreeRoom);
  watch('game-gold', markFreeRoom);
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
