/*
 * Builds two village buildings from one shared body: a long low wing with a taller gabled bay set
 * into its front. `schoolhouse` takes the look as data, so `school` and `library` differ in walls,
 * colours and the ready-made meshes they hand in for crown, sign and yard. The body lifts the
 * crown and the sign into place itself but adds the yard as it comes, so the callers position the
 * yard's pieces. Heights count from the ground at y = 0, and the front faces +z.
 */
import type { Colour } from '../palette';
import type { Geometry } from '../shapes/geometry';
import { plate, plusOutline } from '../shapes/joinery';
import { owl } from './animals';
import {
  all,
  around,
  blob,
  built,
  flat,
  points,
  pole,
  prism,
  SIDES,
  slab,
  times,
  upright,
} from './carpentry';
import { belfry, gableRoof, longRoof, pennant, porch, scaledOnion, sunSign } from './roofing';
import {
  footing,
  keelWindow,
  logRoom,
  onWall,
  type Plan,
  plankDoor,
  plasterRoom,
  tallWindow,
} from './walls';
import { shrub } from './yard';

/**
 * Half this depth equals the 1.1 by which the bay is pushed forward, so its back wall lies on the
 * wings' middle line and its front stands 0.7 before theirs.
 */
const BAY = { width: 2.5, depth: 2.2 };
/**
 * Has to agree with the default height of `footing`, also 0.3, because `room` calls it without a
 * height.
 */
const FLOOR = 0.3;
/**
 * `logRoom` rounds to whole logs: 1.8 above the floor at 0.2492 a row is 7.22, hence 7 rows.
 */
const EAVE = 2.1;

interface SchoolLook {
  /**
   * The outer front windows follow this width while the inner ones stay at 1.85. At 7.4 the outer
   * pair sits at 3.0; at 5.1 both pairs would coincide.
   */
  width: number;
  walls: 'logs' | 'plaster';
  roof: Colour;
  accent: Colour;
  /** Stands on the middle of the ridge. */
  crown: Geometry;
  /** Hangs in the gable over the door. */
  sign: Geometry;
  yard: Geometry;
}

function schoolhouse({ width, walls, roof, accent, crown, sign, yard }: SchoolLook) {
  const wings = { width, depth: 3 };
  const logs = walls === 'logs';
  const room = (plan: Plan, top: number) =>
    footing(plan).add(logs ? logRoom(plan, FLOOR, top) : plasterRoom(plan, FLOOR, top, 'white'));
  const window = () => (logs ? keelWindow({ accent }) : tallWindow(0.42, 0.85, accent));
  const cover = { colour: roof, accent, boards: logs ? 'woodPale' : 'plaster' } as const;
  // The bay is assembled round its own origin and moved as one, so its door, porch and sign are
  // hung against BAY and not against the wings.
  const bay = all(
    room(BAY, 2.8),
    gableRoof(BAY, { ...cover, eave: 2.8, ridge: 4.1, overhang: 0.3 }),
    onWall(plankDoor(accent, 0.85), BAY, 'front', 0, FLOOR),
    onWall(porch(1.3, FLOOR, cover), BAY, 'front', 0, 0),
    onWall(sign.move([0, 0, 0.3]), BAY, 'front', 0, 3),
  );
  // The windows are given for the right half and `onBothSides` supplies the left. The last move
  // takes back the 0.7 by which the bay juts out, so its front wall ends at z = 1.5.
  return built(
    room(wings, EAVE),
    longRoof(wings, { ...cover, eave: EAVE, ridge: 3.5, overhang: 0.3 }),
    bay.move([0, 0, 1.1]),
    crown.move([0, 3.5, -0.2]),
    all(
      [1.85, width / 2 - 0.7].map(x => onWall(window(), wings, 'front', x, 0.8)),
      [0.9, 2.4].map(x => onWall(window(), wings, 'back', x, 0.8)),
      onWall(window(), wings, 'right', 0, 0.85),
    ).onBothSides(),
    yard,
  ).move([0, 0, -0.7]);
}

