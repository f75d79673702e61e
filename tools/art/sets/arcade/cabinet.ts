/*
 * Builds an arcade machine from two mirrored cheeks with boards laid between them, following the
 * cheeks' outline round from the front to the back. `cabinet` takes colours, sum, emblem and
 * picture from a Subject. Screen, controls and marquee lettering are made flat and handed to
 * `board`, which tilts them together with the board they sit on, so they need no angles of their
 * own.
 */
import type { Colour } from '../../palette';
import type { Geometry } from '../../shapes/geometry';
import { ball, block, lathe, plate, rectangle, rounded, starOutline } from '../../shapes/joinery';
import { lettering } from './lettering';
import { disc, type Subject } from './subjects';

/** Between the two cheeks. */
const WIDTH = 0.88;
const CHEEK = 0.08;

/** A cheek from the side, as [z, y]. */
const PROFILE = [
  [-0.4, 0.05],
  [0.3, 0.05],
  [0.3, 0.62],
  [0.5, 0.76],
  [0.5, 0.86],
  [0.2, 1],
  [0.08, 1.5],
  [0.24, 1.56],
  [0.24, 1.88],
  [0.14, 1.94],
  [-0.3, 1.94],
  [-0.4, 1.84],
];
/**
 * Keeps about 0.07 inside PROFILE, so that a border of bare wood shows round the paint.
 */
const PAINTED_PROFILE = [
  [-0.33, 0.12],
  [0.23, 0.12],
  [0.23, 0.66],
  [0.42, 0.8],
  [0.14, 0.95],
  [0, 1.55],
  [0.17, 1.61],
  [0.17, 1.86],
  [-0.33, 1.86],
];

const sun = (radius: number, heart: Colour) =>
  plate(starOutline(12, radius, radius * 0.62), 0.012, 'gold', { tint: 0.8 }).add(
    disc(radius * 0.42, heart, 0.026),
  );

/**
 * The cheek is drawn flat with z along x, then turned so that its thickness runs outwards from
 * -WIDTH / 2, which puts paint and sun on the outside. The feet are added after the turn because
 * they are given in the cabinet's own axes.
 */
function cheeks({ paint, trim }: Subject): Geometry {
  const cheek = plate(rounded(PROFILE, 0.04), CHEEK, 'wood', { back: true, tint: 0.6 }).add(
    plate(PAINTED_PROFILE, 0.01, paint).move([0, 0, CHEEK]),
    sun(0.2, trim).move([-0.05, 0.48, CHEEK + 0.01]),
  );
  cheek.move([-WIDTH / 2, 0, 0], [0, -Math.PI / 2, 0]);
  for (const z of [-0.34, 0.26]) {
    cheek.add(block([0.16, 0.13, 0.18], 'woodDark').move([-WIDTH / 2 - CHEEK / 2, 0.065, z]));
  }
  return cheek.onBothSides();
}

/** A board between the cheeks, from one point of the profile up to another, with what is fixed to it. */
function board([z, y]: number[], [toZ, toY]: number[], colour: Colour, ...fittings: Geometry[]) {
  // The extra 0.02 on this length pushes each end 0.01 past its point, which closes the corners
  // between boards.
  const length = Math.hypot(toZ - z, toY - y);
  // The front face lies at z 0 before the turn, so fittings start from there, and they join after
  // the darkening, which spares them. The order of the two points decides the facing: from [0.47,
  // 0.83] to [0.15, 0.98] the board turns by about -65 degrees and faces up and forwards, while
  // the back board runs downwards to face the rear.
  return block([WIDTH, length + 0.02, 0.04], colour, { edge: 0.008 })
    .move([0, 0, -0.02])
    .reshade((_, shade) => shade - 0.2)
    .add(...fittings)
    .move([0, (y + toY) / 2, (z + toZ) / 2], [Math.atan2(toZ - z, toY - y), 0, 0]);
}

const frontPanel = (width: number, height: number, depth: number, colour: Colour, shade = 0.7) =>
  plate(rounded(rectangle(-width / 2, -height / 2, width, height), 0.05), depth, colour, { shade });

function stickAndButtons(): Geometry {
  const stick = lathe(
    [
      [0.06, 0],
      [0.05, 0.02],
      [0.016, 0.025],
      [0.014, 0.12],
    ],
    16,
    'iron',
  );
  stick.add(ball(0.048, 'paintRed', { rough: 0 }).move([0, 0.14, 0]));
  const buttons = (['paintRed', 'paintGreen', 'paintBlue'] as const).map((colour, i) =>
    lathe(
      [
        [0.05, 0],
        [0.05, 0.025],
        [0.035, 0.04],
        [0, 0.044],
      ],
      18,
      colour,
    ).move([0.03 + i * 0.135, 0, 0]),
  );
  // Stick and buttons are built standing along y; the last turn points them all along z, straight
  // out of the board.
  return stick
    .move([-0.26, 0, 0])
    .add(...buttons)
    .move([0, 0, 0], [Math.PI / 2, 0, 0]);
}

/** A lace board, as over the windows of the village; dark, since the room's lamps bleach pale paint. */
function crest(subject: Subject): Geometry {
  const rim = (radius: number) =>
    Array.from({ length: 45 }, (_, i) => {
      // Eleven scallops in 44 steps get four steps each, so every notch falls exactly on a point.
      const around = (i / 44) * Math.PI;
      const r = radius + 0.03 * Math.abs(Math.sin(around * 11));
      return [Math.cos(around) * r * 1.04, Math.sin(around) * r];
    });
  return plate(rim(0.4), 0.04, subject.paint, { back: true })
    .add(
      plate(rim(0.35), 0.055, 'jerseyDark', { shade: 0.3 }),
      subject.emblem().move([0, 0.185, 0.055]),
    )
    .move([0, 1.9, 0.08]);
}

/** An arcade machine as a piece of carved furniture. It is seen from the front, so that tells its subject. */
export function cabinet(subject: Subject): Geometry {
  const { paint, trim } = subject;
  const screen = frontPanel(0.76, 0.46, 0.01, 'jerseyDark', 0.3).add(
    subject.picture().move([0, 0, 0.01]),
  );
  return cheeks(subject).add(
    board([0.25, 0.08], [0.25, 0.62], paint, sun(0.2, trim)),
    board([0.25, 0.62], [0.46, 0.76], 'woodDark'),
    board([0.47, 0.75], [0.47, 0.83], trim),
    board([0.47, 0.83], [0.15, 0.98], 'woodPale', stickAndButtons()),
    board([0.15, 0.98], [0.03, 1.52], 'woodDark', screen),
    board([0.03, 1.52], [0.2, 1.58], 'woodDark'),
    board([0.2, 1.58], [0.2, 1.87], trim, lettering(subject.sum, 0.175, 'glint')),
    board([0.21, 1.86], [0.12, 1.92], 'wood'),
    board([0.12, 1.92], [-0.36, 1.92], 'wood'),
    board([-0.36, 1.92], [-0.36, 0.08], 'woodDark'),
    crest(subject),
  );
}
