/*
 * Models the town hall as the four parts of a `House`, so that the same geometry serves the
 * complete building and its stages. The heights build on one another from `FLOOR` to `DRUM`, and
 * the makers share them, as they share `towerAt`, which keeps shaft, tent roof and golden tip of a
 * tower on one axis although they belong to walls, roof and crowning. Round pieces are turned
 * about the y axis from profiles of radius and height.
 */
import { isFine } from '../shapes/detail';
import { Geometry } from '../shapes/geometry';
import { block, lathe, plate } from '../shapes/joinery';
import { seeded } from '../shapes/random';
import { hippedRoof, lineThrough, onionLine, roundScales } from '../shapes/roofs';
import { archWindow, carvedWindow, door, facing, finial, logWalls, post } from './parts';
import { atStage, type House, type Stage, whole } from './stages';

const WIDTH = 3.3;
const DEPTH = 2.5;
const FLOOR = 0.42;
const STOREY = 1.25;
const UPPER = FLOOR + STOREY + 0.05;
const UPPER_SIZE = { width: 2.2, depth: 1.6 };
/**
 * Six rows of logs at a pitch of 0.178, which is 1.78 times the log size of 0.1, set 0.28 above
 * `UPPER`: about 3.07 in all. The 6 and the 0.28 recur in the `logWalls` call and have to change
 * with it.
 */
const UPPER_TOP = UPPER + 0.28 + 6 * 0.178;
/**
 * Lies 0.2 below the top of the upper roof, so the drum's foot is sunk into it.
 */
const DRUM = UPPER_TOP + 0.3;
const PORCH = DEPTH / 2 + 0.62;
const SIDES = [-1, 1];

/** Always five to one: nearly lunch. */
export function clock(): Geometry {
  // Tips a turned shape over so that its axis points to the front; the heights in the profiles
  // become distances from the wall.
  const flat = (mesh: Geometry) => mesh.move([0, 0, 0], [Math.PI / 2, 0, 0]);
  const face = flat(
    lathe(
      [
        [0.29, 0],
        [0.27, 0.07],
        [0.23, 0.07],
        [0.2, 0.045],
        [0, 0.045],
      ],
      24,
      'gold',
    ),
  ).add(
    flat(
      lathe(
        [
          [0.21, 0.05],
          [0, 0.055],
        ],
        24,
        'white',
        { shade: 0.8 },
      ),
    ),
  );
  // The mark is pushed out toward twelve first and turned about the dial's centre second. In a
  // single move it would turn on the spot. The minus sign makes positive angles run clockwise.
  const mark = (long: number, wide: number, out: number, angle: number, lift: number) =>
    face.add(
      block([wide, long, 0.012], 'ink', { edge: 0.002 })
        .move([0, out, lift])
        .move([0, 0, 0], [0, 0, -angle]),
    );
  for (let hour = 0; hour < 12; hour++) {
    // One hour is PI / 6, and the marks at 12, 3, 6 and 9 are the longer ones. The lift of 0.058
    // clears the white dial, which rises to 0.055.
    mark(hour % 3 ? 0.025 : 0.045, 0.014, 0.17, (hour / 6) * Math.PI, 0.058);
  }
  // The hour hand stands at 0.5, about 29 degrees and just short of one; the minute hand at -0.52
  // points to eleven. Their lifts differ so that they don't share a plane.
  mark(0.12, 0.022, 0.05, 0.5, 0.066);
  mark(0.17, 0.018, 0.07, -0.52, 0.068);
  return face;
}

