/*
 * Supplies the carved details of timber houses: windows, doors, log walls, roof edge boards,
 * finials, posts and stone rows. Each builder returns a mesh in its own coordinates, which the
 * caller then moves into place. Most start from a flat outline that `plate` thickens towards +z,
 * and add smaller pieces to it; `add` changes the mesh itself, so its result can be ignored. Where
 * chance is used it comes from a seeded source, so equal arguments give equal shapes, and the
 * order of the draws is part of the look.
 */
import type { Colour } from '../palette';
import { isFine } from '../shapes/detail';
import { Geometry } from '../shapes/geometry';
import {
  arc,
  archway,
  ball,
  block,
  lathe,
  log,
  plate,
  rectangle,
  starOutline,
} from '../shapes/joinery';
import { lerp, rad } from '../shapes/math';
import { seeded } from '../shapes/random';
import type { RoofLine } from '../shapes/roofs';

/** Where a part stands on a house: to the front, back, left or right of its middle. */
export const facing = { front: 0, right: Math.PI / 2, back: Math.PI, left: -Math.PI / 2 };

/**
 * Shades and tints the glass by height, from 0.55 and 0.2 at the sill to 0.85 and 0.8 at the top.
 * The outline must therefore start at y = 0, and `height` must not be zero.
 */
const pane = (outline: number[][], height: number, glass: Colour) =>
  plate(outline, 0.012, glass, { edge: 0.001 })
    .reshade(p => 0.55 + 0.3 * (p[1] / height))
    .retint(p => 0.2 + 0.6 * (p[1] / height));

interface WindowLook {
  accent?: Colour;
  shutters?: Colour;
  /** A box of flowers under the sill. */
  flowers?: boolean;
}

/** A window in a carved surround with a little sun above; the sill's middle is the origin. */
export function carvedWindow(width: number, height: number, look: WindowLook = {}): Geometry {
  const accent = look.accent ?? 'paintBlue';
  const rim = 0.075;
  // Half the outer breadth, rim included: a 0.6 window gives 0.375. Sill, gable, apron and
  // shutters are all laid out from it.
  const half = width / 2 + rim;
  const top = height + rim;
  // Goes anticlockwise from the lower left. The arc runs from 8° to 172° and not the full half
  // circle, ending near the shoulders that stick out by 0.07 on each side.
  const surround = [
    [-half, -rim * 0.6],
    [half, -rim * 0.6],
    [half, top],
    [half + 0.07, top + 0.03],
    ...arc([0, top + 0.04], half + 0.01, 8, 172, 10, 0.26),
    [-half - 0.07, top + 0.03],
    [-half, top],
  ];
  const opening = rectangle(-width / 2, 0, width, height);
  const mesh = plate(surround, 0.07, 'white', { edge: 0.014, holes: [opening] }).add(
    pane(opening, height, 'glass'),
    plate(arc([0, top + 0.055], half * 0.62, 0, 180, 8, 0.17), 0.02, accent, { edge: 0.01 }).move([
      0, 0, 0.065,
    ]),
    block([0.035, height, 0.03], 'white', { edge: 0.008 }).move([0, height / 2, 0.03]),
    block([width, 0.035, 0.03], 'white', { edge: 0.008 }).move([0, height * 0.58, 0.03]),
    block([half * 2 + 0.12, 0.07, 0.14], 'white', { edge: 0.018 }).move([0, -rim * 0.6, 0.05]),
  );
  // Without fine detail the condition fails at once and no rays are made. The angles 18, 54, 90,
  // 126 and 162 degrees are even about the vertical.
  for (let ray = 0; isFine() && ray < 5; ray++) {
    const beam = plate(
      [
        [0, 0],
        [0.066, -0.014],
        [0.096, 0],
        [0.066, 0.014],
      ],
      0.012,
      'paintYellow',
      { edge: 0.004 },
    );
    mesh.add(beam.move([0, top + 0.065, 0.08], [0, 0, rad(18 + ray * 36)]));
  }
  // Four arcs, each a quarter of the breadth, hang from left to right. Each one ends where the
  // next begins, so later arcs drop their first point to keep the outline free of doubled points.
  const scallops = Array.from({ length: 4 }, (_, i) =>
    arc([-half + (half / 2) * (i + 0.5), -0.02], half / 4, 180, 360, 4, 0.075).slice(i ? 1 : 0),
  );
  const apron = plate([[half, 0], [-half, 0], ...scallops.flat()], 0.03, accent, { edge: 0.008 });
  mesh.add(apron.move([0, -rim * 0.6 - 0.03, 0.02]));
  // Without a shutter colour the list is empty, which is why the `!` below holds.
  for (const side of look.shutters ? [-1, 1] : []) {
    const wide = width * 0.5;
    const diamond = [
      [0.5, 0.2],
      [0.82, 0.5],
      [0.5, 0.8],
      [0.18, 0.5],
    ].map(([x, y]) => [x * wide, y * height]);
    const shutter = plate(rectangle(0, 0, wide, height), 0.03, look.shutters!, { edge: 0.01 }).add(
      plate(diamond, 0.012, 'white', { edge: 0.006 }).move([0, 0, 0.028]),
    );
    // A shutter's origin is its left edge, so the left one must also go back by its own breadth.
    // With a width of 0.6 they cover 0.387 to 0.687 and the mirror of that.
    mesh.add(shutter.move([side > 0 ? half + 0.012 : -half - 0.012 - wide, 0, 0.015]));
  }
  if (look.flowers) {
    mesh.add(block([half * 2, 0.11, 0.15], 'woodDark', { edge: 0.015 }).move([0, -0.2, 0.1]));
    // Seeded by width, so windows of equal width carry the same flowers.
    const random = seeded(width * 1000);
    const colours: Colour[] = ['leaf', 'paintRed', 'paintYellow'];
    // Dividing by 6 puts the first and the seventh ball 0.06 inside the ends of the box; both are
    // leaves, as 0 % 3 and 6 % 3 are 0.
    for (let i = 0; i < 7; i++) {
      mesh.add(
        ball(0.05 + random() * 0.02, colours[i % 3]).move([
          lerp(-half + 0.06, half - 0.06, i / 6),
          -0.12 + random() * 0.03,
          0.1 + random() * 0.05,
        ]),
      );
    }
  }
  return mesh;
}

