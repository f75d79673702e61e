/*
 * Builds a head as a distance shape, turns it into a mesh, and lays eyes, brows, mouth and
 * freckles on it as thin sheets. `addFace` drives this: it makes the shape once and passes it to
 * the feature builders, which end in `laidOn`, where flat x and y positions are projected onto the
 * skin from the front. Features therefore follow a changed jaw or nose without being moved by
 * hand. Everything is in head space with the face toward +z, and `side` is 1 or -1 to mirror a
 * feature. The sheets join the head's mesh before it is hung on the figure.
 */
import { type Colour, colourNumber } from '../palette';
import { isFine } from '../shapes/detail';
import {
  bothSides,
  carved,
  ellipsoid,
  limb,
  melted,
  outward,
  type Shape,
  walkTo,
} from '../shapes/distance';
import { Geometry } from '../shapes/geometry';
import { clamp, cross, lerp, smooth, spline, sub, unit, type V3 } from '../shapes/math';
import { modelled } from '../shapes/surface-nets';
import type { Figure } from './figure';

/**
 * Factors on the built-in proportions, so 1 keeps them. `jaw` also moves the cheeks sideways,
 * while `nose` changes thickness but not position.
 */
export interface HeadForm {
  jaw?: number;
  cheeks?: number;
  nose?: number;
}

/**
 * Skull, lower face, cheeks and chin are blended with wide joins. Nose and ears come later with
 * narrow ones, or they would sink into the soft form.
 */
export function headShape({ jaw = 1, cheeks = 1, nose = 1 }: HeadForm = {}): Shape {
  const skull = ellipsoid([0, 0.14, -0.06], [0.95, 0.9, 0.93]);
  const lowerFace = ellipsoid([0, -0.3, 0.12], [0.8 * jaw, 0.64, 0.74]);
  const cheek = (side: number) =>
    ellipsoid([side * 0.4 * jaw, -0.42, 0.4], [0.36 * cheeks, 0.33 * cheeks, 0.36 * cheeks]);
  const chin = ellipsoid([0, -0.82, 0.46], [0.2, 0.14, 0.18]);
  const bare = melted(
    0.35,
    melted(0.35, melted(0.45, skull, lowerFace), cheek(1), cheek(-1)),
    chin,
  );
  const tip = melted(
    0.1,
    ellipsoid([0, -0.27, 0.93], [0.1 * nose, 0.085 * nose, 0.11 * nose]),
    limb([0, -0.25, 0.9], [0, 0.02, 0.82], 0.06 * nose, 0.03),
  );
  const ears = bothSides(
    carved(
      0.06,
      ellipsoid([0.96, -0.16, -0.04], [0.11, 0.22, 0.16], [0, 0.35, -0.12]),
      ellipsoid([1.06, -0.15, 0.04], [0.06, 0.12, 0.08], [0, 0.35, -0.1]),
    ),
  );
  return melted(0.05, melted(0.1, bare, tip), ears);
}

/** Rosy cheeks, and a little on nose and ears. */
function blushAt([x, y, z]: V3): number {
  // Reaches its full 0.5 at 1.02 from the middle, so of the three blushes this one depends on x
  // alone and also colours the backs of the ears.
  const ears = smooth(0.9, 1.02, Math.abs(x)) * 0.5;
  // The patches below are measured in x and y only; without this exit they would show on the back
  // of the head as well.
  if (z <= 0) return ears;
  // Distance from the cheek's centre, with 1 at the rim of the patch. Sideways the rim lies 0.3 *
  // 1.15 = 0.345 out, so the blush fades to nothing at x = 0.905.
  const cheeks = Math.hypot((Math.abs(x) - 0.56) / 1.15, y + 0.42) / 0.3;
  const nose = Math.hypot(x, y + 0.27) / 0.14;
  return 0.72 * smooth(1, 0.05, cheeks) + 0.3 * smooth(1, 0.2, nose) + ears;
}

type Flat = [x: number, y: number];
type Field = (x: number, y: number) => number;

