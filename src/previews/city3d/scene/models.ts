import {
  type AnimationClip,
  AnimationMixer,
  MeshDepthMaterial,
  type MeshStandardMaterial,
  type Object3D,
  type Vector3,
} from 'three';
import type { GLTF } from 'three/addons/loaders/GLTFLoader.js';
import { fetchModel } from '../../../shared-3d/downloads';
import { fitOnGround } from '../../../shared-3d/fit';
import { meshesOf } from '../../../shared-3d/meshes';
import type { Spot } from '../city';
import { madeOnce } from './painted';
import type { Stage } from './stage';

/**
 * A copy of one's own. Answers nothing when there is no such file: the city goes on without any model.
 * `onDelay` hears that a bad line holds it up; it comes all the same.
 */
export const loadModel = (
  url: string,
  complaint = `[empire-3d] failed to load ${url}`,
  onDelay?: () => void,
): Promise<GLTF | undefined> =>
  fetchModel(url, { onDelay }).catch(error => {
    console.warn(complaint, error);
    return undefined;
  });

export interface Fit {
  model: Object3D;
  scale: number;
  /** From the middle of the unturned model's base to its origin. */
  offset: Vector3;
  /** Half of its longer side on the ground. */
  halfW: number;
}

/** Scales a model, as it was loaded, to a height. */
export function autoFit(model: Object3D, height: number): Fit {
  const size = fitOnGround(model, natural => height / (natural.y || 1));
  return {
    model,
    scale: model.scale.y,
    offset: model.position.clone(),
    halfW: Math.max(size.x, size.z) / 2,
  };
}

/** Sets the unturned model's base on the spot at height `y`, then turns it about its own origin. */
export function standAt({ model, offset }: Fit, { x, z }: Spot, y: number, turnRad = 0): void {
  model.position.set(x, y, z).add(offset);
  model.rotation.y = turnRad;
}

/** One for each class of mesh: the renderer's single one looks for its shader anew whenever the class changes. */
const shadowMaterial = madeOnce((_class: unknown) => new MeshDepthMaterial());

export function castShadows(model: Object3D): void {
  for (const mesh of meshesOf(model)) {
    mesh.castShadow = mesh.receiveShadow = true;
    mesh.customDepthMaterial = shadowMaterial(mesh.constructor);
  }
}

export const standardMaterialsOf = (model: Object3D): MeshStandardMaterial[] =>
  meshesOf(model)
    .map(mesh => mesh.material as MeshStandardMaterial)
    .filter(material => material.isMeshStandardMaterial);

/** Sets the model's clips going; the frame loop moves them on. */
export function animate(
  stage: Stage,
  model: Object3D,
  clip: AnimationClip | undefined,
): AnimationMixer {
  const mixer = new AnimationMixer(model);
  if (clip) mixer.clipAction(clip).play();
  stage.mixers.add(mixer);
  return mixer;
}
