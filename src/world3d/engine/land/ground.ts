/*
 * Owns the one ground mesh, which is made empty at import and gets its shape, its shader and its
 * place in the scene from addGround. Pictures and the beach arrive later by swapping the value
 * inside a uniform object, so those objects have to stay the same ones the shader was given.
 * growGround replaces the geometry alone and remembers the extent for the next call.
 */
import {
  type BufferGeometry,
  DataTexture,
  LinearFilter,
  Mesh,
  MeshStandardMaterial,
  RedFormat,
  RepeatWrapping,
  SRGBColorSpace,
  type Texture,
} from 'three';
import { loadTexture } from '../assets/model-loading';
import { messageOf } from '../guarded';
import { ADV } from '../mode';
import { scene, windTime } from '../view-state';
import {
  ADVENTURE_DIRT,
  DIRT_SIZE,
  GW,
  measureShore,
  paintDirt,
  SHORE_SIZE,
  VILLAGE_DIRT,
} from './ground-masks';
import { GROUND_FRAGMENT, GROUND_VERTEX } from './ground-shader';
import { makeGroundShape } from './ground-shape';
import { patchShader } from './shader-patch';

export const ground = new Mesh<BufferGeometry, MeshStandardMaterial>(
  undefined,
  new MeshStandardMaterial({ roughness: 1 }),
);

let _groundHalf = GW / 2;
/**
 * All zeros mean no measured beach: until buildShoreField has run, sand depends on height and on
 * the bays.
 */
const uShore = { value: greyMap(new Uint8Array(SHORE_SIZE ** 2), SHORE_SIZE) };

const segmentsAtStart = () => (ADV ? 184 : 80);

function greyMap(greys: Uint8Array, size: number): DataTexture {
  const map = new DataTexture(greys, size, size, RedFormat);
  // Data textures default to the nearest texel, which would show the masks as squares.
  map.minFilter = map.magFilter = LinearFilter;
  map.needsUpdate = true;
  return map;
}

/** A plain colour stands in until the picture arrives, or for good when it never does. */
function layer(file: string, ...rgb: number[]): { value: Texture } {
  // Four bytes make one RGBA pixel, the default size of a data texture.
  const plain = new DataTexture(Uint8Array.of(...rgb, 255));
  plain.colorSpace = SRGBColorSpace;
  plain.needsUpdate = true;
  const input = { value: plain as Texture };
  loadTexture(`textures/${file}`, picture => {
    // The shader reads far outside 0 to 1, where an unrepeated picture would smear its border.
    picture.wrapS = picture.wrapT = RepeatWrapping;
    picture.anisotropy = 8;
    input.value = picture;
    plain.dispose();
  });
  return input;
}

export function addGround(): void {
  ground.name = 'ground';
  ground.geometry = makeGroundShape(_groundHalf, segmentsAtStart());
  ground.receiveShadow = true;
  // The spread keeps the defines that the standard material brings along, which its own shader
  // code tests.
  if (ADV) ground.material.defines = { ...ground.material.defines, COAST: '' };
  patchShader(ground.material, {
    name: 'ground',
    uniforms: {
      uGrass: layer('ground_grass.jpg', 120, 175, 62),
      uPath: layer('ground_dirt.jpg', 211, 167, 101),
      uRock: layer('terrain_rock.webp', 176, 152, 122),
      uMoss: layer('terrain_moss.webp', 76, 148, 68),
      ...(ADV && { uSand: layer('sand_painterly.webp', 236, 210, 156), uShore }),
      uDirtMask: { value: greyMap(paintDirt(ADV ? ADVENTURE_DIRT : VILLAGE_DIRT), DIRT_SIZE) },
      uTime: windTime,
    },
    vertex: GROUND_VERTEX,
    fragment: GROUND_FRAGMENT,
  });
  scene.add(ground);
}

/** Lays the beach along the ocean, on the heights as they are now. */
export function buildShoreField(): string {
  try {
    // The new field is finished before the old one is disposed of, so a failure in measuring
    // leaves the old beach in use.
    const field = greyMap(measureShore(), SHORE_SIZE);
    uShore.value.dispose();
    uShore.value = field;
    return 'shore field built';
  } catch (error) {
    return `shore field fail: ${messageOf(error)}`;
  }
}

/** Answers the half extent in force. The ground never shrinks. */
export function growGround(half: number): number {
  // Written as a negation so that NaN is turned away too. Growth of one unit or less is not worth
  // a new mesh.
  if (!(half > _groundHalf + 1)) return _groundHalf;
  _groundHalf = half;
  ground.geometry.dispose();
  // Cells keep their size as the land grows: with `half` equal to GW, 184 segments become 368. The
  // cap of 640 makes them coarser beyond that.
  const segments = Math.min(640, Math.round((2 * half * segmentsAtStart()) / GW));
  ground.geometry = makeGroundShape(half, segments);
  return half;
}
