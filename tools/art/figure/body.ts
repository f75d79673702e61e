/*
 * Sculpts hands, neck, trousers and three kinds of footwear, and attaches them to the figure it is
 * given. Each part is first a distance function, is then meshed by the figure inside a stated box,
 * and is finally hung on the bones that move it. The left side, at positive x, is the one
 * described; the right is its mirror image. Each kind of footwear also makes the trousers, ending
 * them where its own shape needs it, so a figure takes just one of them.
 */
import type { Colour } from '../palette';
import { isFine } from '../shapes/detail';
import { bothSides, common, ellipsoid, limb, melted, type Shape, strand } from '../shapes/distance';
import { clamp, smooth, type V3 } from '../shapes/math';
import type { Figure } from './figure';
import type { Pull } from './skin-weights';
import { belt } from './trims';

/**
 * Origin of the left hand. Finger positions, the grip and the scaling all start here, but the
 * meshing box for hands is written in plain numbers and must still enclose them if this moves.
 */
const WRIST: V3 = [0.372, 0.743, 0.005];
/**
 * Applied to the finished shape, so positions from inHand are still unscaled. The grip lies
 * outside that shape and multiplies by it itself: 0.054 along and 0.018 inward come to about
 * 0.403, 0.681.
 */
const HAND_SIZE = 1.22;

/** A place in the left hand: along the fingers, toward the back of the hand, forward. */
const inHand = (along: number, out: number, forward: number): V3 => [
  WRIST[0] + (along + out) * Math.SQRT1_2,
  WRIST[1] + (out - along) * Math.SQRT1_2,
  WRIST[2] + forward,
];

/** Where a handle passes through the closed left fist, along z. */
export const GRIP: V3 = [
  WRIST[0] + Math.SQRT1_2 * HAND_SIZE * (0.054 - 0.018),
  WRIST[1] - Math.SQRT1_2 * HAND_SIZE * (0.054 + 0.018),
  WRIST[2],
];

function handShape(closed: boolean): Shape {
  const palm = ellipsoid(inHand(0.035, 0, 0.002), [0.042, 0.024, 0.036], [0, 0, -Math.PI / 4]);
  // The fourth number of each point is the finger's thickness there. A closed finger runs out to
  // 0.08 and curls back to 0.05 at -0.036, leaving between the two runs the hollow in which the
  // grip lies.
  const fingers = [-0.024, -0.008, 0.009, 0.025].map((z, i) =>
    strand(
      closed
        ? [
            [...inHand(0.052, 0.004, z), 0.0135],
            [...inHand(0.08, -0.006, z), 0.013],
            [...inHand(0.079, -0.031, z), 0.0125],
            [...inHand(0.05, -0.036, z), 0.0115],
          ]
        : [
            [...inHand(0.05, 0, z), 0.013],
            [...inHand([0.07, 0.076, 0.075, 0.068][i], -0.003, z * 1.03), 0.0125],
            [...inHand([0.09, 0.101, 0.099, 0.088][i], -0.017, z * 1.05), 0.0108],
          ],
      2,
    ),
  );
  const thumb = closed
    ? strand(
        [
          [...inHand(0.018, -0.006, 0.026), 0.0145],
          [...inHand(0.046, -0.03, 0.036), 0.013],
          [...inHand(0.066, -0.041, 0.024), 0.0115],
        ],
        2,
      )
    : limb(inHand(0.02, -0.004, 0.03), inHand(0.058, -0.016, 0.048), 0.014, 0.011);
  const wrist = limb(inHand(-0.03, 0, 0), inHand(0.02, 0, 0), 0.024, 0.026);
  const hand = melted(0.02, melted(0.006, palm, ...fingers), thumb, wrist);
  const [x0, y0, z0] = inHand(0, 0, 0);
  // Enlarges the hand about the wrist: a point 0.061 away is looked up at 0.05 in the unscaled
  // shape. The result is multiplied back, as it would otherwise no longer be a true distance.
  return (x, y, z) =>
    HAND_SIZE *
    hand(x0 + (x - x0) / HAND_SIZE, y0 + (y - y0) / HAND_SIZE, z0 + (z - z0) / HAND_SIZE);
}

