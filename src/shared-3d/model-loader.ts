import type { LoadingManager } from 'three';
import { MeshoptDecoder } from 'three/addons/libs/meshopt_decoder.module.js';
import { GLTFLoader } from 'three/addons/loaders/GLTFLoader.js';

/** Reads packed and plain models alike. The decoder ships with the game: no other host is asked. */
export const makeModelLoader = (manager?: LoadingManager): GLTFLoader =>
  new GLTFLoader(manager).setMeshoptDecoder(MeshoptDecoder);
