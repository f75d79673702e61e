/*
 * Sets up the scene for a single character: a sun that casts shadows, a disc that catches them and
 * a grid over it. The render loop runs from the start and calls `everyFrame` before each drawing,
 * so the caller can advance its animations there. A model enters through the returned `stand`,
 * which scales it to the fixed height.
 */
import {
  CircleGeometry,
  Color,
  DirectionalLight,
  GridHelper,
  HemisphereLight,
  Mesh,
  type Object3D,
  PerspectiveCamera,
  Scene,
  ShadowMaterial,
} from 'three';
import { fitOnGround } from '../../../shared-3d/fit';
import { meshesOf } from '../../../shared-3d/meshes';
import { openOrbitView } from '../orbit-view';

const HEIGHT = 1.8;
const RADIUS = 3.2;

function makeSun(): DirectionalLight {
  const sun = new DirectionalLight(0xfff3df, 2.2);
  sun.position.set(3, 6, 4);
  sun.castShadow = true;
  sun.shadow.mapSize.set(1024, 1024);
  // Shadows are worked out only inside this box, so its 4 units to each side leave some room
  // around the disc of radius 3.2.
  Object.assign(sun.shadow.camera, { near: 0.5, far: 20, left: -4, right: 4, bottom: -4, top: 4 });
  return sun;
}

/** The lit disc on which one figure stands. */
export function openTurntable(canvas: HTMLElement, everyFrame: (nowMs: number) => void) {
  const camera = new PerspectiveCamera(38, 1, 0.05, 100);
  camera.position.set(2.4, 2, 3);
  const { renderer, controls } = openOrbitView(camera, { canvas });
  renderer.shadowMap.enabled = true;
  controls.target.set(0, HEIGHT / 2, 0);

  // The shadow material is invisible except where a shadow falls, so the background shows through
  // the rest of the disc.
  const ground = new Mesh(
    new CircleGeometry(RADIUS, 48).rotateX(-Math.PI / 2),
    new ShadowMaterial({ opacity: 0.32 }),
  );
  ground.receiveShadow = true;
  const grid = new GridHelper(2 * RADIUS, 16, 0x6f86a8, 0x3c4f6e);
  const scene = new Scene();
  scene.background = new Color(0x223047);
  scene.add(new HemisphereLight(0xffffff, 0x5a6a82, 1.15), makeSun(), ground, grid);

  renderer.setAnimationLoop(nowMs => {
    everyFrame(nowMs);
    controls.update();
    renderer.render(scene, camera);
  });

  return {
    stand(model: Object3D): void {
      for (const mesh of meshesOf(model)) mesh.castShadow = true;
      // The lower bound keeps a model without height from causing a division by zero.
      fitOnGround(model, size => HEIGHT / Math.max(size.y, 0.001));
      scene.add(model);
      controls.target.set(0, HEIGHT / 2, 0);
    },
  };
}
