import { type AnimationAction, AnimationMixer, type Group, MathUtils } from 'three';
import { fitOnGround } from '../../shared-3d/fit';
import { copyOf, type GLTF } from './assets/model-loading';
import { castShadows } from './scene-graph';

/** Stands a copy of a character in a group and loops its clip of that name, or else its first. Answers the loop. */
export function standFigure(
  master: GLTF,
  group: Group,
  height: number,
  clipName?: RegExp,
): AnimationAction | undefined {
  const model = castShadows(copyOf(master));
  const mixer = new AnimationMixer(model);
  const clip = master.animations.find(each => clipName?.test(each.name)) ?? master.animations[0];
  const loop = clip && mixer.clipAction(clip).play();
  mixer.update(0);
  fitOnGround(model, size => height / size.y);
  group.add(model);
  return loop;
}

/** The clip eases out as a figure stops, so that nobody idles with one foot in the air. */
export function stepGait(gait: AnimationAction, walking: boolean, dt: number): void {
  gait.paused = !walking;
  gait.weight = MathUtils.damp(gait.weight, walking ? 1 : 0, 10, dt);
  gait.getMixer().update(dt);
}
