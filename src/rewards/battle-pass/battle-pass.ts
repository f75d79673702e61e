import { html, render } from 'lit-html';
import { $ } from '../../shared/element';
import { BP_TIERS, getBPProgress, type Tier } from './tiers';

export function renderBattlePass(): void {
  const content = $('bp-content');
  if (!content) return;
  const { currentTier, xpInTier } = getBPProgress();
  render(
    html`<section class="pass-head">
        <small>SEASON 1 · IMPERIAL CONQUEST</small>
        <b>TIER ${currentTier} / ${BP_TIERS.length}</b>
        <span class="bar"><i style="width:${(xpInTier / 50) * 100}%"></i></span>
        <small>${xpInTier}/50 XP to next tier</small>
      </section>
      <ol class="pass-tiers">${BP_TIERS.map(row => tierRow(row, currentTier))}</ol>`,
    content,
  );
}

function tierRow({ tier, free }: Tier, currentTier: number) {
  const reached = tier <= currentTier;
  const look = reached ? 'done' : tier === currentTier + 1 ? 'next' : '';
  return html`<li class=${look}>
    <span class="medal">${reached ? '✓' : tier}</span><small>FREE</small><b>${free}</b>
  </li>`;
}
