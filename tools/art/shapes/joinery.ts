/*
 * Builds meshes for blocks, logs, cut-out boards, turned pieces and balls, and the flat outlines
 * that boards can be cut from. The mesh builders start an empty Geometry, add vertices with a
 * palette colour, tint and shade, and join them; the outline functions answer plain [x, y] points,
 * which plate takes as its edge or its holes. How many sides, rows and bevels come out depends on
 * the build-wide setting at the moment of the call, so a light model must be built inside
 * coarsely. block and log leave the facing of their triangles to faceOutward, while the others
 * rely on the order in which they join corners.
 */
import { ShapeUtils, Vector2 } from 'three';
import { type Colour, colourNumber } from '../palette';
import { count, isFine } from './detail';
import { Geometry } from './geometry';
import { clamp, lerp, rad, unit, type V3 } from './math';
import { noise, seeded } from './random';

export interface BlockLook {
  /** Width of the chamfer. */
  edge?: number;
  tint?: number;
  shade?: number;
  /** Blocks that stand on the ground need no underside. */
  open?: boolean;
}

/**
 * A chamfered box that stands in its middle. The large faces keep flat normals and the chamfers
 * reuse them, so 44 triangles shade like a rounded block.
 */
export function block(size: V3, colour: Colour, look: BlockLook = {}): Geometry {
  const mesh = new Geometry();
  const number = colourNumber(colour);
  // Dividing by 2.2 keeps the chamfers of opposite sides from meeting: a block 0.04 thick gets an
  // edge of about 0.018 instead of 0.03, which leaves a flat strip of 0.004.
  const edge = Math.min(look.edge ?? 0.03, ...size.map(length => length / 2.2));
  // In the light model a block that is thin in two directions loses its chamfers. Sides of 0.08,
  // 0.1 and 2 have 0.1 in the middle, so it is plain; a board of 0.05, 1 and 2 is not.
  const plain = !isFine() && [...size].sort((a, b) => a - b)[1] < 0.12;
  const known = new Map<string, number>();
  const corner = (signs: V3, face: number) => {
    // Each corner of the box exists once per face that meets there, with that face's normal. The
    // key, such as "1,-1,1|0", lets the chamfers find those vertices again instead of adding more.
    const key = `${signs}|${face}`;
    let vertex = known.get(key);
    if (vertex === undefined) {
      // A face keeps its full distance from the middle and shrinks along its other two axes. In a
      // cube of 1 with edge 0.03, the corner (1, 1, 1) of face 0 lies at (0.5, 0.47, 0.47).
      const inset = (axis: number) => (axis === face || plain ? 0 : edge);
      const point = signs.map((sign, axis) => sign * (size[axis] / 2 - inset(axis))) as V3;
      const normal = signs.map((sign, axis) => (axis === face ? sign : 0)) as V3;
      vertex = mesh.vertex(point, normal, number, look.tint ?? 0.4, look.shade ?? 0.7);
      known.set(key, vertex);
    }
    return vertex;
  };
  // The other two axes follow in the cycle x, y, z, so the same loop serves all three directions.
  const signsOf = (axis: number, value: number, a: number, b: number): V3 => {
    const signs: V3 = [0, 0, 0];
    signs[axis] = value;
    signs[(axis + 1) % 3] = a;
    signs[(axis + 2) % 3] = b;
    return signs;
  };
  for (const axis of [0, 1, 2]) {
    for (const side of [-1, 1]) {
      if (look.open && axis === 1 && side < 0) continue;
      const [a, b, c, d] = [
        [-1, -1],
        [1, -1],
        [1, 1],
        [-1, 1],
      ].map(([u, v]) => corner(signsOf(axis, side, u, v), axis));
      mesh.quad(a, b, c, d);
    }
  }
  // Without an inset the faces already touch, and chamfers would have no width.
  if (plain) return mesh.faceOutward();
  for (const axis of [0, 1, 2]) {
    const [next, last] = [(axis + 1) % 3, (axis + 2) % 3];
    for (const a of [-1, 1]) {
      for (const b of [-1, 1]) {
        // The four chamfers round the underside go with it; the upright ones stay.
        if (look.open && ((next === 1 && a < 0) || (last === 1 && b < 0))) continue;
        const [near, far] = [signsOf(axis, -1, a, b), signsOf(axis, 1, a, b)];
        // A chamfer runs along `axis` and borrows two corners from each neighbouring face, so the
        // light blends from one flat normal to the other.
        mesh.quad(corner(near, next), corner(far, next), corner(far, last), corner(near, last));
      }
    }
  }
  for (const x of [-1, 1]) {
    for (const y of look.open ? [1] : [-1, 1]) {
      for (const z of [-1, 1]) {
        const signs: V3 = [x, y, z];
        mesh.triangle(corner(signs, 0), corner(signs, 1), corner(signs, 2));
      }
    }
  }
  // The loops mirror their corners from side to side, which reverses every other triangle; this
  // puts them right.
  return mesh.faceOutward();
}

