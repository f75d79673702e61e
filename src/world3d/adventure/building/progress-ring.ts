/*
 * Draws a flat ring whose shader colours each point by comparing its angle with `progress`.
 */
import { DoubleSide, Mesh, RingGeometry, ShaderMaterial } from 'three';

/** Fills from the south round through the west, turning from amber to green, as `progress` goes from 0 to 1. */
export function progressRing(foot: number, progress: { value: number }): Mesh {
  // The caller's object serves as the uniform itself, so writing its `value` moves the ring on.
  const material = new ShaderMaterial({
    transparent: true,
    depthWrite: false,
    side: DoubleSide,
    forceSinglePass: true,
    uniforms: { progress },
    vertexShader: `
      varying vec2 point;
      void main() {
        point = position.xy;
        gl_Position = projectionMatrix * modelViewMatrix * vec4(position, 1.0);
      }`,
    fragmentShader: `
      uniform float progress;
      varying vec2 point;
      void main() {
        float turn = atan(point.x, point.y) / 6.2831853 + 0.5;
        vec3 filled = mix(vec3(1.0, 0.78, 0.25), vec3(0.45, 0.86, 0.42), progress);
        gl_FragColor = turn <= progress ? vec4(filled, 0.94) : vec4(0.16, 0.12, 0.07, 0.14);
      }`,
  });
  // Laid flat, local +y points to -z. A point due west then has turn -0.25 + 0.5 = 0.25 and fills
  // at a quarter.
  return new Mesh(new RingGeometry(foot * 0.64, foot * 0.82, 48), material)
    .translateY(0.06)
    .rotateX(-Math.PI / 2);
}
