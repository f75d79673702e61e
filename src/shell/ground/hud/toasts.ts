import { $ } from '../../../shared/element';
import { run } from '../state/run-variables';

const SHOWN_MS = 4000;
const PAUSE_MS = 350;

/** Shows a short message, after those that still wait. */
export function showDispatch(msg: string, icon?: string): void {
  run.pendingDispatch.push({ msg, icon: icon || '🏰' });
  if (run.dispatchTimer === null) flushDispatch();
}

/** Shows the next message; without one, the line is free again. */
export function flushDispatch(): void {
  const toast = run.pendingDispatch.shift();
  if (!toast) {
    run.dispatchTimer = null;
    return;
  }
  $('dispatch-msg')?.replaceChildren(toast.msg);
  $('dispatch-icon')?.replaceChildren(toast.icon);
  $('dispatch')?.classList.add('show');
  run.dispatchTimer = setTimeout(() => {
    $('dispatch')?.classList.remove('show');
    run.dispatchTimer = setTimeout(flushDispatch, PAUSE_MS);
  }, SHOWN_MS);
}

/** Hides the message on screen and forgets the waiting ones. */
export function clearToasts(): void {
  $('dispatch')?.classList.remove('show');
  run.pendingDispatch.length = 0;
  if (run.dispatchTimer !== null) clearTimeout(run.dispatchTimer);
  run.dispatchTimer = null;
}
