import { Mesh, MeshBasicMaterial, MeshLambertMaterial, type Object3D } from 'three';
import { meshesOf } from '../../../shared-3d/meshes';

export const GHOST_COLOURS = { free: 0x6ee06e, taken: 0xff6b6b };

/** There is one ghost at a time, and it borrows its shape: a cancelled placement leaves nothing behind. */
const mist = new MeshLambertMaterial({ transparent: true, opacity: 0.75, toneMapped: false, depthWrite: false });

/** Drawn just before the mist and unseen, so that only the outer walls show and not every beam inside. */
const outerWalls = new MeshBasicMaterial({ transparent: true, colorWrite: false });

export function asGhost<Shape extends Object3D>(shape: Shape): Shape {
  for (const mesh of meshesOf(shape)) {
    mesh.add(Object.assign(new Mesh(mesh.geometry, outerWalls), { renderOrder: 8 }));
    Object.assign(mesh, { material: mist, castShadow: false, renderOrder: 9 });
  }
  return shape;
}

export function advTint(ok: boolean): void {
  mist.color.set(ok ? GHOST_COLOURS.free : GHOST_COLOURS.taken);
}
