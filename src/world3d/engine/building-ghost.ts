import { Mesh, MeshBasicMaterial, MeshLambertMaterial, type Object3D } from 'three';
import { meshesOf } from '../../shared-3d/meshes';
import { vScreen } from './screen-points';
import { cam } from './view-state';
import { TILE } from './world-layout';

/** In the warm light and with the paint of the walls, the free one becomes a mint that no meadow has. */
export const GHOST_COLOURS = { free: 0x40fcaa, taken: 0xff6b6b };

const makeMist = () =>
  new MeshLambertMaterial({
    transparent: true,
    opacity: 0.8,
    emissiveIntensity: 0.4,
    toneMapped: false,
    depthWrite: false,
  });

// There is one ghost at a time, and it borrows shape and paint: a cancelled placement leaves nothing behind.
const plainMist = makeMist();
const paintedMist = makeMist();

/** Drawn just before the mist and unseen, so that only the outer walls show and not every beam inside. */
const outerWalls = new MeshBasicMaterial({ transparent: true, colorWrite: false });

export function asGhost<Shape extends Object3D>(shape: Shape): Shape {
  for (const mesh of meshesOf(shape)) {
    const { map } = mesh.material as MeshBasicMaterial;
    if (map) paintedMist.map = map;
    mesh.add(Object.assign(new Mesh(mesh.geometry, outerWalls), { renderOrder: 8 }));
    Object.assign(mesh, {
      material: map ? paintedMist : plainMist,
      castShadow: false,
      renderOrder: 9,
    });
  }
  return shape;
}

/** The player has moved the map on, and would build something unseen. */
export function isLeftBehind(ghost: Object3D): boolean {
  const { x, y } = vScreen(ghost, 0);
  // A tap at the rim of the screen can choose a tile whose middle lies just beyond it.
  const tile = (TILE * innerHeight) / (2 * cam.viewSize);
  const isSeen = Math.min(x, y, innerWidth - x, innerHeight - y) >= -tile;
  return cam.viewMode === 'iso' && !isSeen;
}

export function tintGhost(ok: boolean): void {
  for (const mist of [plainMist, paintedMist]) {
    mist.emissive.copy(mist.color.set(ok ? GHOST_COLOURS.free : GHOST_COLOURS.taken));
  }
}