/** A log along x with pale cut ends, a little uneven. */
export function log(
  length: number,
  radius: number,
  seed: number,
  colour: Colour = 'wood',
): Geometry {
  const mesh = new Geometry();
  const bark = colourNumber(colour);
  const cut = colourNumber('logEnd');
  const random = seeded(seed * 77 + 5);
  // Drawn before the sides, so that the number of sides cannot shift the tint between the fine and
  // the light model.
  const tint = 0.2 + random() * 0.6;
  const sides = isFine() ? 8 : 6;
  const round = Array.from({ length: sides }, (_, i) => {
    const a = (i / sides) * Math.PI * 2;
    return { y: Math.cos(a), z: Math.sin(a), r: radius * (1 + (random() - 0.5) * 0.07) };
  });
  const chamfer = isFine() ? radius * 0.16 : 0;
  // Each call adds vertices of its own on the same uneven round. That lets bark and cut wood meet
  // in one place with different colours and normals. `look` is colour, tint and shade.
  const ringAt = (x: number, size: number, see: (y: number, z: number) => V3, look: number[]) =>
    round.map(({ y, z, r }) =>
      mesh.vertex([x, y * r * size, z * r * size], see(y, z), look[0], look[1], look[2]),
    );
  const sideways = (y: number, z: number): V3 => [0, y, z];
  const ends = [-1, 1].map(end => {
    const ring = ringAt(end * (length / 2 - chamfer), 1, sideways, [bark, tint, 0.7]);
    // The grooves between two logs lie in shadow.
    ring.forEach((vertex, i) => {
      // y is 1 at the top and -1 at the bottom of the round, so the shade falls to 0.54 there,
      // stays 0.7 at the sides and is about 0.64 halfway between.
      mesh.shade[vertex] = 0.7 - 0.16 * Math.abs(round[i].y) ** 3;
    });
    return ring;
  });
  const join = (a: number[], b: number[]) => {
    for (let i = 0; i < sides; i++) {
      const next = (i + 1) % sides;
      mesh.quad(a[i], a[next], b[next], b[i]);
    }
  };
  join(ends[0], ends[1]);
  for (const [i, end] of [-1, 1].entries()) {
    const x = (end * length) / 2;
    // 0.84 belongs to the chamfer of 0.16: with radius 0.1 the bark stops 0.016 before the end and
    // the cut face has radius 0.084, a slope of 45°. Change both together.
    const size = chamfer ? 0.84 : 1;
    const face = ringAt(x, size, () => [end, 0, 0], [cut, 0.65, 0.72]);
    // The middle has tint 0 and the rim 0.65, so the cut end changes tone from the heart outward.
    const heart = mesh.vertex([x, 0, 0], [end, 0, 0], cut, 0, 0.78);
    face.forEach((vertex, k) => {
      mesh.triangle(heart, vertex, face[(k + 1) % sides]);
    });
    if (chamfer) {
      // The inner ring is the bark's own and keeps its sideways normals, so the light rolls over
      // the edge without a hard line.
      join(
        ends[i],
        ringAt(x, size, (y, z) => unit([end, y, z]), [bark, tint, 0.72]),
      );
    }
  }
  return mesh.faceOutward();
}

export interface PlateLook {
  holes?: number[][][];
  edge?: number;
  tint?: number;
  shade?: number;
  /** Seen from behind too. */
  back?: boolean;
}

