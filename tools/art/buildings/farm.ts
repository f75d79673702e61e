/*
 * Builds a barn with a planted bed on either side, a scarecrow, fences, a haystack and hens.
 * Plants and barn are each made round their own origin, and the farm moves them into place before
 * built shades the sum. Beds ask a callback for each plant and pass it a running number, which the
 * plants use to vary their look or to choose their kind.
 */
import { plate } from '../shapes/joinery';
import { hen } from './animals';
import {
  all,
  around,
  blob,
  built,
  disc,
  flat,
  points,
  pole,
  slab,
  swung,
  times,
  turned,
  upright,
} from './carpentry';
import { cockerel, gableRoof } from './roofing';
import { footing, keelWindow, onWall } from './walls';
import { railFence, sack, sunflower } from './yard';

const BARN = { width: 3.3, depth: 3.4 };
const EAVE = 2;
const RIDGE = 3.9;

function barn() {
  // The strip starts at y -0.65, half its length, so it turns round its own middle before it moves
  // to the middle of the door leaf. Turned by 0.44 both ways, two of them cross in an X.
  const brace = (turnRad: number) =>
    flat(upright(0.09, 1.3, 0, -0.65), 'white', 0.075).move([0.36, 0.68, 0], [0, 0, turnRad]);
  // This is the right leaf, from x 0.07 to 0.65; the mirrored copy made later is the left one.
  const leaf = all(
    flat(upright(0.58, 1.18, 0.36, 0.09), 'paintRed', 0.062, 0.2),
    brace(0.44),
    brace(-0.44),
  );
  // Sides with an odd number are the flanks, where depth and width change places. Each side adds a
  // post at its right end alone, and the four turns give every corner one post.
  const walls = around(4, side => {
    const [long, out] = side % 2 ? [BARN.depth, BARN.width] : [BARN.width, BARN.depth];
    // Board i is centred at (i - 4) ninths of the side. On the front of 3.3 the first one is
    // centred at -1.467 and its edge meets the corner at -1.65.
    return times(9, i =>
      flat(
        upright(long / 9, EAVE, ((i - 4) * long) / 9),
        'paintRed',
        out / 2,
        i % 2 ? 0.2 : 0.6,
        0.82,
      ),
    ).add(slab([0.16, EAVE, 0.16], 'white', [long / 2, 0, out / 2]));
  });
  return all(
    footing(BARN, 0.16),
    walls,
    gableRoof(BARN, {
      colour: 'straw',
      eave: EAVE,
      ridge: RIDGE,
      accent: 'wood',
      boards: 'paintRed',
    }),
    onWall(
      plate(upright(1.46, 1.36), 0.05, 'white').add(leaf.onBothSides()),
      BARN,
      'front',
      0,
      0.16,
    ),
    onWall(
      plate(disc(0.42), 0.05, 'white').add(
        flat(disc(0.32), 'coal', 0.062),
        blob([0.3, 0.15, 0.16], 'straw', [0, -0.2, 0.08]),
      ),
      BARN,
      'front',
      0,
      2.5,
    ),
    onWall(keelWindow({ accent: 'paintGreen' }), BARN, 'left', 0, 0.8),
    onWall(keelWindow({ accent: 'paintGreen' }), BARN, 'right', 0, 0.8),
    cockerel().move([0, RIDGE + 0.1, 1.6], [0, 0, 0], 1.3),
  );
}

/**
 * The straw pole is longer than the sleeve along nearly the same slope, so 0.13 of it sticks out
 * as a hand at each end. The face is painted at z 0.14 because the flat front of the six-sided
 * head lies at 0.17 * 0.87 * cos 30°, about 0.128.
 */
const scarecrow = () =>
  all(
    pole([0, 0, 0], [0, 1, 0], 0.03, 'wood', 4),
    turned('0,.55 .22,.55 .12,1.02 0,1.04', 6, 'blue'),
    pole([-0.42, 0.98, 0], [0.42, 0.88, 0], 0.065, 'blue'),
    pole([-0.55, 1, 0], [0.55, 0.86, 0], 0.04, 'straw', 4),
    blob(0.17, 'linen', [0, 1.17, 0]),
    flat(disc(0.025, 0.05, 1.2, 4), 'ink', 0.14).onBothSides(),
    flat(points('-.06,1.14 0,1.1 .06,1.14 0,1.12'), 'mouth', 0.14),
    turned('0,1.27 .3,1.26 .12,1.32 0,1.56', 6, 'red'),
  );

/**
 * The seed is the plant's number in its bed; it sets the turn and the sizes. Seed 4 gives stalks
 * of 1.0 and 1.1. The tint is taken from the height after the stalks are placed.
 */
const wheatTuft = (seed: number) =>
  around(
    2,
    i =>
      turned('.02,0 .12,.36 0,.66', 4, 'straw').move(
        [0, 0, 0.09],
        [0.16, 0, 0],
        0.9 + ((seed + i) % 3) * 0.1,
      ),
    seed,
  )
    .retint(([, y]) => y * 1.6)
    .reshade(() => 0.9);

const pumpkin = () =>
  blob([0.24, 0.17, 0.24], 'orange', [0, 0.16, 0], 7).add(turned('.04,.3 0,.44', 3, 'leaf'));

/** Rows to be counted: the beds are small times tables. */
function bed(
  columns: number,
  rows: number,
  step: number,
  plant: (i: number) => ReturnType<typeof all>,
) {
  // Plants are counted along x first, then row by row. Rows share a depth of 3 whatever their
  // number, while columns keep the given step, so (columns - 1) * step must stay under the soil's
  // 2.7. A callback that changes the plant by row has to divide by the same number of columns.
  return all(
    slab([2.7, 0.07, 3.2], 'soil'),
    times(columns * rows, i =>
      plant(i).move([
        ((i % columns) - (columns - 1) / 2) * step,
        0.07,
        (Math.floor(i / columns) - (rows - 1) / 2) * (3 / rows),
      ]),
    ),
  );
}

/** A thatched red barn between a wheat field and a bed of pumpkins and cabbages. */
export const farm = () =>
  built(
    barn().move([0, 0, -0.4]),
    bed(6, 7, 0.42, wheatTuft).move([-3.1, 0, 1.6]),
    bed(3, 4, 0.8, i =>
      Math.floor(i / 3) % 2 ? pumpkin() : blob([0.2, 0.17, 0.2], 'leaf', [0, 0.14, 0]),
    ).move([3.1, 0, 1.6]),
    scarecrow().move([-3, 0.1, 2], [0, 0.3, 0.05], 1.15),
    all(
      railFence(2.9).move([1.55, 0, 3.35]),
      swung(railFence(3.3), Math.PI / 2).move([4.45, 0, 3.3]),
    ).onBothSides(),
    all(
      turned('.75,0 .85,.4 .68,.95 .3,1.4 0,1.55', 9, 'straw', 0.7),
      pole([0, 1.4, 0], [0.04, 1.95, 0], 0.035, 'wood', 4),
    ).move([3.1, 0, -1.3]),
    times(3, i => sunflower([-2.6 - i * 0.6, 0, -0.5 - (i % 2) * 0.3], 1.1 + (i % 2) * 0.25)),
    sack([1.15, 0, 1.65]),
    hen().move([-0.8, 0, 2.5], [0, 0.9, 0]),
    hen('crust').move([0.7, 0, 2.9], [0, -1.1, 0]),
  );