export interface Hands {
  skin?: Colour;
  /** Hands that hold something are closed. */
  closed?: ('l' | 'r')[];
}

export async function addHands(figure: Figure, { skin = 'skin', closed = [] }: Hands = {}) {
  for (const side of ['l', 'r'] as const) {
    // Both hands are sculpted in the left position, so one shape and one box serve either side,
    // and only the fist may differ.
    const hand = await figure.clay(handShape(closed.includes(side)), skin, {
      low: [0.32, 0.56, -0.1],
      high: [0.52, 0.82, 0.12],
      step: 0.0045,
      triangles: 210,
      // Deepens from 0.12 to 0.37 between x 0.4 and 0.46, that is toward the fingertips.
      tint: p => 0.12 + 0.25 * smooth(0.4, 0.46, p[0]),
    });
    const own = side === 'l' ? hand : hand.mirrored();
    figure.hang(own, [`hand_${side}`, 3], `lowerarm_${side}`);
  }
}

export async function addNeck(figure: Figure, skin: Colour = 'skin') {
  const neck = limb([0, 0.98, -0.005], [0, 1.2, 0.005], 0.056, 0.05);
  const mesh = await figure.clay(neck, skin, {
    low: [-0.1, 0.98, -0.1],
    high: [0.1, 1.25, 0.1],
    step: 0.008,
    triangles: 60,
    tint: 0.2,
  });
  figure.hang(mesh, 'neck', 'head', 'spine_03');
}

/**
 * Lists both legs because a pair of shoes is one mesh.
 */
const FEET: Pull[] = ['calf_l', ['foot_l', 2], 'ball_l', 'calf_r', ['foot_r', 2], 'ball_r'];

/**
 * The last two arguments give the place and thickness of the lower end, which each kind of
 * footwear chooses for itself.
 */
async function addTrousers(figure: Figure, colour: Colour, ankle: V3, below: number) {
  // The two limbs share the knee's position and thickness, so no step shows there.
  const leg = melted(
    0.03,
    limb([0.07, 0.56, 0], [0.082, 0.3, 0.006], 0.086, 0.072),
    limb([0.082, 0.3, 0.006], ankle, 0.072, below),
  );
  const mesh = await figure.clay(bothSides(leg), colour, {
    low: [-0.2, 0.04, -0.12],
    high: [0.2, 0.66, 0.12],
    step: 0.008,
    triangles: 280,
  });
  figure.hang(mesh, 'hips', 'thigh_l', 'calf_l', 'thigh_r', 'calf_r');
}

/**
 * Negative above the given height and positive below it. Joined to a shape with common, it cuts
 * away what would sink under the ground.
 */
const onGround =
  (lift: number): Shape =>
  (_x, y) =>
    lift - y;

/** High boots with a golden rim. */
export async function addBoots(figure: Figure, trousers: Colour, boots: Colour, rim = true) {
  // The legs end at 0.05 thick inside a shaft of about 0.07, so the cloth does not poke through
  // the boot.
  await addTrousers(figure, trousers, [0.084, 0.24, 0], 0.05);
  const boot = melted(
    0.04,
    ellipsoid([0.09, 0.048, 0.07], [0.058, 0.05, 0.085]),
    ellipsoid([0.086, 0.05, -0.01], [0.05, 0.05, 0.055]),
    limb([0.086, 0.06, -0.008], [0.085, 0.235, 0.002], 0.05, 0.071),
  );
  // Kept as a single boot, since the rim is traced round this one and mirrored afterwards.
  const left = common(0.015, boot, onGround(0.002));
  const mesh = await figure.clay(bothSides(left), boots, {
    low: [-0.2, -0.01, -0.1],
    high: [0.2, 0.34, 0.2],
    step: 0.0065,
    triangles: 520,
    tint: p => clamp(0.3 + 2.5 * p[1]),
  });
  figure.hang(mesh, ...FEET);
  if (!rim) return;
  const trim = belt(
    left,
    [0.085, 0.226, 0.002],
    [0, 1, 0],
    { strip: 'jewels', repeat: 1 },
    { width: 0.026, reach: 0.11, steps: 40 },
  );
  figure.hang(trim, 'calf_l');
  figure.hang(trim.mirrored(), 'calf_r');
}

