/*
 * Opens and closes the sheets that can lie over the map, and keeps the mask, the inert areas and
 * the focus in step with them. SHEETS gives the stacking order that the mask and the Escape key
 * both follow.
 */
import { html, render, type TemplateResult } from 'lit-html';
import { isOpen, onPress, part, setOpen } from './controls';

/** From the top down. */
const SHEETS = ['missionmodal', 'buildingpage', 'disclog', 'villagercard', 'builderpanel'] as const;
type Sheet = (typeof SHEETS)[number];

/**
 * Holds what had the focus when a sheet opened, so that closing can give it back.
 */
const openers = new Map<Sheet, Element | null>();

/** What lies in the dark takes neither presses nor the keyboard. */
function dimTheRest(): void {
  const dimmed = SHEETS.some(isOpen);
  setOpen('infomask', dimmed);
  for (const id of ['debug', 'bottomnav', 'buildmenu', 'placebar']) part(id).inert = dimmed;
  part('buildingpage').querySelector('.content')?.toggleAttribute('inert', isOpen('missionmodal'));
}

export function openSheet(id: Sheet, content?: TemplateResult): void {
  // Comes before the open check, so a sheet already on show is redrawn without replacing its
  // opener.
  if (content) render(content, part(id));
  if (isOpen(id)) return;
  openers.set(id, document.activeElement);
  setOpen(id, true);
  dimTheRest();
  part(id).focus();
}

export function closeSheet(id: Sheet): void {
  if (!isOpen(id)) return;
  setOpen(id, false);
  // Has to precede the focus call, since an element that is still inert cannot be focused.
  dimTheRest();
  (openers.get(id) as HTMLElement | null)?.focus();
}

export const closeButton = (id: string, sheet: Sheet) =>
  html`<button type="button" class="round" id=${id} aria-label="Close" @click=${() => closeSheet(sheet)}>✕</button>`;

export function wireSheets(): void {
  onPress('infomask', () => {
    // Closed sheets are skipped by closeSheet itself.
    for (const id of SHEETS) closeSheet(id);
  });
  addEventListener('keydown', event => {
    const top = event.key === 'Escape' && [...SHEETS, 'buildmenu', 'placebar'].find(isOpen);
    // The first button of each closes it.
    if (top) part(top).querySelector('button')?.click();
  });
}