/** Its rows show one, two, three and four. */
function abacus() {
  const beads: Colour[] = ['paintRed', 'paintYellow', 'paintGreen', 'paintBlue'];
  return all(
    slab([0.1, 1.3, 0.14], 'wood', [0.75, 0, 0], 0.9).onBothSides(),
    times(4, row => {
      const y = 1.15 - row * 0.26;
      // Beads up to the row's index stay left and the rest slide 0.52 to the right. In row 1 two
      // stay at -0.6 and -0.43, and three go to 0.26, 0.43 and 0.6.
      return times(5, i =>
        blob([0.09, 0.11, 0.11], beads[row], [-0.6 + i * 0.17 + (i > row ? 0.52 : 0), y, 0], 4),
      ).add(pole([-0.75, y, 0], [0.75, y, 0], 0.018, 'iron', 3));
    }),
  );
}

/** It says 1 + 1 = 2. */
function slate() {
  // Outlines are drawn round the board's middle, 0.49 + 0.58 / 2 = 0.78 up. The depth of 0.045
  // keeps the chalk in front of the board face at 0.032.
  const chalk = (outline: number[][]) => flat(outline, 'white', 0.045, 1, 0.9).move([0, 0.78, 0]);
  return all(
    slab([0.08, 1.2, 0.08], 'wood', [0.62, 0, -0.05]).onBothSides(),
    slab([1.4, 0.7, 0.04], 'woodPale', [0, 0.43, 0]),
    flat(upright(1.28, 0.58, 0, 0.49), 'greenDeep', 0.032),
    [-0.5, -0.06].map(x => chalk(upright(0.05, 0.32, x, -0.16))),
    chalk(plusOutline(0.1, 0.022)).move([-0.28, 0, 0]),
    [-0.07, 0.03].map(y => chalk(upright(0.17, 0.04, 0.16, y))),
    chalk(
      points(
        '.36,.1 .41,.16 .5,.16 .55,.1 .55,.03 .43,-.11 .56,-.11 .56,-.16 .36,-.16 .36,-.11 .5,.05 .49,.11 .42,.11 .39,.07',
      ),
    ),
  );
}

/**
 * One page is modelled with the spine at x = 0, then doubled. Cover, paper and lines reach 0.06,
 * 0.11 and 0.122 forward, so each layer shows over the last.
 */
const openBook = () =>
  all(
    plate(points('0,-.36 .6,-.3 .6,.32 0,.26'), 0.06, 'red'),
    plate(points('0,-.29 .28,-.22 .53,-.24 .53,.34 .28,.38 0,.28'), 0.11, 'paper', {
      shade: 0.95,
      tint: 1,
    }),
    times(3, i => flat(upright(0.34, 0.035, 0.28, -0.1 + i * 0.14), 'paintBlue', 0.122)),
  ).onBothSides();

/** The village school: a bell on the roof, a great abacus and a slate in the yard. */
export const school = (roof: Colour = 'shingle', accent: Colour = 'paintBlue') =>
  schoolhouse({
    width: 7.4,
    walls: 'logs',
    roof,
    accent,
    crown: all(
      slab([0.95, 1, 0.95], 'white', [0, -0.5, 0]),
      belfry(0.85, 'shingleTeal').move([0, 0.5, 0]),
    ),
    sign: openBook().move([0, 0, 0], [0, 0, 0], 0.8),
    yard: all(
      abacus().move([3.3, 0, 2.8], [0, -0.35, 0]),
      slate().move([-3.2, 0, 2.8], [0, 0.35, 0]),
    ),
  });

/** The hall of memory: a starry dome, an open book, and an owl on the gable. */
export const library = () =>
  schoolhouse({
    width: 7.4,
    walls: 'plaster',
    roof: 'shingleBlue',
    accent: 'wine',
    crown: all(
      prism('1.15,-.9 1.15,1.5', 8, 'plaster').reshade(() => 0.85),
      prism('1.15,1.4 1.3,1.48 1.3,1.62 .8,1.66', 8, 'gold'),
      around(8, () => tallWindow(0.28, 0.6, 'wine').move([0, 0.65, 1.06])),
      scaledOnion(1.35, 'shingleBlue', 'paintYellow').move([0, 1.6, 0]),
      sunSign(0.25).move([0, 4.05, 0]),
    ),
    sign: all(openBook().move([0, 0, 0], [0, 0, 0], 0.8), owl().move([0, 1.2, -0.15])),
    yard: all(
      SIDES.map(side =>
        all(shrub([side * 2.3, 0, 2.2]), pennant('wine').move([side * 3.6, 3.5, 0])),
      ),
    ),
  });
