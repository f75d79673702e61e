/*
 * Draws the sound button and its panel of switches from the shared settings. A click on a row only
 * flips the setting; the settings listener then redraws both, so the panel keeps no copy of their
 * state.
 */
import { html, render } from 'lit-html';
import { $ } from '../../../shared/element';
import {
  anySoundOn,
  flipSound,
  onSoundSettings,
  type SoundChannel,
  soundSettings,
} from './settings';

const ROWS: readonly [SoundChannel, string][] = [
  ['music', '🎵 Music'],
  ['amb', '🌿 Nature sounds'],
  ['voice', '🗣️ Grandfather’s voice'],
  ['sfx', '🔔 Effects'],
];

const row = ([channel, label]: (typeof ROWS)[number]) => html`
  <button type="button" role="switch" aria-checked=${soundSettings[channel]} @click=${() => flipSound(channel)}>
    ${label}<b>${soundSettings[channel] ? 'ON' : 'OFF'}</b>
  </button>`;

function placeBeside(panel: HTMLElement, button: HTMLElement): void {
  const by = button.getBoundingClientRect();
  // Opens above a button in the lower half, otherwise below. In a window 800 high, a button 40
  // high at 700 puts a panel of 200 at 490.
  const top =
    by.top > innerHeight / 2 - by.height ? by.top - panel.offsetHeight - 10 : by.bottom + 10;
  panel.style.left = `${Math.min(innerWidth - panel.offsetWidth - 8, Math.max(8, by.left - 8))}px`;
  panel.style.top = `${Math.max(8, top)}px`;
}

export function bindSoundPanel(): void {
  const button = $('sound-btn');
  const panel = $('sound-panel');
  if (!button || !panel) return;

  const draw = () => {
    render(html`<i>${anySoundOn() ? '🔊' : '🔇'}</i>`, button);
    render(html`<h2>SOUND</h2>${ROWS.map(row)}`, panel);
  };
  const show = (open: boolean) => {
    // Unhidden before it is placed, because a hidden panel measures 0.
    panel.hidden = !open;
    button.setAttribute('aria-expanded', String(open));
    if (open) placeBeside(panel, button);
  };
  const closeFromOutside = ({ target }: Event) => {
    // The button is spared, or this press would close the panel and the click after it open it
    // again.
    if (!panel.contains(target as Node) && !button.contains(target as Node)) show(false);
  };

  draw();
  onSoundSettings(draw);
  button.addEventListener('click', () => show(Boolean(panel.hidden)));
  // Listens in the capture phase, so a handler further down that stops the event cannot keep the
  // panel open.
  addEventListener('pointerdown', closeFromOutside, true);
  addEventListener('resize', () => show(false));
}
