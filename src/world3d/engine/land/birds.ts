import {
  BufferGeometry,
  ConeGeometry,
  DoubleSide,
  Float32BufferAttribute,
  Group,
  Mesh,
  MeshStandardMaterial,
  type Object3D,
  SphereGeometry,
} from 'three';
import { mergeGeometries } from 'three/addons/utils/BufferGeometryUtils.js';
import { terrainH } from '../terrain-height';
import { scene } from '../view-state';
import { between } from './layouts';

/** The entity registry flies `g` round its circle; the body `o` turns and flaps here. */
export interface Bird {
  g: Group;
  o: Group;
  wings: Object3D[];
  cx: number;
  cz: number;
  r: number;
  h: number;
  a: number;
  spd: number;
  ph: number;
}

export const advBirds: Bird[] = [];

// biome-ignore format: a table
const WING = [0, 0, 0.1, 0.62, 0, 0.04, 0, 0, -0.13, 0.62, 0, 0.04, 0.5, 0, -0.2, 0, 0, -0.13];

/** The wings come first, the left one before the right. */
function makeBirdMesh(): Group {
  const matt = { flatShading: true, side: DoubleSide };
  const cream = new MeshStandardMaterial({ ...matt, color: 0xf6eedd, roughness: 0.92 });
  const rust = new MeshStandardMaterial({ ...matt, color: 0x9c6b3f, roughness: 1 });
  const body = mergeGeometries([
    new SphereGeometry(0.17, 7, 5).scale(1, 0.72, 2),
    new SphereGeometry(0.1, 6, 5).translate(0, 0.08, 0.3),
  ]);
  const beakAndTail = mergeGeometries([
    new ConeGeometry(0.035, 0.1, 4).rotateX(Math.PI / 2).translate(0, 0.06, 0.42),
    new ConeGeometry(0.085, 0.26, 4).rotateX(-Math.PI / 2).translate(0, 0.01, -0.4),
  ]);
  const wings = [1, -1].map(side => {
    // Mirrored in its shape, since a mirrored instance is lit from the wrong side.
    const shape = new BufferGeometry().setAttribute(
      'position',
      new Float32BufferAttribute(WING, 3),
    );
    shape.scale(side, 1, 1).computeVertexNormals();
    const wing = new Mesh(shape, cream);
    wing.position.set(0.05 * side, 0.05, 0);
    return wing;
  });
  const bird = new Group().add(...wings, new Mesh(body, cream), new Mesh(beakAndTail, rust));
  bird.rotation.order = 'YXZ';
  return bird;
}

let master: Group | undefined;

/** It circles (cx, cz) at radius `r`, `above` the ground there. */
export function seedBird(cx: number, cz: number, r: number, above: number): void {
  master ??= makeBirdMesh();
  const o = master.clone();
  const wings = o.children.slice(0, 2);
  o.scale.setScalar(between(1.6, 2.2, Math.random));
  const g = new Group().add(o);
  const h = terrainH(cx, cz) + above;
  g.position.set(cx + r, h, cz);
  scene.add(g);
  const [a, ph] = [Math.random() * 6.28, Math.random() * 6.28];
  advBirds.push({ g, o, wings, cx, cz, r, h, a, ph, spd: between(0.1, 0.22, Math.random) });
}

/** Birds flap in bursts and glide between them. */
export function tickWings(nowMs: number): void {
  for (const { o, wings, a, ph } of advBirds) {
    const t = nowMs / 1000 + ph;
    const flapping = t % 3.6 < 1.7;
    wings[0].rotation.z = flapping ? 0.85 * Math.sin(10 * t) : 0.2 + 0.05 * Math.sin(1.6 * t);
    wings[1].rotation.z = -wings[0].rotation.z;
    o.rotation.set(flapping ? -0.06 : 0.05, -a, 0.12);
  }
}