/**
 * A grid over `a` and `b`, both from 0 to 1. `at` places a grid point on the face seen from the
 * front, and `lift` then raises it off the skin.
 */
interface Sheet {
  rows: number;
  columns: number;
  at: (a: number, b: number) => Flat;
  /** How far the sheet lies above the skin. */
  lift: (a: number, b: number, x: number, y: number) => number;
  colour: Colour;
  tint?: (a: number, b: number) => number;
  shade?: (a: number, b: number) => number;
  /** The columns run round and meet. */
  round?: boolean;
}

/**
 * Features are thin sheets laid on the face from the front, each a little further out than the
 * one below. Eyes made as balls of their own never look into the same direction.
 */
function laidOn(face: Shape, sheet: Sheet): Geometry {
  const mesh = new Geometry();
  const colour = colourNumber(sheet.colour);
  const pointAt = (a: number, b: number): V3 => {
    const [x, y] = sheet.at(a, b);
    // Starts in front of the face and walks straight back to the skin; a walk of 0.7 gives z =
    // 0.9. The start must stay ahead of the nose, or the walk would begin inside the head.
    const z = 1.6 - walkTo(face, [x, y, 1.6], [0, 0, -1]);
    const n = outward(face, x, y, z, 0.02);
    const lift = sheet.lift(a, b, x, y);
    return [x + n[0] * lift, y + n[1] * lift, z + n[2] * lift];
  };
  const inside = (t: number) => clamp(t);
  const vertexAt = (a: number, b: number) => {
    const point = pointAt(a, b);
    const e = 0.02;
    // A round sheet may step past 0 and 1, so its first and last columns get the same normal and
    // no seam shows. Open sheets stop at their edge and use a one-sided difference.
    const [b0, b1] = sheet.round ? [b - e, b + e] : [inside(b - e), inside(b + e)];
    let normal = cross(
      sub(pointAt(inside(a + e), b), pointAt(inside(a - e), b)),
      sub(pointAt(a, b1), pointAt(a, b0)),
    );
    // In the middle of a spot all columns fall on one point, and clipping can do the same
    // elsewhere. The cross product is then zero, so the skin's own normal stands in.
    if (Math.hypot(...normal) < 1e-9) normal = outward(face, ...point, 0.02);
    normal = unit(normal);
    // The sign of the cross product depends on which way `a` and `b` run, which differs between
    // sheets. All are seen from the front, so z decides.
    if (normal[2] < 0) normal = [-normal[0], -normal[1], -normal[2]];
    return mesh.vertex(point, normal, colour, sheet.tint?.(a, b) ?? 0, sheet.shade?.(a, b) ?? 0.7);
  };
  const grid = Array.from({ length: sheet.rows + 1 }, (_, i) =>
    Array.from({ length: sheet.columns + 1 }, (_, j) =>
      vertexAt(i / sheet.rows, j / sheet.columns),
    ),
  );
  for (let i = 0; i < sheet.rows; i++) {
    for (let j = 0; j < sheet.columns; j++) {
      mesh.quad(grid[i][j], grid[i + 1][j], grid[i + 1][j + 1], grid[i][j + 1]);
    }
  }
  // Clipped sheets fold some triangles to nothing; those have no side to face.
  const triangles: number[] = [];
  // The length compared is twice the triangle's area. Only indices are dropped; the vertices stay,
  // so the remaining indices keep their meaning.
  for (let i = 0; i < mesh.index.length; i += 3) {
    const [a, b, c] = mesh.index.slice(i, i + 3).map(vertex => mesh.pointAt(vertex));
    if (Math.hypot(...cross(sub(b, a), sub(c, a))) > 1e-7) {
      triangles.push(...mesh.index.slice(i, i + 3));
    }
  }
  mesh.index = triangles;
  return mesh.faceOutward();
}

/**
 * `size` holds half extents. `lift` and `clip` receive face coordinates, unlike `tint` and
 * `shade`.
 */
