/*
 * Builds the meadow's grass as one clump of blades drawn at many places. `_grassGeo` shapes the
 * clump, the shader patch bends it on the graphics card from the wind's time and the hero's
 * position, and each instance gets its own tint. The two uniforms are shared objects from the view
 * state, so nothing here needs a tick.
 */
import {
  BufferGeometry,
  Color,
  DoubleSide,
  Float32BufferAttribute,
  type InstancedMesh,
  MeshStandardMaterial,
} from 'three';
import { layoutRandom } from '../layout-random';
import { _grassHeroU, windTime } from '../view-state';
import { drawMany } from './instances';
import type { Placement } from './layouts';
import { LIT_LIKE_GROUND, patchShader } from './shader-patch';
import { WIND_GLSL } from './wind';

const BLADES = 6;

/**
 * The squared `tip` holds the roots still and moves the upper ends most. `bend` is 1 at the hero
 * and 0 from 2 units away: at 1 unit it is 0.5, which lowers a full tip by 0.085.
 */
const SWAY_AND_PART = /* glsl */ `
  float tip = clamp(position.y / 0.34, 0.0, 1.0);
  tip *= tip;
  vec2 root = standing()[3].xz;
  float phase = dot(root, vec2(0.55, 0.45));
  float bend = 1.0 - smoothstep(0.0, 2.0, distance(root, uHero.xz));
  transformed += tip * vec3(
    sin(1.7 * uTime + phase) * 0.07 + sin(2.3 * phase) * bend * 0.13,
    -0.17 * bend,
    cos(1.35 * uTime + 1.3 * phase) * 0.05
  );`;

function _grassGeo(): BufferGeometry {
  const next = layoutRandom(771);
  const [points, greys, index]: number[][] = [[], [], []];
  for (let blade = 0; blade < BLADES; blade++) {
    const a = (blade / BLADES) * 6.283 + (next() - 0.5) * 0.5;
    const [high, lean, half] = [0.22 + 0.16 * next(), 0.04 + 0.07 * next(), 0.026 + 0.012 * next()];
    const [cos, sin] = [Math.cos(a), Math.sin(a)];
    const corner = (out: number, across: number, y: number, grey: number) => {
      // `out` runs along the blade's direction and `across` at right angles to it: at angle 0 they
      // are +x and +z.
      points.push(cos * out - sin * across, y, sin * out + cos * across);
      greys.push(grey, grey, grey);
    };
    // Two corners at the foot, then two close together at the tip. The index relies on this order,
    // and the greys darken the foot.
    for (const side of [-1, 1]) corner(0.024, side * half, 0, 0.72);
    for (const side of [-1, 1]) corner(0.024 + lean, side * 0.006, high, 1.1);
    // Four vertices a blade, so blade 2 takes 8 to 11.
    index.push(...[0, 1, 2, 1, 3, 2].map(vertex => blade * 4 + vertex));
  }
  const clump = new BufferGeometry()
    .setAttribute('position', new Float32BufferAttribute(points, 3))
    .setAttribute('color', new Float32BufferAttribute(greys, 3))
    .setIndex(index);
  clump.computeVertexNormals();
  return clump;
}

/** Clumps that sway in the wind and part round the hero. */
export function build3DGrass(clumps: readonly Placement[]): InstancedMesh {
  const material = patchShader(
    new MeshStandardMaterial({ vertexColors: true, roughness: 1, side: DoubleSide }),
    {
      name: 'grass',
      uniforms: { uTime: windTime, uHero: _grassHeroU },
      vertex: { head: `${WIND_GLSL}\nuniform vec3 uHero;`, begin_vertex: SWAY_AND_PART },
      fragment: LIT_LIKE_GROUND,
    },
  );
  const grass = drawMany(_grassGeo(), material, clumps);
  const colour = new Color();
  clumps.forEach((_, i) => {
    // Unlike the clump's shape, the tints differ from one run to the next. About 28 in 100 clumps
    // get extra red, which turns their green yellowish.
    const [lush, yellow] = [Math.random(), Math.random() < 0.28 ? 0.13 : 0];
    colour.setRGB(0.22 + 0.12 * lush + yellow, 0.46 + 0.16 * lush, 0.05 + 0.05 * lush);
    grass.setColorAt(i, colour);
  });
  return Object.assign(grass, { name: 'grass', receiveShadow: true });
}