/** Shoes woven of bast over linen wraps with crossed cords. */
export async function addBastShoes(figure: Figure, trousers: Colour) {
  // In fine detail the trousers reach down to 0.17 and hang over the narrower wraps. Otherwise
  // they stop at 0.24, inside wraps widened to 0.071.
  await addTrousers(figure, trousers, isFine() ? [0.086, 0.17, 0] : [0.084, 0.24, 0], 0.067);
  const shoe = melted(
    0.03,
    ellipsoid([0.09, 0.04, 0.06], [0.06, 0.042, 0.09]),
    ellipsoid([0.086, 0.045, -0.01], [0.05, 0.045, 0.055]),
  );
  const shoes = await figure.clay(common(0.015, bothSides(shoe), onGround(0.002)), 'bast', {
    low: [-0.2, -0.01, -0.1],
    high: [0.2, 0.34, 0.2],
    step: 0.0065,
    triangles: 360,
    tint: p => clamp(0.3 + 2.5 * p[1]),
  });
  figure.hang(shoes, ...FEET);
  const leftWrap = limb(
    [0.086, 0.07, -0.004],
    [0.084, 0.23, 0.004],
    0.05,
    isFine() ? 0.056 : 0.071,
  );
  const wrap = bothSides(leftWrap);
  // Raises slanting ridges of 0.003, one about every 0.033 of height. The mesh step of 0.005 is
  // small enough to catch them.
  const ridged: Shape = (x, y, z) => wrap(x, y, z) - 0.003 * Math.sin((y + z * 0.35) * 190);
  const wraps = await figure.clay(isFine() ? ridged : wrap, 'linen', {
    low: [-0.2, 0, -0.1],
    high: [0.2, 0.31, 0.12],
    step: 0.005,
    triangles: 240,
    tint: 0.2,
  });
  figure.hang(wraps, 'calf_l', 'calf_r', ['foot_l', 0.6], ['foot_r', 0.6]);
  // The cords belong to fine detail only.
  if (!isFine()) return;
  // The two planes tilt in opposite directions, so the cords cross at the sides of the leg.
  for (const lean of [0.45, -0.45]) {
    const cord = belt(
      leftWrap,
      [0.085, 0.15, 0],
      [0, 1, lean],
      { colour: 'leather' },
      { width: 0.012, reach: 0.075, lift: 0.005, round: 0.006 },
    );
    figure.hang(cord, 'calf_l');
    figure.hang(cord.mirrored(), 'calf_r');
  }
}

export async function addSportShoes(figure: Figure, trousers: Colour, shoes: Colour) {
  await addTrousers(figure, trousers, [0.086, 0.12, 0], 0.068);
  const upper = melted(
    0.04,
    ellipsoid([0.09, 0.052, 0.07], [0.056, 0.045, 0.082]),
    ellipsoid([0.086, 0.07, -0.005], [0.05, 0.058, 0.055]),
  );
  const sole = melted(
    0.03,
    ellipsoid([0.09, 0.02, 0.07], [0.065, 0.04, 0.094]),
    ellipsoid([0.086, 0.02, -0.012], [0.057, 0.04, 0.06]),
  );
  // Upper and sole fill the same space and share one box. The casts are needed because the bare
  // arrays would be typed as number lists of any length.
  const room = { low: [-0.2, -0.01, -0.1] as V3, high: [0.2, 0.16, 0.2] as V3, step: 0.006 };
  figure.hang(
    await figure.clay(common(0.01, bothSides(upper), onGround(0.02)), shoes, {
      ...room,
      triangles: 260,
    }),
    ...FEET,
  );
  // Cuts the rounded shape to a slab between 0.001 and 0.036. The upper begins at 0.02, so the two
  // overlap and leave no seam open.
  const flat = common(0.014, bothSides(sole), onGround(0.001), (_x, y) => y - 0.036);
  figure.hang(await figure.clay(flat, 'sneaker', { ...room, triangles: 200, tint: 0.6 }), ...FEET);
}
