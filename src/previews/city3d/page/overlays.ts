import { html, nothing, render, type TemplateResult } from 'lit-html';
import { $ } from '../../../shared/element';

let opener: Element | null = null;

export function setText(id: string, text: string): void {
  const element = $(id);
  if (element && element.textContent !== text) element.textContent = text;
}

export function draw(id: string, content: unknown): void {
  const element = $(id);
  if (element) render(content, element);
}

/** Shows a card over the dimmed city. It takes the focus and keeps it until it closes. */
export function openOverlay(id: string): void {
  opener ??= document.activeElement;
  const overlay = $(id)!;
  overlay.classList.add('visible');
  $('city')!.inert = true;
  overlay.querySelector<HTMLElement>('.card')?.focus();
  overlay.querySelector('.rows')?.scrollTo(0, 0);
}

export function closeOverlay(id: string): void {
  $(id)!.classList.remove('visible');
  if (document.querySelector('.overlay.visible')) return;
  $('city')!.inert = false;
  if (opener instanceof HTMLElement) opener.focus();
  opener = null;
}

export interface Row {
  /** Its classes beside `build-row`. */
  look: string;
  picture: unknown;
  pictureId?: string;
  title: string;
  lines: unknown[];
  mark: string;
  /** A row without it does not answer. */
  choose?: () => void;
}

/** One choice of the build menu or of a villager's window. */
export const row = ({
  look,
  picture,
  pictureId,
  title,
  lines,
  mark,
  choose,
}: Row): TemplateResult => html`
  <button class="build-row ${look}" aria-disabled=${!choose} @click=${choose}>
    <span class="picture" id=${pictureId ?? nothing} aria-hidden="true">${picture}</span>
    <span class="words"><b>${title}</b>${lines.map(line => html`<small>${line}</small>`)}</span>
    <span class="mark" aria-hidden="true">${mark}</span>
  </button>`;
