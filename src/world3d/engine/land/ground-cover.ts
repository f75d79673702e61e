/*
 * Makes two kinds of instanced plants: flat picture cards that sway, and solid mushrooms that
 * stand still. Both build one shape and one material and hand them to `drawMany` with the
 * placements. Cards move in the vertex shader from the shared wind time, while mushrooms carry
 * their colours in their vertices.
 */
import {
  Color,
  DoubleSide,
  Float32BufferAttribute,
  type InstancedMesh,
  LatheGeometry,
  MeshStandardMaterial,
  PlaneGeometry,
  type Texture,
  Vector2,
} from 'three';
import { windTime } from '../view-state';
import { drawMany } from './instances';
import type { Placement } from './layouts';
import { LIT_LIKE_GROUND, patchShader } from './shader-patch';
import { WIND_GLSL } from './wind';

export interface Card {
  map: Texture;
  width: number;
  height: number;
  sway: number;
}

/**
 * The square of `uv.y` keeps the foot in place and gives half height a quarter of the sway. The
 * phase comes from the root's position, so that neighbours do not move as one.
 */
const SWAY = /* glsl */ `
  float phase = dot(standing()[3].xz, vec2(0.6, 0.5));
  vec2 sway = vec2(sin(1.9 * uTime + phase) * 0.11, cos(1.5 * uTime + 1.3 * phase) * 0.08);
  transformed.xz += sway * uSway * uv.y * uv.y;`;

/** Upright pictures of reeds or flowers whose tops sway. */
export function windBillboard(card: Card, placements: readonly Placement[]): InstancedMesh {
  const { map, width, height, sway } = card;
  map.anisotropy = 4;
  // Pixels below the alpha limit are dropped and not blended, so crossing cards need no sorting.
  const paint = { map, alphaTest: 0.45, side: DoubleSide, roughness: 1 };
  const material = patchShader(new MeshStandardMaterial(paint), {
    name: 'picture card',
    uniforms: { uTime: windTime, uSway: { value: sway } },
    vertex: { head: `${WIND_GLSL}\nuniform float uSway;`, begin_vertex: SWAY },
    fragment: LIT_LIKE_GROUND,
  });
  // A plane is centred on its origin; raising it by half its height puts the foot at 0.
  const shape = new PlaneGeometry(width, height).translate(0, height / 2, 0);
  return Object.assign(drawMany(shape, material, placements), { receiveShadow: true });
}

// biome-ignore format: a table
const MUSHROOM_PROFILE = [[0, 0], [0.11, 0], [0.095, 0.34], [0.3, 0.4], [0.345, 0.5], [0.2, 0.62], [0, 0.66]];

/** Stem and cap are one turned piece, so that all of them take one call. */
export function bankMushrooms(placements: readonly Placement[]): InstancedMesh {
  const shape = new LatheGeometry(
    MUSHROOM_PROFILE.map(([radius, y]) => new Vector2(radius, y)),
    9,
  );
  const points = shape.getAttribute('position');
  // The limit of 0.37 lies between the stem's top at 0.34 and the cap's rim at 0.4, so it must
  // move along with the profile.
  const colours = Array.from({ length: points.count }, (_, i) =>
    new Color(points.getY(i) >= 0.37 ? 0xc0392b : 0xe9e0c8).toArray(),
  );
  shape.setAttribute('color', new Float32BufferAttribute(colours.flat(), 3));
  const paint = { vertexColors: true, roughness: 0.85, flatShading: true };
  return drawMany(shape, new MeshStandardMaterial(paint), placements);
}
