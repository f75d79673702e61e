import type { Material, Mesh, Object3D, SkinnedMesh, Texture } from 'three';

interface Resource {
  dispose(): void;
}

const shared = new WeakSet<Resource>();
let lastReadMs: number | null = null;

/** The seconds since the last reading; 0 at the first. */
export function readStep(): number {
  const now = performance.now();
  const step = (now - (lastReadMs ?? now)) / 1000;
  lastReadMs = now;
  return step;
}

const texturesOf = (material: Material): Texture[] =>
  Object.values(material).filter(value => (value as Texture | null)?.isTexture);

function resourcesOf(root: Object3D): Set<Resource> {
  const found = new Set<Resource>();
  root.traverse(node => {
    const { geometry, material } = node as Partial<Mesh>;
    const { skeleton } = node as Partial<SkinnedMesh>;
    // All sprites are drawn with one square.
    if (geometry && node.type !== 'Sprite') found.add(geometry);
    if (skeleton) found.add(skeleton);
    for (const each of [material ?? []].flat()) {
      for (const texture of texturesOf(each)) found.add(texture);
      found.add(each);
    }
  });
  return found;
}

/** Marks a geometry, a material or a texture that many objects use: `disposeObject` passes it by. */
export function keepShared<T extends Resource>(resource: T): T {
  shared.add(resource);
  if ('isMaterial' in resource) texturesOf(resource as unknown as Material).forEach(keepShared);
  return resource;
}

export function keepModelShared(model: Object3D): void {
  for (const resource of resourcesOf(model)) shared.add(resource);
}

export const Engine3D = {
  paused: false,
  pause(): void {
    Engine3D.paused = true;
  },
  resume(): void {
    Engine3D.paused = false;
    readStep();
  },
  /** Frees the graphics memory that is the object's own. The caller takes it out of the scene. */
  disposeObject(object: Object3D | null | undefined): void {
    if (!object) return;
    for (const resource of resourcesOf(object)) {
      try {
        if (!shared.has(resource)) resource.dispose();
      } catch {
        // One that cannot be freed must not keep the others.
      }
    }
  },
};

/** Takes an object out of the scene for good. */
export function discard(object: Object3D | null | undefined): void {
  Engine3D.disposeObject(object?.removeFromParent());
}
