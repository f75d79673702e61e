import { MathUtils } from 'three';
import { updateCamera } from '../../engine/cameras/map-camera';
import { cam } from '../../engine/view-state';

const EASE_MS = 450;

type Height = Pick<typeof cam, 'viewSize' | 'camElev'>;

/** The camera as it was before it rose. It is kept until the camera is all the way down again. */
let before: Height | undefined;
let raised = false;
let easing = 0;

function aerialEase(to: Height): void {
  const { viewSize, camElev } = cam;
  const startMs = performance.now();
  const step = () => {
    const part = Math.min(1, (performance.now() - startMs) / EASE_MS);
    cam.viewSize = MathUtils.lerp(viewSize, to.viewSize, part);
    cam.camElev = MathUtils.lerp(camElev, to.camElev, part);
    updateCamera();
    if (part < 1) easing = requestAnimationFrame(step);
    else if (!raised) before = undefined;
  };
  cancelAnimationFrame(easing);
  step();
}

export function raiseCamera(): void {
  before ??= { viewSize: cam.viewSize, camElev: cam.camElev };
  raised = true;
  cam.advCamFollow = false;
  aerialEase({ viewSize: Math.max(before.viewSize, 16), camElev: 2.3 });
}

export function lowerCamera(): void {
  if (!raised || !before) return;
  raised = false;
  cam.advCamFollow = true;
  aerialEase(before);
}
