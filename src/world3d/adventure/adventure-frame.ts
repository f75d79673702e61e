import { player } from '../engine/view-state';
import { adventure, movers } from './adventure-state';
import { tickDecoration } from './decoration/decorate-world';
import { tickElder } from './elder';
import { tickExploration } from './exploration/exploration';
import { followWithCamera } from './follow-camera';
import { tickNodes } from './gathering/gather-nodes';
import { tickGatherWalk } from './gathering/gather-walk';
import { tickLevitators } from './regions/celestial-light';

/** One frame of everything in the adventure that moves by itself. */
export function advTick(dt: number): void {
  const nowMs = performance.now();
  const hero = player.hero?.position;
  tickElder(dt);
  for (const mover of movers) mover.update(dt);
  tickDecoration(dt);
  tickLevitators(nowMs);
  tickNodes(nowMs);
  if (hero) tickExploration(hero, dt, nowMs);
  if (hero) followWithCamera(hero, nowMs);
  pulseFoundation(nowMs);
  if (hero) tickGatherWalk(hero);
}

function pulseFoundation(nowMs: number): void {
  const ring = adventure.foundation?.ring;
  if (ring) ring.material.opacity = 0.55 + 0.3 * Math.sin(0.005 * nowMs);
}