/** A window with a round head in white moulding. */
export function archWindow(width: number, height: number): Geometry {
  const rim = 0.06;
  const opening = archway(width, height);
  // Two rims larger each way, then lowered by one, which leaves an even border. A window of 0.6 by
  // 1 gets a frame of 0.72 by 1.12, from -0.06 to 1.06.
  const surround = archway(width + rim * 2, height + rim * 2).map(([x, y]) => [x, y - rim]);
  return plate(surround, 0.06, 'white', { edge: 0.014, holes: [opening] }).add(
    pane(opening, height, 'glass'),
    block([0.028, height, 0.03], 'white', { edge: 0.006 }).move([0, height / 2, 0.025]),
    block([width, 0.028, 0.03], 'white', { edge: 0.006 }).move([0, height - width / 2, 0.025]),
    ball(0.035, 'gold').move([0, height + rim * 0.9, 0.05]),
  );
}

/** A plank door with a round head and a golden knob. */
export function door(width: number, height: number, colour: Colour): Geometry {
  // The height of the rounded head. The grooves stop where it begins, so the door must be higher
  // than 0.4 of its width or their length would fall to zero or below.
  const head = width * 0.4;
  const mesh = plate(archway(width, height, head), 0.06, colour, { edge: 0.015 });
  for (const x of [-0.17, 0.17]) {
    const groove = block([0.015, height - head, 0.012], 'woodDark', { edge: 0.004 });
    mesh.add(groove.move([x * width, (height - head) / 2, 0.062]));
  }
  return mesh.add(ball(0.035, 'gold').move([width * 0.32, height * 0.42, 0.09]));
}

/** Four walls of overlapping logs; `from` is the height of the lowest log's middle. */
export function logWalls(
  width: number,
  depth: number,
  rows: number,
  radius: number,
  from: number,
): Geometry {
  const walls = new Geometry();
  const random = seeded(9);
  // Less than a full diameter, so each log beds into the one below: a radius of 0.15 gives steps
  // of 0.267.
  const step = radius * 1.78;
  for (let row = 0; row < rows; row++) {
    const y = from + row * step;
    for (const side of [-1, 1]) {
      // Each log reaches about 1.35 radii past its wall at both ends, which forms the crossed
      // corners. Every call draws two random numbers, so the order of the calls decides which log
      // gets which size.
      const beam = (length: number, seed: number) =>
        log(
          length + radius * 2.7 + (random() - 0.5) * 0.05,
          radius * (0.97 + random() * 0.06),
          seed,
        );
      // The side walls sit half a step higher, so that their logs interlock with the front and
      // back at the corners. The offset 51 keeps their seeds apart from the others for up to 12
      // rows.
      walls.add(
        beam(width, row * 4 + side + 1).move([0, y, (side * depth) / 2]),
        beam(depth, row * 4 + side + 51).move(
          [(side * width) / 2, y + step / 2, 0],
          [0, Math.PI / 2, 0],
        ),
      );
    }
  }
  return walls;
}