interface Spot {
  at: Flat;
  size: Flat;
  colour: Colour;
  lift: Field;
  detail: number;
  tint?: Field;
  shade?: Field;
  /** Keeps the points within a lid or a lip. */
  clip?: (x: number, y: number) => Flat;
  /** Above 0 the spot is a little square, as eyes are. */
  square?: number;
}

/** A filled oval. `tint` and `shade` see it as the circle from -1 to 1. */
export function spot(face: Shape, { at: [cx, cy], size: [rx, ry], ...look }: Spot): Geometry {
  const place = (a: number, b: number): Flat => {
    const t = b * Math.PI * 2;
    // Leaves the four axis points in place and pushes the diagonals out: a `square` of 0.12 gives
    // a factor of 1.06 at 45 degrees.
    const wide = 1 + (look.square ?? 0) * 0.25 * (1 - Math.cos(4 * t));
    const [x, y] = [cx + Math.cos(t) * wide * rx * a, cy + Math.sin(t) * wide * ry * a];
    return look.clip ? look.clip(x, y) : [x, y];
  };
  // Reads the place after clipping, so a point pushed down by a lid takes the tone of where it
  // ends up. A missing field stays undefined and `laidOn` uses its default.
  const seen = (field?: Field) =>
    field &&
    ((a: number, b: number) => {
      const [x, y] = place(a, b);
      return field((x - cx) / rx, (y - cy) / ry);
    });
  // At detail 2.2 this gives 11 rows and 31 columns, at 0.6 it gives 3 and 14. Tiny spots below
  // 0.55, such as the glints of the coarse model, make do with 8 columns.
  return laidOn(face, {
    rows: Math.max(2, Math.round(5 * look.detail)),
    columns: look.detail < 0.55 ? 8 : Math.max(14, Math.round(14 * look.detail)),
    at: place,
    lift: (_a, _b, x, y) => look.lift(x, y),
    colour: look.colour,
    tint: seen(look.tint),
    shade: seen(look.shade),
    round: true,
  });
}

interface Stroke {
  /** [x, y, half width] */
  points: number[][];
  colour: Colour;
  lift?: Field;
  height?: number;
  detail: number;
  tint?: number;
}

/** A raised line that thins out at its ends: brows, lashes, smiles, wrinkles. */
export function stroke(face: Shape, look: Stroke): Geometry {
  const { points, lift = () => 0, height = 0.02, detail, tint = 0.3 } = look;
  // At least two columns are needed: with one, only the two edges would exist, where the ridge has
  // no height, and the line would lie flat.
  return laidOn(face, {
    rows: Math.round(10 * detail),
    columns: Math.max(2, Math.round(3 * detail)),
    at: (a, b) => {
      const [x, y, half] = spline(points, a);
      const [before, after] = [spline(points, a - 0.01), spline(points, a + 0.01)];
      const [dx, dy] = [after[0] - before[0], after[1] - before[1]];
      // Dividing by the tangent's length makes the offset a true distance. With a half width of
      // 0.02, b = 1 and a tangent of [0.02, 0], `width` is 1 and the point moves up by 0.02. A
      // zero tangent divides by 1 instead.
      const width = (Math.max(half, 0.0005) * (b * 2 - 1)) / (Math.hypot(dx, dy) || 1);
      return [x - dy * width, y + dx * width];
    },
    lift: (a, b, x, y) => {
      // Height starts at a tenth at both ends and is full from about 0.07 of the length inward.
      // Across the line it follows a half circle.
      const ends = Math.min(1, Math.sqrt(Math.min(a, 1 - a) * 12) + 0.1);
      return lift(x, y) + height * Math.sqrt(Math.max(0, 1 - (b * 2 - 1) ** 2)) * ends;
    },
    colour: look.colour,
    tint: () => tint,
  });
}

/**
 * `width` and `height` are half extents, and `x` is given for the positive side and mirrored for
 * the other.
 */
