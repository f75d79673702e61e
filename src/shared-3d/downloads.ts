import {
  DefaultLoadingManager,
  LoaderUtils,
  type LoadingManager,
  SRGBColorSpace,
  Texture,
} from 'three';
import { MeshoptDecoder } from 'three/addons/libs/meshopt_decoder.module.js';
import { type GLTF, GLTFLoader } from 'three/addons/loaders/GLTFLoader.js';
import { type FileSettings, fetchFile, fetchPicture } from '../shared/file-line';

/** Reads packed and plain models alike. The decoder ships with the game: no other host is asked. */
export const makeModelLoader = (manager?: LoadingManager): GLTFLoader =>
  new GLTFLoader(manager).setMeshoptDecoder(MeshoptDecoder);

/** The renderer's library tells a view when all its downloads are over, and has to hear of ours. */
async function announced<Result>(address: string, download: Promise<Result>): Promise<Result> {
  DefaultLoadingManager.itemStart(address);
  try {
    return await download;
  } finally {
    DefaultLoadingManager.itemEnd(address);
  }
}

async function readModel(address: string, settings?: FileSettings): Promise<GLTF> {
  const file = await fetchFile(address, settings);
  if (!file) throw new Error(`there is no ${address}`);
  const folder = LoaderUtils.extractUrlBase(address);
  return makeModelLoader().parseAsync(await file.arrayBuffer(), folder);
}

/** A model of the caller's own, however long its way. Fails only when the file is missing or broken. */
export const fetchModel = (address: string, settings?: FileSettings): Promise<GLTF> =>
  announced(address, readModel(address, settings));

/** A colour picture. The texture is there at once and stays empty until the file arrives. */
export function fetchTexture(address: string, onArrival?: (texture: Texture) => void): Texture {
  const texture = new Texture();
  texture.colorSpace = SRGBColorSpace;
  announced(address, fetchPicture(address)).then(picture => {
    if (!picture) return;
    texture.image = picture;
    texture.needsUpdate = true;
    onArrival?.(texture);
  });
  return texture;
}