/** The board along a roof edge, its lower rim carved into `teeth`. */
export function bargeboard(
  line: RoofLine,
  width: number,
  colour: Colour,
  teeth: number,
  depth = 0.05,
) {
  const steps = isFine() ? 6 : 4;
  const upper = Array.from({ length: steps + 1 }, (_, i) => {
    const [x, y] = line(i / steps);
    return [x, y + 0.03];
  });
  // At least 6 cuts, so that the lower edge still follows the roof's curve when `teeth` is 0.
  const cuts = Math.max(6, teeth * (isFine() ? 4 : 2));
  const lower = Array.from({ length: cuts + 1 }, (_, i) => {
    const [x, y] = line(i / cuts);
    // The board hangs 0.62 of `width` between teeth and the full `width` in the middle of one:
    // 0.186 and 0.3 for a width of 0.3. With no teeth the sine stays 0 and the edge is plain.
    return [x, y - width * (0.62 + 0.38 * Math.abs(Math.sin((i / cuts) * teeth * Math.PI)))];
  });
  // The upper edge is reversed so that the outline runs up to the line's start and back down along
  // the teeth without crossing itself.
  return plate([...upper.reverse(), ...lower], depth, colour, { edge: 0.012 });
}

/** A golden point with a sun, or with a flag. */
export function finial(size = 1, flag?: Colour): Geometry {
  const mast = lathe(
    [
      [0.05, 0],
      [0.075, 0.04],
      [0.03, 0.09],
      [0.022, 0.2],
      [0.06, 0.25],
      [0.062, 0.3],
      [0.02, 0.35],
      [0.014, 0.62],
      [0, 0.66],
    ],
    12,
    'gold',
    { tint: 0.5 },
  );
  if (flag) {
    const cloth = [
      [0, 0.42],
      [0.16, 0.4],
      [0.32, 0.44],
      [0.25, 0.5],
      [0.33, 0.57],
      [0.16, 0.56],
      [0, 0.6],
    ];
    mast.add(plate(cloth, 0.012, flag, { edge: 0.003, back: true }));
  } else {
    const sun = plate(starOutline(8, 0.105, 0.055), 0.03, 'gold', {
      edge: 0.008,
      back: true,
      tint: 0.7,
    });
    // Set back by half its thickness of 0.03, which centres the sun on the mast.
    mast.add(sun.move([0, 0.68, -0.015]));
  }
  return mast.move([0, 0, 0], [0, 0, 0], size);
}

/** A turned post, as on porches and galleries. */
export const post = (from: number, to: number, radius: number, colour: Colour): Geometry =>
  lathe(
    [
      [1.25, 0],
      [1.25, 0.08],
      [0.8, 0.13],
      [1.2, 0.3],
      [0.95, 0.5],
      [0.6, 0.72],
      [1, 0.82],
      [0.7, 0.87],
      [1.35, 0.94],
      [1.35, 1],
    ].map(([r, t]) => [r * radius, lerp(from, to, t)]),
    10,
    colour,
  );

/** Rough stones laid along a straight line that starts at the origin and runs along x. */
export function stoneRow(length: number, height: number, depth: number, seed: number): Geometry {
  const row = new Geometry();
  const random = seeded(seed);
  // At least one stone, so a short row is not empty and the next line never divides by zero. A
  // length of 2 gives 4 stones of 0.5.
  const stones = Math.max(1, Math.round(length / 0.55));
  const wide = length / stones;
  for (let i = 0; i < stones; i++) {
    // Each stone fills 0.94 to 0.99 of its share, which leaves a narrow joint, and its height
    // strays up to 6% either way.
    const stone = block(
      [wide * (0.94 + random() * 0.05), height * (0.94 + random() * 0.12), depth],
      i % 2 ? 'stone' : 'stoneDark',
      { edge: 0.05, tint: random(), open: true },
    );
    row.add(stone.move([(i + 0.5) * wide, height / 2, 0], [0, (random() - 0.5) * 0.06, 0]));
  }
  return row;
}
