/*
 * Lays soft pictures flat on the ground: shadow spots, earth pads and one marker for the pointed
 * tile. Shadows and pads are meshes of one shared square, and their two materials are made at
 * first use and then kept, so a further decal needs no new texture. Such a decal takes its place
 * from its parent and its size from its scale. The marker has a mesh of its own in the scene and
 * is moved through the function that `addHoverMarker` puts into `slots.hover`.
 */
import {
  CircleGeometry,
  type Material,
  Mesh,
  MeshBasicMaterial,
  MeshStandardMaterial,
  type Object3D,
  PlaneGeometry,
} from 'three';
import { drawTogether } from '../batches';
import { radialTexture } from '../effects/glow-textures';
import { keepShared } from '../engine-switch';
import { layoutRandom } from '../layout-random';
import { slots } from '../slots';
import { terrainH } from '../terrain-height';
import { scene } from '../view-state';
import { snap, TILE } from '../world-layout';

/** Lying so close to the ground, a decal would flicker from afar without the offset. */
const DECAL = {
  transparent: true,
  depthWrite: false,
  polygonOffset: true,
  polygonOffsetFactor: -1,
  polygonOffsetUnits: -2,
};

/**
 * Two units wide, so that scaling by `r` gives a half-width of `r`: 3 makes a square of 6 by 6.
 */
const SQUARE = keepShared(new PlaneGeometry(2, 2).rotateX(-Math.PI / 2));

let shadow: Material | undefined;
let pad: Material | undefined;

// biome-ignore format: a table
const STOPS = {
  shadow: [[0, 'rgba(40,30,20,0.54)'], [0.6, 'rgba(40,30,20,0.24)'], [1, 'rgba(0,0,0,0)']],
  pad: [[0, 'rgba(126,101,71,0.96)'], [0.72, 'rgba(113,90,62,0.66)'], [1, 'rgba(113,90,62,0)']],
  hover: [[0, 'rgba(255,232,155,0.85)'], [0.55, 'rgba(255,214,110,0.32)'], [1, 'rgba(255,214,110,0)']],
} as const;

export const shadowMat = (): Material =>
  (shadow ??= keepShared(
    new MeshBasicMaterial({ ...DECAL, map: radialTexture(128, STOPS.shadow, 6, 62) }),
  ));

function paintSpecks(pen: CanvasRenderingContext2D): void {
  // The seed is fixed, and the order of the draws is part of the pattern: one more call to `next`
  // shifts all the specks after it.
  const next = layoutRandom(12345);
  const whole = (from: number, span: number) => from + Math.floor(span * next());
  for (let i = 0; i < 70; i++) {
    const colour = [whole(70, 40), whole(55, 30), whole(38, 20), (0.22 + 0.3 * next()).toFixed(2)];
    pen.fillStyle = `rgba(${colour})`;
    pen.beginPath();
    // Centres lie from 8 to 120 and radii from 2 to 6, so a speck stays between 2 and 126 on the
    // 128-pixel canvas.
    pen.arc(8 + 112 * next(), 8 + 112 * next(), 2 + 4 * next(), 0, 2 * Math.PI);
    pen.fill();
  }
}

function makePadMaterial(): Material {
  const map = radialTexture(128, STOPS.pad, 18, 64);
  const pen = (map.image as HTMLCanvasElement).getContext('2d');
  if (pen) {
    // Specks in the empty corners would give the square away.
    pen.globalCompositeOperation = 'source-atop';
    paintSpecks(pen);
  }
  return keepShared(new MeshStandardMaterial({ ...DECAL, map, roughness: 1 }));
}

function layDecal(parent: Object3D, material: Material, r: number, y: number, order: number) {
  const decal = new Mesh(SQUARE, material);
  decal.scale.set(r, 1, r);
  decal.position.y = y;
  // Decals write no depth, so this order settles what lies on top: pads at -2 are drawn before
  // shadows at -1.
  decal.renderOrder = order;
  decal.receiveShadow = true;
  parent.add(decal);
  return drawTogether(decal);
}

/** The soft dark spot that seats a thing on the ground. */
export const addShadow = (parent: Object3D, r: number): Mesh =>
  layDecal(parent, shadowMat(), r, 0.034, -1);

/** Trodden earth under a building. */
export const addPad = (parent: Object3D, r: number): Mesh =>
  layDecal(parent, (pad ??= makePadMaterial()), r, 0.022, -2);

/** Lights up the tile under the pointer. */
export function addHoverMarker(): void {
  const hov = new Mesh(
    new CircleGeometry(TILE * 0.62, 24).rotateX(-Math.PI / 2),
    new MeshBasicMaterial({ ...DECAL, map: radialTexture(64, STOPS.hover, 4, 30) }),
  );
  hov.name = 'hover marker';
  hov.visible = false;
  scene.add(hov);
  slots.hover = point => {
    hov.visible = point !== null;
    if (!point) return;
    const [x, z] = [snap(point.x), snap(point.z)];
    hov.position.set(x, terrainH(x, z) + 0.02, z);
  };
}
