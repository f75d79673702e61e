import { type Circle, clearOf } from './solid-circles';

/** The ground that is spoken for, so that scattered things do not stand in one another. */
export const OCCUPANCY: Circle[] = [];

export const _free = (x: number, z: number, r: number): boolean => clearOf(OCCUPANCY, x, z, r);

export function _reserveForce(x: number, z: number, r: number): true {
  OCCUPANCY.push({ x, z, r });
  return true;
}

/** Answers false, and reserves nothing, when the place is taken. */
export const _reserve = (x: number, z: number, r: number): boolean =>
  _free(x, z, r) && _reserveForce(x, z, r);
