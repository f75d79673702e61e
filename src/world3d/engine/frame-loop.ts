import { $ } from '../../shared/element';
import { ANIM_CONTROLLERS } from './animation-controller';
import { easeWorldRotation } from './cameras/map-camera';
import { camOcclusion } from './cameras/occlusion';
import { updateFPCamera } from './cameras/person-camera';
import { smokes } from './effects/chimney-smoke';
import { Engine3D, readStep } from './engine-switch';
import { reportOnce } from './guarded';
import { animateHero } from './hero/hero-actions';
import { placeHeroMarks } from './hero/hero-marks';
import { stepHero } from './hero/hero-movement';
import { lendLights } from './light-pool';
import { draw, pictureLost, renderer } from './renderer';
import { finishWarmUp } from './shader-warm-up';
import { type FrameStep, frameSteps, slots } from './slots';
import { activeCamera, cam, clock, player, scene, target, windTime } from './view-state';
import { isShown, onHidden, onShown } from './visibility';
import { tickSpinners } from './world-lists';

const FRAMES_PER_READING = 30;
let readingMs = 0;

function advanceClocks(dt: number): void {
  clock.bobT += dt;
  windTime.value = clock.bobT;
}

/** A step that fails loses this frame; the world goes on. */
function runSteps(steps: readonly FrameStep[], dt: number): void {
  for (const step of steps) {
    try {
      step(dt);
    } catch (error) {
      reportOnce(`[Frame] ${step.name}`, error);
    }
  }
}

const updateAll = (things: readonly { update: FrameStep }[], dt: number): void => {
  for (const thing of things) thing.update(dt);
};

const STEPS: readonly FrameStep[] = [
  dt => updateAll(ANIM_CONTROLLERS, dt),
  easeWorldRotation,
  stepHero,
  updateFPCamera,
  camOcclusion,
  advanceClocks,
  dt => updateAll(smokes, dt),
  dt => slots.advTick?.(dt),
  dt => tickSpinners(dt, performance.now()),
  dt => runSteps(frameSteps, dt),
  placeHeroMarks,
  animateHero,
  dt => lendLights(cam.viewMode === 'iso' ? target : (player.hero?.position ?? target), dt),
];

function showFrameRate(): void {
  const now = performance.now();
  const rate = Math.floor((FRAMES_PER_READING * 1000) / (now - readingMs));
  const { calls, triangles } = renderer.info.render;
  $('fps')?.replaceChildren(`${rate} fps · ${calls} draws · ${Math.floor(triangles / 1000)}k tris`);
  readingMs = now;
}

function frame(): void {
  const dt = readStep();
  if (Engine3D.paused || pictureLost) return;
  runSteps(STEPS, dt);
  draw(activeCamera());
  finishWarmUp(renderer);
  if (++clock.fr % FRAMES_PER_READING === 0) showFrameRate();
}

function run(): void {
  // The time away is not a step of the world.
  readStep();
  readingMs = performance.now();
  renderer.setAnimationLoop(frame);
}

export function startFrameLoop(): void {
  // Asked for all at once, the shaders are compiled side by side; a frame waits for each in turn.
  renderer.compile(scene, activeCamera());
  onHidden(() => renderer.setAnimationLoop(null));
  onShown(run);
  if (isShown()) run();
}
