import { html, render, type TemplateResult } from 'lit-html';
import { $ } from '../../shared/element';

export interface Notice {
  heading: string;
  line: string | TemplateResult;
  look?: 'success' | 'focus-note';
  /** Without a time it stays until it is hidden. */
  forMs?: number;
}

const timers = new Map<string, ReturnType<typeof setTimeout>>();

function addNotice(id: string): HTMLElement {
  const element = Object.assign(document.createElement('p'), { id, role: 'status' });
  (document.querySelector('.tidings') ?? document.body).append(element);
  return element;
}

/** Shows a heading and a line in the column of messages. A second call with the same id replaces the first. */
export function showNotice(id: string, { heading, line, look, forMs }: Notice): void {
  const element = $(id) ?? addNotice(id);
  element.className = `notice show ${look ?? ''}`.trim();
  render(html`<b>${heading}</b> ${line}`, element);
  clearTimeout(timers.get(id));
  if (forMs) timers.set(id, setTimeout(hideNotice, forMs, id));
}

export function hideNotice(id: string): void {
  $(id)?.classList.remove('show');
}
