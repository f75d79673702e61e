/*
 * Surrounds the scene with a large dome whose colour runs from the horizon through a middle blue
 * to the zenith, and adds fog that fades distant things into the horizon colour.
 */
import { BackSide, Color, Fog, Mesh, type Scene, ShaderMaterial, SphereGeometry } from 'three';

/** The fog's colour too, so that far trees melt into the sky. */
const HORIZON = '#a8c8dc';

export function addSky(scene: Scene): void {
  scene.background = new Color('#5fa9d4');
  // Linear fog: nothing is tinted nearer than 180 units, and from 460 on only the fog colour is
  // left.
  scene.fog = new Fog(HORIZON, 180, 460);
  const colour = (hex: string) => ({ value: new Color(hex) });
  // The camera is inside the sphere, so its inner faces are drawn. The dome writes no depth, so
  // whatever is drawn later covers it. The gradient reaches the middle colour at a height of 0.4
  // and the zenith at 1.
  const material = new ShaderMaterial({
    side: BackSide,
    depthWrite: false,
    uniforms: { horizon: colour(HORIZON), middle: colour('#4a96cf'), zenith: colour('#1d5a96') },
    vertexShader: `
      varying vec3 place;
      void main() {
        place = position;
        gl_Position = projectionMatrix * modelViewMatrix * vec4(position, 1.0);
      }`,
    fragmentShader: `
      uniform vec3 horizon, middle, zenith;
      varying vec3 place;
      void main() {
        float height = normalize(place + 60.0).y;
        vec3 lower = mix(horizon, middle, smoothstep(0.0, 0.4, height));
        gl_FragColor = vec4(mix(lower, zenith, smoothstep(0.4, 1.0, height)), 1.0);
        #include <colorspace_fragment>
      }`,
  });
  scene.add(
    Object.assign(new Mesh(new SphereGeometry(900, 40, 20), material), { renderOrder: -1000 }),
  );
}