/** A flat cut-out board in the xy plane: back at z = 0, bevelled front at z = depth. */
export function plate(outline: number[][], depth: number, colour: Colour, look: PlateLook = {}) {
  const mesh = new Geometry();
  const number = colourNumber(colour);
  // The inset must stay below half the narrowest part of the board, or the front outline crosses
  // itself.
  const bevel = isFine() ? (look.edge ?? 0.015) : 0;
  const { tint = 0.4, shade = 0.7 } = look;
  const wound = (points: number[][], counterClockwise: boolean) => {
    const line = points.map(([x, y]) => new Vector2(x, y));
    // The outline runs counter-clockwise and holes clockwise, whichever way they were given. The
    // normals and the wall triangles below count on this: with it, the right-hand side of each
    // edge points away from the wood, also inside a hole.
    return ShapeUtils.area(line) > 0 === counterClockwise ? line : line.reverse();
  };
  const rims = [wound(outline, true), ...(look.holes ?? []).map(hole => wound(hole, false))];
  const front: number[] = [];
  const insets = rims.map(line => {
    const size = line.length;
    const edges = line.map((point, i) => {
      const normalTo = (a: Vector2, b: Vector2) => new Vector2(b.y - a.y, a.x - b.x).normalize();
      const before = normalTo(line[(i + size - 1) % size], point);
      const after = normalTo(point, line[(i + 1) % size]);
      const middle = before.clone().add(after).normalize();
      // Bends of less than about 53° share one normal and look round; sharper ones keep a hard
      // edge.
      const soft = before.dot(after) > 0.6;
      // At a corner the inset must go further to stay parallel to both edges: a square corner
      // gives 1 / 0.71 = 1.41, so a bevel of 0.015 moves it by 0.021. The floor of 0.35 stops thin
      // tips from being pulled in by more than 2.9 bevels.
      return { after, middle, soft, stretch: 1 / Math.max(0.35, middle.dot(before)) };
    });
    const inset = line.map((point, i) =>
      point.clone().addScaledVector(edges[i].middle, -bevel * edges[i].stretch),
    );
    const face = inset.map(p => mesh.vertex([p.x, p.y, depth], [0, 0, 1], number, tint, shade));
    // Collected in the order outline, then holes, because triangulateShape numbers its points that
    // way. An outline must not repeat its first point at the end: triangulateShape drops the
    // repeat, and the numbers after it would no longer match.
    front.push(...face);
    for (let i = 0; i < size; i++) {
      const next = (i + 1) % size;
      // Every edge makes its own wall vertices, so a hard corner can hold two normals. At a soft
      // corner both edges take the middle one.
      const wall = (at: number, z: number, lean: number, dark: number) => {
        const n = edges[at].soft ? edges[at].middle : edges[i].after;
        return mesh.vertex(
          [line[at].x, line[at].y, z],
          [n.x, n.y, lean],
          number,
          tint,
          shade - dark,
        );
      };
      // The wall darkens toward the back: with shade 0.7 it goes from 0.66 at the top to 0.58 at z
      // = 0.
      const [a, b] = [wall(i, depth - bevel, 0.2, 0.04), wall(next, depth - bevel, 0.2, 0.04)];
      const [c, d] = [wall(next, 0, 0, 0.12), wall(i, 0, 0, 0.12)];
      mesh.quad(d, c, b, a);
      if (bevel) mesh.quad(a, b, face[next], face[i]);
    }
    return inset;
  });
  for (const [a, b, c] of ShapeUtils.triangulateShape(insets[0], insets.slice(1))) {
    mesh.triangle(front[a], front[b], front[c]);
  }
  if (look.back) {
    // The back is not bevelled, so it uses the full rims, and its triangles run the other way
    // round to face backward.
    const behind = rims
      .flat()
      .map(p => mesh.vertex([p.x, p.y, 0], [0, 0, -1], number, tint, shade - 0.1));
    for (const [a, b, c] of ShapeUtils.triangulateShape(rims[0], rims.slice(1))) {
      mesh.triangle(behind[a], behind[c], behind[b]);
    }
  }
  return mesh;
}

export interface LatheLook {
  tint?: number | ((around: number, y: number) => number);
  shade?: number;
  /** Turns the sides, so that an eight-sided tower shows a face and not an edge. */
  turnRad?: number;
}

