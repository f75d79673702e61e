import { DefaultLoadingManager, Group, type Object3D, type WebGLRenderer } from 'three';
import { camera, clock, scene } from './view-state';

/** Long enough for the entity registry to give a new model its final materials. */
const SETTLING_FRAMES = 16;

let compileAtFrame = -1;
/** Too small and too deep to be seen. */
const backstage = new Group();
/** The renderer drops a shader with its last material, so the samples stay for good. */
const samples: Object3D[] = [];

/**
 * Draws a sample of something that comes later (a ghost, an anomaly) once and unseen, so that the
 * game does not stand still for its shaders at the exciting moment. The sample is kept: hand in one
 * made for this.
 */
export function warmUp(sample: Object3D): void {
  sample.traverse(node => {
    node.frustumCulled = false;
    node.visible = true;
  });
  samples.push(sample);
  backstage.scale.setScalar(1e-5);
  backstage.position.y = -50;
  scene.add(backstage.add(sample));
}

/** Whenever the downloads have come to an end, shaders are also made for what is hidden or out of sight. */
export function compileAfterDownloads(): void {
  DefaultLoadingManager.onLoad = () => {
    compileAtFrame = clock.fr + SETTLING_FRAMES;
  };
}

/** Called after each drawn frame. */
export function finishWarmUp(renderer: WebGLRenderer): void {
  if (backstage.parent) backstage.clear().removeFromParent();
  if (clock.fr === compileAtFrame) renderer.compile(scene, camera);
}
