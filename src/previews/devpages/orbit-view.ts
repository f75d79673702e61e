/*
 * Joins a renderer and orbit controls to the given camera and fits both canvas and camera to the
 * window, now and after each resize. The caller runs the render loop and has to call
 * `controls.update()` in it, because damping needs that.
 */
import type { PerspectiveCamera, WebGLRenderer, WebGLRendererParameters } from 'three';
import { OrbitControls } from 'three/addons/controls/OrbitControls.js';
import { makeRenderer } from '../../shared-3d/renderer';

/** A renderer that fills the window, and controls that swing the camera round its target. */
export function openOrbitView(
  camera: PerspectiveCamera,
  settings?: WebGLRendererParameters,
): { renderer: WebGLRenderer; controls: OrbitControls } {
  const renderer = makeRenderer(settings);
  if (!renderer) throw new Error('this browser has no WebGL');
  const fitWindow = () => {
    camera.aspect = innerWidth / innerHeight;
    // A new aspect takes effect only once the projection matrix is rebuilt.
    camera.updateProjectionMatrix();
    renderer.setSize(innerWidth, innerHeight);
  };
  fitWindow();
  addEventListener('resize', fitWindow);
  const controls = new OrbitControls(camera, renderer.domElement);
  controls.enableDamping = true;
  return { renderer, controls };
}
