/*
 * Holds a triangle mesh as flat lists of numbers that grow together: vertex() stores a point and
 * answers its number, and triangle() and quad() join such numbers in the index. Methods that
 * answer `this` change the mesh in place and can be chained, while copy, mirrored, onBothSides and
 * keep hand out a new mesh. The order of a triangle's corners decides which side is its front, so
 * move flips that order when it mirrors, and faceOutward sets it by the normals.
 */
import { type Strip, stripNumber } from '../ornaments';
import { type Colour, colourNumber } from '../palette';
import { clamp, cross, dot, sub, turned, turnOf, unit, type V3 } from './math';

/**
 * add walks these names, so a new list with values per vertex must stand here to survive joining
 * and copying; keep copies its lists one by one.
 */
const PER_VERTEX = ['position', 'normal', 'colour', 'tint', 'shade', 'joints', 'weights'] as const;

/**
 * A mesh whose vertices name a colour of the palette, a tint (first to second tone) and a shade
 * (0 dark, 0.7 the colour itself, 1 light). Only people and animals have joints and weights.
 */
export class Geometry {
  position: number[] = [];
  normal: number[] = [];
  colour: number[] = [];
  tint: number[] = [];
  shade: number[] = [];
  joints: number[] = [];
  weights: number[] = [];
  index: number[] = [];

  get vertices() {
    // colour has one entry per vertex, while position and normal have three.
    return this.colour.length;
  }

  get triangles() {
    return this.index.length / 3;
  }

  pointAt(vertex: number): V3 {
    return this.position.slice(vertex * 3, vertex * 3 + 3) as V3;
  }

  normalAt(vertex: number): V3 {
    return this.normal.slice(vertex * 3, vertex * 3 + 3) as V3;
  }

  vertex(point: V3, normal: V3, colour: number, tint = 0, shade = 0.7): number {
    this.position.push(...point);
    this.normal.push(...normal);
    this.colour.push(colour);
    this.tint.push(tint);
    this.shade.push(shade);
    return this.colour.length - 1;
  }

  triangle(a: number, b: number, c: number) {
    this.index.push(a, b, c);
  }

  quad(a: number, b: number, c: number, d: number) {
    // The corners must go round the edge in order; both halves then share the diagonal from a to c
    // and face the same way.
    this.index.push(a, b, c, a, c, d);
  }

  add(...others: Geometry[]): this {
    for (const other of others) {
      // Read before the lists grow: if this mesh has 8 vertices, vertex 2 of the other becomes 10.
      // A mesh must not be added to itself, because the loop would lengthen the list it is
      // reading. Joints stay in step only if all the joined meshes have them or none has.
      const start = this.vertices;
      for (const name of PER_VERTEX) {
        const list = this[name];
        for (const value of other[name]) list.push(value);
      }
      for (const vertex of other.index) this.index.push(vertex + start);
    }
    return this;
  }

  copy(): Geometry {
    return new Geometry().add(this);
  }

  /** Scales, then turns (x, y, z), then moves. A negative scale mirrors. */
  move(by: V3, angles: V3 = [0, 0, 0], size: V3 | number = 1): this {
    const s: V3 = typeof size === 'number' ? [size, size, size] : size;
    const turn = turnOf(...angles);
    for (let i = 0; i < this.vertices; i++) {
      const p = this.pointAt(i);
      const q = turned(turn, [p[0] * s[0], p[1] * s[1], p[2] * s[2]]);
      const n = this.normalAt(i);
      // Normals are divided by the scale, or they would lean off a stretched surface: with size
      // [2, 1, 1] the normal (0.71, 0.71, 0) becomes about (0.45, 0.89, 0). No scale may be 0.
      const m = unit(turned(turn, [n[0] / s[0], n[1] / s[1], n[2] / s[2]]));
      for (let axis = 0; axis < 3; axis++) {
        this.position[i * 3 + axis] = q[axis] + by[axis];
        this.normal[i * 3 + axis] = m[axis];
      }
    }
    // One or three negative scales mirror the mesh and reverse its triangles; two amount to a half
    // turn and leave them right.
    if (s[0] * s[1] * s[2] < 0) this.turnInsideOut();
    return this;
  }

  mirrored(): Geometry {
    return this.copy().move([0, 0, 0], [0, 0, 0], [-1, 1, 1]);
  }

