/*
 * Builds a tree of boxes over a mesh's triangles, uses it to measure how far rays run, and darkens
 * vertices whose surroundings are blocked. Baking first merges matching vertices, then builds one
 * tree over the merged model and sends a fixed fan of rays from close to each vertex. The tree
 * copies corner positions when it is built, so a model that is moved afterwards needs a new tree.
 */
import type { Geometry } from './geometry';
import { cross, GOLDEN_ANGLE, unit, type V3 } from './math';

/**
 * `from` up to but not including `to` is a run in `order`. Children halve their parent's run; a
 * node without children is searched triangle by triangle.
 */
interface Node {
  from: number;
  to: number;
  low: V3;
  high: V3;
  children?: [Node, Node];
}

/** Finds what a ray meets first, without asking every triangle. */
export class RayTree {
  /**
   * Nine numbers per triangle, three corners of x, y, z, so that the ray test needs no index
   * lookup.
   */
  private corners: Float32Array;
  /**
   * Triangle numbers, rearranged during the build until each node's triangles lie side by side.
   */
  private order: Uint32Array;
  private root: Node;

  constructor(model: Geometry) {
    this.corners = new Float32Array(model.index.length * 3);
    model.index.forEach((vertex, i) => {
      for (let axis = 0; axis < 3; axis++) {
        this.corners[i * 3 + axis] = model.position[vertex * 3 + axis];
      }
    });
    this.order = Uint32Array.from({ length: model.index.length / 3 }, (_, i) => i);
    this.root = this.split(0, this.order.length);
  }

  /**
   * The sum of the corners is three times the middle, which is enough for sorting.
   */
  private middle(triangle: number, axis: number): number {
    const at = triangle * 9 + axis;
    return this.corners[at] + this.corners[at + 3] + this.corners[at + 6];
  }

  private split(from: number, to: number): Node {
    const low: V3 = [Infinity, Infinity, Infinity];
    const high: V3 = [-Infinity, -Infinity, -Infinity];
    for (let i = from; i < to; i++) {
      for (let k = 0; k < 9; k++) {
        const value = this.corners[this.order[i] * 9 + k];
        low[k % 3] = Math.min(low[k % 3], value);
        high[k % 3] = Math.max(high[k % 3], value);
      }
    }
    const node: Node = { from, to, low, high };
    // Longer runs are cut at the median along the box's longest side: 7 triangles become 3 and 4.
    // Halving by count leaves neither side empty, so the recursion ends even if all triangles
    // coincide.
    if (to - from > 6) {
      const size = [0, 1, 2].map(axis => high[axis] - low[axis]);
      const axis = size.indexOf(Math.max(...size));
      // `subarray` shares its memory, so this sorts `order` itself. Ties go by triangle number,
      // which keeps the tree the same on each run.
      this.order
        .subarray(from, to)
        .sort((a, b) => this.middle(a, axis) - this.middle(b, axis) || a - b);
      const half = (from + to) >> 1;
      node.children = [this.split(from, half), this.split(half, to)];
    }
    return node;
  }

  /** How far a ray gets before it meets a triangle, at most `furthest`. */
  freeWay(origin: V3, direction: V3, furthest: number): number {
    const waiting = [this.root];
    let free = furthest;
    for (let node = waiting.pop(); node; node = waiting.pop()) {
      let near = 0;
      // Starting from the nearest hit so far skips boxes that lie behind it.
      let far = free;
      for (let axis = 0; axis < 3; axis++) {
        const a = (node.low[axis] - origin[axis]) / direction[axis];
        const b = (node.high[axis] - origin[axis]) / direction[axis];
        near = Math.max(near, Math.min(a, b));
        far = Math.min(far, Math.max(a, b));
      }
      // A direction of 0 on one axis gives infinities, which compare correctly. 0 / 0 gives NaN,
      // which makes this test false, so the box is searched rather than missed.
      if (near > far) continue;
      if (node.children) {
        waiting.push(...node.children);
        continue;
      }
      for (let i = node.from; i < node.to; i++) {
        const hit = this.meets(this.order[i] * 9, origin, direction);
        // The small minimum ignores triangles behind the origin and the one the ray starts on.
        // Hits count in lengths of `direction`, so it must be a unit vector for `furthest` to be a
        // distance.
        if (hit > 1e-4 && hit < free) free = hit;
      }
    }
    return free;
  }

