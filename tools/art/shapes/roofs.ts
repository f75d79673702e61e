/*
 * Lays roofs out of single scales along a profile line that gives distance out and height from top
 * to eave. `slopeAt` turns the line into points, directions and normals; the straight and the
 * round covering both place their scales with it, row by row from the top. The hipped roof bends
 * four straight slopes until they meet at the corners. Random numbers are drawn in a fixed order
 * from one seed per covering, so an added or dropped draw changes the scales after it.
 */
import { type Colour, colourNumber } from '../palette';
import { count } from './detail';
import { Geometry } from './geometry';
import { lathe } from './joinery';
import { clamp, lerp, spline, unit, type V3 } from './math';
import { seeded } from './random';

/** From ridge or tip (0) to eave (1): how far out and how high the roof is there. */
export type RoofLine = (t: number) => [out: number, y: number];

/** A slope that sags a little, as old roofs do. */
export const saggingLine =
  (run: number, ridge: number, eave: number, sag = 0.86): RoofLine =>
  t => [run * t, ridge - (ridge - eave) * Math.max(t, 0) ** sag];

/** A line through points; past the eave it goes straight on. */
export const lineThrough =
  (points: number[][]): RoofLine =>
  t => {
    // `spline` clamps `t`, so past the eave it stays at the last point and the lines below carry
    // on from there.
    const [out, y] = spline(points, t);
    const [last, before] = [points[points.length - 1], points[points.length - 2]];
    // At t = 1.05 this is 0.15, which adds 15% of the step between the last two points.
    const beyond = Math.max(0, t - 1) * 3;
    return [Math.max(0, out + (last[0] - before[0]) * beyond), y + (last[1] - before[1]) * beyond];
  };

/**
 * The points run from tip to eave as shares of radius and height: the bulge is widest at 0.22 of
 * the height and draws in to 0.66 of the radius at the eave.
 */
export const onionLine = (radius: number, height: number): RoofLine =>
  lineThrough(
    [
      [0, 1],
      [0.05, 0.86],
      [0.2, 0.7],
      [0.58, 0.53],
      [0.94, 0.36],
      [1, 0.22],
      [0.84, 0.07],
      [0.66, 0],
    ].map(([r, y]) => [r * radius, y * height]),
  );

/**
 * Takes the direction from two points 0.01 to either side. At t = 0 the upper one is clamped, so
 * the direction there comes from one side alone.
 */
function slopeAt(line: RoofLine, t: number) {
  const [a, b] = [line(Math.max(0, t - 0.01)), line(Math.min(1.06, t + 0.01))];
  const [out, up] = [b[0] - a[0], b[1] - a[1]];
  // Two equal points would divide by zero; with 1 the direction and normal become zero instead.
  const length = Math.hypot(out, up) || 1;
  const at = line(t);
  return {
    at,
    down: [out / length, up / length],
    // Moves `by` off the surface along the normal and `back` up the slope toward the ridge.
    lifted: (by: number, back = 0): [number, number] => [
      at[0] - (up / length) * by - (out / length) * back,
      at[1] + (out / length) * by - (up / length) * back,
    ],
    normal: [-up / length, out / length],
  };
}

/**
 * `roundScales` ignores `point`, as its scales have a fixed shape.
 */
export interface ScaleLook {
  seed?: number;
  thick?: number;
  /** Share of moss or of another colour, by row and column. */
  other?: (row: number, column: number) => Colour | undefined;
  /** 0 for scales laid with a ruler. */
  uneven?: number;
  /** How far the middle of a scale hangs below its corners; 0 for straight boards. */
  point?: number;
}

