/*
 * Models an eight-sided windmill in four portions, stone base, boarded shaft, scaled cap and
 * sails, which are handed over together as one house. The portions meet only through shared
 * numbers: the heights where boards begin and end, and the turn that puts a flat face to the
 * front. Pieces that repeat round the tower are first set in place at the front and then swung
 * about the axis by a second move, so the order of those two moves matters.
 */
import type { Geometry } from '../shapes/geometry';
import { archFrame, block, faceted, lathe, plate, rectangle } from '../shapes/joinery';
import { clamp, lerp } from '../shapes/math';
import { seeded } from '../shapes/random';
import { lineThrough, roundScales } from '../shapes/roofs';
import { carvedWindow, door, facing, finial, post } from './parts';
import { type House, whole } from './stages';

/**
 * Not free to change alone: the quarter-pi steps in the base and the fence length of 1.06 suit
 * eight sides only.
 */
const SIDES = 8;
/** Shows a face to the front, not an edge. */
const TURN = Math.PI / SIDES;
/**
 * The stone ends and the boards begin at this height; the shaft narrows from radius 1 here to 0.66
 * at the upper limit.
 */
const FOOT = 0.74;
const TOP = 3.1;

/**
 * The first corner lies at 22.5 degrees and the next at 67.5, so angle 0, the front, falls in the
 * middle of a face.
 */
const corners = Array.from({ length: SIDES }, (_, i) => (i * 2 * Math.PI) / SIDES + TURN);

/** How far the middle of a face lies from the axis at a height. */
const faceAt = (y: number) => lerp(1, 0.66, (y - FOOT) / (TOP - FOOT)) * Math.cos(TURN);

function base(): Geometry {
  // A fixed seed gives the same stones on each build. The draws are taken in sequence, so one more
  // or one fewer call changes the stones that follow.
  const random = seeded(4);
  const skirt = faceted(
    lathe(
      [
        [1.28, 0],
        [1.24, 0.25],
        [1.16, 0.7],
        [1.08, FOOT],
        [0.9, FOOT],
      ],
      SIDES,
      'stone',
      { turnRad: TURN },
    ),
  );
  for (let i = 0; i < 22; i++) {
    const angle = random() * Math.PI * 2;
    const y = 0.1 + random() * 0.5;
    // Snaps the random angle to the nearest face, then slides the stone sideways along it. An
    // angle of 1.0 picks the face at 0.785; at height 0.3 the face is about 1.12 out, so the stone
    // sits 0.24 off its middle. The limit of 0.3 keeps stone centres away from the corners, which
    // lie at 0.39.
    const face = Math.round(angle / (Math.PI / 4)) * (Math.PI / 4);
    const out = (1.25 - y * 0.13) * Math.cos(TURN);
    const along = Math.tan(clamp(angle - face, -0.3, 0.3)) * out;
    const stone = block(
      [0.2 + random() * 0.14, 0.13 + random() * 0.07, 0.07],
      random() < 0.5 ? 'stoneDark' : 'stone',
      { tint: random() },
    );
    skirt.add(stone.move([along, y, out]).move([0, 0, 0], [0, face, 0]));
  }
  return skirt;
}

/** Lapped boards on an eight-sided tower, with a gallery round it. */
function shaft(): Geometry {
  const rows = 9;
  // Each row starts 0.035 outside the taper and ends 0.005 inside it. Where two rows meet, at the
  // same height, the radius therefore jumps by 0.04, and this step is the lap: the first row ends
  // at 0.957 and the second starts at 0.997.
  const laps = Array.from({ length: rows }, (_, i) => {
    const [from, to] = [i / rows, (i + 1) / rows];
    return [
      [lerp(1, 0.66, from) + 0.035, lerp(FOOT, TOP, from)],
      [lerp(1, 0.66, to) - 0.005, lerp(FOOT, TOP, to)],
    ];
  }).flat();
  const boards = faceted(lathe(laps, SIDES, 'wood', { turnRad: TURN }));
  // The added 0.01 keeps a height right on a boundary from falling into the row below through
  // rounding.
  const rowAt = (y: number) => Math.floor(((y - FOOT) / (TOP - FOOT)) * rows + 0.01);
  // Darkens the near-level undersides of the laps and gives the rows differing tints: 0.25, 0.435,
  // 0.62, then 0.305. This has to come before the gallery is added, or its level floor would be
  // darkened as well.
  boards
    .reshade((_p, shade, normal) => (Math.abs(normal[1]) > 0.5 ? 0.3 : shade))
    .retint(([, y]) => 0.25 + 0.5 * ((rowAt(y) * 0.37) % 1));
  const gallery = [
    [1.02, 1.28],
    [1.42, 1.3],
    [1.42, 1.38],
    [0.95, 1.38],
  ];
  boards.add(faceted(lathe(gallery, SIDES, 'woodDark', { turnRad: TURN, tint: 0.5 })));
  for (const angle of corners) {
    // Corner posts stand 1.34 from the axis, but the middle of a face is nearer, about 1.24; the
    // rails need that shorter distance to meet the posts.
    const rail = 1.34 * Math.cos(TURN);
    // Leans with the taper, 0.34 inward over 2.36 of height. The gallery post and its bracket join
    // after the lean, so the post stays upright.
    const corner = block([0.1, 2.42, 0.1], 'woodPale', { edge: 0.025, tint: 0.5 })
      .move([0, 0, 0], [-0.141, 0, 0])
      .move([0, (FOOT + TOP) / 2, 0.855])
      .add(
        post(1.38, 1.78, 0.04, 'white').move([0, 0, 1.34]),
        block([0.07, 0.42, 0.07], 'woodDark', { edge: 0.015 }).move([0, 1.14, 1.2], [0.55, 0, 0]),
      );
    const fence = block([1.06, 0.06, 0.07], 'white', { edge: 0.015 })
      .move([0, 1.76, rail])
      .add(block([0.98, 0.035, 0.04], 'white', { edge: 0.01 }).move([0, 1.56, rail]));
    // The rail is turned half a side further than the post, to the middle of the face that follows
    // the corner.
    boards.add(corner.move([0, 0, 0], [0, angle, 0]), fence.move([0, 0, 0], [0, angle + TURN, 0]));
  }
  for (const turn of Object.values(facing)) {
    // Sits 0.03 proud of the boards, about 0.79 from the axis at this height, and tilts back
    // roughly as they do.
    const window = carvedWindow(0.24, 0.34).move([0, 1.95, faceAt(1.95) + 0.03], [-0.14, 0, 0]);
    boards.add(window.move([0, 0, 0], [0, turn, 0]));
  }
  const frame = plate(archFrame(0.52, 0.86, 0.1, 0.24), 0.09, 'white');
  return boards.add(
    door(0.52, 0.86, 'paintBlue').move([0, 0.02, 1.2], [-0.1, 0, 0]),
    frame.move([0, 0, 1.19], [-0.1, 0, 0]),
    block([0.5, 0.14, 0.3], 'stoneDark', { open: true }).move([0, 0.05, 1.38]),
  );
}

