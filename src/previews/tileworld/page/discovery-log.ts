/*
 * Keeps the number on the log button and draws the log sheet. Each find adds one to the number,
 * and opening the sheet replaces it with the length of the whole log.
 */
import { html } from 'lit-html';
import { link } from '../page-link';
import type { LogEntry } from '../rules/world';
import { part } from './controls';
import { closeButton, openSheet } from './sheets';

/** Finds since the page was opened, until the log has been looked at. */
let _discCount = 0;

function showCount(count: number): void {
  _discCount = count;
  part('discbtn').textContent = `🔎 ${count}`;
}

export const countDiscovery = (): void => showCount(_discCount + 1);

const row = ({ icon, title, detail }: LogEntry) => html`
  <li><span class="medal">${icon || '🔎'}</span><b>${title}</b>${detail && html`<span class="good">${detail}</span>`}</li>`;

/**
 * Without a world the log counts as empty, so the button shows 0 and the sheet holds the hint
 * about the Explorer.
 */
export function showDiscoveryLog(): void {
  const log = link.ZQWorld?.getDiscoveryLog() ?? [];
  showCount(log.length);
  openSheet(
    'disclog',
    html`
      <div class="head"><h2>🔎 DISCOVERY LOG</h2>${closeButton('dl-close', 'disclog')}</div>
      <ul class="content rows" tabindex="0">
        ${log.length > 0 ? log.reverse().map(row) : html`<li>Send your Explorer out to discover the world…</li>`}
      </ul>`,
  );
}
