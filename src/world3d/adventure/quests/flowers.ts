/*
 * Plants flowers that grow out of the ground, singly or in a ring around a point. They share one
 * instanced mesh, made at the first planting, and a running counter hands out its slots. Each
 * flower writes its own matrix into its slot while a tween scales it up. Spots in water stay bare.
 */
import { DoubleSide, InstancedMesh, MeshLambertMaterial, Object3D, PlaneGeometry } from 'three';
import { mergeGeometries } from 'three/addons/utils/BufferGeometryUtils.js';
import { loadTexture } from '../../engine/assets/model-loading';
import { inWater, terrainH } from '../../engine/terrain-height';
import { scene } from '../../engine/view-state';
import { easeOut, tween } from '../tween';

/** All flowers are one draw. Beyond this many, a new one takes the place of the oldest. */
const MOST_FLOWERS = 1024;
const GROWTH_MS = 600;

let bed: InstancedMesh | undefined;
/**
 * Counts on past the limit and is never reset: the flower planted at 1024 gets slot 0 again.
 */
let planted = 0;

export function makeBed(): InstancedMesh {
  // Raised by half its height, so the lower edge sits at zero and scaling grows it upwards from
  // the ground.
  const card = () => new PlaneGeometry(0.95, 1.05).translate(0, 0.525, 0);
  const crossed = mergeGeometries([card(), card().rotateY(Math.PI / 2)]);
  const map = loadTexture('textures/billboards/wildflowers.webp');
  // Pixels under the alpha limit are dropped and not blended, so the flowers need no sorting by
  // depth within the one draw.
  const material = new MeshLambertMaterial({ map, alphaTest: 0.45, side: DoubleSide });
  const mesh = new InstancedMesh(crossed, material, MOST_FLOWERS);
  // The instances move after the mesh is made, so bounds worked out earlier could hide flowers
  // that are in view.
  mesh.frustumCulled = false;
  scene.add(mesh);
  return mesh;
}

export function popFlower(x: number, z: number, scale: number, delayMs: number): void {
  if (inWater(x, z)) return;
  const flowers = (bed ??= makeBed());
  const place = planted++ % MOST_FLOWERS;
  flowers.count = Math.min(planted, MOST_FLOWERS);
  const pose = new Object3D();
  pose.position.set(x, terrainH(x, z), z);
  pose.rotation.y = Math.random() * 2 * Math.PI;
  const grow = (k: number) => {
    pose.scale.setScalar(Math.max(0.01, scale * easeOut(k)));
    pose.updateMatrix();
    flowers.setMatrixAt(place, pose.matrix);
    flowers.instanceMatrix.needsUpdate = true;
  };
  // Sets the matrix at once, or the slot would show its former content until the delayed tween
  // starts.
  grow(0);
  setTimeout(tween, delayMs, GROWTH_MS, grow);
}

/** `clearance` moves the ring outwards, from under a large building. */
export function bloomRing(x: number, z: number, clearance = 0): void {
  for (let i = 0; i < 8; i++) {
    const angle = (i / 8) * 2 * Math.PI + Math.random() * 0.5;
    const out = clearance + 2.6 + Math.random() * 1.8;
    // The flowers open one after another, the last one 280 ms after the first.
    popFlower(x + Math.cos(angle) * out, z + Math.sin(angle) * out, 1, 40 * i);
  }
}
