import { DoubleSide, Mesh, MeshBasicMaterial, RingGeometry } from 'three';

export type GroundRing = Mesh<Mesh['geometry'], MeshBasicMaterial>;

export interface RingLook {
  inner: number;
  outer: number;
  color: number;
  opacity: number;
  /** Above the ground. */
  lift?: number;
  segments?: number;
}

/** A flat, unlit ring; with an inner radius of 0, a disc. */
export function makeGroundRing(look: RingLook): GroundRing {
  const { inner, outer, color, opacity, lift = 0.06, segments = 32 } = look;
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
  return ring;
}
