/** The ground that buildings really cover, which is far more than the site rule keeps clear. */
import { BSCALE, TILE, type WorldPoint } from '../../engine/world-layout';
import { questBuilds } from '../adventure-state';
import { constructions, placedBuildings } from './kingdom';

/** A square, with `reach` from its middle to each side. */
export interface Footprint extends WorldPoint {
  reach: number;
}

const FARTHEST_TILES = 25;

/** A model is fitted to 0.9 of its `foot` in tiles. */
export const reachOf = (foot: number): number => foot * 0.9 * BSCALE;

/** Porches and yards lie before the door, so the square lies a little to the front. */
export function footprintOf({ x, z }: WorldPoint, foot: number, ry = 0): Footprint {
  const reach = reachOf(foot);
  return { x: x + 0.15 * reach * Math.sin(ry), z: z + 0.15 * reach * Math.cos(ry), reach };
}

export const covers = ({ x, z, reach }: Footprint, point: WorldPoint, margin = 0): boolean =>
  Math.max(Math.abs(point.x - x), Math.abs(point.z - z)) < reach + margin;

export const builtGround = (): Footprint[] => [
  ...questBuilds.map(building => footprintOf(building, building.foot)),
  ...[...placedBuildings, ...constructions]
    .filter(plot => plot.def.glb)
    .map(plot => footprintOf(plot, plot.def.foot, plot.ry)),
];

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
