import { type Material, type Object3D, Raycaster, Vector3 } from 'three';
import { meshesOf } from '../../../shared-3d/meshes';
import { guarded } from '../guarded';
import { mapMaterials } from '../scene-graph';
import { occluderSources } from '../slots';
import { cam, camera, fpCamera, player } from '../view-state';
import { groundDistance } from '../world-layout';
import { HEAD_HEIGHT } from './person-camera';

const LIST_LIFE_MS = 500;
const MAP_CHECK_EVERY = 4;

const ray = new Raycaster();
const head = new Vector3();
const toCamera = new Vector3();
const ghosts = new WeakMap<Material, Material>();
let occluders: Object3D[] = [];
let listedMs = -Infinity;
let mapFrames = 0;
/** What hides the hero from the map camera. */
let blockers: Object3D[] = [];

/** The player sees what stands behind it. */
export const isGlass = (group: Object3D): boolean => blockers.includes(group);

export const listOccluders = (): Object3D[] =>
  occluderSources.flatMap(source => guarded('[Occlusion]', () => [...source()]) ?? []);

/** Aims the ray from the hero's head at a camera, and answers the groups near enough to matter. */
function aim(
  hero: Object3D,
  headHeight: number,
  eye: Vector3,
  reach: number,
  near: number,
): Object3D[] {
  if (performance.now() - listedMs > LIST_LIFE_MS) {
    occluders = listOccluders();
    listedMs = performance.now();
  }
  head.copy(hero.position).y += headHeight;
  ray.set(head, toCamera.subVectors(eye, head).normalize());
  ray.far = reach;
  // Sprites cannot be tested without a camera.
  ray.camera = camera;
  return occluders.filter(group => groundDistance(group.position, hero.position) < near);
}

function pullCameraIn(hero: Object3D): void {
  const length = toCamera
    .copy(fpCamera.position)
    .setY(fpCamera.position.y - HEAD_HEIGHT)
    .distanceTo(hero.position);
  if (length < 0.4) return;
  const hit = ray
    .intersectObjects(aim(hero, HEAD_HEIGHT, fpCamera.position, length, length + 9))
    .at(0);
  if (!hit || hit.distance >= length - 0.25) return;
  ray.ray.at(Math.max(1.1, hit.distance - 0.3), fpCamera.position);
  fpCamera.lookAt(head);
}

function findBlockers(hero: Object3D): void {
  blockers = aim(hero, 1, camera.position, 60, 26).filter(
    group => ray.intersectObject(group).length > 0,
  );
}

/** Keeps the hero in sight: the camera comes in front of a wall, or the wall turns to glass. */
export function camOcclusion(): void {
  const { hero } = player;
  if (!hero) return;
  if (cam.viewMode === 'third') pullCameraIn(hero);
  if (cam.viewMode !== 'iso') blockers.length = 0;
  else if (mapFrames++ % MAP_CHECK_EVERY === 0) findBlockers(hero);
}

export function ghostOf(own: Material): Material {
  // Shadows, rings and glows on the ground hide nobody.
  if (own.transparent) return own;
  let ghost = ghosts.get(own);
  if (!ghost) {
    const made = Object.assign(own.clone(), {
      transparent: true,
      opacity: 0.22,
      depthWrite: false,
    });
    own.addEventListener('dispose', () => made.dispose());
    ghosts.set(own, made);
    ghost = made;
  }
  return ghost;
}

/** The ghosts are worn only during `look`, so that all other code always finds a mesh's own material. */
export function withGhosts<T>(look: () => T): T {
  if (blockers.length === 0) return look();
  const own = new Map(blockers.flatMap(meshesOf).map(mesh => [mesh, mesh.material]));
  for (const mesh of own.keys()) mapMaterials(mesh, ghostOf);
  try {
    return look();
  } finally {
    for (const [mesh, material] of own) mesh.material = material;
  }
}
