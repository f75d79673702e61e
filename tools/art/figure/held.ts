/*
 * Makes what a figure carries from lathed and flat parts and hangs it on an arm bone. A tool is
 * built upright around the origin, where the fist closes, and hold carries it to the hand. Placing
 * happens in the figure's bearing, after which backToRest converts the result for the same bone
 * before it is hung. The shield goes the same way but hangs on the forearm. Lathe profiles are
 * pairs of radius and height, running upward unless they fold back inside.
 */
import type { Colour } from '../palette';
import { isFine } from '../shapes/detail';
import type { Geometry } from '../shapes/geometry';
import { lathe, plate, plusOutline, rounded, starOutline } from '../shapes/joinery';
import { GRIP } from './body';
import type { Figure } from './figure';
import { backToRest, pointIn } from './poses';

type Side = 'l' | 'r';

/** Tools are made upright with the fist at the origin; `lean` tips them away from the face. */
function hold(figure: Figure, tool: Geometry, side: Side, lean = 0.14) {
  const { skeleton, bearing } = figure;
  const bone = `hand_${side}`;
  // The left hand is on the +x side, and GRIP is written for it; the right hand uses the mirrored
  // x.
  const out = side === 'l' ? 1 : -1;
  const fist = pointIn(skeleton, bearing, bone, [out * GRIP[0], GRIP[1], GRIP[2]]);
  // The lean of 0.14 radians is about 8 degrees, with its sign chosen so that the top tips outward
  // on either side.
  const placed = tool.faceOutward().move(fist, [0.06, 0, -out * lean]);
  // Both calls have to name the same bone, or the tool would be off as soon as that bone moves.
  figure.hang(backToRest(placed, skeleton, bearing, bone), bone);
}

/**
 * Any colour may be given; gold is only the default. Coarse models get 8 sides, which suits such
 * thin things.
 */
const golden = (profile: number[][], colour: Colour = 'gold') =>
  lathe(profile, isFine() ? 18 : 8, colour, { tint: 0.6 });

/**
 * Moved back by half its thickness, so the star is centred on the rod.
 */
const star = (y: number, size: number) =>
  plate(starOutline(5, size, size * 0.45), 0.022, 'gold', {
    edge: 0.008,
    back: true,
    tint: 0.9,
  }).move([0, y, -0.011]);

export function holdSceptre(figure: Figure, side: Side, stone: Colour) {
  const rod = golden([
    [0, -0.2],
    [0.02, -0.19],
    [0.022, -0.16],
    [0.012, -0.14],
    [0.011, 0.25],
    [0.024, 0.27],
    [0.026, 0.29],
    [0.014, 0.31],
    [0.03, 0.33],
    [0.012, 0.335],
  ]);
  // Starts at 0.325, below the rod's end at 0.335, so the overlap hides the joint.
  const knob = golden(
    [
      [0, 0.325],
      [0.03, 0.34],
      [0.043, 0.37],
      [0.03, 0.4],
      [0, 0.415],
    ],
    stone,
  );
  hold(figure, rod.add(knob, star(0.45, 0.055)), side);
}

/** The ball of the empire, with a plus where others wear a cross. */
export function holdOrb(figure: Figure, side: Side, stone: Colour) {
  // A half circle turned into a ball that stands on the origin: the profile goes from height 0
  // through [0.075, 0.075] at i = 6 to height 0.15.
  const orb = golden(
    Array.from({ length: 13 }, (_, i) => {
      const a = (i / 12) * Math.PI;
      return [Math.sin(a) * 0.075, 0.075 - Math.cos(a) * 0.075];
    }),
    stone,
  );
  // Lies round the widest part of the ball and stands out by 0.006.
  const girdle = golden([
    [0.076, 0.066],
    [0.081, 0.075],
    [0.076, 0.084],
  ]);
  const plus = plate(rounded(plusOutline(0.038, 0.013), 0.004), 0.02, 'gold', {
    edge: 0.006,
    back: true,
    tint: 0.9,
  });
  const tool = orb.add(girdle, plus.move([0, 0.19, -0.01]));
  // Raised a little, so the ball rests on the fist and is not centred in it.
  hold(figure, tool.move([0, 0.015, 0.01]), side);
}

export function holdStaff(figure: Figure, side: Side, colour: Colour = 'wood') {
  // The hand is near the middle, with 0.7 below it and 0.645 above. The tint swings with height to
  // break up the long plain shaft.
  const shaft = lathe(
    [
      [0, -0.7],
      [0.017, -0.69],
      [0.015, -0.2],
      [0.017, 0.3],
      [0.022, 0.56],
      [0.026, 0.6],
      [0.017, 0.64],
      [0, 0.645],
    ],
    isFine() ? 12 : 6,
    colour,
    { tint: (_a, y) => 0.5 + 0.3 * Math.sin(y * 21) },
  );
  // A sleeve around the origin, where the fist closes, slightly wider than the shaft there.
  const grip = golden(
    [
      [0.019, -0.06],
      [0.022, -0.05],
      [0.022, 0.05],
      [0.019, 0.06],
    ],
    'leather',
  );
  hold(figure, shaft.add(grip), side);
}

