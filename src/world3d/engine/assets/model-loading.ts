import { type Group, SRGBColorSpace, type Texture, TextureLoader } from 'three';
import type { GLTF } from 'three/addons/loaders/GLTFLoader.js';
import { clone } from 'three/addons/utils/SkeletonUtils.js';
import { makeModelLoader } from '../../../shared-3d/model-loader';
import { keepModelShared, keepShared } from '../engine-switch';
import { guarded } from '../guarded';
import { _bust, isRelative } from './release-token';
import { AssetCache } from './streaming';

export type { GLTF };

/** A model of the caller's own, with its clips. Fails when the file is missing or broken. */
export async function fetchModel(address: string): Promise<GLTF> {
  const loader = makeModelLoader();
  const fromPackage = () => loader.loadAsync(_bust(address));
  if (!AssetCache.isNative || !isRelative(address)) return fromPackage();
  // On a first visit without a connection, the app may still carry the model itself.
  return loader.loadAsync(await AssetCache.ensure(address)).catch(fromPackage);
}

/** As `fetchModel`, but null for a missing or broken file: the world goes on without that piece. */
export const loadModel = (address: string): Promise<GLTF | null> =>
  fetchModel(address).catch(() => null);

/** Loads through the asset cache in a browser, too. */
export function loadHeroModel(
  path: string,
  onLoad: (model: GLTF) => void,
  onError?: (error: unknown) => void,
): void {
  AssetCache.ensure(path)
    .then(fetchModel)
    .then(onLoad, error => onError?.(error));
}

const masters = new Map<string, GLTF>();
const arriving = new Map<string, Promise<GLTF | null>>();

/** The one master of a model that is used many times. Never put it into the scene: use `copyOf`. */
export function loadMaster(address: string): Promise<GLTF | null> {
  const pending =
    arriving.get(address) ??
    loadModel(address).then(master => {
      if (master) {
        keepModelShared(master.scene);
        masters.set(address, master);
      } else arriving.delete(address);
      return master;
    });
  arriving.set(address, pending);
  return pending;
}

/** Has its own nodes and bones, but the master's geometries and materials: clone before you tint. */
export const copyOf = (master: GLTF): Group => clone(master.scene) as Group;

/** Hands out a copy of a model under `buildings/`, at once when it has been loaded before. */
export function loadProto(
  glb: string,
  onCopy: (model: Group) => void,
  onMissing?: () => void,
): void {
  const address = `buildings/${glb}`;
  const handOut = (master: GLTF | null) =>
    guarded(`[Models] ${glb}`, () => (master ? onCopy(copyOf(master)) : onMissing?.()));
  const master = masters.get(address);
  if (master) handOut(master);
  else loadMaster(address).then(handOut);
}

/** A colour picture. The texture is there at once and stays empty when the file never arrives. */
export function loadTexture(
  address: string,
  onLoad?: (texture: Texture) => void,
  onError?: () => void,
): Texture {
  const texture = new TextureLoader().load(_bust(address), onLoad, undefined, onError);
  texture.colorSpace = SRGBColorSpace;
  return keepShared(texture);
}
