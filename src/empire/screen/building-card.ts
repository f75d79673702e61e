import { html, nothing, type TemplateResult } from 'lit-html';
import { isShipped } from '../../shared/shipped-pictures';
import { state } from '../../shell/ground/state/player-state';
import { getBuildingData, getUpgradeCost } from '../catalogue/building-data';
import { SPRITE_NAME_MAP } from '../catalogue/sprite-names';
import { EMPIRE_BUILDINGS, getBuildingMaxCount } from '../catalogue/town-hall';
import { _getTownHallLevel, getBuildingCount } from '../economy/builders';
import { canAfford } from '../economy/storage-caps';
import { startEmpirePlacement } from './placement';

/** One building of the palette, for as long as some town hall level allows it. */
export function _buildCard(id: string): TemplateResult | typeof nothing {
  const building = getBuildingData(id);
  const price = getUpgradeCost(id, 0);
  const opensAt = EMPIRE_BUILDINGS.find(row => row.id === id)?.thLevel;
  if (!building || !price || !opensAt) return nothing;
  const limit = getBuildingMaxCount(id, _getTownHallLevel());
  const built = getBuildingCount(id);
  const look = lookOf(limit, built, canAfford(price.gold, price.kp));
  const isLocked = look === 'locked';
  return html`<button type="button" class="plot ${look}"
    ?disabled=${isLocked || look === 'full'} @click=${() => startEmpirePlacement(id)}>
    ${buildingPicture(picturesOf(id, isLocked), building.icon)}
    <b>${building.name}${isLocked ? nothing : html` <small>(${built}/${limit})</small>`}</b>
    ${isLocked ? html`<span class="badge">TH ${opensAt}</span>` : priceRow(price)}
    ${look === 'full' ? html`<em>MAX BUILT</em>` : nothing}
  </button>`;
}

function lookOf(limit: number, built: number, isInReach: boolean) {
  if (limit === 0) return 'locked';
  if (built >= limit) return 'full';
  return isInReach ? 'affordable' : 'plain';
}

/** In order of preference. Only buildings on offer have a silhouette. */
function picturesOf(id: string, isLocked: boolean): string[] {
  const art = getBuildingData(id)?.art;
  const name = SPRITE_NAME_MAP[id] ?? id;
  const folder = `img/empire/buildings/${art?.slug ?? name}`;
  const pictures = [`${folder}/icon.png`, `img/buildings/${name}_complete.webp`];
  return isLocked && art?.hasMystery ? [`${folder}/mystery.png`, ...pictures] : pictures;
}

/** The first picture that the build holds. Until it comes, or where there is none, the emoji shows. */
export function buildingPicture(wanted: readonly string[], icon: string): TemplateResult {
  const picture = wanted.find(isShipped);
  const show = ({ target, type }: Event) => {
    (target as HTMLImageElement).hidden = type !== 'load';
  };
  return html`<span class="niche" aria-hidden="true">
    ${picture ? html`<img src=${picture} alt="" @error=${show} @load=${show}>` : nothing}<i>${icon}</i>
  </span>`;
}

/** Only missing coins mark the price; missing knowledge is told when a place is chosen. */
export const priceRow = ({ gold, kp }: { gold: number; kp: number }): TemplateResult =>
  html`<span class="cost ${state.money < gold ? 'cant-afford' : ''}">
    💰 ${gold.toLocaleString()}${kp > 0 ? ` · 📚 ${kp.toLocaleString()}` : ''}
  </span>`;
