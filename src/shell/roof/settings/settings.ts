/*
 * Shows, draws and hides the settings sheet, an overlay that already stands in the page and is
 * switched by its display style. Opening draws the content afresh and then hands the focus to the
 * overlay. A failed draw leaves a short message in the sheet instead of an empty one.
 */
import { html, render } from 'lit-html';
import { $ } from '../../../shared/element';
import { holdFocus, releaseFocus } from '../../ground/overlays/focus';
import { view } from '../../ground/view';
import { settingsSections } from './sections';

const FAILURE = html`<p class="settings-failure">
  ⚠️ Could not load settings. Please try again.
</p>`;

export function showSettings(): void {
  const overlay = $('settings-overlay');
  if (!overlay) {
    console.warn('[Settings] overlay not found');
    return;
  }
  try {
    overlay.style.display = 'flex';
    renderSettings();
    // The callback saves before it hides. A direct call of hideSettings saves nothing.
    holdFocus(overlay, () => {
      view.saveState?.();
      hideSettings();
    });
  } catch (error) {
    console.error('[Settings] showSettings error:', error);
  }
}

export function hideSettings(): void {
  const overlay = $('settings-overlay');
  if (!overlay) return;
  overlay.style.display = 'none';
  releaseFocus(overlay);
}

/** Draws the sheet from what is stored now. */
export function renderSettings(): void {
  const content = $('settings-content');
  if (!content) {
    console.warn('[Settings] content container not found');
    return;
  }
  try {
    // The selector's container is looked up after this, so one that the sections draw is found on
    // the first opening too.
    render(settingsSections(), content);
    const mentors = $('mentor-selector');
    if (mentors) view.Mentor?.renderSelector(mentors);
  } catch (error) {
    console.error('[Settings] renderSettings error:', error);
    render(FAILURE, content);
  }
}
