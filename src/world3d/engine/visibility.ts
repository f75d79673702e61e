import { guarded } from './guarded';

const listeners = { shown: [] as (() => void)[], hidden: [] as (() => void)[] };
let shown = true;

/** False while the main view has put the world's frame away. Asks the page, so it is never late. */
const isHostShowing = (): boolean => window.frameElement?.getClientRects().length !== 0;

/** False while the frame is put away or the whole app is in the background. */
export const isShown = (): boolean => shown;

/** Called each time the view comes back, not at its start. */
export const onShown = (listener: () => void): void => void listeners.shown.push(listener);
export const onHidden = (listener: () => void): void => void listeners.hidden.push(listener);

function look(): void {
  const now = !document.hidden && isHostShowing();
  if (now === shown) return;
  shown = now;
  for (const listener of listeners[now ? 'shown' : 'hidden']) guarded('[Visibility]', listener);
}

/** The main view tells us nothing. It only changes the elements round our frame, so we watch those. */
export function watchVisibility(): void {
  const observer = new MutationObserver(look);
  for (let box = window.frameElement; box; box = box.parentElement) {
    observer.observe(box, { attributeFilter: ['style', 'class', 'hidden'] });
  }
  document.addEventListener('visibilitychange', look);
  look();
}
