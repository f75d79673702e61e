/** The land answers to learning: a wave of light runs out from the hero, and flowers follow it. */

import { discard } from '../../engine/engine-switch';
import { makeGroundRing } from '../../engine/ground-ring';
import { Glow } from '../../engine/light-pool';
import { sfx } from '../../engine/sound/effects';
import { bgm } from '../../engine/sound/music';
import { terrainH } from '../../engine/terrain-height';
import { cam, player, scene } from '../../engine/view-state';
import { borrowZoom, zoomIsBorrowed } from '../borrowed-zoom';
import { discReveal } from '../exploration/discovery-grid';
import { tell } from '../guide-voice';
import { FANFARE } from '../story-beat';
import { tween } from '../tween';
import { popFlower } from './flowers';

/**
 * Ring and glow fade on separate clocks, and each is discarded at its own end, so neither stays in
 * the scene.
 */
function spreadLight(x: number, z: number): void {
  const ring = makeGroundRing({
    inner: 0.55,
    outer: 1.5,
    color: 0xffe6a0,
    opacity: 0.9,
    segments: 52,
  });
  ring.position.set(x, terrainH(x, z) + 0.09, z);
  ring.renderOrder = 3;
  const glow = new Glow(0xffe8b0, 2.9, 56);
  glow.position.set(x, 7, z);
  scene.add(ring, glow);
  const widen = (k: number) => {
    // The scale runs from 1 to 18, which carries the outer edge from 1.5 to 27 while the ring
    // fades to nothing.
    ring.scale.setScalar(1 + 17 * k);
    ring.material.opacity = 0.9 * (1 - k);
  };
  tween(1500, widen, () => discard(ring));
  tween(
    1250,
    k => (glow.intensity = 2.9 * (1 - k)),
    () => discard(glow),
  );
}

/**
 * Sows fifteen flowers in circles of radius 4.5, 9 and 13.5. The last argument rises with the
 * circle, from 350 for the first flower to 350 + 860 + 120 = 1330 for the last, so that the outer
 * ones come later.
 */
function sowWaves(x: number, z: number): void {
  for (let wave = 0; wave < 3; wave++) {
    const out = 4.5 + 4.5 * wave;
    // Each circle gets its own random turn, or the flowers would line up in five straight spokes.
    const firstAngle = Math.random() * 2 * Math.PI;
    for (let i = 0; i < 5; i++) {
      const angle = firstAngle + (i / 5) * 2 * Math.PI;
      popFlower(
        x + Math.cos(angle) * out,
        z + Math.sin(angle) * out,
        1.25,
        350 + 430 * wave + 30 * i,
      );
    }
  }
}

/** One push at a time, and none against a beat. */
function pushInAndBack(): void {
  if (zoomIsBorrowed() || cam.cineActive) return;
  // The sine is zero at both ends, so the zoom leaves home, reaches 0.88 of it halfway and comes
  // back by itself.
  borrowZoom()(2800, (k, home) => home * (1 - 0.12 * Math.sin(k * Math.PI)));
}

export function worldResponse(line?: string): void {
  // Without a hero the wave starts from the middle of the world.
  const { x, z } = player.hero?.position ?? { x: 0, z: 0 };
  spreadLight(x, z);
  sowWaves(x, z);
  discReveal(x, z, 10);
  sfx('build');
  bgm.stinger(FANFARE);
  pushInAndBack();
  if (line) setTimeout(tell, 1600, line);
}
