import { type DirectionalLight, Matrix4, Vector3 } from 'three';
import { cam, camera, fpCamera } from '../view-state';

/** The widest half extent; beyond it the shadows would turn coarse. */
const WIDEST = 60;
/** The window changes its size in steps, since each change makes the shadows' edges shiver. */
const STEP = 2;
const AHEAD = { distance: 26, half: 40 };

const toSunView = new Matrix4();
const [point, way, low, high] = [0, 1, 2, 3].map(() => new Vector3());

/** Grows `low` and `high` round the ground that the map camera sees, as the sun sees it. */
function measureMapView(): void {
  camera.getWorldDirection(way);
  low.setScalar(Infinity);
  high.setScalar(-Infinity);
  for (let corner = 0; corner < 4; corner++) {
    point.set(corner % 2 ? 1 : -1, corner < 2 ? 1 : -1, 0).unproject(camera);
    point.addScaledVector(way, -point.y / way.y).applyMatrix4(toSunView);
    low.min(point);
    high.max(point);
  }
}

function measureViewAhead(): void {
  fpCamera.getWorldDirection(way).setY(0).setLength(AHEAD.distance);
  point.copy(fpCamera.position).add(way).setY(0).applyMatrix4(toSunView);
  low.copy(point).subScalar(AHEAD.half);
  high.copy(point).addScalar(AHEAD.half);
}

/** A little more than the span. Moving by whole pixels of the map, the shadows keep still. */
function steadied(from: number, to: number, pixels: number): [from: number, to: number] {
  const half = Math.min(WIDEST, STEP * Math.ceil((to - from) / 2 / STEP + 0.5));
  const pixel = (2 * half) / pixels;
  const middle = Math.round((from + to) / 2 / pixel) * pixel;
  return [middle - half, middle + half];
}

/**
 * The sun stands still, but its shadow map covers only what the player sees. So the far woods cast
 * shadows too, the near ones are crisp, and what is out of sight is not drawn a second time.
 */
export function fitShadowsToView({ position, target, up, shadow }: DirectionalLight): void {
  toSunView.lookAt(position, target.position, up).transpose();
  if (cam.viewMode === 'iso') measureMapView();
  else measureViewAhead();
  const view = shadow.camera;
  [view.left, view.right] = steadied(low.x, high.x, shadow.mapSize.x);
  [view.bottom, view.top] = steadied(low.y, high.y, shadow.mapSize.y);
  view.updateProjectionMatrix();
}
