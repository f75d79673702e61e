/*
 * Builds the three.js scene in which the building models stand and prepares each model for it.
 * `openStage` sets up camera, renderer, light and ground from a show and starts the render loop at
 * once, so that models can be added to the returned scene whenever they arrive. The other two
 * exports work on a single loaded model, setting its size and place and dulling its materials.
 */
import {
  CircleGeometry,
  Color,
  DirectionalLight,
  HemisphereLight,
  Mesh,
  MeshStandardMaterial,
  type Object3D,
  PerspectiveCamera,
  PlaneGeometry,
  PMREMGenerator,
  Scene,
} from 'three';
import { RoomEnvironment } from 'three/addons/environments/RoomEnvironment.js';
import { fitOnGround } from '../../../shared-3d/fit';
import { materialsOf, meshesOf } from '../../../shared-3d/meshes';
import { openOrbitView } from '../orbit-view';
import type { Exhibit, Show } from './shows';

/** At speed 1 the controls turn once in this many frames. */
const FRAMES_AT_SPEED_ONE = 3600;

function makeGround({ ground }: Show): Mesh {
  const shape =
    'radius' in ground
      ? new CircleGeometry(ground.radius, 48)
      : new PlaneGeometry(ground.width, ground.depth);
  const material = new MeshStandardMaterial({ color: ground.colour, roughness: 1 });
  // Both shapes are made upright in the xy plane and have to be laid flat. The small drop keeps
  // the ground from flickering against model undersides at height 0.
  return new Mesh(shape.rotateX(-Math.PI / 2).translate(0, -0.02, 0), material);
}

/** Lights the empty stage and starts turning it. */
export function openStage(host: HTMLElement, show: Show): Scene {
  const { fov, far, at, target, lowestRad = Math.PI } = show.camera;
  const camera = new PerspectiveCamera(fov, 1, 0.1, far);
  camera.position.set(...at);
  const { renderer, controls } = openOrbitView(camera);
  renderer.toneMapping = show.toneMapping;
  renderer.toneMappingExposure = show.exposure;
  host.append(renderer.domElement);
  controls.target.set(...target);
  controls.maxPolarAngle = lowestRad;
  controls.autoRotate = true;
  controls.autoRotateSpeed = FRAMES_AT_SPEED_ONE / show.framesPerTurn;

  const scene = new Scene();
  scene.background = new Color(0x1b2740);
  scene.environment = new PMREMGenerator(renderer).fromScene(new RoomEnvironment(), 0.04).texture;
  const sun = new DirectionalLight(0xfff0d8, show.sun.intensity);
  sun.position.set(...show.sun.at);
  scene.add(sun, new HemisphereLight(0xbfd4ff, 0x40392f, show.skyLight), makeGround(show));

  renderer.setAnimationLoop(() => {
    // Damping and the automatic turn advance only in here, so this has to run before each drawing.
    controls.update();
    renderer.render(scene, camera);
  });
  return scene;
}

export function standOnPlace(model: Object3D, { x, z, height }: Exhibit): void {
  // A model without any height counts as 1 high, which avoids a division by zero.
  fitOnGround(model, size => height / (size.y || 1));
  // Adds to the position, so that any shift from the fitting is kept.
  model.position.x += x;
  model.position.z += z;
}

export function makeMatte(model: Object3D): void {
  for (const material of meshesOf(model).flatMap(materialsOf)) {
    if (!(material instanceof MeshStandardMaterial)) continue;
    // These are limits, not fixed values: a roughness of 0.9 stays, while 0.3 becomes 0.7.
    material.metalness = Math.min(material.metalness, 0.1);
    material.roughness = Math.max(material.roughness, 0.7);
  }
}
