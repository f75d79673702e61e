import { Box3, type Object3D, Vector3 } from 'three';
import { TILE } from '../world-layout';

/**
 * Scales a model to fit `tilesWide` tiles and `maxHeight`, and stands it on height 0.
 * Fit it before it joins a group that is moved or scaled.
 */
export function groundFit<T extends Object3D>(model: T, tilesWide: number, maxHeight: number): T {
  const box = new Box3().setFromObject(model);
  if (box.isEmpty()) return model;
  const size = box.getSize(new Vector3()).max(new Vector3(0.001, 0.001, 0.001));
  const width = Math.max(size.x, size.z);
  model.scale.multiplyScalar(Math.min((tilesWide * TILE * 0.9) / width, maxHeight / size.y));
  model.position.y -= box.setFromObject(model).min.y;
  return model;
}