export interface Eyes {
  x: number;
  y: number;
  width: number;
  height: number;
  iris: Colour;
  /** Of the eye's half height. Nearly touching the lower rim looks calm, white below it frightened. */
  irisSize: number;
  /**
   * Added to the eye's middle in half heights, so a negative value lowers the iris.
   */
  lookDown: number;
  /** Share of the eye under the upper and lower lid. */
  lid: number;
  lowerLid: number;
  lash: number;
  /** The lash's outer tip, for girls. */
  wing: number;
  closed?: boolean;
  skin: Colour;
}

/**
 * Shared by eyeball and lid, so that both curve out together when it changes.
 */
const BULGE = 0.05;

function eye(face: Shape, look: Eyes, side: number, detail: number): Geometry {
  const { y: cy, width, height } = look;
  const cx = look.x * side;
  if (look.closed) {
    const points = [
      [-1.05, -0.15, 0.008],
      [-0.55, 0.28, 0.026],
      [0, 0.42, 0.032],
      [0.55, 0.28, 0.026],
      [1.05, -0.15, 0.008],
    ].map(([x, y, half]) => [cx + x * width, cy + y * height, half]);
    return stroke(face, { points, colour: 'ink', lift: () => 0.004, height: 0.015, detail });
  }
  // The lid lines in units of the half height: a `lid` of 0.07 puts the upper one at 0.86, and a
  // `lowerLid` of 0 leaves the lower one at the rim, -1.
  const top = 1 - look.lid * 2;
  const bottom = -1 + look.lowerLid * 2;
  const across = (x: number) => (x - cx) / width;
  const up = (y: number) => (y - cy) / height;
  const dome: Field = (x, y) =>
    0.006 + BULGE * Math.max(0, 1 - (across(x) ** 2 + up(y) ** 2) * 0.95);
  // Iris, pupil and glints ride on the same dome at growing distances. Equal or reversed distances
  // would let the layers flicker or hide one another.
  const above =
    (layer: number): Field =>
    (x, y) =>
      dome(x, y) + layer;
  const arcAt = (x: number) => Math.sqrt(Math.max(0, 1 - across(x) ** 2));
  // Scales the rim's arc instead of cutting straight across, so both lids still meet at the
  // corners of the eye.
  const betweenLids = (x: number, y: number): Flat => [
    x,
    cy + clamp(up(y), bottom * arcAt(x), top * arcAt(x)) * height,
  ];
  // Keeps a large or lowered iris inside the white. x is limited first because the lid and rim
  // heights are taken at that x.
  const withinWhite = (x: number, y: number): Flat => {
    const inside = cx + clamp(across(x), -0.985, 0.985) * width;
    const [, lidded] = betweenLids(inside, y);
    const edge = arcAt(inside) * 0.985;
    return [inside, cy + clamp(up(lidded), -edge, edge) * height];
  };
  const mesh = spot(face, {
    at: [cx, cy],
    size: [width, height],
    colour: 'eyeWhite',
    lift: dome,
    detail,
    tint: (_x, y) => smooth(0.3, 1, y) * 0.9,
    shade: (_x, y) => 0.78 - 0.3 * smooth(0.35, 1, y),
    clip: betweenLids,
    square: 0.12,
  });
  // Taken from the height alone, so the iris stays round in a wide eye. Offsets and sizes given to
  // `layer` are in units of this radius.
  const r = look.irisSize * height;
  const middle = cy + look.lookDown * height;
  const layer = (
    colour: Colour,
    lift: number,
    [dx, dy]: Flat,
    [w, h]: Flat,
    extra: Partial<Spot> = {},
  ) =>
    mesh.add(
      spot(face, {
        at: [cx + dx * r, middle + dy * r],
        size: [w * r, h * r],
        colour,
        lift: above(lift),
        detail,
        clip: withinWhite,
        ...extra,
      }),
    );
  // The iris above covers 0.9 of this disc, leaving a dark ring around it.
  layer('ink', 0.003, [0, 0], [1, 1], { shade: () => 0.5 });
  layer(look.iris, 0.006, [0, 0], [0.9, 0.9], {
    detail: detail * 1.2,
    tint: (_x, y) => smooth(0.45, -0.85, y),
    shade: (x, y) => 0.25 + 0.6 * smooth(0.9, -0.7, y) + 0.1 * Math.hypot(x, y),
  });
  layer('pupil', 0.009, [0, 0.04], [0.46, 0.48]);
  // The offsets are not mirrored by `side`, so both eyes catch the light from the same direction.
  layer('glint', 0.014, [-0.34, 0.4], [0.27, 0.3], { shade: () => 1, detail: detail * 0.8 });
  layer('glint', 0.014, [0.36, -0.4], [0.12, 0.13], { shade: () => 1, detail: detail * 0.6 });

  const lash = Array.from({ length: 9 }, (_, i) => {
    const a = -1.04 + (2.08 * i) / 8;
    const outer = a * side;
    const over = top * Math.sqrt(Math.max(0, 1 - a * a)) + 0.02;
    const thin = Math.abs(a) > 1 ? 0.35 : 1;
    return [
      cx + a * width,
      cy + over * height + (outer > 0.9 ? look.wing * 0.5 : 0),
      look.lash * (0.25 + 0.75 * smooth(-1.1, 0.5, outer)) * thin,
    ];
  });
  // Must run before the stroke is made, as it changes the outer end point in place. With the lift
  // given above, a `wing` of 0.07 raises the tip by 0.035 + 0.063 = 0.098.
  if (look.wing) {
    const tip = lash[side > 0 ? 8 : 0];
    tip[0] += side * look.wing;
    tip[1] += look.wing * 0.9;
    tip[2] = 0.004;
  }
  mesh.add(stroke(face, { points: lash, colour: 'ink', lift: above(0.004), detail: detail * 1.4 }));
  if (!look.lid) return mesh;
  // The lid is a dome a little larger than the eye, from the lid line up to the socket.
  return mesh.add(
    laidOn(face, {
      rows: Math.max(2, Math.round(4 * detail)),
      columns: Math.round(12 * detail),
      at: (a, b) => {
        const x = b * 2 - 1;
        const round = Math.sqrt(Math.max(0, 1 - x * x));
        return [cx + x * width * 1.05, cy + lerp(top * round, 1.16 * round + 0.04, a) * height];
      },
      // At the middle of the lid line, with `lid` 0.07, this gives about 0.039 against 0.021 for
      // the eyeball, so the lid's edge stands clear of it. At the socket it falls to 0 and meets
      // the skin.
      lift: (a, _b, x, y) => {
        const round = Math.max(0, 1.12 - (across(x) ** 2 + up(y) ** 2 * 0.85) * 0.93);
        return BULGE * round * (1 - a * a) + 0.012 * (1 - a);
      },
      colour: look.skin,
      tint: () => 0.12,
      shade: a => 0.62 + 0.08 * a,
    }),
  );
}

