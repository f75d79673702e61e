import { type Material, type Object3D, Vector3 } from 'three';
import { materialsOf, meshesOf } from '../../../shared-3d/meshes';
import { cam, windTime } from '../view-state';
import { LIT_LIKE_GROUND, patchShader } from './shader-patch';

/** Gives vertex code the clock `uTime`, and `standing()`: the matrix of this very tree or blade. */
export const WIND_GLSL = /* glsl */ `
uniform float uTime;
mat4 standing() {
  #ifdef USE_INSTANCING
    return modelMatrix * instanceMatrix;
  #else
    return modelMatrix;
  #endif
}`;

const CARD_SWAY = /* glsl */ `
  float phase = dot(standing()[3].xz, vec2(0.7, 0.43));
  float sway = 0.14 * sin(1.4 * uTime + phase) + 0.06 * sin(2.6 * uTime + 1.6 * phase);
  transformed.xz += sway * vec2(1.0, 0.5);`;

/** The whole card sways, foot and all. */
export const windPatch = <T extends Material>(material: T): T =>
  patchShader(material, {
    name: 'card sway',
    uniforms: { uTime: windTime },
    vertex: { head: WIND_GLSL, begin_vertex: CARD_SWAY },
    fragment: LIT_LIKE_GROUND,
  });

// Divided by the scale, so that a tree sways alike at whatever size it was modelled.
const CROWN_SWAY = /* glsl */ `
  mat4 tree = standing();
  float up = clamp((position.y - uSway.x) / uSway.y, 0.0, 1.0);
  float phase = dot(tree[3].xz, vec2(0.7, 0.5));
  vec2 sway = vec2(
    sin(1.3 * uTime + phase + 0.35 * position.y) * 0.16,
    cos(1.05 * uTime + 1.27 * phase) * 0.12
  );
  transformed.xz += sway * uSway.z * up * up / max(length(tree[0].xyz), 1.0);`;

// From behind the hero, boughs before the lens melt away: the camera does not steer round trees.
const CLEAR_THE_VIEW = /* glsl */ `
  float grain = fract(dot(gl_FragCoord.xy, vec2(0.7549, 0.5698)));
  if (uBehindHero && 1.0 / gl_FragCoord.w < 3.4 + 0.9 * grain) discard;`;

const uBehindHero = {
  get value() {
    return cam.viewMode === 'third';
  },
};

const swaying = new WeakSet<Material>();

/** The foot stays planted and the crown sways most. A shared material keeps its first sway. */
export function applyWind(root: Object3D, amp: number): void {
  for (const mesh of meshesOf(root)) {
    if (!mesh.geometry.boundingBox) mesh.geometry.computeBoundingBox();
    const { min, max } = mesh.geometry.boundingBox!;
    const uSway = { value: new Vector3(min.y, Math.max(0.001, max.y - min.y), amp) };
    for (const material of materialsOf(mesh)) {
      if (swaying.has(material)) continue;
      swaying.add(material);
      patchShader(material, {
        name: 'crown sway',
        uniforms: { uTime: windTime, uSway, uBehindHero },
        fragment: { head: 'uniform bool uBehindHero;', clipping_planes_fragment: CLEAR_THE_VIEW },
        vertex: { head: `${WIND_GLSL}\nuniform vec3 uSway;`, begin_vertex: CROWN_SWAY },
      });
    }
  }
}
