import { iso } from '../city';

const BOUNCE_MS = 700;

/** Factor by which a building that has just been set down is larger than usual. */
export function _animScale(gx: number, gy: number, now: number): number {
  const bounce = iso._anims.findLast(anim => anim.gx === gx && anim.gy === gy);
  if (!bounce) return 1;
  const t = (now - bounce.start) / BOUNCE_MS;
  if (t < 1) return 1 + 0.55 * Math.sin(Math.PI * t) * (1 - t) ** 0.6;
  iso._anims = iso._anims.filter(anim => anim !== bounce);
  return 1;
}
