/*
 * Decides what a deer does next, without touching its model. `stepDeer` counts the state's timer
 * down and, when it runs out, goes from idle to grazing or wandering, and from either of those
 * back to idle. Chance comes from the caller's `random`.
 */
import type { Random } from '../../../shared/random';
import { NAV, type SteeringAgent } from '../navigation';
import { between } from './layouts';

export interface DeerMind extends Required<SteeringAgent> {
  /** `interact` is grazing. */
  state: 'idle' | 'wander' | 'interact';
  /** The seconds left in that state. */
  timer: number;
}

export function makeDeerMind(x: number, z: number, random: Random): DeerMind {
  // The snapped point is spread after the raw `x` and `z` and so replaces them; if no land is
  // found, the raw point stays.
  return {
    x,
    z,
    ...NAV.snapToValid(NAV.MASK_LAND, x, z, 45),
    mask: NAV.MASK_LAND,
    vx: 0,
    vz: 0,
    speed: 0,
    accel: 6,
    maxSpeed: 1.7,
    heading: between(-3.14, 3.14, random),
    wander: random() * 6.283,
    state: 'idle',
    timer: random() * 2.5,
  };
}

function stand(deer: DeerMind, state: 'idle' | 'interact', seconds: number): void {
  Object.assign(deer, { state, timer: seconds, vx: 0, vz: 0, speed: 0 });
}

function setOff(deer: DeerMind, random: Random): void {
  deer.state = 'wander';
  deer.timer = between(3.5, 7, random);
  deer.wander = random() * 6.283;
  deer.heading = random() * 6.283;
  // A first push, so that the deer starts out along its heading, where 0 points toward +z.
  deer.vx = 0.4 * Math.sin(deer.heading);
  deer.vz = 0.4 * Math.cos(deer.heading);
}

/** Leads a deer out of water or off a cliff. */
export function findFooting(deer: DeerMind): void {
  if (NAV.walkable(deer.mask, deer.x, deer.z)) return;
  const land = NAV.snapToValid(deer.mask, deer.x, deer.z, 60);
  if (land) stand(Object.assign(deer, land), 'idle', 0.5);
}

export function stepDeer(deer: DeerMind, dt: number, random: Random): void {
  deer.timer -= dt;
  // Comes before the choice of state, since a rescued deer is put to idle for half a second and
  // must not be steered in the same step.
  findFooting(deer);
  if (deer.state === 'wander') {
    const stuck = NAV.steer(deer, dt, random) < 0.045;
    if (stuck || deer.timer <= 0) stand(deer, 'idle', between(1.4, 3, random));
  } else if (deer.timer <= 0) {
    if (deer.state === 'interact') stand(deer, 'idle', between(1.2, 2.8, random));
    else if (random() < 0.45) stand(deer, 'interact', between(3, 6, random));
    else setOff(deer, random);
  }
}
