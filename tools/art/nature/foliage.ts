/*
 * Builds plant parts from two primitives: balls of leaves fused into a crown, and tubes swept
 * along a spline. heapOf spreads a core ball into a list of puffs, crownOf turns such a list into
 * a mesh, and spotsOn searches the same list for open places to fasten things. A caller that wants
 * trimmings therefore keeps the puff list and hands it to both. Scatter comes from a generator
 * made from the caller's seed, so the order of random draws is part of a plant's shape.
 */
import { IcosahedronGeometry } from 'three';
import { type Colour, colourNumber } from '../palette';
import { Geometry } from '../shapes/geometry';
import {
  add,
  clamp,
  cross,
  GOLDEN_ANGLE,
  lerp,
  scale,
  spline,
  sub,
  unit,
  type V3,
} from '../shapes/math';
import { seeded } from '../shapes/random';

/** One ball of leaves; `tall` stretches it. */
export type Puff = [x: number, y: number, z: number, radius: number, tall?: number];

const middleOf = (puff: Puff) => puff.slice(0, 3) as V3;

/** Below 1 inside the puff. */
function reachIn([x, y, z, radius, tall = 1]: Puff, p: V3): number {
  // Dividing the height by `tall` turns a stretched puff back into a ball, so the result is a
  // fraction of the radius. With radius 1 and tall 2, a point 2 above the middle gives 2 / 2 / 1 =
  // 1, exactly on the skin.
  return Math.hypot(p[0] - x, (p[1] - y) / tall, p[2] - z) / radius;
}

/**
 * A crown of round puffs, each light on top and dark where it meets its neighbours. Crisp creases
 * read better on few triangles than melted clay does. `fineness` 0 costs 20 triangles a puff, 1 80.
 */
export function crownOf(puffs: Puff[], colour: Colour, fineness = 1): Geometry {
  const crown = new Geometry();
  // These corners come without an index: three in a row make one face, and a corner shared by
  // several faces is repeated.
  const corners = new IcosahedronGeometry(1, fineness).getAttribute('position');
  const heights = puffs.map(puff => puff[1]);
  const [low, high] = [Math.min(...heights), Math.max(...heights)];
  for (const puff of puffs) {
    const [, y, , radius, tall = 1] = puff;
    const others = puffs.filter(other => other !== puff);
    // When all puffs lie at one height, `|| 1` prevents 0 / 0 and `lofty` is 0.
    const lofty = (y - low) / (high - low || 1);
    // The cap of 2 also serves a puff without neighbours: it gets no crease and loses no faces.
    const freedomAt = (p: V3) => Math.min(2, ...others.map(other => reachIn(other, p)));
    const known = new Map<string, number>();
    const vertexAt = (i: number) => {
      const n: V3 = [corners.getX(i), corners.getY(i), corners.getZ(i)];
      // Repeated corners are matched to a thousandth and become one vertex per puff. Puffs never
      // share vertices with each other, which keeps the creases between them sharp.
      const key = n.map(value => Math.round(value * 1000)).join();
      if (!known.has(key)) {
        const p = add(middleOf(puff), [n[0] * radius, n[1] * radius * tall, n[2] * radius]);
        // The crease starts at a reach of 1.3 and is full at 1. A point at 1.15 gives 0.5, which
        // takes 0.1 off the tint and 0.06 off the shade.
        const crease = clamp((1.3 - freedomAt(p)) / 0.3);
        const tint = clamp(0.22 + 0.3 * n[1] + 0.24 * lofty - 0.2 * crease);
        const shade = 0.63 + 0.06 * n[1] + 0.04 * lofty - 0.12 * crease;
        known.set(key, crown.vertex(p, n, colourNumber(colour), tint, shade));
      }
      return known.get(key)!;
    };
    for (let i = 0; i < corners.count; i += 3) {
      const [a, b, c] = [i, i + 1, i + 2].map(vertexAt);
      // A face is dropped only if all three corners lie well inside some neighbour, not
      // necessarily the same one. Faces that cross a neighbour's skin must stay, or a gap would
      // open along the crease.
      const buried = [a, b, c].every(vertex => freedomAt(crown.pointAt(vertex)) < 0.94);
      if (!buried) crown.triangle(a, b, c);
    }
  }
  // Vertices were made before their faces were tested, so some may belong to no triangle by now.
  return crown.keep(crown.index);
}

