import {
  Document,
  Logger,
  NodeIO,
  TextureInfo,
  type TypedArray,
  Verbosity,
} from '@gltf-transform/core';
import { KHRMeshQuantization } from '@gltf-transform/extensions';
import { quantize } from '@gltf-transform/functions';
import type { Clip } from './figure/clips';
import { offsetOf, type Skeleton } from './figure/skeleton';
import { studioPlace } from './palette';
import type { Geometry } from './shapes/geometry';
import { phoneTexture } from './texture';

export interface Movement {
  skeleton: Skeleton;
  clips: Clip[];
}

/** Weights as bytes that add up to exactly 255, or the mesh shrinks a little where it bends. */
function weightBytes(weights: number[]): Uint8Array {
  const bytes = Uint8Array.from(weights, weight => Math.round(weight * 255));
  for (let i = 0; i < bytes.length; i += 4) {
    const four = bytes.subarray(i, i + 4);
    const strongest = four.indexOf(Math.max(...four));
    four[strongest] += 255 - four.reduce((sum, weight) => sum + weight, 0);
  }
  return bytes;
}

/**
 * For the studio the file carries places in the shared texture. Phone models bring a small texture
 * of their own, and people their skeleton and clips.
 */
export async function writeGlb(
  name: string,
  model: Geometry,
  use: 'studio' | 'phone',
  movement?: Movement,
): Promise<Uint8Array> {
  const file = new Document().setLogger(new Logger(Verbosity.WARN));
  const buffer = file.createBuffer();
  const list = (type: 'SCALAR' | 'VEC2' | 'VEC3' | 'VEC4' | 'MAT4', values: TypedArray) =>
    file.createAccessor().setType(type).setArray(values).setBuffer(buffer);

  const material = file.createMaterial(name).setRoughnessFactor(0.8).setMetallicFactor(0);
  let places = model.colour.flatMap((colour, i) =>
    studioPlace(colour, model.tint[i], model.shade[i]),
  );
  if (use === 'phone') {
    const texture = await phoneTexture(model);
    places = texture.places;
    material.setBaseColorTexture(
      file.createTexture('colours').setImage(texture.png).setMimeType('image/png'),
    );
    // Without mipmaps, since neighbouring cells would run into each other.
    material
      .getBaseColorTextureInfo()!
      .setMinFilter(TextureInfo.MinFilter.LINEAR)
      .setMagFilter(TextureInfo.MagFilter.LINEAR);
  }
  const index =
    model.vertices < 65535 ? new Uint16Array(model.index) : new Uint32Array(model.index);
  const shape = file
    .createPrimitive()
    .setMaterial(material)
    .setIndices(list('SCALAR', index))
    .setAttribute('POSITION', list('VEC3', new Float32Array(model.position)))
    .setAttribute('NORMAL', list('VEC3', new Float32Array(model.normal)))
    .setAttribute('TEXCOORD_0', list('VEC2', new Float32Array(places)));
  const node = file.createNode(name).setMesh(file.createMesh(name).addPrimitive(shape));
  const scene = file.createScene(name);
  if (movement) {
    shape
      .setAttribute('JOINTS_0', list('VEC4', new Uint8Array(model.joints)))
      .setAttribute('WEIGHTS_0', list('VEC4', weightBytes(model.weights)).setNormalized(true));
    const { skeleton, clips } = movement;
    const bones = skeleton.bones.map(bone =>
      file.createNode(bone.name).setTranslation(offsetOf(skeleton, bone)),
    );
    const toBone = skeleton.bones.flatMap(({ from: [x, y, z] }) => [
      ...[1, 0, 0, 0],
      ...[0, 1, 0, 0],
      ...[0, 0, 1, 0],
      ...[-x, -y, -z, 1],
    ]);
    const skin = file
      .createSkin('skeleton')
      .setInverseBindMatrices(list('MAT4', new Float32Array(toBone)))
      .setSkeleton(bones[0]);
    skeleton.bones.forEach(({ parent }, i) => {
      bones[parent]?.addChild(bones[i]);
      skin.addJoint(bones[i]);
    });
    node.setSkin(skin);
    scene.addChild(file.createNode(`${name}-model`).addChild(bones[0]).addChild(node));
    for (const clip of clips) {
      const animation = file.createAnimation(clip.name);
      const times = list('SCALAR', new Float32Array(clip.times));
      for (const { bone, path, values } of clip.tracks) {
        const sampler = file
          .createAnimationSampler()
          .setInput(times)
          .setOutput(list(path === 'rotation' ? 'VEC4' : 'VEC3', new Float32Array(values)))
          .setInterpolation('LINEAR');
        const channel = file.createAnimationChannel();
        channel.setTargetNode(bones[bone]).setTargetPath(path).setSampler(sampler);
        animation.addSampler(sampler).addChannel(channel);
      }
    }
  } else scene.addChild(node);
  file.getRoot().setDefaultScene(scene);
  if (use === 'phone') {
    // Ornaments repeat along their strip, so texture places must keep values above 1.
    await file.transform(quantize({ pattern: /^(POSITION|NORMAL)$/, quantizePosition: 14 }));
  }
  return new NodeIO().registerExtensions([KHRMeshQuantization]).writeBinary(file);
}
