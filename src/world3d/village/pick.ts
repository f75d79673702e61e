/*
 * Finds which of several objects a ray hits first, with the hero able to block the view.
 */
import type { Object3D, Raycaster } from 'three';
import { cam, player } from '../engine/view-state';

/**
 * A miss counts as infinitely far, so it can never win the strict comparison in `pick`.
 */
const distanceTo = (ray: Raycaster, object: Object3D | null): number =>
  (object && ray.intersectObject(object, true)[0]?.distance) ?? Infinity;

/** What the nearest of the objects stands for, unless the hero stands before it. */
export function pick<Meaning>(
  ray: Raycaster,
  objects: Map<Object3D, Meaning>,
): Meaning | undefined {
  if (objects.size === 0) return undefined;
  // Starting from the hero's distance lets him hide what is behind him, except in first person,
  // where he is left out.
  let nearest = distanceTo(ray, cam.viewMode === 'first' ? null : player.hero);
  let picked: Meaning | undefined;
  for (const [object, meaning] of objects) {
    const distance = distanceTo(ray, object);
    if (distance < nearest) [nearest, picked] = [distance, meaning];
  }
  return picked;
}
