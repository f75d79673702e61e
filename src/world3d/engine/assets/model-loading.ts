import type { Group, Texture } from 'three';
import type { GLTF } from 'three/addons/loaders/GLTFLoader.js';
import { clone } from 'three/addons/utils/SkeletonUtils.js';
import { fetchModel, fetchTexture } from '../../../shared-3d/downloads';
import { keepModelShared, keepShared } from '../engine-switch';
import { guarded } from '../guarded';
import { _bust, isRelative } from './release-token';
import { AssetCache } from './streaming';

export type { GLTF };

/** By way of the asset cache on a phone. Fails when the file is missing or broken. */
async function fetchWorldModel(address: string): Promise<GLTF> {
  if (!AssetCache.isNative || !isRelative(address)) return fetchModel(_bust(address));
  const kept = await AssetCache.ensure(address);
  // What a phone keeps can be damaged, and the server's own copy is not.
  return fetchModel(kept).catch(() => fetchModel(AssetCache.manifest.base + address));
}

/** A model of the caller's own, with its clips. Null for a missing or broken file: the world goes on without that piece. */
export const loadModel = (address: string): Promise<GLTF | null> =>
  fetchWorldModel(address).catch(() => null);

/** Loads through the asset cache in a browser, too. */
export function loadHeroModel(
  path: string,
  onLoad: (model: GLTF) => void,
  onError?: (error: unknown) => void,
): void {
  AssetCache.ensure(path)
    .then(fetchWorldModel)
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

/** A colour picture. The texture is there at once and stays empty until the file arrives. */
export const loadTexture = (address: string, onArrival?: (texture: Texture) => void): Texture =>
  keepShared(fetchTexture(_bust(address), onArrival));