/** A staff with a banner cut like a swallow's tail. */
export function holdPennon(figure: Figure, side: Side, cloth: Colour) {
  const shaft = lathe(
    [
      [0, -0.72],
      [0.014, -0.71],
      [0.014, 0.66],
      [0.024, 0.68],
      [0.026, 0.7],
      [0.012, 0.72],
      [0, 0.82],
    ],
    isFine() ? 12 : 6,
    'woodPale',
  );
  // It hangs outward, away from the face.
  const out = side === 'l' ? 1 : -1;
  // The two lower corners hang to 0.28 while the middle is cut up to 0.36, which makes the tails.
  // Multiplying x by out puts the cloth on the outer side for either hand.
  const flag = plate(
    [
      [0, 0.28],
      [0.085, 0.36],
      [0.17, 0.28],
      [0.17, 0.65],
      [0, 0.65],
    ].map(([x, y]) => [x * out, y]),
    0.008,
    cloth,
    { edge: 0.003, back: true, tint: 0.5 },
  ).warp(([x, y, z]) => [x, y, z + Math.sin(x * 17) * 0.014]);
  const sign = plate(plusOutline(0.055, 0.019), 0.012, 'gold', {
    edge: 0.004,
    back: true,
    tint: 0.8,
  });
  hold(figure, shaft.add(flag, sign.move([out * 0.087, 0.53, 0.006])), side);
}

/** A walking stick with a golden knob. */
export function holdCane(figure: Figure, side: Side, stone: Colour) {
  // Nearly all of it is below the fist; only the knob and its stone rise above, to 0.14.
  const shaft = golden(
    [
      [0, -0.66],
      [0.013, -0.65],
      [0.014, 0.04],
    ],
    'woodDark',
  );
  const knob = golden([
    [0.014, 0.03],
    [0.024, 0.04],
    [0.024, 0.055],
    [0.016, 0.06],
    [0.034, 0.085],
    [0.034, 0.1],
    [0.018, 0.118],
  ]);
  const top = golden(
    [
      [0.022, 0.112],
      [0.018, 0.13],
      [0, 0.14],
    ],
    stone,
  );
  hold(figure, shaft.add(knob, top), side);
}

export function holdScroll(figure: Figure, side: Side) {
  // At the top the profile turns inward and back down to 0.19, leaving a shallow recess inside a
  // raised edge.
  const roll = lathe(
    [
      [0, -0.13],
      [0.034, -0.13],
      [0.036, 0.2],
      [0.026, 0.201],
      [0.024, 0.19],
      [0, 0.19],
    ],
    isFine() ? 20 : 8,
    'paper',
  );
  const ribbon = golden(
    [
      [0.036, 0.09],
      [0.04, 0.094],
      [0.04, 0.116],
      [0.036, 0.12],
    ],
    'red',
  );
  // The same turned knob for both ends. They are added to roll in place, so they go along when it
  // is held.
  for (const y of [-0.17, 0.2]) {
    roll.add(
      golden(
        [
          [0, 0],
          [0.016, 0.004],
          [0.017, 0.016],
          [0.009, 0.024],
          [0.009, 0.045],
          [0, 0.05],
        ].map(([r, up]) => [r, y + up]),
        'woodDark',
      ),
    );
  }
  hold(figure, roll.add(ribbon), side);
}

export interface ShieldLook {
  /**
   * Colour of the smaller plate in front; rim colours the larger one behind it, which shows around
   * the edge.
   */
  field: Colour;
  rim: Colour;
  sign: Colour;
  round?: boolean;
}

/** A shield on the left forearm, seen from the front. */
export function carryShield(figure: Figure, look: ShieldLook) {
  // With equal inner and outer radii the star has no notches and becomes nearly a circle.
  const outline = look.round
    ? starOutline(32, 0.21, 0.21)
    : rounded(
        [
          [-0.175, 0.2],
          [0.175, 0.2],
          [0.17, -0.02],
          [0.1, -0.17],
          [0, -0.26],
          [-0.1, -0.17],
          [-0.17, -0.02],
        ],
        0.05,
      );
  // Shrinking towards the centre leaves the rim visible: on a round shield the field ends at 0.176
  // of 0.21.
  const inner = outline.map(([x, y]) => [x * 0.84, y * 0.84]);
  // Bends the sides back by 1.1 times x squared, about 0.034 at the edge. A round shield curves
  // the same way up and down, so it becomes a bowl.
  const arched = (mesh: Geometry) =>
    mesh.warp(([x, y, z]) => [x, y, z - 1.1 * x * x - (look.round ? 1.1 * y * y : 0)]);
  // The plates overlap slightly in depth, the field starting at 0.028 in a rim 0.03 thick. They
  // are stacked flat and arched together, so no gaps open between them.
  const shield = plate(outline, 0.03, look.rim, { edge: 0.012, back: true, tint: 0.6 }).add(
    plate(inner, 0.014, look.field, { edge: 0.006, tint: 0.4 }).move([0, 0, 0.028]),
    plate(rounded(plusOutline(0.105, 0.036), 0.012), 0.022, look.sign, {
      edge: 0.009,
      tint: 0.8,
    }).move([0, look.round ? 0 : 0.01, 0.038]),
  );
  const { skeleton, bearing } = figure;
  // The hand gives the place, but the forearm carries the shield, so bending the wrist does not
  // swing it.
  const [x, y, z] = pointIn(skeleton, bearing, 'hand_l', GRIP);
  const placed = arched(shield).move([x + 0.01, y - 0.01, z + 0.07], [0, 0.18, 0.05]);
  figure.hang(backToRest(placed, skeleton, bearing, 'lowerarm_l'), 'lowerarm_l');
}
