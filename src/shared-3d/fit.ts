import { Box3, type Object3D, Vector3 } from 'three';

/** The box round an object as it stands now, in world units; a figure is measured in its pose. */
export function boxOf(object: Object3D): Box3 {
  object.updateWorldMatrix(true, false);
  // Only this way do skinned meshes learn where they stand.
  object.updateMatrixWorld(true);
  return new Box3().setFromObject(object, true);
}

/**
 * Scales a model that has no parent yet, and sets the middle of its base on the origin.
 * `scaleFor` is given its size at scale 1. Answers the size that it has afterwards.
 */
export function fitOnGround(model: Object3D, scaleFor: (size: Vector3) => number): Vector3 {
  model.position.set(0, 0, 0);
  model.scale.setScalar(1);
  const box = boxOf(model);
  const size = box.getSize(new Vector3());
  const scale = scaleFor(size);
  // A model without extent has nothing to be fitted by.
  if (box.isEmpty() || !Number.isFinite(scale) || scale <= 0) return size;
  model.scale.setScalar(scale);
  box.getCenter(model.position).setY(box.min.y).multiplyScalar(-scale);
  return size.multiplyScalar(scale);
}
