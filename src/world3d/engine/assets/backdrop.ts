import {
  ConeGeometry,
  FrontSide,
  Group,
  MathUtils,
  Mesh,
  MeshStandardMaterial,
  type Object3D,
  type Side,
  Vector3,
} from 'three';
import { layOver } from '../../../shared/lay-over';
import { boxOf } from '../../../shared-3d/fit';
import { materialsOf, meshesOf } from '../../../shared-3d/meshes';
import { discard } from '../engine-switch';
import { toDecimals } from '../hooks/publish';
import { roomPop } from '../messages';
import { scene } from '../view-state';
import { SEA_Y } from '../world-layout';
import { loadModel } from './model-loading';

const USUAL_MODEL: string = import.meta.env.VITE_BACKDROP_MODEL || 'models/backdrop/world.glb';

/** Angles are in degrees. What one call changes holds for the later ones. */
const settings = {
  span: 700,
  y: SEA_Y - 2,
  yaw: 0,
  rotX: 0,
  x: 0,
  z: 0,
  fog: true,
  side: FrontSide as Side,
};

type Options = Partial<typeof settings>;

let vista: { group: Group; scaler: Group; size: Vector3 } | null = null;

/** How the backdrop was last fitted; null without one. */
export let backdropBox: { span: number; srcSize: number[]; scale: number } | null = null;

/** Changes settings, and brings a backdrop that stands in line with them. */
function adjust(options: Options): void {
  layOver(settings, options);
  if (!vista) return;
  const { group, scaler, size } = vista;
  const scale = settings.span / (Math.max(size.x, size.z) || 1);
  scaler.scale.setScalar(scale);
  scaler.position.y = (size.y / 2) * scale;
  backdropBox = {
    span: settings.span,
    srcSize: size.toArray().map(side => toDecimals(side, 1)),
    scale: toDecimals(scale, 4),
  };
  group.position.set(settings.x, settings.y, settings.z);
  group.rotation.set(MathUtils.degToRad(settings.rotX), MathUtils.degToRad(settings.yaw), 0);
  for (const material of meshesOf(group).flatMap(materialsOf)) {
    Object.assign(material, { fog: settings.fog, side: settings.side, needsUpdate: true });
  }
}

function dispose(): void {
  discard(vista?.group);
  vista = null;
  backdropBox = null;
}

function place(model: Object3D, options: Options) {
  dispose();
  const box = boxOf(model);
  const centred = new Group().add(model);
  box.getCenter(centred.position).negate();
  const scaler = new Group().add(centred);
  vista = { group: new Group().add(scaler), scaler, size: box.getSize(new Vector3()) };
  for (const mesh of meshesOf(model)) {
    Object.assign(mesh, {
      castShadow: false,
      receiveShadow: false,
      frustumCulled: false,
      renderOrder: -5,
    });
  }
  adjust(options);
  scene.add(vista.group);
  roomPop('🏔 Backdrop placed');
  return backdropBox;
}

function ringOfHills(): Group {
  const rock = new MeshStandardMaterial({ color: 0x5f7186, roughness: 1, flatShading: true });
  const hills = Array.from({ length: 24 }, (_, i) => {
    const angle = (2 * Math.PI * i) / 24 + (i % 2) * 0.13;
    const height = 0.16 + (0.1 * ((7 * i) % 5)) / 5;
    const hill = new Mesh(new ConeGeometry(0.26 + (0.05 * ((3 * i) % 4)) / 4, height, 5), rock);
    hill.position.set(Math.cos(angle), height / 2, Math.sin(angle));
    return hill.rotateY(angle);
  });
  return new Group().add(...hills);
}

const setter =
  <Name extends keyof Options>(name: Name) =>
  (value: (typeof settings)[Name]) => {
    adjust({ [name]: value });
    return value;
  };

function setVisible(visible: boolean): boolean {
  if (vista) vista.group.visible = visible;
  return visible;
}

/** A developers' tool for trying out a far vista round the world. */
export const backdrop = {
  load(address: string, options: Options = {}): string {
    loadModel(address).then(model => {
      if (model) return place(model.scene, options);
      console.warn('[Backdrop] not loaded', address);
      return roomPop('The backdrop model is missing. The placeholder can stand in.');
    });
    return `loading ${address}`;
  },
  placeholder: (options: Options = {}) =>
    place(ringOfHills(), { span: 760, y: SEA_Y - 1, fog: true, ...options }),
  span(span: number): number {
    adjust({ span });
    return vista ? span : 0;
  },
  yaw: setter('yaw'),
  rotX: setter('rotX'),
  y: setter('y'),
  pos(x: number, z: number): number[] {
    adjust({ x, z });
    return [x, z];
  },
  fog: setter('fog'),
  show: () => setVisible(true),
  hide: () => setVisible(false),
  dispose,
  get loaded(): boolean {
    return vista !== null;
  },
  info: () => ({ loaded: vista !== null, defaults: { ...settings }, ...backdropBox }),
};

/** Anybody can send a child a link, so it may name only a file of our own server. */
export const isOwnModel = (address: string): boolean => /^\/?[\w.-]+(\/[\w.-]+)*$/.test(address);

export function placeBackdropAskedFor(query: string): void {
  const asked = new URLSearchParams(query).get('hyw') ?? '';
  if (asked === 'test' || asked === 'placeholder') backdrop.placeholder();
  else if (asked === '1') backdrop.load(USUAL_MODEL);
  else if (isOwnModel(asked)) backdrop.load(asked);
}
