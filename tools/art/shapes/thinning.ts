/*
 * Lowers triangle counts in three ways: on a bare mesh before it is painted, on a finished model
 * with its shade and tint guarded, and by removing triangles that no ray can leave. The first two
 * use meshoptimizer and hand back their input itself if it is already small enough. The third
 * keeps whole triangles and moves nothing.
 */
import { MeshoptSimplifier } from 'meshoptimizer';
import type { Geometry } from './geometry';
import { add, cross, dot, evenDirections, scale, sub, unit, type V3 } from './math';
import { RayTree } from './occlusion';

interface Mesh {
  position: Float32Array;
  normal: Float32Array;
  index: Uint32Array;
}

/** Drops triangles where the surface is calm. The vertices that stay keep their values. */
export async function simplified(mesh: Mesh, triangles: number): Promise<Mesh> {
  // The simplifier is WebAssembly and cannot be called before it has loaded.
  await MeshoptSimplifier.ready;
  if (mesh.index.length / 3 <= triangles) return mesh;
  // The target counts indices, hence three per triangle. The normals weigh in, so bends are kept
  // longer than flat parts.
  const [index] = MeshoptSimplifier.simplifyWithAttributes(
    mesh.index,
    mesh.position,
    3,
    mesh.normal,
    3,
    [0.3, 0.3, 0.3],
    null,
    triangles * 3,
    1,
  );
  // Numbers the remaining vertices by first use: 7, 2, 9, 2 becomes 0, 1, 2, 1. `pick` packs the
  // values in that same order.
  const numbers = new Map<number, number>();
  for (const vertex of index) {
    if (!numbers.has(vertex)) numbers.set(vertex, numbers.size);
  }
  const kept = [...numbers.keys()];
  const pick = (values: Float32Array) =>
    new Float32Array(
      kept.flatMap(vertex => Array.from(values.subarray(vertex * 3, vertex * 3 + 3))),
    );
  return {
    position: pick(mesh.position),
    normal: pick(mesh.normal),
    index: Uint32Array.from(index, vertex => numbers.get(vertex)!),
  };
}

/** Brings a finished model down to what a phone draws; colour and shade guard the look. */
export async function thinned(
  model: Geometry,
  triangles: number,
  kind: 'person' | 'building',
): Promise<Geometry> {
  await MeshoptSimplifier.ready;
  if (model.triangles <= triangles) return model;
  // Five numbers per vertex, matching the stride and the five weights below: normal, shade and
  // halved tint.
  const guarded = new Float32Array(
    model.shade.flatMap((shade, i) => [...model.normalAt(i), shade, model.tint[i] * 0.5]),
  );
  const person = kind === 'person';
  // The small error limit can stop the work early, so the result may keep more than `triangles`.
  const [index] = MeshoptSimplifier.simplifyWithAttributes(
    new Uint32Array(model.index),
    new Float32Array(model.position),
    3,
    guarded,
    5,
    person ? [0.2, 0.2, 0.2, 0.3, 0.2] : [0.25, 0.25, 0.25, 0.4, 0.2],
    null,
    triangles * 3,
    person ? 0.01 : 0.02,
    person ? ['Prune'] : ['Prune', 'Permissive'],
  );
  return model.keep(index);
}

/**
 * Weights of the three corners, each row adding up to 1: one point near the middle and one toward
 * each corner, so a partly covered triangle is still found.
 */
const CORNERS: V3[] = [
  [0.34, 0.33, 0.33],
  [0.8, 0.1, 0.1],
  [0.1, 0.8, 0.1],
  [0.1, 0.1, 0.8],
];

/** Drops triangles nobody can see: no ray from them gets further than `free`. */
export function withoutHidden(model: Geometry, free: number): Geometry {
  const tree = new RayTree(model);
  const directions = evenDirections(40);
  const seen: number[] = [];
  for (let i = 0; i < model.index.length; i += 3) {
    const corners = model.index.slice(i, i + 3).map(vertex => model.pointAt(vertex));
    // The side that counts as outside follows from the winding. A triangle without area gets a
    // zero normal, passes no direction below and is dropped.
    const normal = unit(cross(sub(corners[1], corners[0]), sub(corners[2], corners[0])));
    const visible = CORNERS.some(([a, b, c]) => {
      const on = add(add(scale(corners[0], a), scale(corners[1], b)), scale(corners[2], c));
      const from = add(on, scale(normal, 0.0015));
      // One open ray is enough. `freeWay` returns `free` itself when nothing is hit, and
      // directions that graze the surface or point into it are left out.
      return directions.some(d => dot(d, normal) > 0.12 && tree.freeWay(from, d, free) >= free);
    });
    if (visible) seen.push(...model.index.slice(i, i + 3));
  }
  return model.keep(seen);
}
