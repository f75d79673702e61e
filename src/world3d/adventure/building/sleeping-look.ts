import { Color, MeshToonMaterial, type Object3D } from 'three';
import { materialsOf, meshesOf } from '../../../shared-3d/meshes';
import { celShade } from '../../engine/entities/toon-shading';

const EMBER = new Color(0x241206);

const awake = new WeakMap<MeshToonMaterial, { color: Color; emissive: Color }>();

/** Copies of a model share their materials until they are toon-shaded, and one cottage must not light them all. */
const ownMaterials = (building: Object3D): MeshToonMaterial[] =>
  meshesOf(celShade(building))
    .flatMap(materialsOf)
    .filter(material => material instanceof MeshToonMaterial);

export function dimBuilding(building: Object3D): void {
  for (const material of ownMaterials(building)) {
    if (awake.has(material)) continue;
    awake.set(material, { color: material.color.clone(), emissive: material.emissive.clone() });
    material.color.multiplyScalar(0.55);
    material.emissive.set(0);
  }
}

export function lightBuilding(building: Object3D): void {
  for (const material of ownMaterials(building)) {
    const { color, emissive } = awake.get(material) ?? material;
    material.color.copy(color);
    material.emissive.copy(emissive.getHex() ? emissive : EMBER);
    material.emissiveIntensity = Math.max(0.55, material.emissiveIntensity);
  }
}
