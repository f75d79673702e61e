import type { WorldPoint } from './world-layout';

export interface Circle extends WorldPoint {
  r: number;
}

export interface SolidCircle extends Circle {
  /** 1 for a building that the hero may walk into. It still counts for placing and steering. */
  _b?: 0 | 1;
  _bldg?: boolean;
}

export const SOLIDS: SolidCircle[] = [];

export function removeSolids(isGone: (circle: SolidCircle) => boolean): void {
  for (let i = SOLIDS.length - 1; i >= 0; i--) if (isGone(SOLIDS[i])) SOLIDS.splice(i, 1);
}

/** Whether a point keeps `gap` from the rim of every circle. */
export const clearOf = (circles: readonly Circle[], x: number, z: number, gap: number): boolean =>
  circles.every(circle => (x - circle.x) ** 2 + (z - circle.z) ** 2 >= (circle.r + gap) ** 2);

export const farFromSolids = (x: number, z: number, pad = 1.4): boolean =>
  clearOf(SOLIDS, x, z, pad);