function makeFooting(): Geometry {
  // A fixed seed gives the same stones at each build. The draws come in sequence, so an extra call
  // to `random` would rearrange the stones after it.
  const random = seeded(31);
  const base = block([WIDTH + 0.35, FLOOR, DEPTH + 0.35], 'stone', {
    edge: 0.06,
    open: true,
    tint: 0.3,
  }).move([0, FLOOR / 2, 0]);
  for (let i = 0; i < 12; i++) {
    for (const side of SIDES) {
      if (random() < 0.45) continue;
      const stone = block([0.3, 0.14, 0.06], random() < 0.5 ? 'stoneDark' : 'stone', {
        edge: 0.025,
        tint: random(),
      });
      // The base's face lies at DEPTH / 2 + 0.175 too, so half of the 0.06 thickness stands out of
      // it.
      base.add(stone.move([-1.6 + i * 0.29, 0.1 + random() * 0.18, side * (DEPTH / 2 + 0.175)]));
    }
  }
  base.add(
    block([1.4, FLOOR, 0.72], 'stone', { edge: 0.04, open: true, tint: 0.7 }).move([
      0,
      FLOOR / 2,
      PORCH - 0.16,
    ]),
  );
  for (const step of [0, 1, 2]) {
    // The steps are 0.3, 0.2 and 0.1 high going outward, each standing on the ground. They are 0.2
    // deep but only 0.18 apart, so they overlap without gaps.
    const tall = 0.3 - step * 0.1;
    base.add(
      block([1.2 + step * 0.12, tall, 0.2], 'stone', { open: true, tint: 0.9 }).move([
        0,
        tall / 2,
        PORCH + 0.3 + step * 0.18,
      ]),
    );
  }
  return base;
}

/** The hall below, log rooms above, and the shafts of two towers. */
function makeWalls(): Geometry {
  const walls = block([WIDTH, STOREY, DEPTH], 'plaster', {
    edge: 0.04,
    open: true,
    tint: 0.5,
  }).move([0, FLOOR + STOREY / 2, 0]);
  const pilaster = (wide: number, deep: number, x: number, z: number) =>
    walls.add(
      block([wide, STOREY, deep], 'white', { edge: 0.02 }).move([x, FLOOR + STOREY / 2, z]),
    );
  // `side` serves two directions: left and right for the arched windows, end walls and towers,
  // back and front for the long rows of pilasters and the upper windows.
  for (const side of SIDES) {
    for (const x of [-1, -0.36, 0.36, 1]) {
      pilaster(0.15, 0.08, x * (WIDTH / 2 - 0.1), side * (DEPTH / 2 + 0.03));
    }
    for (const z of [-1, 0, 1]) {
      pilaster(0.08, 0.15, side * (WIDTH / 2 + 0.03), z * (DEPTH / 2 - 0.1));
    }
    const flank = side > 0 ? facing.right : facing.left;
    walls.add(archWindow(0.36, 0.72).move([side * 1.02, FLOOR + 0.28, DEPTH / 2]));
    for (const z of [-0.55, 0.55]) {
      walls.add(archWindow(0.36, 0.72).move([(side * WIDTH) / 2, FLOOR + 0.28, z], [0, flank, 0]));
    }
    const upperWindow = () => carvedWindow(0.26, 0.36, { accent: 'paintRed' });
    const turn = side > 0 ? facing.front : facing.back;
    for (const x of [-0.68, 0.68]) {
      walls.add(
        upperWindow().move([x, UPPER + 0.62, side * (UPPER_SIZE.depth / 2 + 0.08)], [0, turn, 0]),
      );
    }
    walls.add(
      upperWindow().move([side * (UPPER_SIZE.width / 2 + 0.08), UPPER + 0.62, 0], [0, flank, 0]),
      tower(side),
    );
  }
  return walls.add(
    block([WIDTH + 0.24, 0.12, DEPTH + 0.24], 'white').move([0, FLOOR + STOREY, 0]),
    block([WIDTH + 0.12, 0.07, DEPTH + 0.12], 'paintRed', { edge: 0.02 }).move([
      0,
      FLOOR + STOREY - 0.1,
      0,
    ]),
    logWalls(UPPER_SIZE.width, UPPER_SIZE.depth, 6, 0.1, UPPER + 0.28),
    door(0.68, 1.08, 'wood').move([0, FLOOR, DEPTH / 2 + 0.02]),
  );
}

