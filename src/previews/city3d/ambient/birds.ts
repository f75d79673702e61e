/*
 * Puts a small flock of clones of one loaded model in the sky and returns the tick that flies them
 * along x. The tick may run before the model has arrived: it walks a list that stays empty until
 * then, and for good if there is no model.
 */
import { MathUtils, type Object3D } from 'three';
import { clone } from 'three/addons/utils/SkeletonUtils.js';
import { BIRD_MODEL_URL } from '../../../platform/build-settings';
import { animate, castShadows, loadModel } from '../scene/models';
import type { Stage, Tick } from '../scene/stage';

const { randFloat } = MathUtils;

const FLOCK = 4;
const SKY_EDGE = 80;

export function addBirds(stage: Stage): Tick {
  /** `speed` is in units a frame. */
  const birds: { b: Object3D; speed: number; baseY: number }[] = [];

  loadModel(BIRD_MODEL_URL).then(file => {
    const model = file?.scene.children[0];
    if (!model) return;
    castShadows(model);
    for (let i = 0; i < FLOCK; i++) {
      const b = clone(model);
      b.scale.setScalar(0.035);
      b.position.set(-60 + 20 * i, randFloat(32, 37), randFloat(-22, 22));
      b.rotation.y = Math.PI / 2;
      // No two beat their wings together.
      animate(stage, b, file.animations[0]).update(Math.random());
      stage.scene.add(b);
      birds.push({ b, speed: randFloat(0.07, 0.12), baseY: b.position.y });
    }
  });

  return (_dt, t) =>
    birds.forEach(({ b: { position }, speed, baseY }, i) => {
      position.x = position.x + speed > SKY_EDGE ? -SKY_EDGE : position.x + speed;
      // The offset of 1.3 per bird keeps them from rising and sinking together.
      position.y = baseY + 0.6 * Math.sin(0.7 * t + 1.3 * i);
    });
}
