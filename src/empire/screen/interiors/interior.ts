import { html, nothing, render, type TemplateResult } from 'lit-html';
import { $ } from '../../../shared/element';
import { holdFocus, releaseFocus } from '../../../shell/ground/overlays/focus';
import { getUpgradeCost } from '../../catalogue/building-data';
import { getBuildingMaxLevel } from '../../catalogue/town-hall';
import { _getTownHallLevel, findBuilding } from '../../economy/builders';
import { priceRow } from '../building-card';
import { _onEmpireUpgrade } from '../upgrading';

const ID = 'building-interior-overlay';

/** The building on the map whose door was opened. */
export interface Place {
  id: string;
  gx: number;
  gy: number;
}

interface Interior {
  title: string;
  place: Place | undefined;
  /** Stands at the right of the title. */
  note?: TemplateResult;
  content: TemplateResult;
  leave(): void;
}

/** Shows the inside of a building over the whole game, or draws the open one anew. */
export function showInterior({ title, place, note, content, leave }: Interior): void {
  const open = $(ID);
  const layer = open ?? document.createElement('div');
  render(
    html`<header class="head" role="none">
        <button type="button" class="round" aria-label="Back to the city" @click=${leave}>←</button>
        <h1 id="interior-title">${title}</h1>
        ${note ?? nothing} ${place ? upgradeTile(place, leave) : nothing}
      </header>
      <div class="room">${content}</div>`,
    layer,
  );
  if (open) return;
  layer.id = ID;
  layer.setAttribute('role', 'dialog');
  layer.setAttribute('aria-labelledby', 'interior-title');
  document.body.append(layer);
  holdFocus(layer, leave);
}

export function closeInterior(): void {
  const layer = $(ID);
  if (!layer) return;
  releaseFocus(layer);
  layer.remove();
}

/** A tap on this building opens its door and no popup, so it is raised from inside. */
function upgradeTile({ id, gx, gy }: Place, leave: () => void): TemplateResult | typeof nothing {
  const building = findBuilding(id, gx, gy);
  const price = building && getUpgradeCost(id, building.level);
  if (!price || building.level >= getBuildingMaxLevel(id, _getTownHallLevel())) return nothing;
  const upgrade = () => {
    _onEmpireUpgrade(id, gx, gy);
    if (building.status === 'upgrading') leave();
  };
  return html`<button type="button" class="tile" @click=${upgrade}>
    ⬆ UPGRADE ${priceRow(price)}
  </button>`;
}
