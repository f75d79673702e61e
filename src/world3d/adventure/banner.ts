import { html, nothing, render } from 'lit-html';
import { $ } from '../../shared/element';

const SHOWN_MS = 12_000;
let fadeTimer: number | undefined;

/** Shows one line of the story under the quest card; an empty text clears it. */
export function banner(text = ''): void {
  const element = $('advbanner');
  if (!element) return;
  clearTimeout(fadeTimer);
  element.classList.remove('bfade');
  render(text ? html`<span>${text}</span>` : nothing, element);
  if (text) fadeTimer = window.setTimeout(() => element.classList.add('bfade'), SHOWN_MS);
}
