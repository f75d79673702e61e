import { type City, distance, type Spot } from '../city';

/** The round piece of ground that a building takes. */
export interface Footprint extends Spot {
  r: number;
  name: string;
}

const CLEARANCE = 4;

export function registerBuilding(city: City, { x, z, r, name }: Footprint): void {
  city.buildings.push({ x, z, r: r || 6, name });
}

/** Moves `point` to just outside the first footprint that holds it. Walkers ask every frame, so it works in place. */
export function avoidBuildings(footprints: readonly Footprint[], point: Spot): void {
  for (const footprint of footprints) {
    const gap = distance(point, footprint);
    if (gap >= footprint.r) continue;
    const stretch = (footprint.r + 0.5) / Math.max(gap, 0.001);
    point.x = footprint.x + (point.x - footprint.x) * stretch;
    point.z = footprint.z + (point.z - footprint.z) * stretch;
    return;
  }
}

/** Whether a new building may stand here. Its own size plays no part. */
export const _checkGhostValid = (footprints: readonly Footprint[], spot: Spot): boolean =>
  footprints.every(footprint => distance(spot, footprint) >= footprint.r + CLEARANCE);

/** How deep a building of this height is set into the ground, so that no slope shows its underside. */
export const _sinkForBuilding = (height: number): number => Math.max(2.5, height * 0.22);
