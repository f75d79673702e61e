/*
 * Advances the adventure by one frame, calling each system in a fixed order with the time step,
 * the clock or neither. Exploration, camera and gather walk need the hero's position and are
 * skipped while there is no hero; the rest runs without him.
 */
import { player } from '../engine/view-state';
import { tickAnomalies } from './actors/anomalies';
import { tickWorkers } from './actors/workers';
import { adventure, movers } from './adventure-state';
import { tickConstructions } from './building/construction';
import { updateActionCtx } from './building/context-action';
import { tickLevelMarkers } from './building/level-crystals';
import { tickDoors } from './building/sleeping-buildings';
import { tickDecoration } from './decoration/decorate-world';
import { tickElder } from './elder';
import { tickExploration } from './exploration/exploration';
import { followWithCamera } from './follow-camera';
import { tickNodes } from './gathering/gather-nodes';
import { tickGatherWalk } from './gathering/gather-walk';

/** One frame of everything in the adventure that moves by itself. */
export function advTick(dt: number): void {
  // Read once, so the steps that take the time all work with the same moment of this frame.
  const nowMs = performance.now();
  const hero = player.hero?.position;
  tickElder(dt);
  for (const mover of movers) mover.update(dt);
  tickConstructions(dt);
  tickDecoration(dt);
  tickDoors();
  updateActionCtx();
  tickNodes(nowMs);
  if (hero) tickExploration(hero, dt, nowMs);
  if (hero) followWithCamera(hero, nowMs);
  pulseFoundation(nowMs);
  tickWorkers(dt);
  tickLevelMarkers(dt);
  tickAnomalies(dt);
  if (hero) tickGatherWalk(hero);
}

/**
 * The opacity swings between 0.5 and 1, once in about 1.26 s (2π / 0.005 ms). Without a foundation
 * there is nothing to do.
 */
function pulseFoundation(nowMs: number): void {
  const ring = adventure.foundation?.ring;
  if (ring) ring.material.opacity = 0.75 + 0.25 * Math.sin(0.005 * nowMs);
}
