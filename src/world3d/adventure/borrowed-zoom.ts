import { updateCamera } from '../engine/cameras/map-camera';
import { cam } from '../engine/view-state';
import { tween } from './tween';

/** Kept until the last borrower has given it back, so that none takes another's half-way zoom for the player's. */
let playersZoom: number | undefined;
let borrowers = 0;

export const zoomIsBorrowed = (): boolean => playersZoom !== undefined;

/**
 * Takes the map's zoom from the player, and from whoever had it. Answers the function that gives
 * it back, along a way that ends at the player's zoom; it does nothing once another has borrowed it.
 */
export function borrowZoom() {
  const home = (playersZoom ??= cam.viewSize);
  const turn = ++borrowers;
  return (ms: number, way: (k: number, home: number) => number): void =>
    tween(ms, k => {
      if (turn !== borrowers) return;
      cam.viewSize = k < 1 ? way(k, home) : home;
      if (k === 1) playersZoom = undefined;
      updateCamera();
    });
}
