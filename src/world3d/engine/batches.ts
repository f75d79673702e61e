import { type BufferGeometry, InstancedMesh, type Mesh } from 'three';
import { isOnStage } from './scene-graph';
import { scene } from './view-state';

const FIRST_CAPACITY = 64;

interface Batch {
  many: InstancedMesh;
  members: Set<WeakRef<Mesh>>;
}

const batches: Batch[] = [];
const standingAside: Mesh[] = [];

function instancesOf(like: Mesh<BufferGeometry>, capacity: number): InstancedMesh {
  const { geometry, material, castShadow, receiveShadow, renderOrder } = like;
  const many = new InstancedMesh(geometry, material, capacity);
  return Object.assign(many, {
    castShadow,
    receiveShadow,
    renderOrder,
    frustumCulled: false,
    visible: false,
  });
}

const isAlike = (a: Mesh, b: Mesh): boolean =>
  a.geometry === b.geometry && a.material === b.material;

/**
 * Lets all meshes of one shared geometry and material be drawn in a single call. Each is still moved,
 * hidden, tapped and removed like any other; one that is given another material is drawn by itself.
 */
export function drawTogether<T extends Mesh>(mesh: T): T {
  let batch = batches.find(({ many }) => isAlike(many, mesh));
  if (!batch)
    batches.push((batch = { many: instancesOf(mesh, FIRST_CAPACITY), members: new Set() }));
  batch.members.add(new WeakRef(mesh));
  return mesh;
}

function fill(batch: Batch): void {
  if (batch.members.size > batch.many.instanceMatrix.count) {
    batch.many.removeFromParent().dispose();
    batch.many = instancesOf(batch.many, 2 * batch.members.size);
  }
  const { many, members } = batch;
  many.count = 0;
  for (const held of members) {
    const mesh = held.deref();
    if (!mesh) members.delete(held);
    if (!mesh || !isAlike(mesh, many) || !isOnStage(mesh)) continue;
    many.setMatrixAt(many.count++, mesh.matrixWorld);
    mesh.visible = false;
    standingAside.push(mesh);
  }
  many.visible = many.count > 0;
  many.instanceMatrix.needsUpdate = true;
  if (!many.parent) scene.add(many);
}

/** The renderer calls the first when every matrix is current, and the second when it has drawn. */
export function installBatches(): void {
  scene.onBeforeRender = () => batches.forEach(fill);
  scene.onAfterRender = () => {
    for (const mesh of standingAside) mesh.visible = true;
    standingAside.length = 0;
    for (const { many } of batches) many.visible = false;
  };
}
