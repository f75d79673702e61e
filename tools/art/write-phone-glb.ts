import { type Node, NodeIO, TextureInfo } from '@gltf-transform/core';
import { EXTMeshoptCompression, KHRMeshQuantization } from '@gltf-transform/extensions';
import { reorder } from '@gltf-transform/functions';
import { MeshoptEncoder } from 'meshoptimizer';
import { type Clip, TOOL_BONE } from './figure/clips';
import { offsetOf, type Skeleton } from './figure/skeleton';
import { type Colour, colourNumber } from './palette';
import type { Geometry } from './shapes/geometry';
import { scale } from './shapes/math';
import { phoneTexture } from './texture';
import { newFile } from './write-glb';

export interface Movement {
  skeleton: Skeleton;
  clips: Clip[];
  /** Scales mesh, bones and clips alike. */
  size: number;
}

interface Content {
  mesh?: Geometry;
  glow?: Colour[];
  movement?: Movement;
}

type Writer = ReturnType<typeof newFile>;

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
 * Numbers on a grid of a power of two pack nearly as well as whole ones. Unlike those they need no
 * scale on the node, so the game can take a mesh out of its file and use it as it is.
 */
const snapped = (values: number[], steps: number) =>
  values.map(value => Math.round(value * steps) / steps || 0);

function placed(model: Geometry, size: number, stepsAcross: number): Geometry {
  const mesh = model.copy().move([0, 0, 0], [0, 0, 0], size);
  const { low, high } = mesh.bounds();
  const span = Math.max(...high.map((x, axis) => x - low[axis]));
  mesh.position = snapped(mesh.position, 2 ** Math.ceil(Math.log2(stepsAcross / span)));
  return mesh;
}

async function addBody(writer: Writer, name: string, model: Geometry, content: Content) {
  const { file, list, shapeOf } = writer;
  // The layers of an eye lie less than a millimetre apart.
  const whole = placed(model, content.movement?.size ?? 1, content.movement ? 8192 : 2048);
  const { png, places } = await phoneTexture(whole);
  const texture = file.createTexture('colours').setImage(png).setMimeType('image/png');
  const glowing = new Set(content.glow?.map(colourNumber));
  const mesh = file.createMesh(name);
  for (const glows of [false, true]) {
    const index = whole.index.filter(vertex => glowing.has(whole.colour[vertex]) === glows);
    if (!index.length) continue;
    const material = file.createMaterial(glows ? `${name}-glow` : name);
    material.setRoughnessFactor(0.8).setMetallicFactor(0).setBaseColorTexture(texture);
    if (glows) material.setEmissiveTexture(texture).setEmissiveFactor([0.7, 0.7, 0.7]);
    // Without mipmaps, since neighbouring cells would run into each other.
    for (const info of [material.getBaseColorTextureInfo(), material.getEmissiveTextureInfo()]) {
      info?.setMinFilter(TextureInfo.MinFilter.LINEAR).setMagFilter(TextureInfo.MagFilter.LINEAR);
    }
    const part = whole.keep(index);
    const own = [...new Set(index)].flatMap(vertex => places.slice(vertex * 2, vertex * 2 + 2));
    const shape = shapeOf(part, snapped(own, 1024)).setMaterial(material);
    if (content.movement) {
      shape
        .setAttribute('JOINTS_0', list('VEC4', new Uint8Array(part.joints)))
        .setAttribute('WEIGHTS_0', list('VEC4', weightBytes(part.weights)).setNormalized(true));
    }
    mesh.addPrimitive(shape);
  }
  return file.createNode(name).setMesh(mesh);
}

function addClips({ file, list }: Writer, { clips, size }: Movement, bones: Node[]): void {
  for (const clip of clips) {
    const animation = file.createAnimation(clip.name);
    const times = list('SCALAR', new Float32Array(clip.times));
    for (const { bone, path, values } of clip.tracks) {
      const sized = path === 'translation' ? values.map(value => value * size) : values;
      const output = list(path === 'rotation' ? 'VEC4' : 'VEC3', new Float32Array(sized));
      const sampler = file.createAnimationSampler().setInput(times).setOutput(output);
      const channel = file.createAnimationChannel().setSampler(sampler.setInterpolation('LINEAR'));
      animation
        .addSampler(sampler)
        .addChannel(channel.setTargetNode(bones[bone]).setTargetPath(path));
    }
  }
}

/** Answers the node that holds the root bone and the body. */
function addSkeleton(writer: Writer, name: string, movement: Movement, body?: Node): Node {
  const { file, list } = writer;
  const { skeleton, size } = movement;
  const bones = skeleton.bones.map(bone =>
    file.createNode(bone.name).setTranslation(scale(offsetOf(skeleton, bone), size)),
  );
  for (const [i, bone] of skeleton.bones.entries()) {
    bones[bone.parent]?.addChild(bones[i]);
    if (bone.name.startsWith(TOOL_BONE)) bones[i].setScale([0.001, 0.001, 0.001]);
  }
  addClips(writer, movement, bones);
  const holder = file.createNode(`${name}-model`).addChild(bones[0]);
  if (!body) return holder;
  const toBone = skeleton.bones.flatMap(({ from }) => [
    ...[1, 0, 0, 0],
    ...[0, 1, 0, 0],
    ...[0, 0, 1, 0],
    ...[...scale(from, -size), 1],
  ]);
  const skin = file.createSkin('skeleton').setSkeleton(bones[0]);
  skin.setInverseBindMatrices(list('MAT4', new Float32Array(toBone)));
  for (const bone of bones) skin.addJoint(bone);
  return holder.addChild(body.setSkin(skin));
}

/** A model for the game: it brings a small texture of its own, and people their bones and clips. */
export async function phoneGlb(name: string, content: Content): Promise<Uint8Array> {
  const writer = newFile(name);
  const { file, scene } = writer;
  const body = content.mesh && (await addBody(writer, name, content.mesh, content));
  const top = content.movement ? addSkeleton(writer, name, content.movement, body) : body;
  if (top) scene.addChild(top);
  await MeshoptEncoder.ready;
  if (body) await file.transform(reorder({ encoder: MeshoptEncoder, target: 'size' }));
  // The filters pack normals into bytes, which a reader must be told.
  file.createExtension(KHRMeshQuantization).setRequired(true);
  file
    .createExtension(EXTMeshoptCompression)
    .setRequired(true)
    .setEncoderOptions({ method: EXTMeshoptCompression.EncoderMethod.FILTER });
  return new NodeIO()
    .registerExtensions([KHRMeshQuantization, EXTMeshoptCompression])
    .registerDependencies({ 'meshopt.encoder': MeshoptEncoder })
    .writeBinary(file);
}
