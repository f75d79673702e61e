/*
 * Decides which ground an agent may use and moves wandering agents over it. A step first bends the
 * velocity by wandering and by pushes from obstacles, then tries that velocity at several turns
 * until one ends on legal ground. The agent is changed in place, and legality is worked out anew
 * from the terrain height and the bridge's circle.
 */
import type { Random } from '../../shared/random';
import { SOLIDS } from './solid-circles';
import { terrainH } from './terrain-height';
import { inBridgeCircle, SEA_Y, type WorldPoint } from './world-layout';

const MASK_LAND = 1;
const MASK_WATER = 2;
const LAND_MIN = SEA_Y + 0.55;
const MAX_SLOPE = 32;
/** Tried in this order when the way ahead is barred, so that an animal slides along a shore. */
const TURNS_RAD = [0, 0.6, -0.6, 1.2, -1.2, 1.9, -1.9, 2.6, -2.6];

export type NavMask = typeof MASK_LAND | typeof MASK_WATER;

/**
 * `heading` and `wander` count as 0 when absent; `speed` is only written here.
 */
export interface SteeringAgent extends WorldPoint {
  vx: number;
  vz: number;
  /** 0 faces +z. */
  heading?: number;
  wander?: number;
  mask: NavMask;
  accel: number;
  maxSpeed: number;
  speed?: number;
}

const isLandAt = (x: number, z: number): boolean =>
  inBridgeCircle(x, z) || terrainH(x, z) >= LAND_MIN;

/**
 * Measured across 1.8 units: a rise of 0.9 along one axis is a gradient of 0.5, or about 26.6
 * degrees.
 */
function slopeDeg(x: number, z: number): number {
  const e = 0.9;
  const alongX = (terrainH(x + e, z) - terrainH(x - e, z)) / (2 * e);
  const alongZ = (terrainH(x, z + e) - terrainH(x, z - e)) / (2 * e);
  return Math.atan(Math.hypot(alongX, alongZ)) * 57.2958;
}

function walkable(mask: NavMask, x: number, z: number): boolean {
  // The bridge's circle waives the height limit, but not the slope limit.
  if (mask !== MASK_WATER) return isLandAt(x, z) && slopeDeg(x, z) <= MAX_SLOPE;
  if (inBridgeCircle(x, z)) return false;
  const height = terrainH(x, z);
  return height > SEA_Y - 4.5 && height < SEA_Y + 0.25;
}

/** The point itself when it is legal, else the first legal one on growing rings, else null. */
function snapToValid(mask: NavMask, x: number, z: number, maxR?: number): WorldPoint | null {
  if (walkable(mask, x, z)) return { x, z };
  // Rings grow by 1.5 with 16 spots each, so the answer is near but not always the nearest. A
  // `maxR` of 0 means 40.
  for (let r = 1.5; r <= (maxR || 40); r += 1.5) {
    for (let step = 0; step < 16; step++) {
      const angle = (step / 16) * 6.283;
      const spot = { x: x + r * Math.cos(angle), z: z + r * Math.sin(angle) };
      if (walkable(mask, spot.x, spot.z)) return spot;
    }
  }
  return null;
}

/**
 * Shared scratch: `accelerate` must set it before `avoidObstacles` adds to it.
 */
const force = { x: 0, z: 0 };

/** Adds to `force` a push away from what lies ahead. */
function avoidObstacles(agent: SteeringAgent, aheadX: number, aheadZ: number): void {
  const probeX = agent.x + 2.4 * aheadX;
  const probeZ = agent.z + 2.4 * aheadZ;
  const barred = !walkable(agent.mask, probeX, probeZ);
  let awayX = barred ? -aheadX : 0;
  let awayZ = barred ? -aheadZ : 0;
  for (const solid of SOLIDS) {
    const distance = Math.sqrt((probeX - solid.x) ** 2 + (probeZ - solid.z) ** 2);
    // Skipping a distance of 0 avoids dividing by it. Circles only bend the course, since
    // `advance` tests the ground alone.
    if (distance === 0 || distance >= solid.r + 1.1) continue;
    awayX += (probeX - solid.x) / distance;
    awayZ += (probeZ - solid.z) / distance;
  }
  // Scaled to one length, so many circles push no harder than one.
  const length = Math.hypot(awayX, awayZ);
  if (length === 0) return;
  force.x += (awayX / length) * 3.2;
  force.z += (awayZ / length) * 3.2;
}

function accelerate(agent: SteeringAgent, dt: number, random: Random): void {
  const speed = Math.hypot(agent.vx, agent.vz);
  const aheadX = speed >= 0.001 ? agent.vx / speed : Math.sin(agent.heading ?? 0);
  const aheadZ = speed >= 0.001 ? agent.vz / speed : Math.cos(agent.heading ?? 0);
  // Drifts by at most 0.75 radians a step, so the course curves instead of jumping.
  agent.wander = (agent.wander ?? 0) + (random() - 0.5) * 1.5;
  force.x = 2 * aheadX + 1.4 * Math.cos(agent.wander);
  force.z = 2 * aheadZ + 1.4 * Math.sin(agent.wander);
  avoidObstacles(agent, aheadX, aheadZ);

  // However strong the force, the velocity changes by `accel * dt`.
  const push = (agent.accel * dt) / (Math.hypot(force.x, force.z) || 1);
  agent.vx += force.x * push;
  agent.vz += force.z * push;
  const brake = Math.min(1, agent.maxSpeed / (Math.hypot(agent.vx, agent.vz) || 1));
  agent.vx *= brake;
  agent.vz *= brake;
}

function advance(agent: SteeringAgent, dt: number): void {
  for (const turn of TURNS_RAD) {
    const vx = agent.vx * Math.cos(turn) - agent.vz * Math.sin(turn);
    const vz = agent.vx * Math.sin(turn) + agent.vz * Math.cos(turn);
    if (!walkable(agent.mask, agent.x + vx * dt, agent.z + vz * dt)) continue;
    agent.vx = vx;
    agent.vz = vz;
    agent.x += vx * dt;
    agent.z += vz * dt;
    return;
  }
  // With every turn barred the agent stays put and reverses at half speed.
  agent.vx *= -0.5;
  agent.vz *= -0.5;
}

/** Moves an agent one wandering step, never onto illegal ground. Answers its new speed. */
function steer(agent: SteeringAgent, seconds: number, random: Random = Math.random): number {
  // Only a step's end is tested, so a long frame could otherwise carry an agent across a barred
  // strip.
  const dt = Math.min(seconds, 0.05);
  accelerate(agent, dt, random);
  advance(agent, dt);
  agent.speed = Math.hypot(agent.vx, agent.vz);
  // Almost at rest, it keeps its last heading.
  if (agent.speed > 0.02) agent.heading = Math.atan2(agent.vx, agent.vz);
  return agent.speed;
}

export const NAV = {
  MASK_LAND,
  MASK_WATER,
  WATER_SURF: SEA_Y,
  LAND_MIN,
  MAX_SLOPE,
  // Means "not land": a shore 0.4 above the sea counts, though swimmers may not enter it.
  isWaterAt: (x: number, z: number): boolean => !isLandAt(x, z),
  isLandAt,
  slopeDeg,
  walkable,
  snapToValid,
  surfaceY: (mask: NavMask, x: number, z: number): number =>
    mask === MASK_WATER ? SEA_Y : terrainH(x, z),
  steer,
} as const;
