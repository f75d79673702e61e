/** Fireflies stream from the hero to what the quest wants next. */
import { AdditiveBlending, Sprite, SpriteMaterial, type Vector3 } from 'three';
import { radialTexture } from '../../engine/effects/glow-textures';
import { terrainH } from '../../engine/terrain-height';
import { scene } from '../../engine/view-state';
import { adventure } from '../adventure-state';
import { nextWaypoint } from '../gathering/river-crossing';
import { wantedNode } from '../gathering/wanted-node';

const COUNT = 7;

const fireflies: Sprite[] = [];
/**
 * One clock for the whole swarm, counted in lengths of the trail. It runs on even while there is
 * no goal.
 */
let travelled = 0;

/**
 * Call it once, before the first tick; until then the list is empty and tickTrail moves nothing.
 */
export function buildTrail(): void {
  const map = radialTexture(32, [
    [0, 'rgba(255,242,185,1)'],
    [0.4, 'rgba(255,222,120,0.6)'],
    [1, 'rgba(255,210,90,0)'],
  ]);
  for (let i = 0; i < COUNT; i++) {
    const look = { map, blending: AdditiveBlending, opacity: 0, depthWrite: false };
    // Each firefly needs its own material, because tickTrail sets their opacities apart. The
    // texture is shared.
    const firefly = new Sprite(new SpriteMaterial(look));
    firefly.scale.setScalar(0.55);
    firefly.renderOrder = 3;
    fireflies.push(firefly);
  }
  scene.add(...fireflies);
}

/**
 * A foundation goes before any wanted node; with neither, the answer is undefined and the trail
 * fades.
 */
const objectivePos = (): Vector3 | undefined => (adventure.foundation ?? wantedNode())?.g.position;

export function tickTrail(hero: Vector3, dt: number, nowMs: number): void {
  const objective = objectivePos();
  const next = objective && nextWaypoint(hero, objective);
  travelled += 0.32 * dt;
  for (let i = 0; i < fireflies.length; i++) {
    const { material, position } = fireflies[i]!;
    if (!next) {
      // Fades by a tenth each call, whatever dt is: after ten calls about a third of the light is
      // left. The fireflies stay where they were.
      material.opacity *= 0.9;
      continue;
    }
    // The seven are spaced a seventh of the way apart. At 0.32 a second, one flies the whole way
    // in about 3.1 seconds, however long it is.
    const phase = (travelled + i / COUNT) % 1;
    position.set(hero.x + (next.x - hero.x) * phase, 0, hero.z + (next.z - hero.z) * phase);
    position.y = terrainH(position.x, position.z) + 0.9 + 0.18 * Math.sin(0.003 * nowMs + i);
    // The light is 0 at both ends and 0.85 halfway, which hides the jump from the goal back to the
    // hero.
    material.opacity = 0.85 * Math.sin(phase * Math.PI);
  }
}