/** A turned piece: [radius, y] from low to high. Corners sharper than about 39° stay hard. */
export function lathe(
  profile: number[][],
  fullSides: number,
  colour: Colour,
  look: LatheLook = {},
) {
  const mesh = new Geometry();
  // Eight sides are a visible shape and are kept on phones; other counts shrink, 16 to 10 for
  // example, but not below 5.
  const sides = fullSides === 8 ? 8 : count(fullSides, 0.62);
  const number = colourNumber(colour);
  const { tint = 0.4, shade = 0.7, turnRad = 0 } = look;
  // The normal of each piece as [outward, up]. It points out only if the profile runs from low to
  // high: a straight wall gives [1, 0], a ledge that widens gives [0, -1] and faces down. A
  // repeated point has length 0, and `|| 1` avoids dividing by it.
  const slopes = profile.slice(1).map(([r, y], i) => {
    const [dr, dy] = [r - profile[i][0], y - profile[i][1]];
    const length = Math.hypot(dr, dy) || 1;
    return [dy / length, -dr / length];
  });
  // The sum needs no halving, as unit() sets its length later. At the ends of the profile there is
  // no neighbour and the piece keeps its own normal.
  const softened = (own: number[], other?: number[]) =>
    other && own[0] * other[0] + own[1] * other[1] > 0.78
      ? [own[0] + other[0], own[1] + other[1]]
      : own;
  slopes.forEach((slope, i) => {
    // Each piece gets two rows of its own, so where two pieces meet at a hard corner their normals
    // can differ.
    const rows = [softened(slope, slopes[i - 1]), softened(slope, slopes[i + 1])].map(
      ([out, up], end) => {
        const [radius, y] = profile[i + end];
        // One column more than there are sides: the last lies on the first but has `around` 1
        // instead of 0, so a tint that runs round the piece does not jump back within the last
        // side.
        return Array.from({ length: sides + 1 }, (_, j) => {
          // Without a turn a corner points along z; with eight sides, a turn of π/8 brings a face
          // there.
          const a = (j / sides) * Math.PI * 2 + turnRad;
          const [x, z] = [Math.sin(a), Math.cos(a)];
          return mesh.vertex(
            [x * radius, y, z * radius],
            unit([x * out, up, z * out]),
            number,
            typeof tint === 'number' ? tint : tint(j / sides, y),
            shade,
          );
        });
      },
    );
    for (let j = 0; j < sides; j++) {
      // On the axis a whole row falls into one point, so half of each quad would have no area.
      if (profile[i][0] < 1e-5) mesh.triangle(rows[0][j], rows[1][j + 1], rows[1][j]);
      else if (profile[i + 1][0] < 1e-5) mesh.triangle(rows[0][j], rows[0][j + 1], rows[1][j]);
      else mesh.quad(rows[0][j], rows[0][j + 1], rows[1][j + 1], rows[1][j]);
    }
  });
  return mesh;
}

/** Flat faces instead of a round shine: for stone and boards. */
export function faceted(smoothMesh: Geometry): Geometry {
  // Each triangle gets three vertices of its own, so none is shared and the light breaks at every
  // edge. Joints and weights are not carried over.
  const mesh = new Geometry();
  for (let i = 0; i < smoothMesh.index.length; i += 3) {
    const corners = smoothMesh.index.slice(i, i + 3);
    const [a, b, c] = corners.map(vertex => smoothMesh.pointAt(vertex));
    // The normal comes from the corners and not from the old normals, so the triangles must
    // already face outward. A warped mesh gets fitting normals this way.
    const normal = unit([
      (b[1] - a[1]) * (c[2] - a[2]) - (b[2] - a[2]) * (c[1] - a[1]),
      (b[2] - a[2]) * (c[0] - a[0]) - (b[0] - a[0]) * (c[2] - a[2]),
      (b[0] - a[0]) * (c[1] - a[1]) - (b[1] - a[1]) * (c[0] - a[0]),
    ]);
    const [p, q, r] = corners.map(vertex =>
      mesh.vertex(
        smoothMesh.pointAt(vertex),
        normal,
        smoothMesh.colour[vertex],
        smoothMesh.tint[vertex],
        smoothMesh.shade[vertex],
      ),
    );
    mesh.triangle(p, q, r);
  }
  return mesh;
}

/** A lumpy ball: fruit, flowers, knobs, leaves. */
export function ball(
  radius: number,
  colour: Colour,
  { rough = 0.14, seed = 0, fineness = 0 } = {},
) {
  const mesh = new Geometry();
  const number = colourNumber(colour);
  // Five rows and 8 steps round make 64 triangles; the light model has 4 rows and 6 steps, 36
  // triangles, whatever `fineness` says.
  const rows = isFine() ? 5 + fineness * 3 : 4;
  const around = rows * 2 - 2;
  const vertexAt = (row: number, step: number) => {
    const down = (row / rows) * Math.PI;
    const a = (step / around) * Math.PI * 2;
    const n: V3 = [Math.sin(a) * Math.sin(down), Math.cos(down), Math.cos(a) * Math.sin(down)];
    // The noise is read by direction and not by row, so all the vertices of a pole land on one
    // point and the light model has its lumps in the same places. The normals stay those of a
    // smooth ball.
    const r = radius * (1 + rough * noise(n[0] * 1.7 + seed, n[1] * 1.7 + seed * 3, n[2] * 1.7));
    // The tint runs from 0.75 at the top to 0 at the bottom, where the clamp catches -0.05.
    const tint = clamp(0.35 + n[1] * 0.4);
    return mesh.vertex([n[0] * r, n[1] * r, n[2] * r], n, number, tint, 0.62 + n[1] * 0.18);
  };
  const grid = Array.from({ length: rows + 1 }, (_, row) =>
    Array.from({ length: around }, (_, step) => vertexAt(row, step)),
  );
  for (let row = 0; row < rows; row++) {
    for (let step = 0; step < around; step++) {
      const next = (step + 1) % around;
      const [a, b] = [grid[row][step], grid[row][next]];
      const [c, d] = [grid[row + 1][next], grid[row + 1][step]];
      // At the top a and b are the same point, at the bottom c and d, so each of those rows needs
      // one triangle per step.
      if (row > 0) mesh.triangle(a, d, b);
      if (row < rows - 1) mesh.triangle(b, d, c);
    }
  }
  return mesh;
}

