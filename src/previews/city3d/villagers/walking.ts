import type { Random } from '../../../shared/random';
import { avoidBuildings, type Footprint } from '../buildings/footprints';
import { builtAt, type City, distance, type Spot, type Villager } from '../city';

const UNITS_A_SECOND = 1.6;
const ARRIVED_WITHIN = 0.5;

/** The first frame after ten minutes in the background must not be a stride of ten minutes. */
const LONGEST_STEP_S = 0.25;

const TOWN_CENTRE = { x: 0, z: 0 };

export function spotOnRing(centre: Spot, inner: number, outer: number, random: Random): Spot {
  const angle = random() * 2 * Math.PI;
  const radius = inner + random() * (outer - inner);
  return { x: centre.x + Math.cos(angle) * radius, z: centre.z + Math.sin(angle) * radius };
}

export function walkVillager(city: City, villager: Villager, dt: number, random: Random): void {
  if (villager.pauseTimer > 0) villager.pauseTimer -= dt;
  else if (distance(villager, villager.target) < ARRIVED_WITHIN) rest(city, villager, random);
  else if (!step(city, villager, Math.min(dt, LONGEST_STEP_S))) rest(city, villager, random);
}

function rest(city: City, villager: Villager, random: Random): void {
  villager.pauseTimer = 0.8 + random() * 1.5;
  const workplace = builtAt(city, villager.assignedKey);
  if (workplace) villager.target = spotOnRing(workplace, 2.5, 5, random);
  else if (villager.assignedKey) villager.assignedKey = null;
  else villager.target = spotOnRing(TOWN_CENTRE, 8, 22, random);
}

/** Answers false when the target turns out to lie in a building that the villager may not enter. */
function step(city: City, villager: Villager, dt: number): boolean {
  const { target } = villager;
  const stride = UNITS_A_SECOND * dt;
  villager.headingRad = Math.atan2(target.x - villager.x, target.z - villager.z);
  villager.x += Math.sin(villager.headingRad) * stride;
  villager.z += Math.cos(villager.headingRad) * stride;

  const holds = (footprint: Footprint) => distance(villager, footprint) < footprint.r;
  const wall = city.buildings.find(holds);
  const workplace = city.buildings.find(footprint => footprint.name === villager.assignedKey);
  if (!wall || (workplace && holds(workplace))) return true;
  avoidBuildings(city.buildings, villager);
  // Otherwise the villager would run against that wall for ever.
  return distance(target, wall) >= wall.r;
}
