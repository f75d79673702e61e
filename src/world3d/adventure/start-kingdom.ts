/*
 * Connects the player's buildings and walls to the engine, sets up the building controls and pays
 * the kingdom's income on a timer. Windows tell each other over a broadcast channel when they have
 * paid, so that the others hold back.
 */
import { BoxGeometry, Group, Mesh, MeshBasicMaterial, Texture } from 'three';
import { asGhost } from '../engine/building-ghost';
import { Engine3D } from '../engine/engine-switch';
import { warmUp } from '../engine/shader-warm-up';
import { entitySources, occluderSources, slots } from '../engine/slots';
import { isShown } from '../engine/visibility';
import { makeAnomalyFigure } from './actors/anomaly-figure';
import { installBuildButtons, renderBuildPalette } from './building/build-palette';
import { makeWorks } from './building/construction';
import { doActionCtx } from './building/context-action';
import { installDemolition } from './building/demolition';
import { makeDoorway } from './building/doors';
import { goldPerMin, placedBuildings } from './building/kingdom';
import { makeCrystal } from './building/level-crystals';
import { incomePayment } from './building/prices';
import { buildWallGroup } from './building/timber-shapes';
import { installVillageReadout } from './building/village-readout';
import { previewBox } from './building/wall-run';
import { wallTiles } from './building/walls';
import { makeBed } from './quests/flowers';
import { makeSparks } from './sparks';
import { grantGold } from './treasury';

const INCOME_EVERY_MS = 5000;

/** Of several windows that show the kingdom at once, one pays. */
function startIncome(): void {
  const otherWindows = new BroadcastChannel('zq_adv_income');
  // No other window has been heard from yet, and the time since minus infinity is never below the
  // interval, so the first payment is not held up.
  let paidThereAt = Number.NEGATIVE_INFINITY;
  // A channel does not deliver a message to the object that posted it, so a window is not silenced
  // by its own payment. The time is taken from this window's clock on arrival.
  otherWindows.onmessage = () => {
    paidThereAt = performance.now();
  };
  setInterval(() => {
    // Timers run on behind the strike pad and behind the main view.
    if (!isShown() || Engine3D.paused) return;
    // If another window paid at 12000, a tick at 14000 is skipped; one at 19000 may pay, unless a
    // newer message has come.
    if (performance.now() - paidThereAt < INCOME_EVERY_MS) return;
    // When nothing was granted no message goes out, so another window is still free to pay.
    if (grantGold(incomePayment(goldPerMin())) === 0) return;
    otherWindows.postMessage('paid');
    // An open palette must not show less than the counter above it.
    renderBuildPalette();
  }, INCOME_EVERY_MS);
}

function warmUpLooks(): void {
  // Three.js builds a shader when a material is first drawn, which can stall a frame. The empty
  // texture matters: a material with a map needs a different shader from one without.
  const looks = [
    ...makeWorks(2).parts,
    buildWallGroup(0),
    asGhost(buildWallGroup(0)),
    asGhost(new Mesh(new BoxGeometry(), new MeshBasicMaterial({ map: new Texture() }))),
    previewBox(true),
    makeDoorway(),
    makeCrystal(),
    makeBed(),
    makeAnomalyFigure().g,
    makeSparks(1, 0xffffff, 1),
  ];
  warmUp(new Group().add(...looks));
}

/** All that the player builds with, and what it earns. */
export function startKingdom(): void {
  // Reads `placedBuildings` anew at each call, so buildings added later are included without
  // registering again.
  const buildingGroups = () => placedBuildings.map(building => building.group);
  entitySources.building = buildingGroups;
  occluderSources.push(buildingGroups, () => [...wallTiles.values()].map(tile => tile.g));
  slots.action = doActionCtx;
  startIncome();
  installBuildButtons();
  installDemolition();
  installVillageReadout();
  warmUpLooks();
}
