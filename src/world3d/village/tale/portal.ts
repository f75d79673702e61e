/*
 * Builds the portal, a stone ring round a shader vortex with a halo and drifting sparks, and keeps
 * it moving. The vortex turns by the shared wind time, while swirlPortal moves the sparks by
 * rewriting `motePlaces`, the buffer that makeGlow gave them. That buffer belongs to the module,
 * so there is one set of sparks.
 */
import {
  AdditiveBlending,
  BufferAttribute,
  BufferGeometry,
  CircleGeometry,
  CylinderGeometry,
  DoubleSide,
  Group,
  IcosahedronGeometry,
  Mesh,
  type Object3D,
  Points,
  PointsMaterial,
  ShaderMaterial,
  Sprite,
  SpriteMaterial,
  TorusGeometry,
} from 'three';
import { mergeGeometries } from 'three/addons/utils/BufferGeometryUtils.js';
import { softGlowTex } from '../../engine/effects/glow-textures';
import { partOf } from '../../engine/land/instances';
import { castShadows } from '../../engine/scene-graph';
import { clock, windTime } from '../../engine/view-state';
import { addPlot } from '../scenery/plots';
import { PORTAL } from '../scenery/village-plan';

/**
 * The ring is modelled round its own middle and then lifted by this much; vortex, halo and sparks
 * use the same height.
 */
const MIDDLE_Y = 1.75;
const RING_R = 1.35;
const KNOBS = 8;
const MOTES = 22;

const vertexShader = /* glsl */ `
  varying vec2 p;
  void main() {
    p = uv * 2.0 - 1.0;
    gl_Position = projectionMatrix * modelViewMatrix * vec4(position, 1.0);
  }`;

/**
 * `p` runs from -1 to 1 across the disc, so `r` is 0 in the middle and 1 at the rim. Adding 4.5 *
 * r to the angle winds the noise into a spiral, and taking off 1.3 * t turns it. Opacity fades out
 * between 0.8 and 1, which hides the disc's edge.
 */
const fragmentShader = /* glsl */ `
  uniform float t;
  varying vec2 p;
  const vec3 TEAL = vec3(43.0, 214.0, 196.0) / 255.0;
  const vec3 VIOLET = vec3(139.0, 92.0, 246.0) / 255.0;

  float hash(vec2 q) { return fract(sin(dot(q, vec2(41.3, 289.1))) * 43758.5453); }
  float fall(float from, float to, float r) { return 1.0 - smoothstep(from, to, r); }

  float noise(vec2 at) {
    vec2 q = floor(at);
    vec2 f = smoothstep(0.0, 1.0, fract(at));
    return mix(
      mix(hash(q), hash(q + vec2(1.0, 0.0)), f.x),
      mix(hash(q + vec2(0.0, 1.0)), hash(q + 1.0), f.x),
      f.y);
  }

  void main() {
    float r = length(p);
    float turn = atan(p.y, p.x) + 4.5 * r - 1.3 * t;
    vec2 at = vec2(cos(turn), sin(turn)) * r * 2.6 + 0.12 * t;
    float n = 0.5 * noise(at) + 0.25 * noise(2.0 * at) + 0.125 * noise(4.0 * at) + 0.0625 * noise(8.0 * at);
    float core = fall(0.0, 0.85, r);
    float lip = smoothstep(0.78, 1.0, r) * fall(0.97, 1.0, r);
    vec3 colour = mix(TEAL, VIOLET, smoothstep(0.25, 0.78, n));
    colour += core * core * vec3(0.55, 0.45, 0.85) + VIOLET * 1.7 * lip;
    gl_FragColor = vec4(colour, fall(0.8, 1.0, r));
  }`;

/**
 * Spread evenly round the circle, at radii from 0.45 to 1.3, just short of the ring's 1.35.
 */
const motes = Array.from({ length: MOTES }, (_, i) => ({
  angle: (i / MOTES) * 2 * Math.PI,
  radius: 0.45 + 0.85 * Math.random(),
  speed: 0.6 + 0.8 * Math.random(),
}));
const motePlaces = new BufferAttribute(new Float32Array(MOTES * 3), 3);

function makeStonework(): Mesh {
  // Set below the middle so that the lift brings it to the ground: its centre ends at 0.15, half
  // its height of 0.3.
  const base = new CylinderGeometry(1.45, 1.7, 0.3, 10).translate(0, 0.15 - MIDDLE_Y, 0);
  // Each knob is moved out to the ring and then turned about the centre; the order matters. Knob 2
  // of 8 ends a quarter of the way round.
  const knobs = Array.from({ length: KNOBS }, (_, i) =>
    new IcosahedronGeometry(0.13).translate(RING_R, 0, 0.16).rotateZ((i / KNOBS) * 2 * Math.PI),
  );
  const ring = new TorusGeometry(RING_R, 0.2, 10, 40);
  // mergeGeometries needs either all parts indexed or none. The icosahedron has no index, so the
  // other two give theirs up.
  const stones = mergeGeometries([base.toNonIndexed(), ring.toNonIndexed(), ...knobs]);
  const look = { color: 0x8f8b7d, roughness: 0.96, flatShading: true };
  return castShadows(partOf(stones, MIDDLE_Y, look));
}

function makeVortex(): Mesh {
  const swirl = new ShaderMaterial({
    uniforms: { t: windTime },
    vertexShader,
    fragmentShader,
    transparent: true,
    depthWrite: false,
    side: DoubleSide,
  });
  // The radius of 1.16 just passes the ring's inner edge at 1.15, so no gap shows between them.
  return new Mesh(new CircleGeometry(1.16, 56).translate(0, MIDDLE_Y, 0), swirl);
}

function makeGlow(): Object3D[] {
  const glow = { map: softGlowTex(), blending: AdditiveBlending, depthWrite: false };
  const halo = new Sprite(new SpriteMaterial({ ...glow, color: 0x9d7bff }));
  halo.position.set(0, MIDDLE_Y, -0.06);
  halo.scale.setScalar(4.6);
  const sparks = new Points(
    new BufferGeometry().setAttribute('position', motePlaces),
    new PointsMaterial({ ...glow, color: 0xcdbaff, size: 0.24, transparent: true }),
  );
  // The bounds for culling are worked out once and kept, but the sparks move, so they could vanish
  // while still in view.
  sparks.frustumCulled = false;
  return [halo, sparks];
}

/** Answers the part that takes a tap; the glow round it takes none. */
export function addPortal(): Object3D {
  // The glow is added beside this group, not in it, so it lies outside what is tapped.
  const gateway = new Group().add(makeStonework(), makeVortex());
  addPlot(PORTAL.x, PORTAL.z, Math.PI / 4).add(gateway, ...makeGlow());
  return gateway;
}

export function swirlPortal(): void {
  motes.forEach(({ angle, radius, speed }, i) => {
    const turn = angle + 0.7 * speed * clock.bobT;
    // Breathes between 0.64 and 1 times the spark's own radius, so it never goes beyond it. Adding
    // `i` keeps the sparks out of step.
    const out = radius * (0.82 + 0.18 * Math.sin(1.4 * clock.bobT + i));
    motePlaces.setXY(i, out * Math.cos(turn), MIDDLE_Y + out * Math.sin(turn));
  });
  // Without this flag three.js would not send the new places to the graphics card.
  motePlaces.needsUpdate = true;
}
