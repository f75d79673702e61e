import type { Random } from '../../../shared/random';

export type Spot = [x: number, z: number];

/** A disc, or with `inner` a ring, to be strewn with up to `count` points. */
export interface Scatter {
  centre: readonly [x: number, z: number];
  count: number;
  radius: number;
  inner?: number;
  spacing: number;
  triesEach: number;
  suits(x: number, z: number): boolean;
}

/** Fewer points come back when the tries run out. */
export function scatter(plan: Scatter, random: Random): Spot[] {
  const { centre, count, radius, inner = 0, spacing } = plan;
  const spots: Spot[] = [];
  for (let tries = count * plan.triesEach; tries > 0 && spots.length < count; tries--) {
    const angle = random() * 2 * Math.PI;
    // The root spreads the points evenly instead of crowding the middle.
    const distance = inner + Math.sqrt(random()) * (radius - inner);
    const x = centre[0] + Math.cos(angle) * distance;
    const z = centre[1] + Math.sin(angle) * distance;
    const hasRoom = spots.every(spot => Math.hypot(spot[0] - x, spot[1] - z) >= spacing);
    if (hasRoom && plan.suits(x, z)) spots.push([x, z]);
  }
  return spots;
}