  /** The same thing on both sides of the middle. */
  onBothSides(): Geometry {
    return this.copy().add(this.mirrored());
  }

  warp(to: (point: V3) => V3): this {
    for (let i = 0; i < this.vertices; i++) {
      const q = to(this.pointAt(i));
      // Only the points move. The normals stay as they were, so a later retint or reshade still
      // sees the old ones.
      for (let axis = 0; axis < 3; axis++) this.position[i * 3 + axis] = q[axis];
    }
    return this;
  }

  retint(to: (point: V3, tint: number, normal: V3) => number): this {
    // Unlike shades, tints are not clamped here, so `to` has to keep its own range.
    this.tint = this.tint.map((tint, i) => to(this.pointAt(i), tint, this.normalAt(i)));
    return this;
  }

  reshade(to: (point: V3, shade: number, normal: V3) => number): this {
    return this.reshadeEach((vertex, shade) =>
      to(this.pointAt(vertex), shade, this.normalAt(vertex)),
    );
  }

  /** Ornament strips are left out: their shade is a place across the strip. */
  reshadeEach(to: (vertex: number, shade: number) => number): this {
    this.shade = this.shade.map((shade, i) => (this.colour[i] < 0 ? shade : clamp(to(i, shade))));
    return this;
  }

  turnInsideOut(): this {
    // Swapping two corners reverses the front; the normals are left alone.
    for (let i = 0; i < this.index.length; i += 3) {
      const first = this.index[i];
      this.index[i] = this.index[i + 1];
      this.index[i + 1] = first;
    }
    return this;
  }

  /** Turns every triangle so that it faces the way its normals say. */
  faceOutward(): this {
    for (let i = 0; i < this.index.length; i += 3) {
      const [a, b, c] = this.index.slice(i, i + 3);
      const normals = [a, b, c].map(vertex => this.normalAt(vertex));
      // All three normals count, since the corners of a chamfer each carry the normal of a
      // different face.
      const sum: V3 = [0, 1, 2].map(axis => normals.reduce((total, n) => total + n[axis], 0)) as V3;
      const face = cross(
        sub(this.pointAt(b), this.pointAt(a)),
        sub(this.pointAt(c), this.pointAt(a)),
      );
      if (dot(face, sum) < 0) {
        this.index[i + 1] = c;
        this.index[i + 2] = b;
      }
    }
    return this;
  }

  bounds(): { low: V3; high: V3 } {
    // An empty mesh answers these infinities, with low above high.
    const low: V3 = [Infinity, Infinity, Infinity];
    const high: V3 = [-Infinity, -Infinity, -Infinity];
    this.position.forEach((value, i) => {
      low[i % 3] = Math.min(low[i % 3], value);
      high[i % 3] = Math.max(high[i % 3], value);
    });
    return { low, high };
  }

  /** A mesh of only these triangles, without the vertices that nobody uses any more. */
  keep(triangles: ArrayLike<number>): Geometry {
    const kept = new Geometry();
    // `triangles` lists vertex numbers, three to a triangle. They are renumbered by first use, so
    // 7, 2, 7 becomes 0, 1, 0 and shared vertices stay shared.
    const numbers = new Map<number, number>();
    for (let i = 0; i < triangles.length; i++) {
      const vertex = triangles[i];
      let number = numbers.get(vertex);
      if (number === undefined) {
        number = kept.vertex(
          this.pointAt(vertex),
          this.normalAt(vertex),
          this.colour[vertex],
          this.tint[vertex],
          this.shade[vertex],
        );
        if (this.joints.length) {
          kept.joints.push(...this.joints.slice(vertex * 4, vertex * 4 + 4));
          kept.weights.push(...this.weights.slice(vertex * 4, vertex * 4 + 4));
        }
        numbers.set(vertex, number);
      }
      kept.index.push(number);
    }
    return kept;
  }
}

/** Plain cloth and wood have a colour, trims an ornament that runs along them. */
export type Paint = { colour: Colour } | { strip: Strip; repeat: number };

/**
 * `repeat` is not part of the number, so whoever lays out the strip has to read it from the paint.
 */
export const paintNumber = (paint: Paint) =>
  'strip' in paint ? stripNumber(paint.strip) : colourNumber(paint.colour);
