/*
 * Samples a distance function, negative inside the shape, on a grid and turns its zero surface
 * into a painted mesh. Each cell that the surface crosses gets one vertex, and each crossed grid
 * edge joins the vertices of the four cells round it. The vertices are then pulled onto the true
 * surface, the mesh is thinned, and colour, tint and shade are set on what remains.
 */
import { type Colour, colourNumber } from '../palette';
import { outward, type Shape } from './distance';
import { Geometry } from './geometry';
import { clamp, type V3 } from './math';
import { simplified } from './thinning';

/** Cells are visited in blocks of this size, and only in blocks that the surface can touch. */
const BLOCK = 8;

/** The twelve edges of a cell, as pairs of its corners. */
const EDGES = [0, 1, 2, 3, 4, 5, 6, 7].flatMap(corner =>
  [1, 2, 4].filter(axis => !(corner & axis)).map(axis => [corner, corner | axis]),
);

/**
 * Three numbers per vertex in `position` and `normal`, in the same order; three vertex numbers per
 * triangle in `index`.
 */
interface Mesh {
  position: Float32Array;
  normal: Float32Array;
  index: Uint32Array;
}

/** Cuts the surface of a shape into triangles about `step` wide (surface nets). */
function meshOf(shape: Shape, low: V3, high: V3, step: number): Mesh {
  // Cells are rounded up to whole blocks, so 10 cells become 16 and the grid may run past `high`.
  const size = [0, 1, 2].map(i => Math.ceil((high[i] - low[i]) / step / BLOCK) * BLOCK);
  const across = size[0] + 1;
  const layer = across * (size[1] + 1);
  const at = (i: number, j: number, k: number) => i + across * j + layer * k;
  // NaN marks corners not sampled yet; blocks share the corners on their borders, which are then
  // worked out once.
  const distance = new Float32Array(layer * (size[2] + 1)).fill(Number.NaN);
  const touched: V3[] = [];
  // Half a block's diagonal with 60% to spare, about 11 steps. A shape that overstates its
  // distance by more than that would lose blocks and get holes.
  const reach = step * BLOCK * 0.5 * Math.sqrt(3) * 1.6;
  for (let k = 0; k < size[2]; k += BLOCK) {
    for (let j = 0; j < size[1]; j += BLOCK) {
      for (let i = 0; i < size[0]; i += BLOCK) {
        const middle = [i, j, k].map((n, axis) => low[axis] + (n + BLOCK / 2) * step);
        if (Math.abs(shape(middle[0], middle[1], middle[2])) > reach) continue;
        touched.push([i, j, k]);
        for (let c = k; c <= k + BLOCK; c++) {
          for (let b = j; b <= j + BLOCK; b++) {
            for (let a = i; a <= i + BLOCK; a++) {
              const corner = at(a, b, c);
              if (!Number.isNaN(distance[corner])) continue;
              distance[corner] = shape(low[0] + a * step, low[1] + b * step, low[2] + c * step);
            }
          }
        }
      }
    }
  }
  const eachCell = (visit: (i: number, j: number, k: number) => void) => {
    for (const [i, j, k] of touched) {
      for (let c = k; c < k + BLOCK; c++) {
        for (let b = j; b < j + BLOCK; b++) for (let a = i; a < i + BLOCK; a++) visit(a, b, c);
      }
    }
  };

  // One vertex in every cell that the surface crosses, at the middle of the crossings.
  const vertexIn = new Map<number, number>();
  const points: number[] = [];
  const values = new Float32Array(8);
  eachCell((i, j, k) => {
    let inside = 0;
    for (let corner = 0; corner < 8; corner++) {
      // Bits 0, 1 and 2 of a corner's number are its x, y and z, so corner 5 lies at (1, 0, 1).
      values[corner] = distance[at(i + (corner & 1), j + ((corner >> 1) & 1), k + (corner >> 2))];
      if (values[corner] < 0) inside |= 1 << corner;
    }
    // All eight corners outside, or all inside: the surface does not pass here.
    if (inside === 0 || inside === 255) return;
    const sum = [0, 0, 0];
    let crossings = 0;
    for (const [from, to] of EDGES) {
      if (((inside >> from) & 1) === ((inside >> to) & 1)) continue;
      // Where the distance reaches zero along the edge: -0.02 and 0.06 give 0.25. The signs
      // differ, so the divisor is not zero.
      const t = values[from] / (values[from] - values[to]);
      for (let axis = 0; axis < 3; axis++) {
        const start = (from >> axis) & 1;
        sum[axis] += start + t * (((to >> axis) & 1) - start);
      }
      crossings++;
    }
    vertexIn.set(at(i, j, k), points.length / 3);
    [i, j, k].forEach((n, axis) => {
      points.push(low[axis] + (n + sum[axis] / crossings) * step);
    });
  });

  // A face round every grid edge that the surface crosses.
  const index: number[] = [];
  // Two triangles from four cells in ring order; `flip` reverses the winding. A cell without a
  // vertex, as in a skipped block, leaves the face out.
  const face = (cells: number[], flip: boolean) => {
    const [a, b, c, d] = cells.map(cell => vertexIn.get(cell));
    if (a === undefined || b === undefined || c === undefined || d === undefined) return;
    if (flip) index.push(a, c, b, a, d, c);
    else index.push(a, b, c, a, c, d);
  };
  eachCell((i, j, k) => {
    const here = distance[at(i, j, k)];
    const crosses = (there: number) => here < 0 !== there < 0;
    // An edge that leads from outside to inside needs the reverse winding for its face to look
    // outward.
    const flip = here >= 0;
    const cell = at(i, j, k);
    // The other cells round this edge lie one lower in y and z, so edges on the grid's low border
    // get no face.
    if (j > 0 && k > 0 && crosses(distance[at(i + 1, j, k)])) {
      face([at(i, j - 1, k - 1), at(i, j, k - 1), cell, at(i, j - 1, k)], flip);
    }
    if (i > 0 && k > 0 && crosses(distance[at(i, j + 1, k)])) {
      face([at(i - 1, j, k - 1), at(i - 1, j, k), cell, at(i, j, k - 1)], flip);
    }
    if (i > 0 && j > 0 && crosses(distance[at(i, j, k + 1)])) {
      face([at(i - 1, j - 1, k), at(i, j - 1, k), cell, at(i - 1, j, k)], flip);
    }
  });

  const position = new Float32Array(points);
  const normal = new Float32Array(points.length);
  for (let i = 0; i < position.length; i += 3) {
    let [x, y, z] = position.subarray(i, i + 3);
    for (let pull = 0; pull < 3; pull++) {
      const n = outward(shape, x, y, z, step * 0.15);
      // Each pull covers 80% of the remaining distance, so a true distance function leaves under
      // 1% after three. The clamp limits a single pull to 0.4 of a step.
      const d = clamp(shape(x, y, z), -step / 2, step / 2) * 0.8;
      x -= n[0] * d;
      y -= n[1] * d;
      z -= n[2] * d;
    }
    position.set([x, y, z], i);
    normal.set(outward(shape, x, y, z, step * 0.35), i);
  }
  return { position, normal, index: new Uint32Array(index) };
}

