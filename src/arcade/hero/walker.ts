/*
 * Sets a loaded model in a small scene of its own and returns a handle that moves and draws it.
 * The model's height sizes both the camera's view and the pacing, so the picture keeps its
 * proportions whatever the model's scale. Every draw advances the clip and the pacing by the same
 * seconds, copies the pacing onto the model and then renders.
 */
import {
  AnimationMixer,
  DirectionalLight,
  HemisphereLight,
  MathUtils,
  NeutralToneMapping,
  PerspectiveCamera,
  Scene,
  type WebGLRenderer,
} from 'three';
import type { GLTF } from 'three/addons/loaders/GLTFLoader.js';
import { fitOnGround } from '../../shared-3d/fit';
import { meshesOf } from '../../shared-3d/meshes';
import { type Pacing, pace, startPacing } from './pacing';

const FIELD_OF_VIEW = 30;

export interface Walker {
  pacing: Pacing;
  x(): number;
  /** Moves him on and draws him. */
  draw(seconds: number): void;
}

function lights() {
  const key = new DirectionalLight(0xfff1d6, 2.4);
  key.position.set(2, 4, 3);
  const rim = new DirectionalLight(0x9ec1ff, 0.7);
  rim.position.set(-3, 2, -2);
  return [key, rim, new HemisphereLight(0xffffff, 0x3a3f55, 1.1)];
}

/** Sees 1.76 of his heights, with his feet on the lower edge. */
function cameraFor(height: number, aspect: number): PerspectiveCamera {
  const camera = new PerspectiveCamera(FIELD_OF_VIEW, aspect, 0.1, 100);
  const half = 0.88 * height;
  // At this distance half the view angle spans `half`: for height 2 that is 1.76 / tan 15°, about
  // 6.57.
  camera.position.set(0, half, half / Math.tan(MathUtils.degToRad(FIELD_OF_VIEW / 2)));
  camera.lookAt(0, half, 0);
  return camera;
}

export function makeWalker(renderer: WebGLRenderer, { scene: model, animations }: GLTF): Walker {
  // As bright as the sunny picture that he walks in.
  renderer.toneMapping = NeutralToneMapping;
  renderer.toneMappingExposure = 1.7;
  // The bounds of a skinned mesh are those of its rest pose.
  for (const mesh of meshesOf(model)) mesh.frustumCulled = false;
  const height = fitOnGround(model, () => 1).y;
  // Pacing counts from 0, so the model's own offset is kept and added on every draw.
  const baseX = model.position.x;
  const pacing = startPacing(height);
  const scene = new Scene().add(model, ...lights());
  // The aspect is read once, so the canvas must have its final size before this call.
  const camera = cameraFor(height, renderer.domElement.width / renderer.domElement.height);

  const mixer = new AnimationMixer(model);
  // Without a clip named after walking the first one plays; with no clips he still paces, but
  // unanimated.
  const clip = animations.find(({ name }) => /walk/i.test(name)) ?? animations.at(0);
  if (clip) mixer.clipAction(clip).setEffectiveTimeScale(0.9).play();

  return {
    pacing,
    x: () => model.position.x,
    draw(seconds) {
      mixer.update(seconds);
      pace(pacing, seconds);
      model.rotation.y = pacing.faceYaw;
      model.position.x = baseX + pacing.paceX;
      renderer.render(scene, camera);
    },
  };
}
