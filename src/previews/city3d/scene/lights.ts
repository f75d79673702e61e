import {
  AmbientLight,
  BackSide,
  BoxGeometry,
  Color,
  DirectionalLight,
  HemisphereLight,
  Mesh,
  MeshBasicMaterial,
  PMREMGenerator,
  Scene,
  type Texture,
  type WebGLRenderer,
} from 'three';
import { freeObject } from '../../../shared-3d/meshes';
import type { Stage, Tick } from './stage';

/** How far from the Town Hall shadows fall. */
const SPAN = 60;
/** In this time a walker crosses less than one texel of the shadows. */
const REDRAW_S = 0.04;

export function addLights({ scene, renderer }: Stage): Tick {
  const sun = new DirectionalLight(0xffefcf, 2.9);
  sun.castShadow = true;
  sun.shadow.mapSize.set(1024, 1024);
  sun.shadow.bias = -0.0006;
  sun.shadow.normalBias = 0.15;
  sun.shadow.radius = 2;
  Object.assign(sun.shadow.camera, {
    left: -SPAN,
    right: SPAN,
    top: SPAN,
    bottom: -SPAN,
    near: 1,
    far: 320,
  });
  scene.add(new HemisphereLight(0xfff4e2, 0x6b9640, 1.7), new AmbientLight(0xffeedd, 0.95), sun);
  scene.environment = roomLight(renderer);
  sun.shadow.autoUpdate = false;
  let drawnAt = Number.NEGATIVE_INFINITY;
  return (_dt, t) => {
    if (t - drawnAt < REDRAW_S) return;
    drawnAt = t;
    sun.position.set(50 + 4 * Math.sin(0.18 * t), 90, 40 + 4 * Math.cos(0.18 * t));
    sun.shadow.needsUpdate = true;
  };
}

/** Soft reflections from a room with a skylight. It is dim, because the lamps alone light the city in full. */
function roomLight(renderer: WebGLRenderer): Texture {
  const grey = (light: number) => new Color().setScalar(light);
  const walls = new Mesh(
    new BoxGeometry(20, 12, 20),
    new MeshBasicMaterial({ color: grey(0.04), side: BackSide }),
  );
  const skylight = new Mesh(
    new BoxGeometry(8, 0.1, 8),
    new MeshBasicMaterial({ color: grey(0.25) }),
  );
  const room = new Scene().add(walls, skylight.translateY(5.8));
  const generator = new PMREMGenerator(renderer);
  const { texture } = generator.fromScene(room, 0.04, 0.1, 100, { size: 64 });
  generator.dispose();
  freeObject(room);
  return texture;
}
