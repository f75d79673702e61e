import { ACESFilmicToneMapping, type Camera, Color, Fog, type WebGLRenderer } from 'three';
import { makeRenderer } from '../../shared-3d/renderer';
import { updateCamera } from './cameras/map-camera';
import { withGhosts } from './cameras/occlusion';
import { Engine3D } from './engine-switch';
import { showNoWorld } from './no-world';
import { activeCamera, scene } from './view-state';
import { onShown } from './visibility';

/** There once `startRenderer` has answered true. */
export let renderer: WebGLRenderer;

/** True while the device has taken its graphics away. The library rebuilds all when they return. */
export let pictureLost = false;

export function draw(camera: Camera): void {
  withGhosts(() => renderer.render(scene, camera));
}

function fitWindow(): void {
  if (innerWidth === 0 || innerHeight === 0) return;
  renderer.setSize(innerWidth, innerHeight, false);
  updateCamera();
  // A new size wipes the picture, and a paused loop would not paint it again.
  if (Engine3D.paused) draw(activeCamera());
}

function setLost(lost: boolean): void {
  pictureLost = lost;
  showNoWorld(lost ? 'lost' : null);
}

/** Answers false where the device has no WebGL. */
export function startRenderer(canvas: HTMLCanvasElement): boolean {
  const made = makeRenderer({ canvas });
  if (!made) return false;
  renderer = made;
  renderer.shadowMap.enabled = true;
  renderer.toneMapping = ACESFilmicToneMapping;
  renderer.toneMappingExposure = 1.12;
  scene.background = new Color(0xf0dcb6);
  scene.fog = new Fog(0xead0a2, 240, 560);

  fitWindow();
  addEventListener('resize', fitWindow);
  onShown(fitWindow);
  canvas.addEventListener('webglcontextlost', () => setLost(true));
  canvas.addEventListener('webglcontextrestored', () => setLost(false));
  return true;
}
