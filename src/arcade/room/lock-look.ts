import type { MeshStandardMaterial, Object3D } from 'three';
import { materialsOf, meshesOf } from '../../shared-3d/meshes';

const DIM = 0.35;
const GHOST_OPACITY = 0.32;

/** Remembers a model's look as it was loaded, and answers a switch between that and a dark ghost. */
export function makeLockLook(model: Object3D): (unlocked: boolean) => void {
  const materials = new Set(meshesOf(model).flatMap(materialsOf)) as Set<MeshStandardMaterial>;
  const looks = [...materials].map(material => ({
    material,
    color: material.color?.clone(),
    emissive: material.emissive?.clone(),
    opacity: material.opacity,
    transparent: material.transparent,
  }));
  return unlocked => {
    for (const { material, color, emissive, opacity, transparent } of looks) {
      material.color?.copy(color).multiplyScalar(unlocked ? 1 : DIM);
      material.emissive?.copy(emissive).multiplyScalar(unlocked ? 1 : 0);
      material.opacity = unlocked ? opacity : GHOST_OPACITY;
      const seeThrough = transparent || !unlocked;
      // An opaque material has a shader of its own, which knows no opacity.
      if (material.transparent !== seeThrough) material.needsUpdate = true;
      material.transparent = seeThrough;
    }
  };
}
