import {
  type BufferGeometry,
  InstancedMesh,
  type Material,
  Matrix4,
  Mesh,
  MeshStandardMaterial,
  type MeshStandardMaterialParameters,
  type Object3D,
  Vector3,
} from 'three';
import { meshesOf } from '../../../shared-3d/meshes';
import { NAV } from '../navigation';
import { terrainH } from '../terrain-height';
import { scene } from '../view-state';
import { SEA_Y } from '../world-layout';
import type { Placement } from './layouts';

const matrix = new Matrix4();
const NOTHING = new Vector3();

/** One matt part of a small thing made in code, at height `y`. */
export function partOf(shape: BufferGeometry, y: number, look: MeshStandardMaterialParameters) {
  const part = new Mesh(shape, new MeshStandardMaterial({ roughness: 1, ...look }));
  part.position.y = y;
  return part;
}

/** Draws a shape once at every placement, on the ground, in a single call. */
export function drawMany(
  shape: BufferGeometry,
  material: Material | Material[],
  placements: readonly Placement[],
  within = new Matrix4(),
): InstancedMesh {
  const many = new InstancedMesh(shape, material, placements.length);
  placements.forEach(({ x, z, ry, s, tall = 1 }, i) => {
    matrix.makeRotationY(ry).scale(new Vector3(s, s * tall, s));
    many.setMatrixAt(i, matrix.setPosition(x, terrainH(x, z), z).multiply(within));
  });
  // They spread over the whole world: some are always in sight.
  many.frustumCulled = false;
  scene.add(many);
  return many;
}

/** `drawMany` for each mesh of a model, which keeps its place and size within the model. */
export function drawModelMany(model: Object3D, placements: readonly Placement[]): InstancedMesh[] {
  if (placements.length === 0) return [];
  model.updateMatrixWorld(true);
  return meshesOf(model).map(({ geometry, material, matrixWorld, castShadow, name }) =>
    Object.assign(drawMany(geometry, material, placements, matrixWorld), { castShadow, name }),
  );
}

/** The slot stays, so that no buffer is built anew and lists keep their order. */
export function hideInstance(mesh: InstancedMesh, slot: number): void {
  mesh.getMatrixAt(slot, matrix);
  mesh.setMatrixAt(slot, matrix.scale(NOTHING));
  mesh.instanceMatrix.needsUpdate = true;
}

/**
 * Hides what stands in water, and answers how many that were. The rest is set on the ground unless
 * `cullOnly`, which is for parts that stand above it, such as the cap of a mushroom.
 */
export function _reseatScatter(mesh: Object3D, cullOnly = false): number {
  if (!(mesh instanceof InstancedMesh)) return 0;
  let culled = 0;
  for (let slot = 0; slot < mesh.count; slot++) {
    mesh.getMatrixAt(slot, matrix);
    const [x, z] = [matrix.elements[12], matrix.elements[14]];
    const y = terrainH(x, z);
    if (NAV.isWaterAt(x, z) || y < SEA_Y + 0.25) {
      if (matrix.getMaxScaleOnAxis() > 0) culled++;
      hideInstance(mesh, slot);
    } else if (!cullOnly) mesh.setMatrixAt(slot, matrix.setPosition(x, y, z));
  }
  mesh.instanceMatrix.needsUpdate = true;
  return culled;
}
