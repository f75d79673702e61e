import { TILE, type WorldPoint } from './world-layout';

/** A square, with `reach` from its middle to each side. */
export interface Footprint extends WorldPoint {
  reach: number;
}

const FARTHEST_TILES = 25;

export const covers = ({ x, z, reach }: Footprint, point: WorldPoint, margin = 0): boolean =>
  Math.max(Math.abs(point.x - x), Math.abs(point.z - z)) < reach + margin;

export const overlaps = (ground: Footprint, things: readonly Footprint[]): boolean =>
  things.some(thing => covers(ground, thing, thing.reach));

/** Looks outwards in whole tiles. Answers nothing when all the land around is unfit. */
export function nearestSpot(
  { x, z }: WorldPoint,
  suits: (spot: WorldPoint) => boolean,
): WorldPoint | undefined {
  const steps = Array.from(
    { length: 2 * FARTHEST_TILES + 1 },
    (_, i) => (i - FARTHEST_TILES) * TILE,
  );
  return steps
    .flatMap(dx => steps.map(dz => ({ spot: { x: x + dx, z: z + dz }, far: dx * dx + dz * dz })))
    .sort((a, b) => a.far - b.far)
    .find(({ spot }) => suits(spot))?.spot;
}
