/** What the hero wears at each tier: a ring and a glow, later cuffs, at last a shell of sparks. */
import {
  BufferAttribute,
  BufferGeometry,
  DoubleSide,
  Group,
  Mesh,
  MeshStandardMaterial,
  type Object3D,
  Points,
  PointsMaterial,
  SphereGeometry,
  TorusGeometry,
} from 'three';
import { materialsOf, meshesOf } from '../../../shared-3d/meshes';
import { discard } from '../../engine/engine-switch';
import { makeGroundRing } from '../../engine/ground-ring';
import { Glow } from '../../engine/light-pool';
import { clock } from '../../engine/view-state';
import type { AvatarTier } from './avatar-tiers';

/**
 * Looked up by tier number minus one, so the order must follow the tiers. The extras are functions
 * because each dressing needs new objects: the previous ones have been discarded.
 */
const DRESS = [
  { glow: 0x000000, strength: 0, extras: () => [] },
  { glow: 0xd9962e, strength: 0.32, extras: () => [] },
  { glow: 0x2fd6c6, strength: 0.26, extras: () => [cuff(-0.32), cuff(0.32), light(0x39e0d0, 1)] },
  { glow: 0x2fd6c6, strength: 0.42, extras: () => [shell(), sparks(), light(0x66e6ff, 1.9)] },
];

/**
 * The outfit now on the hero, kept so that the next dressing can discard it.
 */
let worn: Group | undefined;

function light(colour: number, intensity: number): Object3D {
  return new Glow(colour, intensity, 6).translateY(1.3);
}

/**
 * The ring is turned flat before it is moved. The other way round, the turn would swing it from
 * height 1 down to the ground at z = 1.
 */
function cuff(x: number): Object3D {
  return new Mesh(
    new TorusGeometry(0.12, 0.035, 8, 16).rotateX(Math.PI / 2).translate(x, 1, 0),
    new MeshStandardMaterial({ color: 0x2fd6c6, emissive: 0x39e0d0, emissiveIntensity: 1.3 }),
  );
}

/**
 * Stretched by 1.7 and centred at height 1, it reaches from about -0.6 to 2.6. It writes no depth,
 * so it does not hide transparent things drawn after it.
 */
function shell(): Object3D {
  return new Mesh(
    new SphereGeometry(0.95, 20, 16).scale(1, 1.7, 1).translate(0, 1, 0),
    new MeshStandardMaterial({
      color: 0x6fe0ff,
      emissive: 0x2aa6c8,
      emissiveIntensity: 0.25,
      opacity: 0.12,
      transparent: true,
      side: DoubleSide,
      depthWrite: false,
    }),
  );
}

function sparks(): Object3D {
  const orbits = Array.from({ length: 64 }, () => ({
    angle: Math.random() * 2 * Math.PI,
    radius: 0.5 + Math.random() * 0.5,
    height: 0.2 + Math.random() * 1.9,
    speed: 0.4 + Math.random(),
  }));
  const places = new BufferAttribute(new Float32Array(orbits.length * 3), 3);
  const cloud = new Points(
    new BufferGeometry().setAttribute('position', places),
    // In pixels: the map camera has no distance by which a size in world units could be scaled.
    new PointsMaterial({
      color: 0x6fe0ff,
      size: 3,
      sizeAttenuation: false,
      opacity: 0.85,
      transparent: true,
      depthWrite: false,
    }),
  );
  // The positions start at zero and change with every drawing, so bounds computed once would not
  // fit them and the cloud could vanish while in view.
  cloud.frustumCulled = false;
  cloud.onBeforeRender = () => {
    const t = clock.bobT;
    for (const [i, { angle, radius, height, speed }] of orbits.entries()) {
      // Each place is worked out afresh from the clock, not added to the last one, so skipped
      // frames cause no drift.
      const turn = angle + t * speed;
      places.setXYZ(
        i,
        Math.cos(turn) * radius,
        height + 0.12 * Math.sin(1.5 * t + i),
        Math.sin(turn) * radius,
      );
    }
    // Without this flag three.js would not send the changed positions to the graphics card.
    places.needsUpdate = true;
  };
  return cloud;
}

export function applyTierFX(hero: Object3D, { tier, accent }: AvatarTier): void {
  const { glow, strength, extras } = DRESS[tier - 1]!;
  // The old outfit goes before the materials are gathered and the new one is added after, so the
  // tier's glow is set on the hero's own materials and the extras keep theirs.
  discard(worn);
  for (const material of meshesOf(hero).flatMap(materialsOf) as Partial<MeshStandardMaterial>[]) {
    if (!material.emissive) continue;
    material.emissive.set(glow);
    material.emissiveIntensity = strength;
  }
  const ring = makeGroundRing({
    inner: 0.55,
    outer: 0.8,
    color: accent,
    opacity: 0.5,
    lift: 0.04,
    segments: 40,
  });
  worn = new Group().add(ring, ...extras());
  // The measures are the world's, however the hero's model was scaled.
  worn.scale.divide(hero.scale);
  // For a hero scaled by 2 the group holds 0.5, so the ring's outer radius stays 0.8. The scale is
  // read only now, so a hero rescaled later must be dressed again.
  hero.add(worn);
}