/** Scales on one slope that faces +x; it runs along z and is `length` long. */
export function shingles(
  line: RoofLine,
  length: number,
  fullRows: number,
  fullColumns: number,
  colour: Colour,
  look: ScaleLook = {},
): Geometry {
  const { thick = 0.045, uneven = 1, point = 0.45 } = look;
  const mesh = new Geometry();
  const random = seeded(look.seed ?? 1);
  const rows = count(fullRows, 0.75, 2);
  const columns = count(fullColumns, 0.72, 2);
  const width = length / columns;
  const gap = width * 0.035;
  for (let row = 0; row < rows; row++) {
    // Odd rows move by half a scale and get one more column, whose ends are clipped at the edges:
    // 4 columns of 0.5 become 0.25, three of 0.5, and 0.25.
    const shift = row % 2 ? 0.5 : 0;
    for (let column = 0; column < columns + shift * 2; column++) {
      const from = Math.max(-length / 2, -length / 2 + (column - shift) * width);
      const to = Math.min(length / 2, -length / 2 + (column - shift + 1) * width);
      if (to - from < width * 0.2) continue;
      const top = slopeAt(line, row / rows);
      // A scale is 1.04 to 1.2 rows long at full unevenness, so it covers the start of the next
      // row. The cap keeps the last row from hanging far past the eave.
      const end = Math.min(1.05, (row + 1.12 + (random() - 0.5) * 0.16 * uneven) / rows);
      const rim = slopeAt(line, end);
      // The random numbers are drawn even if `uneven` is 0, so a change of unevenness leaves the
      // tints as they were.
      const lift = thick * (1.25 + random() * 0.35 * uneven);
      const number = colourNumber(look.other?.(row, column) ?? colour);
      const tint = random();
      const normal: V3 = [rim.normal[0], rim.normal[1], 0];
      // Clipped scales at the edges get no tip, because it would sit in the middle of a half.
      const whole = to - from > width * 0.8 && point > 0;
      // A scale 0.4 long with a point of 0.45 has its corners drawn back by 0.081, while the tip
      // stays at the full length.
      const hang = Math.hypot(rim.at[0] - top.at[0], rim.at[1] - top.at[1]) * point * 0.45;
      const vertex = ([x, y]: number[], z: number, shade: number) =>
        mesh.vertex([x, y, z], normal, number, tint, shade);
      const [a, b] = [from + gap, to - gap];
      const upper = [a, b].map(z => vertex(top.lifted(thick * 0.25), z, 0.5));
      const lower = [a, b].map(z => vertex(rim.lifted(lift, point ? hang : 0), z, 0.74));
      mesh.quad(upper[0], lower[0], lower[1], upper[1]);
      // The lower edge from left to right; the tip has to go between the corners, since each
      // neighbouring pair below gets its own piece of rim.
      const edge = [...lower];
      if (whole) {
        const tip = vertex(rim.lifted(lift), (from + to) / 2, 0.8);
        mesh.triangle(lower[0], tip, lower[1]);
        edge.splice(1, 0, tip);
      }
      const facing = unit([rim.down[0] + normal[0] * 0.4, rim.down[1] + normal[1] * 0.4, 0]);
      edge.slice(1).forEach((right, i) => {
        const corners = [edge[i], right].map(corner => mesh.pointAt(corner));
        const below = corners.map(
          ([x, y, z]): V3 => [x - normal[0] * thick * 1.15, y - normal[1] * thick * 1.15, z],
        );
        // The rim gets vertices of its own, so that its normal differs from the scale's face and
        // the edge stays crisp. Its lower side is darker, like a shadow under the scale.
        const [p, q] = corners.map(corner => mesh.vertex(corner, facing, number, tint, 0.72));
        const [r, s] = below.map(corner => mesh.vertex(corner, facing, number, tint, 0.32));
        mesh.quad(p, r, s, q);
      });
    }
  }
  // Dark ground under the scales, and boards that close the slope from below.
  const sheet = (lift: number, steps: number, inset: number, under: Colour, shade: number) => {
    // A sheet above the line faces outward, one below it faces inward.
    const side = Math.sign(lift);
    let before: number[] | undefined;
    for (let i = 0; i <= steps; i++) {
      const { lifted, normal } = slopeAt(line, i / steps);
      const [x, y] = lifted(lift);
      const now = [-1, 1].map(end =>
        mesh.vertex(
          [x, y, (end * (length - inset)) / 2],
          [normal[0] * side, normal[1] * side, 0],
          colourNumber(under),
          0.3,
          shade,
        ),
      );
      if (before) mesh.quad(before[0], now[0], now[1], before[1]);
      before = now;
    }
  };
  // At the default thickness the scales start about 0.011 above the line, so this sheet at 0.004
  // stays beneath them and shows in the gaps.
  sheet(0.004, 4, 0.02, colour, 0.25);
  sheet(-0.012, 6, 0, 'woodDark', 0.45);
  return mesh.faceOutward();
}

