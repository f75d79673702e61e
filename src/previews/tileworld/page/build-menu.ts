/*
 * Draws the build menu's cards and takes the player from choosing a building to placing it. A card
 * shows whether its building is locked or too dear, and a click on one that is neither selects it
 * in the world and swaps the menu for the placement bar. While placing, the previews rewrite that
 * bar's label. Cards do not follow the gold by themselves, so refreshCards must run after each
 * change.
 */
import { html, render } from 'lit-html';
import { classMap } from 'lit-html/directives/class-map.js';
import { link } from '../page-link';
import { buildingPicture } from '../pictures';
import { BUILD_ORDER, BUILDINGS, type BuildingDefinition } from '../rules/catalogue';
import type { PlacementPreview } from '../rules/placement';
import { onPress, part, setOpen } from './controls';
import { iconOf, shown } from './resource-bar';
import { showToast } from './toast';

const FLASH_MS = 400;
const DOT = '  ·  ';

/**
 * Having exactly the price is enough: a cost of 50 with 50 gold is affordable.
 */
const isTooDear = ({ cost }: BuildingDefinition) => cost.gold > shown.gold;

function card(def: BuildingDefinition, locked: boolean) {
  const classes = classMap({ tile: true, card: true, locked, cant: !locked && isTooDear(def) });
  return html`
    <button type="button" class=${classes} data-id=${def.id} @click=${(event: Event) => choose(def, locked, event.currentTarget as Element)}>
      <img src=${buildingPicture(def.id)} alt="" draggable="false">
      <b>${def.name}</b>
      <span class="cost">🪙 ${def.cost.gold}</span>
      <small class="lock">${locked ? `🔒 ${def.unlock.topic}` : ''}</small>
    </button>`;
}

export function refreshCards(): void {
  const tech = link.ZQWorld?.getTech();
  // Only an explicit false locks a card. Without a world, or for a building that the answer does
  // not mention, the card is open.
  const cards = BUILD_ORDER.map(id => card(BUILDINGS[id], tech?.unlocked[id] === false));
  render(cards, part('cards'));
}

/**
 * The lock was fixed when the card was drawn, but the gold is compared afresh on each click.
 * Without a world an affordable card does nothing.
 */
function choose(def: BuildingDefinition, locked: boolean, button: Element): void {
  if (locked) showToast(`🔒 Learn ${def.unlock.topic} to unlock the ${def.name}`);
  else if (isTooDear(def)) button.animate({ opacity: [0.3, 0.3] }, FLASH_MS);
  else if (link.ZQWorld) {
    link.ZQWorld.selectBuilding(def.id);
    render(`${def.name}${DOT}🪙 ${def.cost.gold}`, part('place-lbl'));
    setOpen('buildmenu', false);
    setOpen('placebar', true);
  }
}

export function showPreview({ ok, name, cost, lines }: PlacementPreview): void {
  const bonuses = lines.map(
    ({ perMin, res, label }, i) =>
      html`${i === 0 ? DOT : '  '}<span class="good">+${perMin} ${iconOf(res)}/min</span> <small>(${label})</small>`,
  );
  // Said only for a spot that can be built on; a refused one gets the refusal instead.
  const none = ok && lines.length === 0 ? html`${DOT}<small>no adjacency bonus here</small>` : '';
  const refusal = ok ? '' : html`${DOT}<span class="bad">can’t build here</span>`;
  render(html`<b>${name}</b> · 🪙 ${cost}${bonuses}${none}${refusal}`, part('place-lbl'));
}

export function wireBuildMenu(): void {
  render('Place building', part('place-lbl'));
  refreshCards();
  onPress('nav-build', () => {
    refreshCards();
    setOpen('buildmenu', true);
  });
  onPress('closemenu', () => setOpen('buildmenu', false));
  // The bar stays open here; it closes when the world reports the building through
  // ZQonBuildingPlaced.
  onPress('p-place', () => link.ZQWorld?.confirmPlacement());
  onPress('p-cancel', () => {
    link.ZQWorld?.cancelPlacement();
    setOpen('placebar', false);
  });
}
