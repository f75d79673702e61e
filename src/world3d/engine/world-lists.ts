import type { Object3D } from 'three';
import type { Glow } from './light-pool';

export type Spinner = { pivot: Object3D; speed: number } | { glow: Glow; base: number };

/** Sails that turn about their z axis and flames that flicker. The frame loop moves them. */
export const spinners: Spinner[] = [];

/** What stands on the ground and is seated anew when the ground changes. */
export const advProps: Object3D[] = [];

export function tickSpinners(dt: number, nowMs: number): void {
  const flicker = 0.82 + 0.22 * Math.sin(0.006 * nowMs) + 0.12 * Math.sin(0.019 * nowMs);
  for (const spinner of spinners) {
    if ('pivot' in spinner) spinner.pivot.rotation.z += dt * spinner.speed;
    else spinner.glow.intensity = spinner.base * flicker;
  }
}
