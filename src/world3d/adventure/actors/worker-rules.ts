import {
  groundDistance,
  inBridgeCircle,
  RIVER_W,
  riverDist,
  type WorldPoint,
} from '../../engine/world-layout';
import { type BridgeWalker, bridgeSteer } from './bridge-corridor';

const WORKER_CAP = 5;
const BASE_SPEED = 1.15;
const BURST_SECONDS = 12;
const STRIDE = 0.7;
const HIGHEST_GROUND = 4;
const PRIORITY: Record<string, number> = { gold: 3, stone: 2, wood: 1 };

export interface WorkNode {
  kind: 'wood' | 'food' | 'stone' | 'gold';
  ready: boolean;
  g: { position: WorldPoint };
}

/** A worker as far as his errand goes; his figure is someone else's care. */
export interface Errand extends BridgeWalker, WorldPoint {
  state: 'seek' | 'walk' | 'gather' | 'return';
  node: WorkNode | null;
  pack: number;
  cap: number;
  speed: number;
  baseSpeed: number;
  /** Seconds of haste left. */
  burst: number;
  /** At the drop-off, waiting for the player's answer. */
  requiresMathClear: boolean;
  /** At the drop-off, waiting for room in the treasury. */
  blocked: boolean;
  headingRad: number;
}

export interface Workplace {
  nodes: readonly WorkNode[];
  dropOff(): WorldPoint;
  treasuryIsFull(): boolean;
  heightAt(x: number, z: number): number;
  inWater(x: number, z: number): boolean;
  tooSteep(fromX: number, fromZ: number, toX: number, toZ: number): boolean;
}

export type ErrandNews = 'walking' | 'arrived' | 'blocked' | 'unblocked' | undefined;

export const newErrand = (x: number, z: number): Errand => ({
  x,
  z,
  state: 'seek',
  node: null,
  pack: 0,
  cap: WORKER_CAP,
  speed: BASE_SPEED,
  baseSpeed: BASE_SPEED,
  burst: 0,
  requiresMathClear: false,
  blocked: false,
  headingRad: 0,
});

/** Any ready gold beats every tree; within a kind the nearest wins. */
function workerPickNode(worker: WorldPoint, place: Workplace): WorkNode | null {
  let best: WorkNode | null = null;
  let bestScore = Number.NEGATIVE_INFINITY;
  for (const node of place.nodes) {
    const spot = node.g.position;
    const score = (PRIORITY[node.kind] ?? 0) * 1000 - groundDistance(worker, spot);
    if (!node.ready || score <= bestScore || place.heightAt(spot.x, spot.z) > HIGHEST_GROUND)
      continue;
    best = node;
    bestScore = score;
  }
  return best;
}

function turnTo(worker: Errand, state: Errand['state']): void {
  worker.state = state;
  worker._viaBridge = 0;
}

function face(worker: Errand, point: WorldPoint): void {
  worker.headingRad = Math.atan2(point.x - worker.x, point.z - worker.z);
}

/** The banks are too steep to walk, so the way is planned round them and not only round the water. */
const inRiverBed = (x: number, z: number) =>
  riverDist(x, z) < RIVER_W + 0.8 && !inBridgeCircle(x, z);

/** Answers false where a cliff is in the way. */
function stepToward(worker: Errand, goal: WorldPoint, dt: number, place: Workplace): boolean {
  const next = bridgeSteer(worker, worker, goal, inRiverBed);
  const length = Math.min(worker.speed * dt, groundDistance(worker, next));
  face(worker, next);
  const [east, south] = [Math.sin(worker.headingRad), Math.cos(worker.headingRad)];
  const [x, z] = [worker.x + east * length, worker.z + south * length];
  // Judged over a stride: measured by one frame's step, the bridge's low kerb would be a cliff.
  if (place.tooSteep(worker.x, worker.z, worker.x + east * STRIDE, worker.z + south * STRIDE))
    return false;
  if (place.inWater(x, z) && !place.inWater(worker.x, worker.z)) return true;
  worker.x = x;
  worker.z = z;
  return true;
}

const STEPS: Record<Errand['state'], (worker: Errand, dt: number, place: Workplace) => ErrandNews> =
  {
    seek(worker, _dt, place) {
      worker.node = workerPickNode(worker, place);
      if (worker.node) turnTo(worker, 'walk');
      return undefined;
    },
    walk(worker, dt, place) {
      const spot = worker.node?.ready ? worker.node.g.position : undefined;
      if (spot && groundDistance(worker, spot) <= 1.4) {
        face(worker, spot);
        turnTo(worker, 'gather');
      } else if (spot && stepToward(worker, spot, dt, place)) return 'walking';
      else turnTo(worker, 'seek');
      return undefined;
    },
    gather(worker, dt) {
      worker.pack = Math.min(worker.cap, worker.pack + dt * (worker.burst > 0 ? 1.4 : 0.8));
      if (worker.pack === worker.cap) turnTo(worker, 'return');
      return undefined;
    },
    return(worker, dt, place) {
      const dropOff = place.dropOff();
      if (groundDistance(worker, dropOff) > 1.8)
        return stepToward(worker, dropOff, dt, place) ? 'walking' : undefined;
      worker.blocked = place.treasuryIsFull();
      worker.requiresMathClear = !worker.blocked;
      return worker.blocked ? 'blocked' : 'arrived';
    },
  };

/** One step of a worker's day. Answers what there is to show or tell of it. */
export function stepErrand(worker: Errand, dt: number, place: Workplace): ErrandNews {
  worker.burst = Math.max(0, worker.burst - dt);
  if (worker.burst === 0) worker.speed = worker.baseSpeed;
  if (worker.blocked && !place.treasuryIsFull()) {
    worker.blocked = false;
    worker.requiresMathClear = true;
    return 'unblocked';
  }
  if (worker.blocked || worker.requiresMathClear) return undefined;
  return STEPS[worker.state](worker, dt, place);
}

/** Empties the pack and sends the worker off in haste. Answers what he carried. */
export function handInPack(worker: Errand): number {
  const payload = Math.round(worker.pack);
  Object.assign(worker, newErrand(worker.x, worker.z), {
    burst: BURST_SECONDS,
    speed: worker.baseSpeed * 1.7,
  });
  return payload;
}
