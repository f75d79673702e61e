import {
  BackSide,
  DataTexture,
  type Material,
  Mesh,
  MeshLambertMaterial,
  type MeshStandardMaterial,
  MeshToonMaterial,
  type Object3D,
  RedFormat,
  SkinnedMesh,
} from 'three';
import { materialsOf, meshesOf } from '../../../shared-3d/meshes';
import { drawTogether } from '../batches';
import { keepShared } from '../engine-switch';
import { patchShader } from '../land/shader-patch';
import { applyWind } from '../land/wind';
import { mapMaterials } from '../scene-graph';

const OUTLINE_COLOUR = 0x241a2e;
const OUTLINE_THICKNESS = 0.022;

/** They hold for what is shaded from then on. */
export const outlines = { on: false, skinned: true };

/** Light falls into four flat bands. */
const bands = keepShared(new DataTexture(Uint8Array.of(0, 85, 170, 255), 4, 1, RedFormat));
bands.needsUpdate = true;

const shaded = new WeakSet<Mesh>();

/** Shadows, rings, pads and glass are no bodies, and keep their own look. */
const isBody = (material: Material): material is MeshStandardMaterial =>
  'emissive' in material && !material.transparent;

function toonCopy(source: Material): Material {
  if (!isBody(source)) return source;
  const {
    name,
    color,
    map,
    alphaTest,
    side,
    vertexColors,
    emissive,
    emissiveMap,
    emissiveIntensity,
  } = source;
  const toon = new MeshToonMaterial({
    name,
    color,
    map,
    alphaTest,
    side,
    vertexColors,
    emissive,
    emissiveMap,
    emissiveIntensity,
    gradientMap: bands,
  });
  toon.userData = { ...source.userData };
  return toon;
}

const sharedCopies = new WeakMap<Material, Material>();

function sharedToonCopy(source: Material): Material {
  const toon = sharedCopies.get(source) ?? keepShared(toonCopy(source));
  sharedCopies.set(source, toon);
  return toon;
}

const makeOutlineMaterial = (): Material =>
  patchShader(new MeshLambertMaterial({ color: 0, emissive: OUTLINE_COLOUR, side: BackSide }), {
    name: 'outline',
    uniforms: {},
    vertex: { begin_vertex: `transformed += normal * ${OUTLINE_THICKNESS};` },
  });

/** The mesh once more, a little fatter and inside out. */
function _addOutline(mesh: Mesh): void {
  const skinned = mesh instanceof SkinnedMesh;
  if (skinned && !outlines.skinned) return;
  const hull = new (skinned ? SkinnedMesh : Mesh)(mesh.geometry, makeOutlineMaterial());
  if (skinned) (hull as SkinnedMesh).bind(mesh.skeleton, mesh.bindMatrix);
  shaded.add(hull);
  mesh.add(hull);
}

export interface ToonOptions {
  wind?: boolean;
  outline?: boolean;
  /** For a crowd that nobody tints: its members keep sharing materials, and are drawn in one call. */
  together?: boolean;
}

/**
 * Gives every mesh a toon material of its own, once. The registry does it for all that it adopts;
 * who keeps or tints a model's materials calls it first, as soon as the model is there.
 */
export function celShade<T extends Object3D>(
  root: T,
  { wind, outline = true, together }: ToonOptions = {},
): T {
  for (const mesh of meshesOf(root)) {
    if (shaded.has(mesh) || !materialsOf(mesh).some(isBody)) continue;
    shaded.add(mesh);
    mapMaterials(mesh, together ? sharedToonCopy : toonCopy);
    if (wind) applyWind(mesh, 1);
    if (outlines.on && outline) _addOutline(mesh);
    else if (together) drawTogether(mesh);
  }
  return root;
}
