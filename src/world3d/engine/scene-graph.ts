import type { Material, Mesh, Object3D } from 'three';
import { meshesOf } from '../../shared-3d/meshes';
import { scene } from './view-state';

/** Gives a mesh `change(material)` in place of each of its materials. */
export function mapMaterials(mesh: Mesh, change: (material: Material) => Material): void {
  mesh.material = Array.isArray(mesh.material) ? mesh.material.map(change) : change(mesh.material);
}

export function castShadows<T extends Object3D>(root: T, on = true): T {
  for (const mesh of meshesOf(root)) mesh.castShadow = on;
  return root;
}

/** Whether an object hangs in the scene and neither it nor anything above it is hidden. */
export function isOnStage(object: Object3D): boolean {
  let node: Object3D | null = object;
  while (node?.visible && node !== scene) node = node.parent;
  return node === scene;
}
