/*
 * Shows one short message at a time and hides it again.
 */
import { part } from './controls';

const SHOWN_MS = 1600;
let timer: ReturnType<typeof setTimeout> | undefined;

export function showToast(message: string): void {
  const toast = part('toast');
  toast.textContent = message;
  toast.classList.add('show');
  // Otherwise the timer of the previous toast would hide this one too early.
  clearTimeout(timer);
  timer = setTimeout(() => toast.classList.remove('show'), SHOWN_MS);
}
