import { readCoinPool } from '../../../shared/coin-pool';
import { $ } from '../../../shared/element';
import { readStored, writeStored } from '../../../shared/stored';
import { updateHUD } from '../../ground/hud/hud';
import { holdFocus, releaseFocus } from '../../ground/overlays/focus';
import { state } from '../../ground/state/player-state';
import { run } from '../../ground/state/run-variables';
import { saveState } from '../../ground/state/save';
import { view } from '../../ground/view';

const WORLD_3D = 'prototype_3d_empire/index.html?mode=adventure';
const CITY_3D_KEY = 'zq_empire3d';

/** Lays the 3D world over the page. Answers false when the page has no place for it. */
export function openEmpire3D(): boolean {
  const overlay = $('empire3d-overlay');
  const frame = $<HTMLIFrameElement>('empire3d-frame');
  if (!overlay || !frame) return false;
  holdFocus(overlay, askWorldToLeave);
  // The save leaves the purse in the coin pool, where the 3D world finds it.
  saveState();
  // The world stays loaded after a visit, so a second one goes on where the first ended.
  if (!frame.getAttribute('src')) frame.src = WORLD_3D;
  overlay.style.display = 'block';
  frame.focus();
  run._e3dActive = true;
  view.MusicEngine?.giveWay(true);
  return true;
}

/** Takes the view and the coins back from the 3D world. */
export function leaveWorld3D(): void {
  run._e3dActive = false;
  view.MusicEngine?.giveWay(false);
  $('empire3d-frame')?.blur();
  const overlay = $('empire3d-overlay');
  if (overlay) {
    overlay.style.display = 'none';
    releaseFocus(overlay);
  }
  const coins = readCoinPool(run._unstoredCoins);
  if (coins === null) return;
  state.money = coins;
  saveState();
  updateHUD();
}

/** A developers' switch: whether the city screen opens the 3D preview instead. */
export function toggle3DEmpire(button: HTMLElement): void {
  const on = readStored(CITY_3D_KEY) !== '1';
  writeStored(CITY_3D_KEY, on ? '1' : '0');
  const shown = readStored(CITY_3D_KEY) === '1';
  button.textContent = `🏰 3D EMPIRE: ${shown ? 'ON' : 'OFF'}`;
  button.className = `btn ${shown ? 'btn-emerald' : 'btn-glass'} fullw`;
}

/** By its own way out the world hands over its last coins first. */
function askWorldToLeave(): void {
  const frame = $<HTMLIFrameElement>('empire3d-frame');
  const study = frame?.contentDocument?.getElementById('btn-study');
  if (study) study.click();
  else leaveWorld3D();
}
