import { isPageThere, waitWithPlayer } from '../../../platform/open-page';
import { isPhoneApp } from '../../../platform/phone-plugin';
import { $ } from '../../../shared/element';
import { readStored, writeStored } from '../../../shared/stored';
import { raiseShield } from '../../../shared/tap-shield';
import { updateHUD } from '../../ground/hud/hud';
import { holdFocus, releaseFocus } from '../../ground/overlays/focus';
import { run } from '../../ground/state/run-variables';
import { saveState, takeCoins } from '../../ground/state/save';
import { view } from '../../ground/view';

const WORLD_3D = 'prototype_3d_empire/index.html?mode=adventure';
const CITY_3D_KEY = 'zq_empire3d';

/** It is in its frame, or on its way. */
let hasWorld = false;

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
  void enterWorld(frame);
  return true;
}

/**
 * The world stays loaded after a visit, so a second one goes on where the first ended. Without
 * a world the frame would cover the game, and with it every way out.
 */
async function enterWorld(frame: HTMLIFrameElement): Promise<void> {
  const overlay = $('empire3d-overlay');
  if (!hasWorld) {
    // Keys and the phone's back button reach nothing behind it. The card that waits with the player leads back.
    if (overlay) holdFocus(overlay);
    if (!(await fetchWorld(frame))) {
      leaveWorld3D();
      return;
    }
  }
  if (overlay) holdFocus(overlay, askWorldToLeave);
  frame.focus();
}

async function fetchWorld(frame: HTMLIFrameElement): Promise<boolean> {
  hasWorld = true;
  hasWorld = await waitWithPlayer(
    isPageThere(WORLD_3D).then(isThere => isThere && startWorld(frame)),
  );
  if (!hasWorld) show(frame, 'about:blank');
  return hasWorld;
}

/** Answers whether the world's own script runs in the frame. */
const startWorld = (frame: HTMLIFrameElement): Promise<boolean> =>
  new Promise(resolve => {
    frame.addEventListener('worldstart', () => resolve(true));
    frame.addEventListener('worldend', fetchAgain);
    // An installed app brings its world along, which can be older than this script and say nothing.
    frame.onload = () => resolve(isPhoneApp());
    if (hasWorld) show(frame, WORLD_3D);
  });

function fetchAgain({ currentTarget }: Event): void {
  hasWorld = false;
  if (run._e3dActive) void enterWorld(currentTarget as HTMLIFrameElement);
}

/** A new `src` would be one more step for the browser's own way back. */
function show(frame: HTMLIFrameElement, address: string): void {
  frame.contentWindow?.location.replace(new URL(address, location.href));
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
  // The tap that led out of the frame is no event of this page: its second half could land anywhere.
  raiseShield();
  takeCoins();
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
