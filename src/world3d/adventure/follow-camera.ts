import type { Vector3 } from 'three';
import { lookAtPoint } from '../engine/cameras/map-camera';
import { heroMotion } from '../engine/hero/hero-actions';
import { cam, target } from '../engine/view-state';
import { groundDistance } from '../engine/world-layout';
import { adventure } from './adventure-state';

/** The share of the way beyond the dead zone that each frame makes up. */
const CATCH_UP = 0.26;

let lookingAway = false;

/** An upright phone is so narrow that, given the same room, the hero would walk along its edge. */
const roamingRoom = () =>
  Math.max(3.5, 0.34 * cam.viewSize) * Math.min(1, innerWidth / innerHeight);

/** Lets the camera stay elsewhere until the hero walks again. */
export function lookAwayFromHero(): void {
  lookingAway ||= cam.advCamFollow;
  cam.advCamFollow = false;
}

/** Keeps the hero in sight, or a waiting foundation, which outranks even a dragged map. */
export function followWithCamera(hero: Vector3, nowMs: number): void {
  if (lookingAway && heroMotion.walkPace > 0) {
    lookingAway = false;
    cam.advCamFollow = !cam.overview;
  }
  const site = adventure.foundation?.g.position;
  if (cam.cineActive || cam.placing || !cam.advCamFollow || (!site && nowMs < cam._camHold)) return;
  const followed = site ?? hero;
  const deadZone = site ? 0.6 : roamingRoom();
  const distance = groundDistance(target, followed);
  if (distance <= deadZone) return;
  const share = (CATCH_UP * (distance - deadZone)) / distance;
  lookAtPoint(
    target.x + (followed.x - target.x) * share,
    target.z + (followed.z - target.z) * share,
  );
}
