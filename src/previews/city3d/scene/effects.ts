import type { Effect, Stage } from './stage';

/** Runs `step` in every frame for some seconds, with its progress from 0 to 1, and then `done`. */
export function playEffect(
  stage: Stage,
  seconds: number,
  step: (progress: number, dt: number) => void,
  done?: () => void,
): void {
  let passed = 0;
  stage._fx.push(dt => {
    passed += dt;
    step(Math.min(passed / seconds, 1), dt);
    if (passed >= seconds) done?.();
    return passed < seconds;
  });
}

/** Newest first, so that an effect which another one starts waits for the next frame. */
export function _updateFx(effects: Effect[], dt: number): void {
  for (let i = effects.length - 1; i >= 0; i--) {
    try {
      if (effects[i]?.(dt)) continue;
    } catch (error) {
      console.warn('[empire-3d] effect failed', error);
    }
    effects.splice(i, 1);
  }
}
