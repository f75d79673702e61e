import type { Material, Mesh, Object3D, SkinnedMesh, Texture } from 'three';

export const isMesh = (object: Object3D): object is Mesh => (object as Mesh).isMesh === true;

export function meshesOf(root: Object3D): Mesh[] {
  const meshes: Mesh[] = [];
  root.traverse(object => {
    if (isMesh(object)) meshes.push(object);
  });
  return meshes;
}

export const materialsOf = (object: Object3D): Material[] =>
  [(object as Mesh).material ?? []].flat();

/**
 * Takes an object out of its scene and frees the graphics memory of all below it.
 * Not for a copy that shares its geometry and materials with a cached model.
 */
export function freeObject(root: Object3D): void {
  root.removeFromParent();
  root.traverse(object => {
    (object as Mesh).geometry?.dispose();
    (object as SkinnedMesh).skeleton?.dispose();
    for (const material of materialsOf(object)) {
      for (const value of Object.values(material)) {
        if ((value as Texture | null)?.isTexture) value.dispose();
      }
      material.dispose();
    }
  });
}