/**
 * The front corners of the hall, 0.12 beyond its ends. The y of 0 lets the tower profiles use
 * heights from the ground.
 */
const towerAt = (side: number): [number, number, number] => [
  side * (WIDTH / 2 + 0.12),
  0,
  DEPTH / 2,
];

function tower(side: number): Geometry {
  const shaft = lathe(
    [
      [0.56, 0],
      [0.54, 0.36],
      [0.46, 0.42],
      [0.46, 2.2],
      [0.55, 2.3],
      [0.57, 2.42],
      [0.4, 2.44],
    ],
    20,
    'white',
  );
  for (const y of [0.6, 1.55]) {
    const band = [
      [0.475, y],
      [0.475, y + 0.09],
    ];
    shaft.add(lathe(band, 20, 'paintRed'));
  }
  // Windows look to the front and outward, away from the hall's middle.
  for (const turn of [facing.front, side > 0 ? facing.right : facing.left]) {
    const windows = archWindow(0.22, 0.5).move([0, 0.9, 0.45]);
    windows.add(archWindow(0.18, 0.36).move([0, 1.76, 0.45]));
    shaft.add(windows.move([0, 0, 0], [0, turn, 0]));
  }
  return shaft.move(towerAt(side));
}

function makeRoof(): Geometry {
  const roof = new Geometry().add(
    hippedRoof(WIDTH + 0.5, DEPTH + 0.5, UPPER - 0.02, UPPER + 0.4, 0.62),
    hippedRoof(
      UPPER_SIZE.width + 0.55,
      UPPER_SIZE.depth + 0.55,
      UPPER_TOP - 0.05,
      UPPER_TOP + 0.5,
      0.85,
    ),
    block([UPPER_SIZE.width + 0.3, 0.09, UPPER_SIZE.depth + 0.3], 'white').move([
      0,
      UPPER_TOP - 0.05,
      0,
    ]),
  );
  // Pairs of radius and height. The lower edge at 2.36 hangs over the shaft's top at 2.44, and the
  // narrow end at 3.5 is hidden in the white tip added with the crowning.
  const tent = lineThrough([
    [0.1, 3.5],
    [0.28, 3.1],
    [0.45, 2.7],
    [0.66, 2.36],
  ]);
  for (const side of SIDES) {
    const scales = roundScales(tent, 6, 12, 'paintRed', { thick: 0.035, seed: 6, uneven: 0.5 });
    roof.add(scales.move(towerAt(side)));
  }
  return roof;
}

/** The drum with the clock and the great onion dome. */
function makeDome(): Geometry {
  const dome = lathe(
    [
      [0.62, 0],
      [0.62, 0.08],
      [0.54, 0.12],
      [0.54, 0.72],
      [0.63, 0.78],
      [0.63, 0.86],
      [0.5, 0.88],
    ],
    24,
    'white',
  ).add(
    lathe(
      [
        [0.555, 0.6],
        [0.555, 0.68],
      ],
      24,
      'paintRed',
    ),
    clock().move([0, 0.38, 0.52]),
    roundScales(onionLine(0.82, 1.35), 9, 16, 'shingleTeal', {
      thick: 0.035,
      seed: 2,
      uneven: 0.4,
      // One scale in four is yellow, and the pattern shifts by a column every two rows: columns 0,
      // 4, 8 and 12 in row 0, but 3, 7, 11 and 15 in row 2. It closes round the dome because 16
      // divides by 4.
      other: (row, column) => ((column + Math.floor(row / 2)) % 4 ? undefined : 'paintYellow'),
    }).move([0, 0.86, 0]),
    finial(1.1).move([0, 2.14, 0]),
  );
  // The front is left out because the clock hangs there.
  for (const turn of [facing.right, facing.back, facing.left]) {
    dome.add(archWindow(0.2, 0.4).move([0, 0.16, 0.53]).move([0, 0, 0], [0, turn, 0]));
  }
  return dome.move([0, DRUM, 0]);
}

