/** Small pieces that many things of the adventure are put together from. */
import {
  CanvasTexture,
  DoubleSide,
  Mesh,
  MeshBasicMaterial,
  RingGeometry,
  SRGBColorSpace,
} from 'three';
import type { GroundRing } from './adventure-state';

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
    }),
  );
  ring.position.y = lift;
  return ring;
}

/** A square picture of `size` pixels whose colours run from the middle (0) to the rim (1). */
export function radialTexture(size: number, stops: [at: number, colour: string][]): CanvasTexture {
  const canvas = Object.assign(document.createElement('canvas'), { width: size, height: size });
  const pen = canvas.getContext('2d')!;
  const middle = size / 2;
  const gradient = pen.createRadialGradient(middle, middle, 0, middle, middle, middle);
  for (const [at, colour] of stops) gradient.addColorStop(at, colour);
  pen.fillStyle = gradient;
  pen.fillRect(0, 0, size, size);
  const texture = new CanvasTexture(canvas);
  texture.colorSpace = SRGBColorSpace;
  return texture;
}
