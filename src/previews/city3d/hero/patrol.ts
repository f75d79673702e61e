import { avoidBuildings, type Footprint } from '../buildings/footprints';
import { distance, type Spot } from '../city';

/** Round the Town Hall, and from the last point back to the first. */
export const PATROL = [
  { x: 18, z: 14 },
  { x: 20, z: 0 },
  { x: 14, z: -16 },
  { x: -8, z: -18 },
  { x: -20, z: -6 },
  { x: -16, z: 12 },
  { x: 0, z: 20 },
] as const;

const UNITS_A_SECOND = 1.4;

export interface Patroller extends Spot {
  /** The point of the patrol that was passed last. */
  segIdx: number;
  /** How far it is from there to the next one, 0 to 1. */
  t: number;
  headingRad: number;
}

export function walkPatrol(hero: Patroller, footprints: readonly Footprint[], dt: number): void {
  const next = (hero.segIdx + 1) % PATROL.length;
  const from = PATROL[hero.segIdx] as Spot;
  const to = PATROL[next] as Spot;
  hero.t += (dt * UNITS_A_SECOND) / distance(from, to);
  if (hero.t >= 1) {
    hero.t = 0;
    hero.segIdx = next;
    return;
  }
  hero.x = from.x + (to.x - from.x) * hero.t;
  hero.z = from.z + (to.z - from.z) * hero.t;
  avoidBuildings(footprints, hero);
  hero.headingRad = Math.atan2(to.x - from.x, to.z - from.z);
}
