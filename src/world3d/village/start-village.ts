/*
 * Starts the village: opens the stores, sets out scenery and folk, installs building, rooms and
 * the tale, then publishes debug hooks. Taps and movement are handed to the engine through its
 * shared lists, tapClaimants and frameSteps. The stores come first, so the coin pool is joined
 * before anything here can pay into it.
 */
import { Vector3 } from 'three';
import { zoomTo } from '../engine/cameras/map-camera';
import { debugTools } from '../engine/hooks/debug-tools';
import { vScreen } from '../engine/screen-points';
import { frameSteps, tapClaimants } from '../engine/slots';
import { terrainH } from '../engine/terrain-height';
import { player } from '../engine/view-state';
import { installBuildMode } from './building/build-mode';
import { addVillagers, barkAtRandom, stepVillagers } from './folk/villagers';
import { installRooms, openRoom } from './rooms/themed-rooms';
import { addBystanders, swayMerchant } from './scenery/bystanders';
import { BUILDINGS, type VillageBuilding } from './scenery/village-plan';
import { addVillage } from './scenery/village-scene';
import { gain, openStores } from './stores';
import { questPickables } from './tale/geese-swans-quest';
import { addPortal, swirlPortal } from './tale/portal';
import { startTale } from './tale/start-tale';
import { routeTap } from './tap-router';

const LOW_SCREEN_PX = 500;

export function startVillage(): void {
  // The height below is read only once, so turning the phone later does not zoom again.
  openStores();
  // From the usual height, a phone on its side shows houses too small for a finger.
  if (innerHeight < LOW_SCREEN_PX) zoomTo(17);
  addVillage();
  addBystanders();
  addVillagers();
  installBuildMode();
  installRooms();
  tapClaimants.push(routeTap);
  // The part that takes the tap becomes the key, and its tag leads a tap on it to startQuest.
  questPickables.set(addPortal(), { type: 'portal' });
  startTale(coins => gain('r-gold', coins));
  frameSteps.push(swirlPortal, swayMerchant, stepVillagers);
  publishVillageHooks();
}

function publishVillageHooks(): void {
  // Turns a function that needs a building into one that takes its id; an unknown id does nothing.
  const byId = (open: (building: VillageBuilding) => void) => (id: string) => {
    const building = BUILDINGS.find(each => each.id === id);
    if (building) open(building);
  };
  Object.assign(debugTools, {
    bark: barkAtRandom,
    openRoom: byId(openRoom),
    // A copy, so a caller who changes it does not move the hero.
    hero: () => player.hero?.position.clone() ?? null,
    onScreen: (x: number, z: number, above = 0) =>
      vScreen({ position: new Vector3(x, terrainH(x, z), z) }, above),
  });
}
