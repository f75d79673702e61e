import { MathUtils, Vector3 } from 'three';
import { cam, camera, joy, target } from '../view-state';
import { groundSize } from '../world-layout';

const DISTANCE = 200;

/** From the point looked at towards the map camera. */
const camDir = new Vector3();

function updateCamDir(): void {
  camDir
    .set(Math.SQRT2 * Math.sin(cam.camYaw), cam.camElev, Math.SQRT2 * Math.cos(cam.camYaw))
    .normalize();
}

/** Shows `halfHeight` world units above and below a point, wherever it lies. */
export function frameMap(point: Vector3, halfHeight: number): void {
  // A frame that is put away has no size.
  const aspect = innerWidth / innerHeight || 1;
  camera.left = -halfHeight * aspect;
  camera.right = halfHeight * aspect;
  camera.top = halfHeight;
  camera.bottom = -halfHeight;
  updateCamDir();
  camera.position.copy(point).addScaledVector(camDir, DISTANCE);
  camera.lookAt(point);
  camera.updateProjectionMatrix();
  camera.updateMatrixWorld();
}

/** Call after any change of `target`, `viewSize`, `camYaw` or `camElev`. Keeps the view in the world. */
export function updateCamera(): void {
  const limit = Math.max(0, groundSize / 2 - Math.min(0.35 * cam.viewSize, 20));
  target.x = MathUtils.clamp(target.x, -limit, limit);
  target.z = MathUtils.clamp(target.z, -limit, limit);
  frameMap(target, cam.viewSize);
}

export function lookAtPoint(x: number, z: number, viewSize = cam.viewSize): void {
  target.set(x, 0, z);
  cam.viewSize = viewSize;
  updateCamera();
}

/** The zoom of wheel and fingers, which has limits. */
export function zoomTo(viewSize: number): void {
  cam.viewSize = MathUtils.clamp(viewSize, 6, 22);
  updateCamera();
}

export function rotateWorld(direction: -1 | 1): void {
  cam.camYawTarget += (direction * Math.PI) / 4;
}

export function easeWorldRotation(dt: number): void {
  const gap = cam.camYawTarget - cam.camYaw;
  if (Math.abs(gap) <= 0.0005) return;
  cam.camYaw += gap * Math.min(1, 7 * dt);
  updateCamera();
}

/** The way over the ground that a push of the stick means to somebody who looks along `yaw`. */
export const alongView = (yaw: number, right: number, forward: number, out: Vector3): Vector3 =>
  out.set(
    Math.sin(yaw) * forward - Math.cos(yaw) * right,
    0,
    Math.cos(yaw) * forward + Math.sin(yaw) * right,
  );

/** Where the map camera looks, as a heading. */
export const mapHeading = (): number => cam.camYaw + Math.PI;

const pan = new Vector3();

/** Unlike the hero, the map follows the stick by how far it is pushed. */
export function panFromJoy(dt: number): void {
  target.addScaledVector(alongView(mapHeading(), joy.x, joy.y, pan), dt * cam.viewSize * 0.9);
  updateCamera();
}
