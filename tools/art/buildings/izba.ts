/*
 * Builds a log house with a carved gable, a porch and a sagging shingle roof. Measures at the top
 * fix the wall, ridge and roof curve once, and gable boards, shingles and trim all read that
 * curve, so they stay together when it changes. The house is returned as separate footing, walls,
 * roof and crowning with its size, and whole takes it from there. Front pieces are placed from the
 * log wall's front, and rear ones are made in front and turned round.
 */
import { Geometry } from '../shapes/geometry';
import { arc, block, plate, rectangle } from '../shapes/joinery';
import { seeded } from '../shapes/random';
import { saggingLine, shingles } from '../shapes/roofs';
import { bargeboard, carvedWindow, door, facing, logWalls, post, stoneRow } from './parts';
import { type House, whole } from './stages';

const WIDTH = 2.7;
const DEPTH = 3;
const LOG = 0.125;
const FLOOR = 0.4;
/**
 * About 1.946 with these numbers. The rows of logs are counted again in the call to logWalls, so a
 * change there needs one here too.
 */
const WALL_TOP = FLOOR + 6.5 * LOG * 1.78 + 0.1;
const RIDGE = WALL_TOP + 1.75;
const RUN = WIDTH / 2 + 0.5;
/**
 * The curve takes a share of the way from the ridge, 0, to the eave, 1, and gives x and height.
 * Its low end lies 0.22 under the wall top because the roof reaches 0.5 past the wall.
 */
const ROOF = saggingLine(RUN, RIDGE, WALL_TOP - 0.22);
const ROOF_LENGTH = DEPTH + 0.95;
/** The front of the log wall. */
const FRONT = DEPTH / 2 + LOG * 0.8;

/**
 * Turns round the origin, so a piece has to be turned before it is moved away from the middle,
 * unless it should land at the back.
 */
const turnedRound = (mesh: Geometry) => mesh.move([0, 0, 0], [0, Math.PI, 0]);

/** Upright boards that fill the gable up to the roof line. */
function gable(): Geometry {
  const boards = new Geometry();
  // A fixed seed gives both gables the same boards in each build.
  const random = seeded(12);
  const count = 11;
  const wide = WIDTH / count;
  // The boards end 0.04 under the roof line so that they do not come through the shingles.
  const under = (x: number) => ROOF(Math.abs(x) / RUN)[1] - 0.04;
  for (let i = 0; i < count; i++) {
    const [left, right] = [-WIDTH / 2 + i * wide + 0.006, -WIDTH / 2 + (i + 1) * wide - 0.006];
    // The board across the middle, from -0.117 to 0.117, needs an extra corner at the ridge, or
    // its top would be cut off flat. The others have one straight slanting edge.
    const top = [
      [right, under(right)],
      ...(left < 0 && right > 0 ? [[0, under(0)]] : []),
      [left, under(left)],
    ];
    // The corners run from lower left round by the right, which is why the top is listed from
    // right to left.
    const outline = [[left, WALL_TOP - 0.06], [right, WALL_TOP - 0.06], ...top];
    boards.add(
      plate(outline, 0.05 + (i % 2) * 0.012, 'woodPale', { edge: 0.01, tint: random() * 0.8 }),
    );
  }
  return boards.move([0, 0, DEPTH / 2 + 0.02]);
}

/** The horse's head on the ridge brings luck to the house. */
const ridgeHorse = () =>
  plate(
    [
      [-0.32, -0.1],
      [0.02, -0.1],
      [0.05, 0.1],
      [0.12, 0.2],
      [0.25, 0.2],
      [0.31, 0.24],
      [0.3, 0.33],
      [0.2, 0.38],
      [0.12, 0.46],
      [0.09, 0.55],
      [0.04, 0.46],
      [-0.05, 0.44],
      [-0.13, 0.36],
      [-0.18, 0.22],
      [-0.22, 0.06],
    ],
    0.11,
    'wood',
    { edge: 0.025, back: true, tint: 0.8 },
  ).move([0.055, RIDGE + 0.12, ROOF_LENGTH / 2 - 0.05], [0, -Math.PI / 2, 0]);

function porch(): Geometry {
  const line = saggingLine(0.62, 2, 1.55, 0.9);
  // One call makes one side of the roof. The other side is a second call with its own seed, turned
  // round before it moves to the porch, so the two do not repeat each other.
  const slope = (seed: number) => shingles(line, 0.98, 3, 4, 'shingle', { thick: 0.04, seed });
  const mesh = new Geometry().add(
    slope(3).move([0, 0, FRONT + 0.38]),
    turnedRound(slope(5)).move([0, 0, FRONT + 0.38]),
    bargeboard(line, 0.15, 'white', 4, 0.04)
      .onBothSides()
      .move([0, 0, FRONT + 0.86]),
    plate(
      [
        [-0.5, 1.58],
        [0.5, 1.58],
        [0, 1.93],
      ],
      0.03,
      'paintBlue',
    ).move([0, 0, FRONT + 0.82]),
    block([1.2, 0.16, 0.85], 'wood', { tint: 0.7, open: true }).move([0, 0.32, FRONT + 0.36]),
    block([0.8, 0.26, 0.27], 'wood', { tint: 0.5, open: true }).move([0, 0.13, FRONT + 0.91]),
    block([0.9, 0.13, 0.27], 'wood', { tint: 0.8, open: true }).move([0, 0.06, FRONT + 1.16]),
  );
  // The posts start at 0.3, inside the porch floor, which spans 0.24 to 0.4. That floor ends level
  // with FLOOR, and the steps before it end near 0.125 and 0.26.
  for (const side of [-1, 1]) {
    mesh.add(
      post(0.3, 1.62, 0.05, 'woodPale').move([side * 0.5, 0, FRONT + 0.72]),
      block([0.12, 0.3, 0.12], 'woodDark', { open: true }).move([side * 0.5, 0.12, FRONT + 0.7]),
    );
  }
  return mesh;
}

