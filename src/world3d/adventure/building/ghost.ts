import { MeshLambertMaterial, type Object3D } from 'three';
import { eachMesh } from '../../engine/scene-graph';

export const GHOST_COLOURS = { free: 0x6ee06e, taken: 0xff6b6b };

/** There is one ghost at a time, and it borrows its shape: a cancelled placement leaves nothing behind. */
const mist = new MeshLambertMaterial({ transparent: true, opacity: 0.5, depthWrite: false });

export function asGhost<Shape extends Object3D>(shape: Shape): Shape {
  eachMesh(shape, mesh => {
    mesh.material = mist;
    mesh.castShadow = false;
  });
  return shape;
}

export function advTint(ok: boolean): void {
  mist.color.set(ok ? GHOST_COLOURS.free : GHOST_COLOURS.taken);
}
