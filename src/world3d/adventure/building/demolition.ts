import { html, render } from 'lit-html';
import { Box3, type Raycaster, Vector3 } from 'three';
import { $ } from '../../../shared/element';
import { catchSecondTap } from '../../../shared/tap-shield';
import { confettiBurst } from '../../engine/effects/feedback';
import { isTyping } from '../../engine/input/keyboard';
import { roomPop } from '../../engine/messages';
import { sfx } from '../../engine/sound/effects';
import { saveAdv } from '../save-request';
import { refundGold, showGold } from '../treasury';
import { BuildingsRegistry } from './building-registry';
import { placedBuildings } from './kingdom';
import { demolitionRefund } from './prices';
import { removeBuilding } from './standing-buildings';
import { closeUpgrade } from './upgrades';
import { cellOfKey } from './wall-grid';
import { removeWallTile, wallTiles } from './walls';

let demolishMode = false;

export const demolishing = (): boolean => demolishMode;

function drawChip(): void {
  const chip = $('demo-btn');
  if (!chip) return;
  chip.setAttribute('aria-pressed', String(demolishMode));
  render(html`<i>🔨</i> ${demolishMode ? 'Tap a build (X)' : 'Demolish'}`, chip);
}

export function setDemolish(on: unknown): void {
  demolishMode = Boolean(on);
  drawChip();
  roomPop(demolishMode ? '🔨 Demolish — tap a building to remove it (X to stop)' : 'Demolish off');
}

/** Between the stakes of a wall there is air, and a post is thinner than a child's finger. */
const WALL_MARGIN = 0.3;

const box = new Box3();
const met = new Vector3();

/** What a tap has hit. */
interface Standing {
  costGold: number;
  /** From the eye to where the ray meets it. */
  distance: number | undefined;
  remove(): void;
}

const buildingsAt = (ray: Raycaster): Standing[] =>
  placedBuildings.map(building => ({
    costGold: building.def.costGold,
    distance: ray.intersectObject(building.group).at(0)?.distance,
    remove: () => removeBuilding(building),
  }));

const wallsAt = ({ ray }: Raycaster): Standing[] =>
  [...wallTiles].map(([key, { g }]) => ({
    costGold: BuildingsRegistry.oak_rampart.costGold,
    distance: ray
      .intersectBox(box.setFromObject(g).expandByScalar(WALL_MARGIN), met)
      ?.distanceTo(ray.origin),
    remove: () => removeWallTile(cellOfKey(key)),
  }));

function demolish({ costGold, remove }: Standing): void {
  // The second half of a double tap would take what stands behind.
  catchSecondTap(false);
  closeUpgrade();
  // Paid first: what stands takes its share of the treasury's room along.
  const refund = refundGold(demolitionRefund(costGold));
  remove();
  showGold();
  saveAdv();
  confettiBurst(0xcfd2d6, 16);
  sfx('place');
  roomPop(`🔨 Demolished${refund > 0 ? ` — +${refund} 🪙 back` : ''}`);
}

/** Answers false for a tap beside everything. It still leads the hero, who may have to leave a ring of walls. */
export function demolishAt(ray: Raycaster): boolean {
  const [nearest] = [...buildingsAt(ray), ...wallsAt(ray)]
    .filter(({ distance }) => distance !== undefined)
    .sort((a, b) => a.distance! - b.distance!);
  if (nearest) demolish(nearest);
  else roomPop('Tap a building to demolish (X to stop)');
  return nearest !== undefined;
}

export function installDemolition(): void {
  const toggle = () => setDemolish(!demolishMode);
  $('demo-btn')?.replaceChildren();
  drawChip();
  $('demo-btn')?.addEventListener('click', toggle);
  addEventListener('keydown', ({ key, repeat, ctrlKey, metaKey }) => {
    if (key.toLowerCase() === 'x' && !(isTyping() || repeat || ctrlKey || metaKey)) toggle();
  });
}