/** Scales on a round roof: domes, cones, bells. */
export function roundScales(
  line: RoofLine,
  fullRows: number,
  fullColumns: number,
  colour: Colour,
  look: ScaleLook = {},
): Geometry {
  const { thick = 0.04, uneven = 1 } = look;
  const mesh = new Geometry();
  const random = seeded(look.seed ?? 1);
  const rows = count(fullRows, 0.72, 3);
  const columns = count(fullColumns, 0.66, 7);
  const width = (Math.PI * 2) / columns;
  const turnedTo = (angle: number, [out, y]: number[]): V3 => [
    Math.sin(angle) * out,
    y,
    Math.cos(angle) * out,
  ];
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      // Here `width` is an angle. The ring closes on itself, so shifted rows need no extra column
      // and no clipping.
      const from = (column + (row % 2) * 0.5) * width;
      const end = Math.min(1.04, (row + 1.2 + (random() - 0.5) * 0.1 * uneven) / rows);
      const lift = thick * (1 + random() * 0.3 * uneven);
      const number = colourNumber(look.other?.(row, column) ?? colour);
      const tint = random();
      const vertex = (t: number, share: number, by: number, shade: number) => {
        const slope = slopeAt(line, t);
        const angle = from + width * share;
        const [out, y] = slope.lifted(by);
        // Near the tip a lifted point could cross the axis and come out on the far side, hence the
        // floor of 0.
        return mesh.vertex(
          turnedTo(angle, [Math.max(0, out), y]),
          turnedTo(angle, slope.normal),
          number,
          tint,
          shade,
        );
      };
      // The sides end a third of a row above the tip, which gives each scale its pointed end.
      const shoulder = end - 0.32 / rows;
      const [a, b] = [0.03, 0.97].map(share => vertex(row / rows, share, thick * 0.2, 0.5));
      const [p, q] = [0.03, 0.97].map(share => vertex(shoulder, share, lift, 0.72));
      const tip = vertex(end, 0.5, lift * 1.1, 0.8);
      // If the line starts at the axis, the upper corners of the first row fall almost together,
      // so a triangle takes the place of a quad with no width at one end.
      if (row === 0 && line(0)[0] < 0.02) mesh.triangle(a, p, q);
      else mesh.quad(a, p, q, b);
      mesh.triangle(p, tip, q);
      const normal = mesh.normalAt(tip);
      const facing = unit([normal[0] * 0.5, -0.8, normal[2] * 0.5]);
      for (const edge of [
        [p, tip],
        [tip, q],
      ]) {
        const corners = edge.map(corner => mesh.pointAt(corner));
        const below = corners.map(
          corner => corner.map((x, axis) => x - normal[axis] * thick * 1.25) as V3,
        );
        const [c, d] = corners.map(corner => mesh.vertex(corner, facing, number, tint, 0.68));
        const [e, f] = below.map(corner => mesh.vertex(corner, facing, number, tint, 0.32));
        mesh.quad(c, e, f, d);
      }
    }
  }
  // A dark body just inside the line, listed from eave to tip, fills what the gaps between the
  // scales would show.
  const core = Array.from({ length: 7 }, (_, i) => {
    const [out, y] = line(1 - i / 6);
    return [Math.max(0, out - 0.006), y];
  });
  return mesh
    .add(lathe(core, Math.min(columns, 12), colour, { tint: 0, shade: 0.3 }))
    .faceOutward();
}

/** The four slopes of a hipped roof over a rectangle. `run` is how far each slope reaches in. */
export function hippedRoof(width: number, depth: number, eave: number, top: number, run: number) {
  const roof = new Geometry();
  for (const side of [0, 1, 2, 3]) {
    const long = side % 2 ? depth : width;
    const out = (side % 2 ? width : depth) / 2;
    // Each slope begins `run` inside the wall and ends a tenth of `run` outside it: with a depth
    // of 4 and a run of 2 it goes from 0 to 2.2.
    const line: RoofLine = t => [
      out - run + run * 1.1 * t,
      lerp(top, eave, Math.max(t, 0) ** 0.85),
    ];
    // The extra 0.16 is 0.08 at each end, the same 0.08 that the warp below divides by; change
    // them together.
    const slope = shingles(line, long + 0.16, 2, Math.round(long / 0.29), 'shingle', {
      seed: side + 2,
      point: 0.4,
    });
    // Toward the ridge the slope grows narrower, so that neighbours meet in the corner.
    slope.warp(([x, y, z]) => {
      // With `long` 6 and `run` 2, an end at z = 3.08 stays there at the eave and moves to 1 at
      // the ridge.
      const t = clamp((x - (out - run)) / (run * 1.1));
      return [x, y, (z * (long / 2 - run * (1 - t) + 0.08 * t)) / (long / 2 + 0.08)];
    });
    // Side 1 keeps facing +x; the others are turned from it in quarter turns.
    roof.add(slope.move([0, 0, 0], [0, ((side - 1) * Math.PI) / 2, 0]));
  }
  return roof;
}
