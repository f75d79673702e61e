import { Vector3 } from 'three';
import { lookAtPoint } from '../engine/cameras/map-camera';
import { terrainH } from '../engine/terrain-height';
import { camera } from '../engine/view-state';
import type { WorldPoint } from '../engine/world-layout';

/** The share of the screen, from its middle, that is clear of edges and controls. */
const CLEAR = { x: 0.65, y: 0.5 };

/** An upright phone shows a narrow strip of the map: moves it to `lookAt` when a spot is out of it. */
export function keepInSight({ x, z }: WorldPoint, lookAt: WorldPoint = { x, z }): void {
  const seen = new Vector3(x, terrainH(x, z), z).project(camera);
  if (Math.abs(seen.x) > CLEAR.x || Math.abs(seen.y) > CLEAR.y) lookAtPoint(lookAt.x, lookAt.z);
}