/** A keel arch on turned columns over the steps. */
function makePorch(): Geometry {
  const arch = (radius: number) =>
    Array.from({ length: 17 }, (_, i) => {
      const a = Math.PI * (1 - i / 16);
      // A narrow bump that is 1.34 at the crown and fades to 1 at the springing, which draws the
      // round arch up into a point. With 16 intervals, point 8 falls exactly on the crown; there
      // the outer arch reaches 1.3 + 0.66 * 1.34 * 0.82 = 2.03.
      const keel = 1 + 0.34 * Math.exp(-(((a - Math.PI / 2) / 0.34) ** 2));
      return [
        Math.cos(a) * radius * (1 + 0.1 * Math.sin(a)),
        1.3 + Math.sin(a) * radius * keel * 0.82,
      ];
    });
  const [outer, inner] = [arch(0.66), arch(0.46)];
  // Inner line from left to right, then outer line back again, makes one closed band. `reverse`
  // works in place, so the copy by `slice` leaves `outer` in order for the next use.
  const vault = plate([...inner, ...outer.slice().reverse()], 0.88, 'shingleTeal', {
    edge: 0.01,
    tint: 0.3,
  });
  const porch = plate([...inner, ...outer.reverse()], 0.1, 'white', { edge: 0.02 })
    .move([0, 0, PORCH + 0.06])
    .add(
      vault.move([0, 0.02, PORCH - 0.82]),
      plate(inner, 0.03, 'paintBlue').move([0, 0, DEPTH / 2 + 0.02]),
      block([0.5, 0.012, 1.3], 'red', { edge: 0.004, tint: 0.3 }).move([
        0,
        FLOOR + 0.005,
        PORCH - 0.1,
      ]),
    );
  for (const side of SIDES) {
    // Posts end at 1.3, where the arch springs, and at x = 0.5 they stand under its band between
    // 0.46 and 0.66.
    for (const z of [PORCH, DEPTH / 2 + 0.1]) {
      porch.add(post(FLOOR, 1.3, 0.085, 'white').move([side * 0.5, 0, z]));
    }
  }
  return porch;
}

function townHallHouse(): House {
  // Belonging to the crowning, the porch appears only with the finished house, while its platform
  // and steps are already in the footing.
  const crowning = makeDome().add(makePorch());
  const onion = onionLine(0.24, 0.42);
  // `all` is one less than the number of points, so the parameter runs from exactly 1 to exactly
  // 0, both ends of the onion included.
  const golden = Array.from({ length: isFine() ? 16 : 8 }, (_, i, all = isFine() ? 15 : 7) => {
    const [r, y] = onion(1 - i / all);
    return [r, y + 3.58];
  });
  for (const side of SIDES) {
    const tip = lathe(
      [
        [0.12, 3.42],
        [0.1, 3.6],
      ],
      12,
      'white',
    ).add(lathe(golden, 16, 'gold', { tint: 0.5 }), finial(0.6).move([0, 3.96, 0]));
    crowning.add(tip.move(towerAt(side)));
  }
  // The added width carries the scaffold past the towers: its poles stand at 4.3 / 2 + 0.22 =
  // 2.37, and a tower's foot reaches 1.77 + 0.56 = 2.33.
  return {
    footing: makeFooting(),
    walls: makeWalls(),
    roof: makeRoof(),
    crowning,
    size: { width: WIDTH + 1, depth: DEPTH + 0.5, wallTop: UPPER_TOP, roofTop: UPPER_TOP + 0.6 },
  };
}

export const townHall = () => whole(townHallHouse());
export const townHallAt = (stage: Stage) => atStage(townHallHouse(), stage);
