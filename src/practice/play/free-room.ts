import { $ } from '../../shared/element';
import { cardLane } from '../../shell/ground/hud/card-lane';
import { fitProblem } from './fit-row';

/** Follows the game screen through turns of the phone, banners and the bars of timed runs. */
export function watchGameScreen(): void {
  const watch = new ResizeObserver(() => {
    fitProblem();
    markFreeRoom();
  });
  // By their outer size, which fitting leaves as it is.
  for (const part of document.querySelectorAll('.game-top, #game-gold, .stall, #problem-card')) {
    watch.observe(part, { box: 'border-box' });
  }
}

/** Tells the style sheet where messages hide nothing that counts: beside the purse, and in the cards' lane. */
function markFreeRoom(): void {
  const [screen, purse, shop] = ['screen-game', 'game-gold', 'open-shop-btn'].map(id =>
    $(id)?.getBoundingClientRect(),
  );
  const lane = cardLane();
  if (!screen || !purse || !shop || !lane) return;
  const mark = (id: string, left: number, right: number, top: number) => {
    const style = $(id)?.style;
    style?.setProperty('--room-left', `${left - screen.left}px`);
    style?.setProperty('--room-width', `${right - left}px`);
    style?.setProperty('--room-top', `${top - screen.top}px`);
  };
  // The purse swells when coins arrive; its place in the layout stays.
  const purseEnd = purse.left + (purse.width + ($('game-gold')?.offsetWidth ?? 0)) / 2;
  mark('dispatch', purseEnd + 2, shop.right, shop.top);
  mark('achievement-toast', lane.left, lane.right, lane.top);
}
