import { DoubleSide, Mesh, MeshBasicMaterial, RingGeometry } from 'three';
import { drawTogether } from './batches';
import { keepModelShared } from './engine-switch';

export type GroundRing = Mesh<Mesh['geometry'], MeshBasicMaterial>;

export interface RingLook {
  inner: number;
  outer: number;
  color: number;
  opacity: number;
  /** Above the ground. */
  lift?: number;
  segments?: number;
  renderOrder?: number;
}

/** A flat, unlit ring; with an inner radius of 0, a disc. */
export function makeGroundRing(look: RingLook): GroundRing {
  const { inner, outer, color, opacity, lift = 0.06, segments = 32, renderOrder = 0 } = look;
  const ring = new Mesh(
    new RingGeometry(inner, outer, segments).rotateX(-Math.PI / 2),
    new MeshBasicMaterial({
      color,
      opacity,
      transparent: true,
      side: DoubleSide,
      forceSinglePass: true,
      depthWrite: false,
      toneMapped: false,
    }),
  );
  ring.position.y = lift;
  ring.renderOrder = renderOrder;
  return ring;
}

const masters = new Map<string, GroundRing>();

/** All rings of one look are drawn in one call. They have one material: to fade one fades them all. */
export function makeSharedRing(look: RingLook): GroundRing {
  const key = JSON.stringify(look);
  const master = masters.get(key) ?? makeGroundRing(look);
  masters.set(key, master);
  keepModelShared(master);
  return drawTogether(master.clone());
}
