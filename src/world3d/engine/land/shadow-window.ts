import { type DirectionalLight, Matrix4, Vector3 } from 'three';
import { cam, camera, fpCamera } from '../view-state';

/** The widest half extent; beyond it the shadows would turn coarse. */
const WIDEST = 60;
/** The window changes its size in steps, since each change makes the shadows' edges shiver. */
const STEP = 4;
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

/**
 * The sun stands still, but its shadow map covers only what the player sees. So the far woods cast
 * shadows too, the near ones are crisp, and what is out of sight is not drawn a second time.
 */
export function fitShadowsToView({ position, target, up, shadow }: DirectionalLight): void {
  toSunView.lookAt(position, target.position, up).transpose();
  if (cam.viewMode === 'iso') measureMapView();
  else measureViewAhead();
  const half = Math.min(
    WIDEST,
    STEP * Math.ceil(Math.max(high.x - low.x, high.y - low.y) / 2 / STEP + 0.5),
  );
  // Moving by whole pixels of the map, the shadows keep still.
  const pixel = (2 * half) / shadow.mapSize.x;
  point
    .addVectors(low, high)
    .divideScalar(2 * pixel)
    .round()
    .multiplyScalar(pixel);
  const view = shadow.camera;
  view.left = point.x - half;
  view.right = point.x + half;
  view.bottom = point.y - half;
  view.top = point.y + half;
  view.updateProjectionMatrix();
}
