import type { IUniform, Material } from 'three';

export interface ShaderPatch {
  /** Materials with the same name share one program, so all that differs must be a uniform. */
  name: string;
  uniforms: Record<string, IUniform>;
  /** `head` goes before the shader; every other entry after the library's chunk of that name. */
  vertex?: Record<string, string>;
  fragment?: Record<string, string>;
}

function patched(source: string, { head = '', ...chunks }: Record<string, string> = {}): string {
  return Object.entries(chunks).reduce(
    (text, [chunk, code]) => text.replace(`#include <${chunk}>`, `$&\n${code}`),
    `${head}\n${source}`,
  );
}

export function patchShader<T extends Material>(material: T, patch: ShaderPatch): T {
  material.onBeforeCompile = shader => {
    Object.assign(shader.uniforms, patch.uniforms);
    shader.vertexShader = patched(shader.vertexShader, patch.vertex);
    shader.fragmentShader = patched(shader.fragmentShader, patch.fragment);
  };
  material.customProgramCacheKey = () => patch.name;
  material.needsUpdate = true;
  return material;
}

/** The shader language's own `smoothstep` is undefined for a falling ramp. */
export const NOISE_GLSL = /* glsl */ `
float ramp(float a, float b, float v) {
  float k = clamp((v - a) / (b - a), 0.0, 1.0);
  return k * k * (3.0 - 2.0 * k);
}
// Without a sine, which phones work out too coarsely for large numbers.
vec2 hash2(vec2 q) {
  vec3 p = fract(q.xyx * vec3(0.1137, 0.1379, 0.0917));
  p += dot(p, p.yzx + 27.41);
  return fract((p.xx + p.yz) * p.zy);
}
float softNoise(vec2 q) {
  vec2 i = floor(q), f = fract(q), o = vec2(0.0, 1.0);
  f = f * f * (3.0 - 2.0 * f);
  return mix(mix(hash2(i).x, hash2(i + o.yx).x, f.x), mix(hash2(i + o).x, hash2(i + 1.0).x, f.x), f.y);
}
float fbm(vec2 q) {
  return 0.5 * softNoise(q) + 0.25 * softNoise(2.0 * q) + 0.125 * softNoise(4.0 * q);
}`;

/** Blades and cards take the light of the ground they stand on, from whichever side they are seen. */
export const LIT_LIKE_GROUND = { normal_fragment_begin: 'normal = normalize(viewMatrix[1].xyz);' };
