import { $ } from '../../../shared/element';
import { run, type ToastEntry } from '../state/run-variables';

/**
 * - `news` waits behind other news, and none is lost.
 * - `gain` tells what a right answer brought. It replaces the last one and gives way to all else.
 * - `answer` is a miss or a hint, `result` the end of a run. They show at once and leave with their problem.
 */
type ToastKind = 'news' | 'gain' | 'answer' | 'result';

interface ShownToast extends ToastEntry {
  kind: ToastKind;
  since: number;
  problem: unknown;
}

const SHOWN_MS = 4000;
const PAUSE_MS = 350;
/** News that is cut off sooner has not been read, and comes again. */
const READ_MS = 2000;

let shown: ShownToast | undefined;

export const shownToast = (): ToastKind | undefined => shown?.kind;

/** Shows a short message, after those that still wait. */
export const showDispatch = (msg: string, icon?: string): void =>
  addNews({ msg, icon: icon || '🏰' });

/** For what happened without the player, who may be on the way to another screen. */
export const showLastingNews = (msg: string, icon: string): void =>
  addNews({ msg, icon, outlastsScreen: true });

function addNews(toast: ToastEntry): void {
  run.pendingDispatch.push(toast);
  if (run.dispatchTimer === null || shown?.kind === 'gain') flushDispatch();
}

const unreadNews = (): ToastEntry[] =>
  shown?.kind === 'news' && performance.now() - shown.since < READ_MS
    ? [shown, ...run.pendingDispatch]
    : run.pendingDispatch;

/** All that one answer has brought stands in one toast, a line each. */
export function showGainToast(msg: string, icon: string): void {
  if (shown?.kind === 'news' || shown?.kind === 'result') return;
  if (run.pendingDispatch.length > 0) {
    flushDispatch();
    return;
  }
  const earlier = shown?.kind === 'gain' && shown.problem === run.currentProb ? shown.msg : '';
  present({ msg: earlier ? `${msg}\n${earlier}` : msg, icon }, 'gain');
}

/** For what is of use now or never. Answers a call that ends it sooner. */
export function showToastNow(kind: 'answer' | 'result', msg: string, icon: string): () => void {
  run.pendingDispatch = unreadNews();
  present({ msg, icon }, kind);
  const toast = shown;
  return () => {
    if (shown === toast) dropAnswerToast();
  };
}

/** A new problem has come: the old one's answer would be read as this one's. */
export function dropAnswerToast(): void {
  if (shown?.kind !== 'answer' && shown?.kind !== 'result') return;
  // No fading either.
  $('dispatch-msg')?.replaceChildren();
  flushDispatch();
}

/** Shows the next message; without one, the line is free again. */
export function flushDispatch(): void {
  const toast = run.pendingDispatch.shift();
  if (toast) present(toast, 'news');
  else hide();
}

function present(toast: ToastEntry, kind: ToastKind): void {
  const { msg, icon } = toast;
  clearTimeout(run.dispatchTimer ?? undefined);
  shown = { ...toast, kind, since: performance.now(), problem: run.currentProb };
  $('dispatch-msg')?.replaceChildren(withoutIcon(msg, icon));
  $('dispatch-icon')?.replaceChildren(icon);
  $('dispatch')?.setAttribute('data-kind', kind);
  $('dispatch')?.classList.add('show');
  run.dispatchTimer = setTimeout(() => {
    hide();
    run.dispatchTimer = setTimeout(flushDispatch, PAUSE_MS);
  }, SHOWN_MS);
}

/** Many messages begin or end with the picture that stands beside them anyway. */
function withoutIcon(msg: string, icon: string): string {
  const rest = msg.startsWith(`${icon} `) ? msg.slice(icon.length + 1) : msg;
  return rest.endsWith(` ${icon}`) ? rest.slice(0, -icon.length - 1) : rest;
}

function hide(): void {
  $('dispatch')?.classList.remove('show');
  clearTimeout(run.dispatchTimer ?? undefined);
  run.dispatchTimer = null;
  shown = undefined;
}

/** For a new screen: forgets the messages of the old one. */
export function clearToasts(): void {
  run.pendingDispatch = unreadNews().filter(({ outlastsScreen }) => outlastsScreen);
  flushDispatch();
}
