/*
 * Lists what stands near a ground point, as plain rounded values that read well in a console.
 * probe measures whole meshes by their bounding boxes, whereas probeInstances goes through the
 * single placements inside instanced meshes. Both start from the meshes of the shared scene, and
 * the describing functions drop what is too far away by returning nothing.
 */
import {
  Box3,
  type InstancedMesh,
  Matrix4,
  type Mesh,
  type MeshBasicMaterial,
  Vector3,
} from 'three';
import { materialsOf, meshesOf } from '../../../shared-3d/meshes';
import { withGhosts } from '../cameras/occlusion';
import { guarded } from '../guarded';
import { isOnStage } from '../scene-graph';
import { scene } from '../view-state';
import { groundDistance, type WorldPoint } from '../world-layout';
import { toDecimals } from './publish';

const MOST_ENTRIES = 41;
/** Wider than this are only ground, sea and sky. */
const WIDEST = 300;

/**
 * With several materials the first speaks for the mesh. Partial, because not every kind of
 * material has a colour or a map.
 */
const lookOf = (mesh: Mesh) => materialsOf(mesh)[0] as Partial<MeshBasicMaterial>;
/**
 * InstancedMesh is imported as a type only, so there is no class here for instanceof; the flag
 * that three sets on the object is tested instead.
 */
const isInstanced = (mesh: Mesh): mesh is InstancedMesh => 'isInstancedMesh' in mesh;

function describeMesh(mesh: Mesh, point: WorldPoint, r: number) {
  const box = new Box3().setFromObject(mesh);
  const size = box.getSize(new Vector3());
  const centre = box.getCenter(new Vector3());
  // Distance is taken to the middle of the box. A long wall that passes the point but has its
  // middle 10 units away is left out at r = 8.
  if (box.isEmpty() || size.x > WIDEST || groundDistance(centre, point) > r) return undefined;
  const { type, color, opacity = 1, transparent } = lookOf(mesh);
  return {
    name: mesh.name || mesh.parent?.name || '?',
    geo: mesh.geometry.type,
    w: toDecimals(size.x, 1),
    d: toDecimals(size.z, 1),
    h: toDecimals(size.y, 2),
    y: toDecimals(centre.y, 2),
    px: toDecimals(centre.x, 1),
    pz: toDecimals(centre.z, 1),
    vis: isOnStage(mesh),
    mat: color ? `${type} #${color.getHexString()}` : type,
    op: toDecimals(opacity, 2),
    tr: transparent,
    inst: isInstanced(mesh),
  };
}

/** The meshes round a point, as they are drawn. */
export const probe = (x: number, z: number, r = 8) =>
  withGhosts(() =>
    meshesOf(scene).flatMap(
      mesh => guarded('[Probe]', () => describeMesh(mesh, { x, z }, r)) ?? [],
    ),
  ).slice(0, MOST_ENTRIES);

function describeInstances(mesh: InstancedMesh, point: WorldPoint, r: number) {
  const matrix = new Matrix4();
  const near = Array.from({ length: mesh.count }, (_, i) => {
    // The one matrix is overwritten for each instance, so position and scale are taken out into
    // new vectors straight away.
    mesh.getMatrixAt(i, matrix);
    return {
      at: new Vector3().setFromMatrixPosition(matrix),
      scale: new Vector3().setFromMatrixScale(matrix).x,
    };
  }).filter(({ at, scale }) => scale >= 0.0001 && groundDistance(at, point) <= r);
  if (near.length === 0) return [];
  // The first hit in index order, which need not be the nearest.
  const [{ at, scale }] = near;
  const { map, color } = lookOf(mesh);
  // 'a/b/tree.png?v=2' becomes 'tree.png'. Without a picture address, the colour names the
  // material.
  const picture = (map?.image as { src?: string } | undefined)?.src?.split('?')[0].split('/').pop();
  return {
    geo: mesh.geometry.type,
    count: mesh.count,
    hits: near.length,
    sample: {
      x: toDecimals(at.x, 1),
      z: toDecimals(at.z, 1),
      y: toDecimals(at.y, 2),
      s: toDecimals(scale, 2),
    },
    mat: picture ?? `#${color?.getHexString() ?? '?'}`,
  };
}

/** The scattered things round a point, one entry for each kind. */
export const probeInstances = (x: number, z: number, r = 20) =>
  meshesOf(scene)
    .filter(isInstanced)
    .flatMap(mesh => describeInstances(mesh, { x, z }, r));
