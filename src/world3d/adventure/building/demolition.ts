import { html, render } from 'lit-html';
import type { Raycaster } from 'three';
import { $ } from '../../../shared/element';
import { confettiBurst } from '../../engine/effects/feedback';
import { isTyping } from '../../engine/input/keyboard';
import { roomPop } from '../../engine/messages';
import { sfx } from '../../engine/sound/effects';
import { saveAdv } from '../save-request';
import { grantGold, showGold } from '../treasury';
import type { PlacedBuilding } from './kingdom';
import { demolitionRefund } from './prices';
import { pickBuildingAt, removeBuilding } from './standing-buildings';
import { closeUpgrade } from './upgrades';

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

function demolishBuilding(building: PlacedBuilding): void {
  closeUpgrade();
  // Paid first: the building takes its share of the treasury's room along.
  const refund = grantGold(demolitionRefund(building));
  removeBuilding(building);
  showGold();
  saveAdv();
  confettiBurst(0xcfd2d6, 16);
  sfx('place');
  roomPop(`🔨 Demolished${refund > 0 ? ` — +${refund} 🪙 back` : ''}`);
}

export function demolishAt(ray: Raycaster): void {
  const building = pickBuildingAt(ray);
  if (building) demolishBuilding(building);
  else roomPop('Tap a building to demolish (X to stop)');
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
