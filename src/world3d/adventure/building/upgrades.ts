import { html, render } from 'lit-html';
import { $ } from '../../../shared/element';
import { roomPop } from '../../engine/messages';
import { chime, sfx } from '../../engine/sound/effects';
import { showNotice } from '../notice';
import { saveAdv } from '../save-request';
import { goldAfford, payGold } from '../treasury';
import { coinIcon } from './coin-icon';
import { upgradeBurst } from './gold-burst';
import type { PlacedBuilding } from './kingdom';
import { setLevelMarker } from './level-crystals';
import { showPalette } from './placement';
import { REG_EMOJI } from './placement-definition';
import { incomeAtLevel, upgradeCost } from './prices';

let shown: PlacedBuilding | undefined;

const panel = () => $('bld-upgrade')!;

export function openUpgrade(building: PlacedBuilding): void {
  shown = building;
  showPalette(false);
  const { id, def, level, productionRate } = building;
  const costGold = upgradeCost(building);
  const content = html`<button class="tile disc close" aria-label="Close" @click=${closeUpgrade}>✕</button>
    <span class="niche">${REG_EMOJI[id]}</span>
    <h2>${def.name}</h2>
    <p><b>Level ${level}</b><span>${productionRate ? `+${productionRate} Gold / min` : 'Support structure'}</span></p>
    <button class="tile gold big ${goldAfford({ costGold }) ? '' : 'cant'}" @click=${doUpgrade}
      >UPGRADE&nbsp; <b>${coinIcon(26)}${costGold}</b></button>`;
  render(content, panel());
  panel().classList.add('show');
}

export function closeUpgrade(): void {
  shown = undefined;
  panel().classList.remove('show');
}

function treasuryDepleted(): void {
  showNotice('treasury-depleted', {
    heading: '✦ TREASURY DEPLETED ✦',
    line: 'Insufficient gold coins to execute this architectural upgrade.',
    forMs: 3000,
  });
  sfx('wrong');
}

export function doUpgrade(): void {
  if (!shown) return;
  const price = { costGold: upgradeCost(shown) };
  if (!goldAfford(price)) {
    treasuryDepleted();
    return;
  }
  shown.level++;
  shown.productionRate = incomeAtLevel(shown);
  payGold(price);
  saveAdv();
  upgradeBurst(shown.x, shown.z);
  setLevelMarker(shown);
  chime(true);
  roomPop(`⬆ ${shown.def.name} → Level ${shown.level}`);
  openUpgrade(shown);
}
