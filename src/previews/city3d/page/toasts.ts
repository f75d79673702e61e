/*
 * Builds a toast from elements and text nodes, appends it to the notifications and leaves its end
 * to two timers: one marks it as leaving, the other removes it.
 */
import { $ } from '../../../shared/element';
import type { Toast } from './entries';

const USUAL_MS = 4500;
const FADE_MS = 400;

function element(tag: string, className: string, ...content: (Node | string)[]): HTMLElement {
  const made = Object.assign(document.createElement(tag), { className });
  made.append(...content);
  return made;
}

export function showToast({ icon = '✨', text = '', ms }: Toast = {}): void {
  // Bold is the only markup there is: all else stays text.
  const runs = text.split(/<\/?b>/).map((run, index) => (index % 2 ? element('b', '', run) : run));
  const toast = element('div', 'toast', element('span', 'medal', icon), element('p', '', ...runs));
  $('notifications')?.append(toast);
  // A duration of 0 also means the usual one. At 4500 ms, the fading class comes after 4100.
  const shownMs = ms || USUAL_MS;
  setTimeout(() => toast.classList.add('leaving'), shownMs - FADE_MS);
  setTimeout(() => toast.remove(), shownMs);
}
