import { isPageThere, waitWithPlayer } from '../../../platform/open-page';
import { isPhoneApp } from '../../../platform/phone-plugin';
import { readCoinPool } from '../../../shared/coin-pool';
import { $ } from '../../../shared/element';
import { readStored, writeStored } from '../../../shared/stored';
import { updateHUD } from '../../ground/hud/hud';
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
  // The save leaves the purse in the coin pool, where the 3D world finds it.
  saveState();
  overlay.style.display = 'block';
  run._e3dActive = true;
  view.MusicEngine?.giveWay(true);
  // The world stays loaded after a visit, so a second one goes on where the first ended.
  if (frame.getAttribute('src')) frame.focus();
  else void fetchWorld(frame);
  return true;
}

/** Without a world the frame would cover the game, and with it every way out. */
async function fetchWorld(frame: HTMLIFrameElement): Promise<void> {
  const arrival = isPageThere(WORLD_3D).then(isThere => isThere && startWorld(frame));
  if (await waitWithPlayer(arrival)) {
    frame.focus();
    return;
  }
  emptyFrame(frame);
  leaveWorld3D();
}

/** Answers whether the world's own script runs in the frame. */
const startWorld = (frame: HTMLIFrameElement): Promise<boolean> =>
  new Promise(resolve => {
    frame.addEventListener('worldstart', () => resolve(true));
    // An installed app brings its world along, which can be older than this script and say nothing.
    frame.addEventListener('load', () => resolve(isPhoneApp()));
    frame.addEventListener('worldend', () => {
      const fresh = emptyFrame(frame);
      if (run._e3dActive) void fetchWorld(fresh);
    });
    frame.src = WORLD_3D;
  });

/** A new frame, since an emptied one would be a step for the browser's own way back. */
function emptyFrame(frame: HTMLIFrameElement): HTMLIFrameElement {
  const fresh = frame.cloneNode() as HTMLIFrameElement;
  fresh.removeAttribute('src');
  frame.replaceWith(fresh);
  return fresh;
}

/** Takes the view and the coins back from the 3D world. */
export function leaveWorld3D(): void {
  run._e3dActive = false;
  view.MusicEngine?.giveWay(false);
  $('empire3d-frame')?.blur();
  const overlay = $('empire3d-overlay');
  if (overlay) overlay.style.display = 'none';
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
