/*
 * Opens a sheet listing the builders the player has and those still to be earned with correct
 * answers. The figures are read from the world once, at opening, so an open sheet does not follow
 * later progress. Without a world nothing opens.
 */
import { html } from 'lit-html';
import { link } from '../page-link';
import { goStudy } from './controls';
import { closeButton, openSheet } from './sheets';

export function showBuildersPanel(): void {
  const status = link.ZQWorld?.getBuilders();
  if (!status) return;
  const { progress, total, max, thresholds } = status;
  // The first builder needs no answers, hence the leading 0: thresholds of 10 and 25 give three
  // slots.
  const slots = [0, ...thresholds].map((threshold, i) => {
    const ready = i < total;
    // The count is capped at the threshold, so 12 answers toward 10 read 10/10.
    const waiting = `Unlocks at ${threshold} correct answers (${Math.min(progress, threshold)}/${threshold})`;
    return html`
      <li class=${ready ? '' : 'locked'}>
        <span class="medal">${ready ? '👷' : '🔒'}</span>
        <div><b>Builder ${i + 1}</b><small>${ready ? 'Ready to build' : waiting}</small></div>
      </li>`;
  });
  openSheet(
    'builderpanel',
    html`
      <div class="head"><h2>👷 YOUR BUILDERS</h2>${closeButton('bp-close', 'builderpanel')}</div>
      <div class="content">
        <p>You have ${progress} correct answers · Builders ${total}/${max}</p>
        <ol class="rows">${slots}</ol>
        <button type="button" class="tile gold" id="bp-study" @click=${goStudy}>📚 Study math to earn builders</button>
      </div>`,
  );
}
