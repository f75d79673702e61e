/*
 * Paints round gradients on a canvas and turns them into textures marked as shared, so that
 * disposing of one object does not take them from the others. The two getters build theirs at the
 * first call and then return the same one, while `radialTexture` makes a new texture each time.
 */
import { CanvasTexture, SRGBColorSpace, type Texture } from 'three';
import { keepShared } from '../engine-switch';

export type GradientStop = readonly [at: number, colour: string];

/** A round gradient on a square picture, for many objects to share. Radii are in pixels. */
export function radialTexture(
  size: number,
  stops: readonly GradientStop[],
  inner = 0,
  outer = size / 2,
): CanvasTexture {
  const canvas = Object.assign(document.createElement('canvas'), { width: size, height: size });
  const pen = canvas.getContext('2d');
  if (pen) {
    // Beyond `outer` the last stop's colour goes on, so only a transparent last stop keeps the
    // square's corners invisible.
    const gradient = pen.createRadialGradient(size / 2, size / 2, inner, size / 2, size / 2, outer);
    for (const [at, colour] of stops) gradient.addColorStop(at, colour);
    pen.fillStyle = gradient;
    pen.fillRect(0, 0, size, size);
  }
  const texture = new CanvasTexture(canvas);
  texture.colorSpace = SRGBColorSpace;
  return keepShared(texture);
}

const white = (at: number, opacity: number): GradientStop => [at, `rgba(255,255,255,${opacity})`];

let softGlow: Texture | undefined;
let puff: Texture | undefined;

export const softGlowTex = (): Texture =>
  (softGlow ??= radialTexture(64, [white(0, 1), white(0.3, 0.55), white(1, 0)]));

export const puffTex = (): Texture =>
  (puff ??= radialTexture(128, [white(0, 1), white(0.45, 0.6), white(0.8, 0.1), white(1, 0)]));