function smile(face: Shape, detail: number): Geometry {
  const points = [
    [-0.17, -0.51, 0.007],
    [-0.094, -0.555, 0.016],
    [0, -0.57, 0.02],
    [0.094, -0.555, 0.016],
    [0.17, -0.51, 0.007],
  ];
  return stroke(face, { points, colour: 'mouth', height: 0.008, detail: detail * 0.8 });
}

/** An open mouth with teeth and tongue. */
function laugh(face: Shape, detail: number): Geometry {
  const width = 0.24;
  const middle = -0.5;
  // The middle opens from -0.485 down to -0.67; at the corners only 0.015 remains. The clamp
  // matters beyond the corners, where a negative base with a power of 0.6 would give NaN.
  const lipAt = (x: number) => {
    const curve = 0.03 * (x / width) ** 2;
    const open = clamp(1 - (x / width) ** 2) ** 0.6;
    return { upper: middle + curve + 0.015, lower: middle - 0.17 * open + curve };
  };
  const within =
    (fromLower = 0, fromUpper = 0) =>
    (x: number, y: number): Flat => {
      const { upper, lower } = lipAt(x);
      // The inner maximum keeps the range from turning over should the margins exceed the narrow
      // gap at the corners.
      return [x, clamp(y, lower + fromLower, Math.max(lower + fromLower, upper - fromUpper))];
    };
  const part = (
    colour: Colour,
    y: number,
    size: Flat,
    lift: number,
    clip: Spot['clip'],
    shade?: number,
  ) =>
    spot(face, {
      at: [0, y],
      size,
      colour,
      lift: () => lift,
      detail,
      clip,
      shade: shade === undefined ? undefined : () => shade,
    });
  return part('mouth', middle - 0.06, [width, 0.2], 0.004, within(), 0.5).add(
    part('tongue', middle - 0.15, [0.13, 0.07], 0.008, within(0.008)),
    part('teeth', middle, [width * 0.86, 0.05], 0.01, within(0, 0.008), 0.85),
  );
}