  /**
   * Möller–Trumbore test: `u` and `v` place the hit within the triangle, and either side of it
   * counts. The result may be negative; a miss, a parallel ray or a flat triangle gives Infinity.
   */
  private meets(at: number, o: V3, d: V3): number {
    const t = this.corners;
    const [ax, ay, az] = [t[at + 3] - t[at], t[at + 4] - t[at + 1], t[at + 5] - t[at + 2]];
    const [bx, by, bz] = [t[at + 6] - t[at], t[at + 7] - t[at + 1], t[at + 8] - t[at + 2]];
    const px = d[1] * bz - d[2] * by;
    const py = d[2] * bx - d[0] * bz;
    const pz = d[0] * by - d[1] * bx;
    const volume = ax * px + ay * py + az * pz;
    if (Math.abs(volume) < 1e-12) return Infinity;
    const [ox, oy, oz] = [o[0] - t[at], o[1] - t[at + 1], o[2] - t[at + 2]];
    const u = (ox * px + oy * py + oz * pz) / volume;
    if (u < 0 || u > 1) return Infinity;
    const qx = oy * az - oz * ay;
    const qy = oz * ax - ox * az;
    const qz = ox * ay - oy * ax;
    const v = (d[0] * qx + d[1] * qy + d[2] * qz) / volume;
    if (v < 0 || u + v > 1) return Infinity;
    return (bx * qx + by * qy + bz * qz) / volume;
  }
}

/** Merges vertices that agree, so that baked shade runs smoothly across a face. */
function welded(model: Geometry): Geometry {
  // Shade is not part of the key, so the first vertex of a group passes its shade on to the rest.
  const firstWith = new Map<string, number>();
  const same = model.colour.map((colour, i) => {
    const key = [
      ...model.pointAt(i).map(x => Math.round(x * 2000)),
      ...model.normalAt(i).map(x => Math.round(x * 30)),
      colour,
      Math.round(model.tint[i] * 50),
    ].join();
    const first = firstWith.get(key);
    if (first !== undefined) return first;
    firstWith.set(key, i);
    return i;
  });
  const triangles: number[] = [];
  for (let i = 0; i < model.index.length; i += 3) {
    const [a, b, c] = model.index.slice(i, i + 3).map(vertex => same[vertex]);
    // Merging can pull two corners of a tiny triangle together; such a triangle has no area left
    // and is dropped.
    if (a !== b && b !== c && c !== a) triangles.push(a, b, c);
  }
  return model.keep(triangles);
}

const RAYS = 40;

/** Darkens corners and undersides where little sky reaches them. The ground lies at y = 0. */
export function withBakedShade(loose: Geometry, { reach = 0.8, strength = 0.4 } = {}): Geometry {
  const model = welded(loose);
  const tree = new RayTree(model);
  // Samples start a little toward the triangles' middles, or buried corners would turn black.
  const middles = new Float64Array(model.vertices * 4);
  for (let i = 0; i < model.index.length; i += 3) {
    const corners = model.index.slice(i, i + 3);
    for (const vertex of corners) {
      for (let axis = 0; axis < 3; axis++) {
        const sum = corners.reduce((total, c) => total + model.position[c * 3 + axis], 0);
        middles[vertex * 4 + axis] += sum / 3;
      }
      middles[vertex * 4 + 3]++;
    }
  }
  return model.reshadeEach((vertex, shade) => {
    const n = model.normalAt(vertex);
    const share = middles[vertex * 4 + 3] || 1;
    const from = model
      .pointAt(vertex)
      .map(
        (x, axis) => x * 0.8 + (middles[vertex * 4 + axis] / share) * 0.2 + n[axis] * 0.012,
      ) as V3;
    // The helper axis changes when the normal is nearly upright, since the cross product would
    // shrink to almost nothing.
    const side = unit(cross(Math.abs(n[1]) > 0.9 ? [1, 0, 0] : [0, 1, 0], n));
    const up = cross(n, side);
    let hidden = 0;
    for (let i = 0; i < RAYS; i++) {
      // Points spread evenly over a disc and raised onto the hemisphere crowd toward the normal,
      // so each ray can count the same.
      const r = Math.sqrt((i + 0.5) / RAYS);
      const out = Math.sqrt(1 - r * r);
      const [a, b] = [Math.cos(i * GOLDEN_ANGLE) * r, Math.sin(i * GOLDEN_ANGLE) * r];
      const d = n.map((x, axis) => side[axis] * a + up[axis] * b + x * out) as V3;
      // A falling ray ends at the ground: from height 0.2 with d[1] = -0.5 it gets 0.4 far, which
      // is half hidden at a reach of 0.8.
      const toGround = d[1] < -0.02 ? Math.min(reach, Math.max(0, from[1] / -d[1])) : reach;
      const free = toGround > 0.001 ? tree.freeWay(from, d, toGround) : 0;
      hidden += 1 - Math.min(1, free / reach);
    }
    // With a strength of 0.4, an open vertex gains 0.03 and a fully hidden one loses 0.43.
    return shade - strength * 1.15 * (hidden / RAYS) + 0.03;
  });
}