/** Points of an arc in degrees, counter-clockwise; `high` flattens it. */
export function arc(
  [x, y]: number[],
  radius: number,
  from: number,
  to: number,
  steps: number,
  high = radius,
): number[][] {
  // Both ends are included: 8 steps give 9 points, and on phones 4 steps give 5.
  const n = count(steps, 0.55, 3);
  return Array.from({ length: n + 1 }, (_, i) => {
    const a = rad(lerp(from, to, i / n));
    return [x + Math.cos(a) * radius, y + Math.sin(a) * high];
  });
}

/** An outline with square feet and a round head, standing on y = 0. */
export const archway = (width: number, height: number, head = width / 2, steps = 8): number[][] => [
  [-width / 2, 0],
  [width / 2, 0],
  ...arc([0, height - head], width / 2, 0, 180, steps, head),
];

/** The moulding round an archway; `rim` is its width. */
export const archFrame = (width: number, height: number, rim: number, head = width / 2) => {
  // Height and head both grow by the rim, so the two arches spring from the same level: for width
  // 1, height 2 and rim 0.1 that is 1.5 for both.
  const [, right, ...over] = archway(width + rim * 2, height + rim, head + rim);
  const [, innerRight, ...under] = archway(width, height, head);
  // One closed line instead of an outline with a hole, since the frame is open at the bottom: up
  // the outer right side, over to the left foot, then back under the inner arch to the right.
  return [right, ...over, [-right[0], 0], [-innerRight[0], 0], ...under.reverse(), innerRight];
};

export const rectangle = (x: number, y: number, width: number, height: number): number[][] => [
  [x, y],
  [x + width, y],
  [x + width, y + height],
  [x, y + height],
];

/** A star or sun with points between two radii. */
export const starOutline = (points: number, outer: number, inner: number): number[][] =>
  Array.from({ length: points * 2 }, (_, i) => {
    // The first point stands straight up, and long and short radii take turns: 5 points make 10
    // corners, 36° apart.
    const a = (i / points) * Math.PI + Math.PI / 2;
    const r = i % 2 ? inner : outer;
    return [Math.cos(a) * r, Math.sin(a) * r];
  });

/** Rounds the corners of an outline. */
export function rounded(outline: number[][], radius: number): number[][] {
  return outline.flatMap((corner, i) => {
    const toward = (other: number[]) => {
      const long = Math.hypot(other[0] - corner[0], other[1] - corner[1]);
      // Two corners share each edge, so each takes at most 0.42 of it and 0.16 stays straight: an
      // edge of 0.2 with radius 0.1 gives up 0.084 at either end. Neighbouring points must differ,
      // or this divides by zero.
      const t = Math.min(radius, long * 0.42) / long;
      return [0, 1].map(k => lerp(corner[k], other[k], t));
    };
    const start = toward(outline[(i + outline.length - 1) % outline.length]);
    const end = toward(outline[(i + 1) % outline.length]);
    // Five points of a curve pulled toward the old corner replace it, so an outline grows
    // fivefold, on phones too. With a corner at (0, 0) and ends at (0.1, 0) and (0, 0.1), the
    // middle one is (0.025, 0.025).
    return [0, 0.25, 0.5, 0.75, 1].map(t =>
      [0, 1].map(k => (1 - t) ** 2 * start[k] + 2 * t * (1 - t) * corner[k] + t * t * end[k]),
    );
  });
}

/**
 * The arms reach r from the middle and are 2w wide, so w must be smaller than r.
 */
export const plusOutline = (r: number, w: number): number[][] => [
  [-r, -w],
  [-w, -w],
  [-w, -r],
  [w, -r],
  [w, -w],
  [r, -w],
  [r, w],
  [w, w],
  [w, r],
  [-w, r],
  [-w, w],
  [-r, w],
];
