import { $ } from '../../../shared/element';
import { entries } from '../page/entries';
import { _updateFx } from './effects';
import type { Stage, Tick } from './stage';

/** Runs the ticks in their order and draws, from now on. A frame after a long absence spans all of it. */
export function runFrames(stage: Stage, ticks: readonly Tick[]): void {
  const { scene, cam, renderer, controls, mixers, _fx } = stage;
  const start = performance.now();
  let previous = start;

  function frame(): void {
    // First of all, so that a failure in one frame does not end the loop.
    requestAnimationFrame(frame);
    const now = performance.now();
    const dt = (now - previous) / 1000;
    previous = now;

    for (const mixer of mixers) mixer.update(dt);
    for (const tick of ticks) tick(dt, (now - start) / 1000);
    _updateFx(_fx, dt);
    controls.update();
    renderer.render(scene, cam);

    if (entries._sceneFirstFrame) return;
    entries._sceneFirstFrame = true;
    $('slow-start')?.remove();
    console.log('[empire-3d] first frame rendered');
  }
  frame();
}
