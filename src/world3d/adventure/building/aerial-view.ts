/*
 * Eases the map camera up over a point and down again, writing the shared `cam` and `target` once
 * a frame. Raising keeps the height to return to, and lowering does nothing without it. A new ease
 * cancels the running one and sets out from wherever the camera is by then.
 */
import { MathUtils } from 'three';
import { updateCamera } from '../../engine/cameras/map-camera';
import { cam, target } from '../../engine/view-state';
import type { WorldPoint } from '../../engine/world-layout';

const EASE_MS = 450;

type Height = Pick<typeof cam, 'viewSize' | 'camElev'>;

/** The camera as it was before it rose. It is kept until the camera is all the way down again. */
let before: Height | undefined;
let easing = 0;

function aerialEase(to: Height, over?: WorldPoint): void {
  const { viewSize, camElev } = cam;
  const { x, z } = target;
  const startMs = performance.now();
  const step = () => {
    const part = Math.min(1, (performance.now() - startMs) / EASE_MS);
    cam.viewSize = MathUtils.lerp(viewSize, to.viewSize, part);
    cam.camElev = MathUtils.lerp(camElev, to.camElev, part);
    if (over) {
      target.x = MathUtils.lerp(x, over.x, part);
      target.z = MathUtils.lerp(z, over.z, part);
    }
    updateCamera();
    if (part < 1) easing = requestAnimationFrame(step);
    else if (!cam.placing) before = undefined;
  };
  cancelAnimationFrame(easing);
  step();
}

export function raiseCamera(over: WorldPoint): void {
  // Raised again on its way down, the camera keeps the first height, not the half-way one.
  before ??= { viewSize: cam.viewSize, camElev: cam.camElev };
  cam.placing = true;
  // A view of 12 widens to 16, while one of 20 stays at 20.
  aerialEase({ viewSize: Math.max(before.viewSize, 16), camElev: 2.3 }, over);
}

export function lowerCamera(): void {
  if (!cam.placing || !before) return;
  cam.placing = false;
  aerialEase(before);
}
