import { ShapeUtils, Vector2 } from 'three';
import { type Colour, colourNumber } from '../palette';
import { Geometry } from '../shapes/geometry';
import { faceted } from '../shapes/joinery';
import { add, dot, smooth, sub, unit, type V3 } from '../shapes/math';
import { withBakedShade } from '../shapes/occlusion';
import { noise } from '../shapes/random';

/**
 * Pieces of very few triangles, for houses that are large beside the hero. In their measures a door
 * is 1.15 high; the 3D world shows them 1.85 times larger.
 */

export const SIDES = [-1, 1];

/** An outline or profile written as in SVG: '0,0 1,0 1,2'. */
export const points = (text: string): number[][] =>
  text.split(' ').map(pair => pair.split(',').map(Number));

export const all = (...parts: (Geometry | Geometry[])[]) => new Geometry().add(...parts.flat());

export const times = (count: number, make: (i: number) => Geometry) =>
  all(Array.from({ length: count }, (_, i) => make(i)));

/** Round the upright axis through the origin. */
export const swung = (mesh: Geometry, turnRad: number) => mesh.move([0, 0, 0], [0, turnRad, 0]);

/** Copies of something that stands to the front, evenly round the origin. */
export const around = (count: number, make: (i: number) => Geometry, startRad = 0) =>
  times(count, i => swung(make(i), startRad + (i / count) * Math.PI * 2));

/** Tips something upright to the front, as wheels and shields hang. */
export const faceForward = (mesh: Geometry) => mesh.move([0, 0, 0], [Math.PI / 2, 0, 0]);

/** Paint on a wall: only a front, in the xy plane. */
export function flat(outline: number[][], colour: Colour, z = 0, tint = 0.5, shade = 0.7) {
  const mesh = new Geometry();
  for (const [x, y] of outline)
    mesh.vertex([x, y, z], [0, 0, 1], colourNumber(colour), tint, shade);
  const corners = outline.map(([x, y]) => new Vector2(x, y));
  for (const [a, b, c] of ShapeUtils.triangulateShape(corners, [])) mesh.triangle(a, b, c);
  return mesh.faceOutward();
}

/** A rectangle that stands on its lower middle. */
export const upright = (width: number, height: number, x = 0, y = 0): number[][] => [
  [x - width / 2, y],
  [x + width / 2, y],
  [x + width / 2, y + height],
  [x - width / 2, y + height],
];

export const disc = (radius: number, x = 0, y = 0, corners = 8): number[][] =>
  Array.from({ length: corners }, (_, i) => {
    const a = (i / corners) * Math.PI * 2;
    return [x + Math.sin(a) * radius, y + Math.cos(a) * radius];
  });

/** A box with sharp edges that stands on `at`. */
export function slab([width, height, depth]: V3, colour: Colour, at: V3 = [0, 0, 0], tint = 0.5) {
  const wall = (wide: number, out: number) => flat(upright(wide, height), colour, out / 2, tint);
  const lid = (y: number, turnRad: number) =>
    flat(upright(width, depth, 0, -depth / 2), colour, 0, tint).move([0, y, 0], [turnRad, 0, 0]);
  return all(
    around(4, i => (i % 2 ? wall(depth, width) : wall(width, depth))),
    lid(height, -Math.PI / 2),
    lid(0, Math.PI / 2),
  ).move(at);
}

/** A turned piece, [radius, y] from low to high, with exactly so many sides and one to the front. */
export function turned(profile: string | number[][], sides: number, colour: Colour, tint = 0.5) {
  const line = typeof profile === 'string' ? points(profile) : profile;
  const mesh = new Geometry();
  const slopes = line.slice(1).map(([r, y], i) => unit([y - line[i][1], line[i][0] - r, 0]));
  for (const [i, slope] of slopes.entries()) {
    const corner = (end: number, side: number) => {
      const [radius, y] = line[i + end];
      const next = slopes[i + end * 2 - 1];
      const [out, up] = next && dot(slope, next) > 0.6 ? unit(add(slope, next)) : slope;
      const a = ((side - 0.5) / sides) * Math.PI * 2;
      const [x, z] = [Math.sin(a), Math.cos(a)];
      return mesh.vertex(
        [x * radius, y, z * radius],
        [x * out, up, z * out],
        colourNumber(colour),
        tint,
      );
    };
    for (let side = 0; side < sides; side++) {
      const [a, b, c, d] = [
        corner(0, side),
        corner(0, side + 1),
        corner(1, side + 1),
        corner(1, side),
      ];
      if (line[i][0] > 0) mesh.triangle(a, b, c);
      if (line[i + 1][0] > 0) mesh.triangle(a, c, d);
    }
  }
  return mesh;
}

/** A tower or plinth with flat sides, one of them to the front. */
export const prism = (profile: string | number[][], sides: number, colour: Colour, tint = 0.5) =>
  faceted(turned(profile, sides, colour, tint));

/** A pole, rope or rail between two points. */
export function pole(from: V3, to: V3, radius: number, colour: Colour, sides = 5): Geometry {
  const [x, y, z] = sub(to, from);
  const length = Math.hypot(x, y, z);
  const profile = [
    [0, 0],
    [radius, 0],
    [radius, length],
    [0, length],
  ];
  return turned(profile, sides, colour).move(from, [Math.acos(y / length), Math.atan2(x, z), 0]);
}

/** A plump thing of two dozen triangles: an apple, a loaf, the body of a hen. */
export function blob(size: V3 | number, colour: Colour, at: V3 = [0, 0, 0], sides = 6): Geometry {
  const mesh = turned('0,-1 .87,-.48 .87,.48 0,1', sides, colour);
  mesh.normal = [...mesh.position];
  return mesh.retint(([, y]) => 0.45 + 0.4 * y).move(at, [0, 0, 0], size);
}

/** A rough rock whose foot lies on `at`. */
export function boulder(size: V3, at: V3, seed: number, colour: Colour = 'rock'): Geometry {
  const rough = turned('.95,0 1,.35 .8,.72 .42,.96 0,1', 7, colour).warp(([x, y, z]) => {
    const bump = (k: number) => 0.2 * noise(x * 2 + seed * 3.1, y * 3 + k * 7, z * 2 + 0.4);
    return [x + bump(0), y * (1 + bump(1) * 0.6), z + bump(2)];
  });
  return faceted(swung(rough, seed).move(at, [0, 0, 0], size)).retint(
    (_point, _tint, [x, y]) => 0.35 + 0.45 * y + 0.15 * x,
  );
}

/** Lets grass grow on those faces of a rock that look up, above a height. */
export function grassedOver(rock: Geometry, above: number): Geometry {
  for (let i = 0; i < rock.index.length; i += 3) {
    const corners = rock.index.slice(i, i + 3);
    if (corners.some(vertex => rock.pointAt(vertex)[1] < above || rock.normalAt(vertex)[1] < 0.55))
      continue;
    for (const vertex of corners) rock.colour[vertex] = colourNumber('grass');
  }
  return rock;
}

/** The last step of every house: shade in its corners and toward the ground. */
export function built(...parts: (Geometry | Geometry[])[]): Geometry {
  const mesh = all(...parts).faceOutward();
  mesh.reshade(([, y], shade) => shade + 0.04 - 0.08 * smooth(0.5, 0, y));
  return withBakedShade(mesh, { strength: 0.3 });
}