export interface FaceLook {
  skin?: Colour;
  brow: Colour;
  iris: Colour;
  girl?: boolean;
  mouth?: 'smile' | 'laugh' | 'none';
  /** 0 leaves the brows to the hair, as with bushy ones. */
  brows?: number;
  freckles?: boolean;
  form?: HeadForm;
  eyes?: Partial<Eyes>;
}

const FRECKLES: Flat[] = [
  [0.27, -0.33],
  [0.35, -0.37],
  [0.44, -0.34],
  [0.31, -0.42],
  [0.4, -0.43],
  [0.49, -0.4],
];

export async function addFace(figure: Figure, look: FaceLook) {
  const { skin = 'skin', mouth = 'smile', girl = false } = look;
  const detail = isFine() ? 2.2 : 0.6;
  // The sheets are laid on this exact shape, not on the reduced mesh made from it below.
  const face = headShape(look.form);
  const mesh = await modelled(face, {
    low: [-1.25, -1.15, -1.2],
    high: [1.25, 1.2, 1.3],
    step: isFine() ? 0.025 : 0.05,
    triangles: isFine() ? 12000 : 900,
    colour: skin,
    tint: blushAt,
  });
  // Values in `look.eyes` come last and win, even over the skin colour of the lids and the girls'
  // lashes.
  const eyes: Eyes = {
    x: 0.37,
    y: -0.1,
    width: 0.228,
    height: 0.225,
    iris: look.iris,
    irisSize: 0.9,
    lookDown: -0.02,
    lid: 0.07,
    lowerLid: 0,
    lash: girl ? 0.036 : 0.028,
    wing: girl ? 0.07 : 0,
    skin,
    ...look.eyes,
  };
  const browY = mouth === 'laugh' ? 0.32 : 0.27;
  // Scales both width and height of the brows; 0 skips them altogether.
  const thick = (look.brows ?? 1) * (girl ? 0.75 : 1);
  for (const side of [1, -1]) {
    mesh.add(eye(face, eyes, side, detail));
    if (thick) {
      const points = [
        [0.2, 0.012, 0.02],
        [0.33, 0.05, 0.032],
        [0.46, 0.035, 0.026],
        [0.57, -0.035, 0.008],
      ].map(([x, y, half]) => [side * x, browY + y, half * thick]);
      mesh.add(
        stroke(face, {
          points,
          colour: look.brow,
          height: 0.03 * thick,
          detail: detail * 0.7,
          tint: 0.15,
        }),
      );
    }
    // Listed for one side and mirrored, so six entries make twelve freckles. They use the skin's
    // own colour and stand out by tint and shade alone.
    for (const [x, y] of look.freckles ? FRECKLES : []) {
      mesh.add(
        spot(face, {
          at: [x * side, y],
          size: [0.013, 0.012],
          colour: skin,
          lift: () => 0.004,
          detail: 0.6,
          tint: () => 1,
          shade: () => 0.45,
        }),
      );
    }
  }
  if (mouth === 'smile') mesh.add(smile(face, detail));
  if (mouth === 'laugh') mesh.add(laugh(face, detail));
  // Moves and scales the mesh out of head space, so all features must have been added by now.
  figure.wearOnHead(mesh);
}
