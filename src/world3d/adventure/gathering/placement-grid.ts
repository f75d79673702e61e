/** Ground that is spoken for, so that scattered things do not land on one another. */
export interface Circle {
  x: number;
  z: number;
  r: number;
}

export const OCCUPANCY: Circle[] = [];

export const isFree = (x: number, z: number, r: number): boolean =>
  OCCUPANCY.every(taken => Math.hypot(taken.x - x, taken.z - z) >= r + taken.r);

/** Takes the ground whatever is there already. */
export function reserveForce(x: number, z: number, r: number): void {
  OCCUPANCY.push({ x, z, r });
}

/** Answers false, and takes nothing, when the circle would overlap another. */
export function reserve(x: number, z: number, r: number): boolean {
  if (!isFree(x, z, r)) return false;
  reserveForce(x, z, r);
  return true;
}