function izbaHouse(): House {
  const footing = new Geometry();
  for (const side of [-1, 1]) {
    // A row of stones starts at its origin and runs along x. The flank rows are turned a quarter,
    // so they start at the front corner and run back. Adding side to the seed gives opposite rows
    // different stones.
    footing.add(
      stoneRow(WIDTH + 0.2, 0.32, 0.34, 3 + side).move([-WIDTH / 2 - 0.1, 0, (side * DEPTH) / 2]),
      stoneRow(DEPTH, 0.3, 0.32, 7 + side).move(
        [(side * WIDTH) / 2, 0, DEPTH / 2],
        [0, Math.PI / 2, 0],
      ),
    );
  }

  const walls = logWalls(WIDTH, DEPTH, 7, LOG, FLOOR).add(
    door(0.54, 1.02, 'paintRed').move([0, 0.42, FRONT - 0.03]),
  );
  for (const side of [-1, 1]) {
    const shutters = { shutters: 'paintBlue' } as const;
    // The turn makes a flank window look outward, away from its wall.
    const flank = side > 0 ? facing.right : facing.left;
    walls.add(
      carvedWindow(0.36, 0.46, { ...shutters, flowers: true }).move([side * 0.86, 0.95, FRONT]),
      carvedWindow(0.36, 0.46, shutters).move(
        [side * (WIDTH / 2 + LOG * 0.8), 0.95, -0.1],
        [0, flank, 0],
      ),
      block([0.09, 1.06, 0.1], 'white', { edge: 0.02 }).move([side * 0.33, 0.93, FRONT]),
    );
  }

  const moss = { thick: 0.05, other: mossAt } as const;
  const slope = (seed: number) => shingles(ROOF, ROOF_LENGTH, 8, 11, 'shingle', { ...moss, seed });
  // The lift raises a board above the roof curve without changing its shape. The blue strip lies
  // 0.055 higher and 0.05 further out than the white board, so both can be seen.
  const trim = (width: number, lift: number, colour: 'white' | 'paintBlue', teeth: number) =>
    bargeboard(t => [ROOF(t)[0], ROOF(t)[1] + lift], width, colour, teeth).onBothSides();
  const eaves = ROOF_LENGTH / 2 - 0.03;
  const roof = new Geometry().add(
    slope(4),
    turnedRound(slope(8)),
    block([0.2, 0.14, ROOF_LENGTH + 0.12], 'woodDark', { edge: 0.04, tint: 0.6 }).move([
      0,
      RIDGE + 0.04,
      0,
    ]),
    gable(),
    turnedRound(gable()),
    trim(0.24, 0, 'white', 8).move([0, 0, eaves]),
    trim(0.09, 0.055, 'paintBlue', 1).move([0, 0, eaves + 0.05]),
    turnedRound(bargeboard(ROOF, 0.13, 'woodPale', 1).onBothSides().move([0, 0, eaves])),
  );

  // The lower left corner is dropped from the rectangle and put back last, so that the notched
  // lower edge can follow it from left to right.
  const pendant = plate(
    [
      ...rectangle(-0.13, -0.3, 0.26, 0.55).slice(1),
      [-0.13, -0.3],
      [-0.07, -0.42],
      [0, -0.34],
      [0.07, -0.42],
    ],
    0.04,
    'white',
  ).add(
    plate(arc([0, -0.06], 0.1, 0, 342, 12), 0.02, 'paintBlue', { edge: 0.008 }).move([0, 0, 0.035]),
    plate(arc([0, -0.06], 0.05, 0, 320, 8), 0.02, 'paintYellow', { edge: 0.008 }).move([
      0, 0, 0.05,
    ]),
  );
  // The chimney's parts overlap a little so that no gap shows: bricks end 0.22 above the ridge,
  // the stone starts at 0.19, and the dark top starts at 0.27 inside the stone.
  const crowning = new Geometry().add(
    pendant.move([0, RIDGE - 0.12, eaves + 0.07]),
    ridgeHorse(),
    carvedWindow(0.26, 0.3).move([0, WALL_TOP + 0.42, DEPTH / 2 + 0.07]),
    porch(),
    block([0.4, 1, 0.4], 'brick', { open: true }).move([0.62, RIDGE - 0.28, -0.6]),
    block([0.5, 0.1, 0.5], 'stone', { edge: 0.025 }).move([0.62, RIDGE + 0.24, -0.6]),
    block([0.3, 0.1, 0.3], 'stoneDark', { edge: 0.025, shade: 0.4 }).move([
      0.62,
      RIDGE + 0.32,
      -0.6,
    ]),
  );
  return {
    footing,
    walls,
    roof,
    crowning,
    size: { width: WIDTH, depth: DEPTH, wallTop: WALL_TOP, roofTop: RIDGE },
  };
}

/**
 * A fixed scatter without chance: row 1, column 3 gives 22 % 19 = 3 and is mossy, column 4 gives 8
 * and is not. This constant is set after izbaHouse is declared, so the house must not be built
 * while the module is still loading above this line.
 */
const mossAt = (row: number, column: number) =>
  (row * 7 + column * 5) % 19 === 3 ? ('shingleMoss' as const) : undefined;

export const izba = () => whole(izbaHouse());
