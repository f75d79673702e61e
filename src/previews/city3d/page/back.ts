/*
 * Closes the topmost open panel for the page's back button, the Escape key and the phone's back
 * button. All three go through __topModalClose, which walks PANELS in order and calls the first
 * open panel's closing action from entries. With nothing open, the two back buttons leave for
 * index.html, while Escape does nothing.
 */
import { onBackButton } from '../../../platform/app-lifecycle';
import { openPage } from '../../../platform/open-page';
import { $ } from '../../../shared/element';
import { type Action, entries } from './entries';

/** Topmost first. */
const PANELS: [id: string, close: Action][] = [
  ['math-overlay', 'closeMath'],
  ['assign-overlay', 'closeAssign'],
  ['recruit-overlay', 'closeRecruit'],
  ['build-overlay', 'closeBuildCatalog'],
  ['building-panel', 'closeBuildingPanel'],
  ['placement-bar', 'cancelPlacement'],
];

const SECOND_TRY_MS = 800;

const isOpen = (panel: HTMLElement | null) =>
  panel?.classList.contains('visible') || panel?.style.display === 'block';

/** Answers whether there was a panel to close. */
export function __topModalClose(): boolean {
  for (const [id, action] of PANELS) {
    const close = entries[action];
    // A panel whose closing action is not registered yet is passed over like a closed one, and the
    // search goes on below it.
    if (!close || !isOpen($(id))) continue;
    close();
    return true;
  }
  return false;
}

function goBack(): void {
  if (!__topModalClose()) void openPage('index.html');
}

export function wireWayBack(): void {
  $('back-btn')?.addEventListener('click', event => {
    event.preventDefault();
    goBack();
  });
  document.addEventListener('keydown', event => {
    if (event.key === 'Escape' && __topModalClose()) event.preventDefault();
  });
  document.addEventListener('DOMContentLoaded', () => {
    // The phone's bridge can come a moment after the page.
    if (!onBackButton(goBack)) setTimeout(() => onBackButton(goBack), SECOND_TRY_MS);
  });
}
