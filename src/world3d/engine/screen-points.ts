import { type Object3D, Plane, Raycaster, Vector2, Vector3 } from 'three';
import type { Aim } from './slots';
import { activeCamera } from './view-state';

const LEVEL = new Plane(new Vector3(0, 1, 0), 0);
const ray = new Raycaster();
const pointer = new Vector2();
const ground = new Vector3();
const projected = new Vector3();

/** The ray through a screen point, from the camera that the player looks through. It is reused. */
export function rayAt(x: number, y: number): Raycaster {
  const eye = activeCamera();
  eye.updateMatrixWorld();
  ray.setFromCamera(pointer.set((2 * x) / innerWidth - 1, 1 - (2 * y) / innerHeight), eye);
  return ray;
}

/** Where a screen point meets height 0, or null in the sky. The next call overwrites the answer. */
export const groundAt = (x: number, y: number): Vector3 | null =>
  rayAt(x, y).ray.intersectPlane(LEVEL, ground);

export const aimAt = (x: number, y: number): Aim => ({ x, y, ground: groundAt(x, y), ray });

/** From the eye to where a ray meets the first of some objects; endless when it misses them. */
export const distanceTo = (through: Raycaster, objects: Object3D[]): number =>
  through.intersectObjects(objects).at(0)?.distance ?? Number.POSITIVE_INFINITY;

/** Whether a ray meets an object or any part of it. */
export const hits = (through: Raycaster, object: Object3D): boolean =>
  through.intersectObject(object, true).length > 0;

/** The page position of a point above an actor, and whether it lies before the camera. */
export function vScreen(actor: Pick<Object3D, 'position'>, above = 2) {
  projected
    .copy(actor.position)
    .setY(actor.position.y + above)
    .project(activeCamera());
  return {
    x: ((projected.x + 1) / 2) * innerWidth,
    y: ((1 - projected.y) / 2) * innerHeight,
    vis: Math.abs(projected.z) < 1,
  };
}
