import { Group, type Object3D } from 'three';
import { scene } from './view-state';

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

/** Called after each drawn frame. */
export function clearBackstage(): void {
  if (backstage.parent) backstage.clear().removeFromParent();
}
