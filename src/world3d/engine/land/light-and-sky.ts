import {
  AmbientLight,
  BackSide,
  DirectionalLight,
  HemisphereLight,
  Mesh,
  MeshBasicMaterial,
  MirroredRepeatWrapping,
  SphereGeometry,
  type Texture,
} from 'three';
import { loadTexture } from '../assets/model-loading';
import { frameSteps } from '../slots';
import { scene } from '../view-state';
import { fitShadowsToView } from './shadow-window';

export const skyLight = new HemisphereLight(0xfbe8c4, 0xbf9258, 1.05);
export const sun = new DirectionalLight(0xffe2a6, 2.15);

function addDome(map: Texture): void {
  // The painting runs forward and then mirrored, so each of its edges meets itself.
  map.wrapS = MirroredRepeatWrapping;
  map.repeat.x = 2;
  // Fog comes after tone mapping: only untouched does the painted horizon keep the fog's colour.
  const paint = { map, side: BackSide, fog: false, depthWrite: false, toneMapped: false };
  const dome = new Mesh(new SphereGeometry(420, 48, 24), new MeshBasicMaterial(paint));
  dome.name = 'sky';
  dome.renderOrder = -10;
  scene.add(dome);
}

export function addLightAndSky(): void {
  sun.position.set(20, 30, 12);
  sun.castShadow = true;
  sun.shadow.mapSize.set(2048, 2048);
  sun.shadow.normalBias = 0.04;
  // Its position only gives the direction: land behind that point has shadows as well.
  sun.shadow.camera.near = -160;
  sun.shadow.camera.far = 240;
  frameSteps.push(() => fitShadowsToView(sun));
  // Both lamps are golden. The blue of the sky keeps linen white and the shadows friendly.
  scene.add(skyLight, sun, new AmbientLight(0xd6e6ff, 0.8));
  loadTexture('textures/sky_warm.webp', addDome);
}
