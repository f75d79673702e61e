import {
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
import { scene } from '../view-state';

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
  Object.assign(sun.shadow.camera, {
    left: -60,
    right: 60,
    top: 60,
    bottom: -60,
    near: 1,
    far: 240,
  });
  scene.add(skyLight, sun);
  loadTexture('textures/sky_warm.webp', addDome);
}
