import { Document, Logger, NodeIO, type TypedArray, Verbosity } from '@gltf-transform/core';
import { studioPlace } from './palette';
import type { Geometry } from './shapes/geometry';

/** An empty file with one scene, and a way to put lists of numbers into it. */
export function newFile(name: string) {
  const file = new Document().setLogger(new Logger(Verbosity.WARN));
  const buffer = file.createBuffer();
  const scene = file.createScene(name);
  file.getRoot().setDefaultScene(scene);
  const list = (type: 'SCALAR' | 'VEC2' | 'VEC3' | 'VEC4' | 'MAT4', values: TypedArray) =>
    file.createAccessor().setType(type).setArray(values).setBuffer(buffer);
  /** `places` are those of the vertices in the texture. */
  const shapeOf = (model: Geometry, places: number[]) =>
    file
      .createPrimitive()
      .setIndices(
        list('SCALAR', new (model.vertices < 65535 ? Uint16Array : Uint32Array)(model.index)),
      )
      .setAttribute('POSITION', list('VEC3', new Float32Array(model.position)))
      .setAttribute('NORMAL', list('VEC3', new Float32Array(model.normal)))
      .setAttribute('TEXCOORD_0', list('VEC2', new Float32Array(places)));
  return { file, scene, list, shapeOf };
}

/** For the studio a file carries only places in the shared texture. */
export function studioGlb(name: string, model: Geometry): Promise<Uint8Array> {
  const { file, scene, shapeOf } = newFile(name);
  const places = model.colour.flatMap((colour, i) =>
    studioPlace(colour, model.tint[i], model.shade[i]),
  );
  const mesh = file.createMesh(name).addPrimitive(shapeOf(model, places));
  scene.addChild(file.createNode(name).setMesh(mesh));
  return new NodeIO().writeBinary(file);
}