/** A core with smaller puffs spread over it, down to `lowest` (−1 is its underside). */
export function heapOf(core: Puff, count: number, size: number, seed: number, lowest = -0.55) {
  const random = seeded(seed);
  const [x, y, z, radius, tall = 1] = core;
  const around = Array.from({ length: count }, (_, i): Puff => {
    // Heights step evenly downward; the 0.3 keeps the first puff off the pole and the last above
    // `lowest`. For count 10 and lowest −0.2 they run from 0.964 to −0.116.
    const up = lerp(1, lowest, (i + 0.3) / count);
    // This is the radius of the level circle at height `up`, so `lowest` must not go below −1. The
    // factor 0.86 sinks the middles into the core, leaving no space behind the puffs.
    const out = Math.sqrt(1 - up * up) * radius * 0.86;
    const a = i * GOLDEN_ANGLE + random() * 0.4;
    const own = size * (0.85 + random() * 0.3);
    return [x + Math.sin(a) * out, y + up * radius * tall * 0.86, z + Math.cos(a) * out, own];
  });
  return [core, ...around];
}

/** Places on the outside of a crown, for berries and ribbons. */
export function spotsOn(puffs: Puff[], count: number, seed: number, up = [-0.2, 0.7]): V3[] {
  const random = seeded(seed);
  const spots: V3[] = [];
  // Tries go round the puffs in turn. The limit ends the search on a crowded crown, so fewer than
  // `count` spots can come back. The puff list must not be empty.
  for (let tries = 0; spots.length < count && tries < count * 200; tries++) {
    const puff = puffs[tries % puffs.length];
    const [y, a] = [lerp(up[0], up[1], random()), random() * Math.PI * 2];
    const out = Math.sqrt(1 - y * y);
    const n: V3 = [Math.sin(a) * out, y * (puff[4] ?? 1), Math.cos(a) * out];
    const p = add(middleOf(puff), scale(n, puff[3]));
    const open = puffs.every(other => other === puff || reachIn(other, p) > 1.1);
    // A new spot keeps 0.8 of its own puff's radius away from those already found.
    if (open && spots.every(spot => Math.hypot(...sub(spot, p)) > puff[3] * 0.8)) spots.push(p);
  }
  return spots;
}

/** A trunk, a bough or a rail through points [x, y, z, radius]. */
export function bough(
  points: number[][],
  colour: Colour,
  { sides = 6, steps = 4, tint = 0.3 } = {},
) {
  const mesh = new Geometry();
  const at = (t: number) => spline(points, t).slice(0, 3) as V3;
  const rings = Array.from({ length: steps + 1 }, (_, i) => {
    const t = i / steps;
    // The direction is taken from points on both sides, so at the ends the spline is asked for
    // −0.03 and 1.03.
    const along = unit(sub(at(t + 0.03), at(t - 0.03)));
    const whole = unit(sub(at(1), at(0)));
    // The helper axis is chosen from the whole run rather than from each ring, so it cannot switch
    // halfway and twist the tube. It must not be parallel to `along`, hence z for upright boughs
    // and y for level ones.
    const right = unit(cross(along, Math.abs(whole[1]) > 0.5 ? [0, 0, 1] : [0, 1, 0]));
    const front = cross(right, along);
    return Array.from({ length: sides }, (_, k) => {
      const a = (k / sides) * Math.PI * 2;
      const out = add(scale(right, Math.cos(a)), scale(front, Math.sin(a)));
      const [x, y, z] = add(at(t), scale(out, spline(points, t)[3]));
      // A thick foot that leans would dip below the ground; those points are pressed up to 0.
      return mesh.vertex([x, Math.max(0, y), z], out, colourNumber(colour), tint);
    });
  });
  rings.slice(1).forEach((ring, i) => {
    ring.forEach((vertex, k) => {
      const next = (k + 1) % sides;
      mesh.quad(rings[i][k], rings[i][next], ring[next], vertex);
    });
  });
  return mesh.faceOutward();
}

/** A small round thing on 20 triangles. */
export const bead = (at: V3, radius: number, colour: Colour): Geometry =>
  crownOf([[...at, radius]], colour, 0).reshade((_p, shade) => shade + 0.1);
