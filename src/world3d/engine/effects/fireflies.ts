/*
 * Draws a swarm of glowing points that hover around fixed homes. `addFireflies` picks the homes
 * once and registers a frame step, which works out each place anew from `clock.bobT`, so no error
 * builds up and the swarm rests when that clock does.
 */
import { AdditiveBlending, BufferAttribute, BufferGeometry, Points, PointsMaterial } from 'three';
import { layoutRandom } from '../layout-random';
import { frameSteps } from '../slots';
import { cam, clock, scene } from '../view-state';
import { groundSize } from '../world-layout';
import { softGlowTex } from './glow-textures';

const COUNT = 140;
const SIZE = 0.7;
const REACH = groundSize / 2 - 12;

export function addFireflies(): void {
  const random = layoutRandom(4242);
  const flies = Array.from({ length: COUNT }, () => ({
    x: (random() * 2 - 1) * REACH,
    z: (random() * 2 - 1) * REACH,
    y: 0.6 + random() * 3,
    phase: random() * 6.28,
  }));
  const places = new BufferAttribute(new Float32Array(COUNT * 3), 3);
  const material = new PointsMaterial({
    color: 0xfff0a0,
    map: softGlowTex(),
    transparent: true,
    blending: AdditiveBlending,
    depthWrite: false,
  });
  const swarm = new Points(new BufferGeometry().setAttribute('position', places), material);
  // Culling would go by a bounding sphere that is not renewed when the points move.
  swarm.frustumCulled = false;
  scene.add(swarm);

  frameSteps.push(() => {
    const t = clock.bobT;
    for (let i = 0; i < COUNT; i++) {
      const { x, y, z, phase } = flies[i];
      places.setXYZ(
        i,
        x + 0.7 * Math.sin(0.5 * t + phase),
        y + 0.45 * Math.sin(0.9 * t + 1.7 * phase),
        z + 0.7 * Math.cos(0.45 * t + phase),
      );
    }
    // Without this flag the new places would not reach the graphics card.
    places.needsUpdate = true;
    // One material serves the whole swarm, so all flies pulse together, between 0.56 and 1.
    material.opacity = 0.78 + 0.22 * Math.sin(1.6 * t);
    // Without perspective the renderer takes the size of a point as pixels, not as world units.
    material.size = cam.viewMode === 'iso' ? (SIZE * innerHeight) / (4 * cam.viewSize) : SIZE;
  });
}
