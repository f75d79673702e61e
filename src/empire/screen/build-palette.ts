/*
 * Fills the build menu from the current player state and run flags. Nothing here watches that
 * state, so _renderEmpirePalette has to be called again after buildings or balances change;
 * lit-html then updates the existing elements in place. Clicks on the cards lead out to placement,
 * upgrading or wall building, while the legacy toggle redraws the menu itself.
 */
import { html, nothing, render, type TemplateResult } from 'lit-html';
import { $ } from '../../shared/element';
import { state } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import {
  BUILDING_DATA,
  getEssentialBuildingIds,
  getUpgradeCost,
  isBuildingDeprecated,
} from '../catalogue/building-data';
import { canAfford } from '../economy/storage-caps';
import { WALL_COST } from '../economy/walls';
import { _buildCard, buildingPicture, priceRow } from './building-card';
import { closeEmpirePalette } from './palette-sheet';
import { _onEmpireUpgrade } from './upgrading';
import { startWallBuilding } from './wall-building';

/** Draws all that can be built. The town hall is there from the start and only rises. */
export function _renderEmpirePalette(): void {
  const palette = $('empire-palette');
  if (!palette) return;
  const isShowingAll = run._empirePaletteShowAll;
  // Collected even while hidden, because the button shows their number.
  const legacy = Object.keys(BUILDING_DATA).filter(isBuildingDeprecated);
  const essentials = getEssentialBuildingIds().filter(id => id !== 'townhall');
  render(
    html`<header class="head">
        <h2>BUILD</h2>
        <button type="button" class="round" aria-label="Close" @click=${closeEmpirePalette}>×</button>
      </header>
      ${townHallCard()}
      <div class="plots">
        <h3>Essentials</h3>
        ${essentials.map(_buildCard)}
        ${wallCard()}
        ${isShowingAll ? html`<h3>Legacy</h3>${legacy.map(_buildCard)}` : nothing}
      </div>
      <button type="button" class="link" @click=${_toggleEmpirePaletteShowAll}>
        ${isShowingAll ? '▾ Hide legacy buildings' : `▸ Show all buildings (${legacy.length} legacy)`}
      </button>`,
    palette,
  );
}

/** Opens or closes the part with the buildings of older versions. */
export function _toggleEmpirePaletteShowAll(): void {
  run._empirePaletteShowAll = !run._empirePaletteShowAll;
  _renderEmpirePalette();
}

function townHallCard(): TemplateResult | typeof nothing {
  const hall = state.empireBuildings.find(({ id }) => id === 'townhall');
  // Stays empty without a town hall or without a price for its next level; either way the card is
  // left out.
  const price = hall && getUpgradeCost(hall.id, hall.level);
  if (!price) return nothing;
  // Only the look depends on the balance: the button stays clickable, so _onEmpireUpgrade is also
  // called when coins or knowledge fall short.
  const look = canAfford(price.gold, price.kp) ? 'affordable' : 'plain';
  return html`<button type="button" class="plot wide ${look}"
    @click=${() => _onEmpireUpgrade(hall.id, hall.gx, hall.gy)}>
    ${buildingPicture(TOWN_HALL_PICTURES, '🏛')}
    <b>UPGRADE TOWN HALL to LV ${hall.level + 1}</b>
    ${priceRow(price)}
  </button>`;
}

/**
 * In order of preference: the first shipped one is shown, and the emoji stands in if neither is.
 */
const TOWN_HALL_PICTURES = [
  'img/buildings/town_hall_complete.webp',
  'img/empire/buildings/town_hall/icon.png',
];

/**
 * Shows the price of the lowest tier and looks the same whatever the balance is.
 */
const wallCard = (): TemplateResult =>
  html`<button type="button" class="plot wide wall-card" @click=${startWallBuilding}>
    <span class="niche" aria-hidden="true"><i>🧱</i></span>
    <b>WALLS</b>
    <span class="cost">💰 ${WALL_COST[0]} for each fence</span>
  </button>`;
