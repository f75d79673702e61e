import type { Object3D } from 'three';
import { ADV } from '../mode';
import { inRiverChannel, terrainH } from '../terrain-height';
import { clock, player } from '../view-state';
import {
  BRIDGE_DECK,
  groundSize,
  inBridgeCircle,
  SEA_Y,
  SPAWN,
  type WorldPoint,
} from '../world-layout';
import { endHeroJump, heroMotion, playHeroJump } from './hero-actions';

const LAUNCH_SPEED = 8.6;
const GRAVITY = 26;
const SWIM_Y = SEA_Y - 1.05;

const jump = { height: 0, speed: 0 };

/** Answers whether a jump starts. */
export function doJump(): boolean {
  if (!player.hero || player.heroSwimming || jump.height >= 0.04) return false;
  jump.speed = LAUNCH_SPEED;
  playHeroJump();
  return true;
}

/** Whether the water is deep enough to swim where the hero is. */
export function heroSwimState(): boolean {
  if (!player.hero || !ADV) return false;
  const { x, z } = player.hero.position;
  return !inBridgeCircle(x, z) && terrainH(x, z) < SEA_Y + 0.8;
}

export function _nearestLand(x: number, z: number): WorldPoint {
  for (let r = 1.5; r <= 46.5; r += 2.5) {
    for (let step = 0; step < 10; step++) {
      const angle = (6.283 * step) / 10;
      const spot = { x: x + Math.cos(angle) * r, z: z + Math.sin(angle) * r };
      const inWorld = Math.hypot(spot.x, spot.z) < groundSize / 2 - 4;
      const isDry = terrainH(spot.x, spot.z) > SEA_Y - 0.2 && !inRiverChannel(spot.x, spot.z);
      if (inWorld && isDry) return spot;
    }
  }
  return SPAWN;
}

function float(hero: Object3D, dt: number): void {
  const level = SWIM_Y + 0.06 * Math.sin(3 * clock.bobT);
  hero.position.y += (level - hero.position.y) * Math.min(1, 4 * dt);
  if (heroMotion.rig?.clips.has('swim')) return;
  // Without a clip he treads water.
  hero.rotation.z = 0.1 * Math.sin(4 * clock.bobT);
  hero.rotation.x = 0.12;
}

function stand({ position, rotation }: Object3D, dt: number): void {
  // By the mean speed of the step, so that a slow phone jumps as high as a fast one.
  jump.height = Math.max(0, jump.height + (jump.speed - (GRAVITY * dt) / 2) * dt);
  jump.speed -= GRAVITY * dt;
  if (jump.height === 0 && jump.speed <= 0) {
    jump.speed = 0;
    if (heroMotion.jumping) endHeroJump();
  }
  const deck = ADV && inBridgeCircle(position.x, position.z) ? BRIDGE_DECK : 0;
  const gap = terrainH(position.x, position.z) + deck + jump.height - position.y;
  const climbing = jump.height <= 0.001 && Math.abs(gap) > 0.2;
  position.y += climbing ? gap * Math.min(1, 6 * dt) : gap;
  rotation.x = 0;
  rotation.z = 0;
}

/** Sets the hero's height: afloat, on the ground, on the bridge or in a jump. */
export function applyHeroDepth(swimming: boolean, dt: number): void {
  const { hero } = player;
  if (!hero) return;
  player.heroSwimming = swimming;
  if (!swimming) {
    stand(hero, dt);
    return;
  }
  // A jump into deep water ends there.
  jump.height = 0;
  jump.speed = 0;
  heroMotion.jumping = false;
  float(hero, dt);
}
