/*
 * Sends the hero back to the spawn point, with a burst of light at both ends of the jump. A
 * request only lights up the spot where he stands and starts a timer; the move happens in the
 * timer's callback, so a caller that gets true still finds him at the old place. Whether he may go
 * hangs on one shared flag, which unlocking sets and a forced call passes over.
 */
import { Mesh, MeshBasicMaterial, SphereGeometry } from 'three';
import { lookAtPoint } from '../../engine/cameras/map-camera';
import { discard } from '../../engine/engine-switch';
import { showHeroRing } from '../../engine/hero/hero-marks';
import { placeHero } from '../../engine/hero/hero-model';
import { roomPop } from '../../engine/messages';
import { chime, sfx } from '../../engine/sound/effects';
import { terrainH } from '../../engine/terrain-height';
import { cam, player, scene } from '../../engine/view-state';
import { SPAWN, type WorldPoint } from '../../engine/world-layout';
import { tween } from '../tween';

/** A test driver may have put its own on the page. */
export const heroAbilities = (window as { __heroAbilities?: { canTeleport: boolean } })
  .__heroAbilities ?? { canTeleport: false };

function teleportFlash({ x, z }: WorldPoint): void {
  const light = new MeshBasicMaterial({ color: 0xbfe0ff, transparent: true, depthWrite: false });
  const flash = new Mesh(new SphereGeometry(0.6), light);
  flash.position.set(x, terrainH(x, z) + 1.1, z);
  scene.add(flash);
  const swell = (k: number) => {
    // At k = 0 the ball has scale 0.6 and opacity 0.9; at k = 1 it has scale 7.1, a radius of
    // about 4.3, and has faded out.
    flash.scale.setScalar(0.6 + 6.5 * k);
    light.opacity = 0.9 * (1 - k);
  };
  tween(440, swell, () => discard(flash));
}

function arriveHome(): void {
  placeHero(SPAWN.x, SPAWN.z);
  // A walk begun before the jump would otherwise still count as under way.
  player.moving = false;
  showHeroRing();
  cam.advCamFollow = true;
  lookAtPoint(SPAWN.x, SPAWN.z);
  teleportFlash(SPAWN);
  roomPop('✦ The Ancient Return — home to the city');
  chime(true);
}

/** Answers at once whether the hero goes; he arrives a moment later. */
export function teleportToCity(force = false): boolean {
  if (!player.hero) return false;
  if (!heroAbilities.canTeleport && !force) {
    roomPop('🔒 The Ancient Return is not yet learned');
    sfx('wrong');
    return false;
  }
  // The coordinates are read here and now, so the flash stays behind when the hero is moved.
  teleportFlash(player.hero.position);
  setTimeout(arriveHome, 250);
  return true;
}

export function unlockTeleport(): boolean {
  heroAbilities.canTeleport = true;
  roomPop('✦ Ancient Return unlocked — return to the city at will');
  chime(true);
  return true;
}
