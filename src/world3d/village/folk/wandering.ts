/*
 * Moves a wanderer between idling and walking, with no knowledge of models or drawing. While
 * `walk` is absent the wait runs down and a goal is drawn; while it is present each call takes one
 * stride straight at the goal and then pushes him out of any circle he has entered. There is no
 * path search: sliding along a rim takes him round, and patience ends the walks that get nowhere.
 */
import { pickOne, type Random } from '../../../shared/random';
import type { Circle } from '../../engine/solid-circles';
import { groundDistance, type WorldPoint } from '../../engine/world-layout';
import { POIS } from './folk-table';

const SPEED = 1.5;
const ARRIVED = 0.7;
const TOO_NEAR = 2;
const ELBOW_ROOM = 0.35;
/** Some places lie behind a wall. Who gets no nearer for this long has come as near as he can. */
const PATIENCE_SECONDS = 1.5;
const NEARER = 0.15;

export interface Wanderer extends WorldPoint {
  heading: number;
  /** Seconds of idling left. */
  wait: number;
  /** None while idling. */
  walk?: { target: WorldPoint; nearest: number; stuckSeconds: number };
}

function pushOut(walker: WorldPoint, solid: Circle): void {
  const rim = solid.r + ELBOW_ROOM;
  if (groundDistance(walker, solid) >= rim) return;
  // Headings are measured from the z axis, hence x before z here and sine for x.
  const outward = Math.atan2(walker.x - solid.x, walker.z - solid.z);
  walker.x = solid.x + rim * Math.sin(outward);
  walker.z = solid.z + rim * Math.cos(outward);
}

function idle(wanderer: Wanderer, dt: number, random: Random): void {
  wanderer.wait -= dt;
  if (wanderer.wait > 0) return;
  const target = pickOne(POIS, random);
  const nearest = groundDistance(wanderer, target);
  if (nearest > TOO_NEAR) wanderer.walk = { target, nearest, stuckSeconds: 0 };
  else wanderer.wait = 2 + 3 * random();
}

/** `pace` is 1 for a villager in no hurry and no dream. */
export function wander(
  wanderer: Wanderer,
  pace: number,
  dt: number,
  solids: readonly Circle[],
  random: Random,
): void {
  const { walk } = wanderer;
  if (!walk) {
    idle(wanderer, dt, random);
    return;
  }
  const distance = groundDistance(wanderer, walk.target);
  walk.stuckSeconds += dt;
  // Progress counts in steps of 0.15, so trembling against a wall doesn't renew his patience. From
  // 10 away, the clock first restarts below 9.85.
  if (distance < walk.nearest - NEARER) [walk.nearest, walk.stuckSeconds] = [distance, 0];
  if (distance <= ARRIVED || walk.stuckSeconds > PATIENCE_SECONDS) {
    wanderer.walk = undefined;
    wanderer.wait = 2.5 + 5 * random();
    return;
  }
  // Capped by the distance left, so he cannot overshoot the goal.
  const stride = Math.min(distance, dt * SPEED * pace);
  wanderer.heading = Math.atan2(walk.target.x - wanderer.x, walk.target.z - wanderer.z);
  wanderer.x += stride * Math.sin(wanderer.heading);
  wanderer.z += stride * Math.cos(wanderer.heading);
  for (const solid of solids) pushOut(wanderer, solid);
}
