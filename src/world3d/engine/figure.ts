import { AnimationMixer, type Group } from 'three';
import { fitOnGround } from '../../shared-3d/fit';
import { copyOf, type GLTF } from './assets/model-loading';
import { castShadows } from './scene-graph';

/** Stands a copy of a character in a group and loops its clip of that name, or else its first. */
export function standFigure(master: GLTF, group: Group, height: number, clipName?: RegExp) {
  const model = castShadows(copyOf(master));
  const mixer = new AnimationMixer(model);
  const clip = master.animations.find(each => clipName?.test(each.name)) ?? master.animations[0];
  if (clip) mixer.clipAction(clip).play();
  mixer.update(0);
  fitOnGround(model, size => height / size.y);
  group.add(model);
  return mixer;
}