/** One sail of cloth on a frame, striped red and white. */
function sail(length: number): Geometry {
  const wide = 0.42;
  const from = 0.55;
  const mesh = block([0.07, length, 0.07], 'woodDark', { edge: 0.015, tint: 0.6 }).move([
    0,
    length / 2,
    0,
  ]);
  for (let i = 0; i <= 6; i++) {
    const spar = block([wide, 0.03, 0.03], 'wood', { edge: 0.006 });
    mesh.add(spar.move([wide / 2, lerp(from, length - 0.05, i / 6), 0]));
  }
  mesh.add(
    block([0.03, length - from, 0.03], 'wood', { edge: 0.006 }).move([
      wide,
      (length + from) / 2,
      0,
    ]),
  );
  // Cloth is measured in fractions of this span. For a sail of 1.95 it runs from 0.58 to 1.87, so
  // the first red stripe covers 0.58 to 0.79, and the last, 0.84 plus 0.16, ends exactly at the
  // edge. Red lies at 0.031 against 0.02 for white, which keeps the two from sharing a surface.
  const [low, high] = [from + 0.03, length - 0.08];
  const cloth = (start: number, end: number, colour: 'white' | 'paintRed', z: number) =>
    plate(
      rectangle(0.05, lerp(low, high, start), wide - 0.07, (high - low) * (end - start)),
      0.012,
      colour,
      { edge: 0.003, back: true },
    ).move([0, 0, z]);
  return mesh.add(
    cloth(0, 1, 'white', 0.02),
    ...[0, 0.42, 0.84].map(start => cloth(start, start + 0.16, 'paintRed', 0.031)),
  );
}

function sails(): Geometry {
  // Turned upright about y, then laid forward by a quarter turn, so that the heights in the
  // profile become distances toward the viewer.
  const hub = lathe(
    [
      [0.11, -0.3],
      [0.11, 0.3],
      [0.14, 0.42],
      [0.1, 0.5],
      [0, 0.55],
    ],
    SIDES,
    'woodDark',
    { tint: 0.6 },
  ).move([0, 0, 0], [Math.PI / 2, 0, 0]);
  // Quarter turns with an offset of 0.42, so no sail stands straight up.
  for (let i = 0; i < 4; i++)
    hub.add(sail(1.95).move([0, 0, 0.32], [0, 0, (i * Math.PI) / 2 + 0.42]));
  // The tilt comes last and lifts the front of hub and sails together.
  return hub.move([0, 3.3, 0.72], [-0.08, 0, 0]);
}

function windmillHouse(): House {
  // Runs from the tip down to 3.04, a little below the top of the boards, so that no gap shows
  // under the cap.
  const cap = lineThrough([
    [0, 4.42],
    [0.12, 4.2],
    [0.34, 3.92],
    [0.6, 3.62],
    [0.78, 3.3],
    [0.98, 3.04],
  ]);
  const eaves = [
    [0.8, 3],
    [0.97, 3.03],
  ];
  return {
    footing: base(),
    walls: shaft(),
    roof: roundScales(cap, 7, 14, 'shingleTeal', { thick: 0.045, seed: 3 }).add(
      lathe(eaves, 16, 'woodDark', { shade: 0.4 }),
    ),
    crowning: sails().add(finial(0.8, 'red').move([0, 4.36, 0])),
    size: { width: 2.4, depth: 2.4, wallTop: TOP, roofTop: 4 },
  };
}

export const windmill = () => whole(windmillHouse());
