import { WebGLRenderer, type WebGLRendererParameters } from 'three';

/** More pixels than this cost a phone its battery, and no eye sees them. */
const FINEST_PIXEL_RATIO = 2;

/** Answers nothing where the device has no WebGL; each view tells the player in its own words. */
export function makeRenderer(settings: WebGLRendererParameters = {}): WebGLRenderer | undefined {
  try {
    const renderer = new WebGLRenderer({ antialias: true, ...settings });
    renderer.setPixelRatio(Math.min(devicePixelRatio, FINEST_PIXEL_RATIO));
    return renderer;
  } catch {
    // The library has written the reason to the console.
    return undefined;
  }
}