export type Tint = number | ((point: V3, normal: V3) => number);

/**
 * `low` and `high` must enclose the shape with some room, or its surface is left open at the
 * border.
 */
export interface Clay {
  low: V3;
  high: V3;
  /** Width of the triangles before thinning. */
  step: number;
  /** How many triangles may remain. */
  triangles: number;
  colour: Colour;
  tint?: Tint;
  shade?: Tint;
}

const tintAt = (tint: Tint, point: V3, normal: V3) =>
  typeof tint === 'number' ? tint : tint(point, normal);

/** Turns a clay shape into a coloured mesh. */
export async function modelled(shape: Shape, clay: Clay): Promise<Geometry> {
  // Thinning comes first, so the tint and shade functions run just for the vertices that stay.
  const { position, normal, index } = await simplified(
    meshOf(shape, clay.low, clay.high, clay.step),
    clay.triangles,
  );
  const mesh = new Geometry();
  const colour = colourNumber(clay.colour);
  const { tint = 0.3, shade = 0.7 } = clay;
  for (let i = 0; i < position.length; i += 3) {
    const p = Array.from(position.subarray(i, i + 3)) as V3;
    const n = Array.from(normal.subarray(i, i + 3)) as V3;
    mesh.vertex(p, n, colour, tintAt(tint, p, n), tintAt(shade, p, n));
  }
  // The indices fit because the loop above added the vertices in the order of `position`.
  mesh.index = Array.from(index);
  return mesh;
}
