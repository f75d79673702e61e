import { BufferAttribute, BufferGeometry, Points, PointsMaterial } from 'three';
import { discard } from '../engine/engine-switch';
import { cam } from '../engine/view-state';
import { tween } from './tween';

type Sparks = Points<BufferGeometry, PointsMaterial>;

/** `size` is in world units. */
export function makeSparks(count: number, color: number, size: number): Sparks {
  const geometry = new BufferGeometry().setAttribute(
    'position',
    new BufferAttribute(new Float32Array(count * 3), 3),
  );
  // The map camera has no distance to size points by, so there they are sized in pixels.
  const pixelsPerUnit = cam.viewMode === 'iso' ? innerHeight / (2 * cam.viewSize) : 1;
  const look = { color, size: size * pixelsPerUnit, transparent: true, depthWrite: false };
  return Object.assign(new Points(geometry, new PointsMaterial(look)), { frustumCulled: false });
}

/** Moves each spark along its path while all fade, and then frees them. */
export function playSparks(
  sparks: Sparks,
  seconds: number,
  path: (index: number, t: number) => [x: number, y: number, z: number],
): void {
  const places = sparks.geometry.getAttribute('position');
  const step = (share: number) => {
    for (let i = 0; i < places.count; i++) places.setXYZ(i, ...path(i, share * seconds));
    places.needsUpdate = true;
    sparks.material.opacity = 1 - share;
  };
  tween(seconds * 1000, step, () => discard(sparks));
}
