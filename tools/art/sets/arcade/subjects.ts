/*
 * Holds what sets the five cabinets apart: two colours, an emblem, a written sum and the same sum
 * as a picture. The pictures are laid out by hand from flat discs and small signs, so `sum` and
 * `picture` of an entry must be changed together. Emblems and pictures are functions, which gives
 * each caller fresh geometry to move about.
 */
import type { Category } from '../../../../src/arcade/cabinets';
import type { Colour } from '../../palette';
import { Geometry } from '../../shapes/geometry';
import { arc, plate } from '../../shapes/joinery';
import { lettering } from './lettering';

/** What tells one cabinet from the next. */
export interface Subject {
  paint: Colour;
  trim: Colour;
  /** On the crest. */
  emblem: () => Geometry;
  /** On the marquee. */
  sum: string;
  /** The same sum as things to count, within 0.7 by 0.42 round the origin. */
  picture: () => Geometry;
}

const BRIGHT = { tint: 0.7, shade: 0.78 };

/**
 * A full circle ends where it began, so the doubled point is dropped. Discs up to a radius of 0.1
 * make do with half the corners.
 */
export const disc = (radius: number, colour: Colour, depth = 0.014): Geometry =>
  plate(arc([0, 0], radius, 0, 360, radius > 0.1 ? 44 : 22).slice(1), depth, colour, BRIGHT);

/**
 * Raised by 0.008, the thickness of the white plates in `sixOnThreePlates`, so that counters lie
 * on top of them.
 */
const counters = (places: number[][], colour: Colour, radius = 0.055) =>
  new Geometry().add(...places.map(([x, y]) => disc(radius, colour).move([x, y, 0.008])));

const sign = (text: string) => () => lettering(text, 0.38, 'glint');

/** A round cake of four quarters, of which one is being taken. */
function cake(radius: number, taken: Colour, rest: Colour): Geometry {
  // Each quarter is drawn at the upper right and turned by i times 90 degrees. The first is twice
  // as thick and stands further out: with a radius of 0.16 it is shifted by 0.032 each way, the
  // others by 0.008.
  const quarters = [0, 1, 2, 3].map(i => {
    const apart = radius * (i === 0 ? 0.2 : 0.05);
    const outline = [[apart, apart], ...arc([apart, apart], radius, 0, 90, 12)];
    const quarter = plate(outline, i === 0 ? 0.04 : 0.02, i === 0 ? taken : rest, BRIGHT);
    return quarter.move([0, 0, 0], [0, 0, (i * Math.PI) / 2]);
  });
  return new Geometry().add(...quarters);
}

const twoAndThree = () =>
  new Geometry().add(
    counters(
      [
        [-0.22, 0.07],
        [-0.22, -0.07],
      ],
      'paintRed',
    ),
    lettering('+', 0.15, 'glint').move([-0.05, 0, 0]),
    counters(
      [
        [0.18, 0.07],
        [0.11, -0.06],
        [0.25, -0.06],
      ],
      'paintYellow',
    ),
  );

/**
 * All five counters keep one spacing of 0.135, so they read as a single row of which two are
 * struck out. The strokes start at 0.02, just beneath the discs' front at 0.022, and so leave no
 * gap.
 */
function fiveLessTwo(): Geometry {
  const [stay, gone] = [
    [-0.27, -0.135, 0],
    [0.135, 0.27],
  ];
  return new Geometry().add(
    counters(
      stay.map(x => [x, 0]),
      'orange',
      0.058,
    ),
    counters(
      gone.map(x => [x, 0]),
      'iron',
      0.058,
    ),
    ...gone.map(x => lettering('/', 0.16, 'glint').move([x, 0, 0.02], [0, 0, -0.3])),
  );
}

const threeRowsOfFour = () =>
  new Geometry().add(
    ...(['paintYellow', 'pink', 'aether'] as const).map((colour, row) =>
      counters(
        [-0.21, -0.07, 0.07, 0.21].map(x => [x, 0.13 - row * 0.13]),
        colour,
        0.05,
      ),
    ),
  );

/**
 * Two counters on each of three plates show the answer as well as the six. Plates 0.225 apart with
 * a radius of 0.105 leave 0.015 between them.
 */
const sixOnThreePlates = () =>
  new Geometry().add(
    ...[-0.225, 0, 0.225].flatMap(x => [
      disc(0.105, 'white', 0.008).move([x, 0, 0]),
      counters(
        [
          [x - 0.033, 0.033],
          [x + 0.033, -0.033],
        ],
        'paintRed',
        0.043,
      ),
    ]),
  );

/**
 * `satisfies` has the compiler check that every Category has its Subject, while the entries keep
 * their exact types. The minus in `emblem` and `sum` must be the very character that STROKES uses
 * as its key, not a hyphen.
 */
export const SUBJECTS = {
  add: {
    paint: 'paintYellow',
    trim: 'wine',
    emblem: sign('+'),
    sum: '2+3',
    picture: twoAndThree,
  },
  subtract: {
    paint: 'red',
    trim: 'blue',
    emblem: sign('−'),
    sum: '5−2',
    picture: fiveLessTwo,
  },
  multiply: {
    paint: 'teal',
    trim: 'wine',
    emblem: sign('×'),
    sum: '3×4',
    picture: threeRowsOfFour,
  },
  divide: {
    paint: 'green',
    trim: 'wine',
    emblem: sign('÷'),
    sum: '6÷3',
    picture: sixOnThreePlates,
  },
  fraction: {
    paint: 'pink',
    trim: 'violet',
    emblem: () => cake(0.125, 'glint', 'violet'),
    sum: '1/4',
    picture: () => cake(0.16, 'paintYellow', 'red'),
  },
} satisfies Record<Category, Subject>;
