/*
 * Throws thirty gold sparks from just above the terrain, each on a random course drawn once, while
 * playSparks asks for their positions as time runs.
 */
import { terrainH } from '../../engine/terrain-height';
import { scene } from '../../engine/view-state';
import { makeSparks, playSparks } from '../sparks';

const SPARKS = 30;

/** A fountain of gold sparks at a point of the ground. */
export function upgradeBurst(x: number, z: number): void {
  const throws = Array.from({ length: SPARKS }, () => ({
    angle: Math.random() * 2 * Math.PI,
    out: 1.4 + Math.random() * 2.4,
    up: 2.6 + Math.random() * 2.4,
  }));
  const sparks = makeSparks(SPARKS, 0xffd23d, 0.19);
  sparks.position.set(x, terrainH(x, z) + 1.6, z);
  scene.add(sparks);
  // Thrown up at 2.6, a spark is back at its starting height when t reaches 2.6 / 4.9, about 0.53.
  playSparks(sparks, 1.4, (i, t) => {
    const { angle, out, up } = throws[i];
    return [Math.cos(angle) * out * t, up * t - 4.9 * t * t, Math.sin(angle) * out * t];
  });
}
