import { type Object3D, Vector3 } from 'three';
import type { Random } from '../../shared/random';
import { ADV } from './mode';
import {
  inBridgeCircle,
  OCEAN_X,
  RIVER_W,
  riverDist,
  SEA_Y,
  smoothstep,
  WORLD_GATES,
} from './world-layout';

/** The two terrain images, once they are read. Rows run along z, columns along x. */
export const TERRAIN = {
  N: 0,
  splatN: 0,
  hgt: null as Float32Array | null,
  splat: null as Uint8ClampedArray | null,
  span: 300,
  cx: 0,
  cz: 0,
  hmin: -20,
  hmax: 85,
  ready: false,
};

/** True: level land with a river and a beach. False: the height image is the land. */
export let FLAT = true;

export function setFlat(on?: boolean): boolean {
  FLAT = on !== false;
  return FLAT;
}

const FLOOR = SEA_Y - 1.6;

/** The height that the image gives; 0 before it is read. */
function getHeightAt(x: number, z: number): number {
  const { N, hgt, span, cx, cz } = TERRAIN;
  if (!TERRAIN.ready || !hgt) return 0;
  const u = (x - cx) / span + 0.5;
  const v = (z - cz) / span + 0.5;
  if (u < 0 || u > 1 || v < 0 || v > 1) return TERRAIN.hmin;
  const across = Math.min(u, 0.999999) * (N - 1);
  const down = Math.min(v, 0.999999) * (N - 1);
  const column = Math.floor(across);
  const row = Math.floor(down);
  const next = Math.min(column + 1, N - 1);
  const below = Math.min(row + 1, N - 1);
  const t = across - column;
  const upper = hgt[row * N + column] * (1 - t) + hgt[row * N + next] * t;
  const lower = hgt[below * N + column] * (1 - t) + hgt[below * N + next] * t;
  return upper + (lower - upper) * (down - row);
}

/** The village: a level town in rolling fields. */
function _townH(x: number, z: number): number {
  const hills = smoothstep((Math.hypot(x, z) - 27) / 18);
  if (hills === 0) return 0;
  const field =
    3 * Math.sin(0.03 * x + 0.6) * Math.cos(0.034 * z) +
    1.7 * Math.sin(0.018 * x - 1.2) * Math.sin(0.022 * z + 0.4) +
    0.8 * Math.sin(0.055 * x + 2.1) * Math.cos(0.05 * z - 0.7);
  return field * hills;
}

/** Level from `beach` inland of a shore line, the floor from `deep` out in the water. */
const ramp = (inland: number, beach: number, deep: number): number =>
  inland >= beach ? 0 : FLOOR * (1 - smoothstep((inland + deep) / (beach + deep)));

const beachH = (x: number): number => ramp(x - OCEAN_X, 13, 7);
const bankH = (x: number, z: number): number => ramp(riverDist(x, z) - RIVER_W, 0.8, 1.6);

const flatWorldH = (x: number, z: number): number =>
  inBridgeCircle(x, z) ? 0 : Math.min(beachH(x), bankH(x, z));

/** Between the brows of the river's banks, be it on the footbridge. */
export const overRiver = (x: number, z: number): boolean => FLAT && bankH(x, z) < beachH(x);

/** Below the brow of the river's banks. */
export const inRiverChannel = (x: number, z: number): boolean =>
  !inBridgeCircle(x, z) && overRiver(x, z);

/** The one height of the land. Nothing measures the ground's mesh. */
export function terrainH(x: number, z: number): number {
  if (!ADV) return _townH(x, z);
  let height = FLAT ? flatWorldH(x, z) : getHeightAt(x, z);
  // Every gate stands on a level shelf.
  for (let i = 0; height !== 0 && i < WORLD_GATES.length; i++) {
    const { pass } = WORLD_GATES[i];
    const distance = Math.sqrt((x - pass[0]) ** 2 + (z - pass[1]) ** 2);
    height *= 1 - smoothstep(1 - (distance - 4) / 6);
  }
  return height;
}

/** Whether a step climbs or drops more than it is long. */
export function tooSteep(x0: number, z0: number, x1: number, z1: number): boolean {
  const length = Math.hypot(x1 - x0, z1 - z0);
  return length >= 1e-4 && Math.abs(terrainH(x1, z1) - terrainH(x0, z0)) > length;
}

const normal = new Vector3();
const UP = new Vector3(0, 1, 0);

/** The next call overwrites the answer. */
export function terrainNormalAt(x: number, z: number): Vector3 {
  const e = 0.7;
  return normal
    .set(terrainH(x - e, z) - terrainH(x + e, z), 2 * e, terrainH(x, z - e) - terrainH(x, z + e))
    .normalize();
}

export function snapToGround(object: Object3D | null | undefined, alignSlope = false): void {
  if (!object) return;
  const { x, z } = object.position;
  object.position.y = terrainH(x, z);
  if (!alignSlope) return;
  // Read from the quaternion, since Euler angles fold a turn beyond a quarter into the other axes.
  const yaw = 2 * Math.atan2(object.quaternion.y, object.quaternion.w);
  object.quaternion.setFromUnitVectors(UP, terrainNormalAt(x, z));
  object.rotateY(yaw);
}

/** What counts as water for people and resources. The footbridge never does. */
export const inWater = (x: number, z: number): boolean =>
  !inBridgeCircle(x, z) && terrainH(x, z) < SEA_Y + 0.7;

export function randLandSpot(random: Random = Math.random): [x: number, z: number] {
  for (let tries = 0; tries < 24; tries++) {
    const angle = random() * 2 * Math.PI;
    const distance = 7 + random() * 72;
    const x = Math.cos(angle) * distance;
    const z = Math.sin(angle) * distance;
    if (!inWater(x, z)) return [x, z];
  }
  return [random() * 12 - 6, random() * 12 - 6];
}
