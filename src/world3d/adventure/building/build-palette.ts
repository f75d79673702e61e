/*
 * Draws the build palette, with its stock, age tabs and cards, and wires the buttons for building.
 * Gold, knowledge and open regions are read at each drawing, so a change shows only when
 * `renderBuildPalette` runs again. A tapped tab changes the shown age and redraws; a tapped card
 * starts a placement or tells why it can't. The palette's element must be on the page before the
 * first drawing.
 */
import { html, nothing, render } from 'lit-html';
import { $ } from '../../../shared/element';
import { regionState } from '../regions/regions';
import { curGold, getMaxGold, goldAfford } from '../treasury';
import { RES } from '../wallet';
import { type Age, ageOfRegion, agesWithBuildings, slotsOfAge } from './ages';
import { BLD_ICONS } from './building-icons';
import type { SlotId } from './building-registry';
import { coinIcon } from './coin-icon';
import { demolishing, setDemolish } from './demolition';
import {
  advCancel,
  advStartBuild,
  beingPlaced,
  pressConfirm,
  showPalette,
  turnGhost,
} from './placement';
import { regToDef } from './placement-definition';
import { architecturalLock, buildSectorOk, refuse } from './refusals';
import { closeUpgrade } from './upgrades';

/** Chosen at the first drawing and then only by the player. */
let shownAge: Age | undefined;

const palette = () => $('bld-palette')!;

/**
 * The region is checked before the price, so a locked building speaks of its lock even when gold
 * is short too.
 */
function choose(id: SlotId): void {
  const def = regToDef(id);
  if (!buildSectorOk(def)) architecturalLock(def);
  else if (!goldAfford(def)) refuse(`Need ${def.costGold} 🪙 gold`);
  else advStartBuild(def);
}

/**
 * A locked age can still be opened, so the player sees what it will bring.
 */
function ageTab(age: Age) {
  const locked = regionState.sectorUnlocked < age.region;
  const open = () => {
    shownAge = age;
    renderBuildPalette();
  };
  return html`<button class="${age === shownAge ? 'active' : ''} ${locked ? 'locked' : ''}"
    aria-current=${age === shownAge} title="${age.name}${locked ? ' — locked' : ''}" @click=${open}
    ><b>${age.numeral}</b> ${age.name.replace(' Age', '')}</button>`;
}

function card(id: SlotId, age: Age) {
  const def = regToDef(id);
  const locked = !buildSectorOk(def);
  // A lock outranks a lack of gold. Neither state disables the button, since the tap is what
  // brings the explanation.
  const state = locked ? 'locked' : goldAfford(def) ? '' : 'short';
  return html`<button class="bld-card cat-${def.type} ${state}" data-id=${id}
    title=${locked ? `Unlocks in ${age.name}` : def.name} @click=${() => choose(id)}>
    <span class="niche"><svg viewBox="0 0 40 40" aria-hidden="true">${BLD_ICONS[id]}</svg></span>
    <b>${def.name}</b>
    <span class="price">${coinIcon(16)}${def.costGold}</span>
    ${def.productionRate ? html`<small>+${def.productionRate}/min</small>` : nothing}
    ${locked ? html`<i class="lock">🔒</i>` : nothing}
  </button>`;
}

export function renderBuildPalette(): void {
  const age = (shownAge ??= ageOfRegion(regionState.sectorUnlocked));
  const content = html`<p class="bld-stock">
      <span class="chip">${coinIcon(20)}${curGold()} <small>/ ${getMaxGold()}</small></span>
      <span class="chip"><img class="ci" src="ui/book.png" alt="knowledge" width="20" height="20">${RES.knowledge}</span>
    </p>
    <div class="bld-tabs choice">${agesWithBuildings().map(ageTab)}</div>
    <div class="bld-cards">${slotsOfAge(age).map(id => card(id, age))}</div>`;
  render(content, palette());
}

/**
 * During a placement the same button only calls it off, and the palette is left as it is.
 */
function pressBuild(): void {
  if (beingPlaced()) {
    advCancel();
    return;
  }
  // Who comes to build does not mean the next tap on a house to tear it down.
  if (demolishing()) setDemolish(false);
  closeUpgrade();
  // Drawn before it is shown, so that the cards match the gold held now.
  renderBuildPalette();
  // True when the palette is hidden at present, which makes the button a toggle.
  showPalette(palette().hasAttribute('hidden'));
}

export function installBuildButtons(): void {
  renderBuildPalette();
  $('bld-btn')?.addEventListener('click', pressBuild);
  $('bld-rot')?.addEventListener('click', turnGhost);
  $('bld-ok')?.addEventListener('click', pressConfirm);
  $('bld-x')?.addEventListener('click', advCancel);
}
