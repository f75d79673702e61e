/*
 * Scatters points over a ring around the origin, in clumps and singly, and can thin them out
 * around given buildings. Randomness comes in as a function, so a seeded one gives the same points
 * again. The counts in a plan are upper bounds, since points that miss the ring or crowd another
 * are dropped and not redrawn.
 */
import type { Random } from '../../../shared/random';
import { distance, type Spot } from '../city';

export interface Clusters {
  clusters: number;
  /** From three fewer to two more are tried. */
  perCluster: number;
  minDist: number;
  excludeRadius: number;
  maxRadius: number;
  clusterRadius: number;
  /** Single points that keep no distance. */
  loners: number;
}

/**
 * About 137.5 degrees; turning by it from seed to seed keeps them from lining up in spokes.
 */
const GOLDEN_ANGLE = Math.PI * (3 - Math.sqrt(5));
const CENTRE = { x: 0, z: 0 };

const polar = (angle: number, radius: number): Spot => ({
  x: Math.cos(angle) * radius,
  z: Math.sin(angle) * radius,
});

/** Points in clumps that wind outward as the seeds of a sunflower do. */
export function fibonacciClusters(plan: Clusters, random: Random): Spot[] {
  const { excludeRadius, maxRadius } = plan;
  const spots: Spot[] = [];
  const shaken = (value: number) => value + (random() - 0.5) * 0.9;

  for (let cluster = 0; cluster < plan.clusters; cluster++) {
    // The heart lies between 0.3 and 1 times maxRadius; the root keeps hearts from crowding
    // towards the inner end.
    const heart = polar(2 * Math.PI * random(), (0.3 + 0.7 * Math.sqrt(random())) * maxRadius);
    const count = plan.perCluster + Math.floor(6 * random() - 3);
    for (let i = 0; i < count; i++) {
      // The first seed sits on the heart and the last at the full clusterRadius. With five seeds,
      // the second is at sqrt(1/4), half way out. The lower bound of 1 avoids 0/0 for a single
      // seed.
      const seed = polar(
        i * GOLDEN_ANGLE,
        Math.sqrt(i / Math.max(1, count - 1)) * plan.clusterRadius,
      );
      const spot = { x: shaken(heart.x + seed.x), z: shaken(heart.z + seed.z) };
      const reach = distance(spot, CENTRE);
      if (reach < excludeRadius || reach > maxRadius) continue;
      // Compared with the points of earlier clusters too, so overlapping clumps thin each other
      // out.
      if (spots.every(other => distance(spot, other) >= plan.minDist)) spots.push(spot);
    }
  }
  const nearest = excludeRadius + 4;
  for (let i = 0; i < plan.loners; i++) {
    spots.push(polar(2 * Math.PI * random(), nearest + random() * (maxRadius - nearest)));
  }
  return spots;
}

/**
 * A spot exactly at clearRadius stays, and with no buildings all of them do.
 */
export const _filterAroundSavedBuildings = (
  spots: readonly Spot[],
  built: readonly Spot[],
  clearRadius: number,
): Spot[] => spots.filter(spot => built.every(building => distance(spot, building) >= clearRadius));
