/*
 * Hair is built as distance shapes: tapering locks are laid over a close cap, melted into one
 * shape, meshed and worn on the head. Their places start as angles on the skull and become points
 * in head space. The braid takes another path: its parts are made in the figure's own coordinates,
 * meshed by the figure and added to its mesh after followBraid has dealt with them. Triangle
 * budgets and grid steps depend on isFine, so coarse and fine models share the same shapes.
 */
import type { Colour } from '../palette';
import { isFine } from '../shapes/detail';
import { carved, ellipsoid, melted, ring, type Shape, sphere, strand } from '../shapes/distance';
import { clamp, lerp, rad, smooth, spline, type V3 } from '../shapes/math';
import { noise } from '../shapes/random';
import { modelled } from '../shapes/surface-nets';
import type { Figure } from './figure';
import { followBraid } from './skin-weights';

/**
 * Both are in degrees. Around grows from the front (+z) towards +x, so a lock is mirrored by
 * flipping the sign of its first number.
 */
type Spherical = [around: number, down: number];

/** A place on the skull: degrees round from the front, degrees down from the crown. */
const onSkull = ([around, down]: Spherical, lift: number): V3 => {
  // With no lift, [0, 0] gives the crown at [0, 1.04, -0.06], and [90, 90] gives the side of the
  // head at [0.95, 0.14, -0.06].
  const [a, b] = [rad(around), rad(down)];
  return [
    Math.sin(a) * Math.sin(b) * (0.95 + lift),
    0.14 + Math.cos(b) * (0.9 + lift),
    -0.06 + Math.cos(a) * Math.sin(b) * (0.93 + lift),
  ];
};

/**
 * Lengths are in head-space units, while curl is a bare exponent.
 */
interface LockLook {
  /**
   * The full thickness, reached in the middle; the root has 0.7 of it and the tip 0.12.
   */
  thick?: number;
  /** How far the tip stands off. */
  tip?: number;
  /**
   * Clearance over the skull along the whole lock, before the bulge in the middle is added.
   */
  lift?: number;
  /** Above 0 the lock turns late. */
  curl?: number;
}

/** A lock that lies on the skull and tapers to its tip. */
export function lock(from: Spherical, to: Spherical, look: LockLook = {}): Shape {
  const { thick = 0.15, tip = 0.05, lift = 0.02, curl = 0 } = look;
  const points = [0.7, 1, 1, 0.75, 0.12].map((share, i) => {
    const t = i / 4;
    // The sine lifts the middle by 0.05, and the last term acts only beyond t = 0.7. With the
    // defaults the height is 0.02 at the root, 0.07 half way and 0.07 at the tip, where the bulge
    // is gone and the tip's own 0.05 has replaced it.
    const raised = lift + Math.sin(t * Math.PI) * 0.05 + (Math.max(0, t - 0.7) / 0.3) ** 2 * tip;
    // With a curl of 0.5 the lock has made only 35% of its turn half way along (0.5 ** 1.5), so it
    // first falls and then sweeps aside.
    const around = lerp(from[0], to[0], t ** (1 + curl));
    return [...onSkull([around, lerp(from[1], to[1], t)], raised), thick * share];
  });
  return strand(points, 2);
}

/** The close layer under the locks, open at the face. */
export const hairCap = (forehead = 0.2, nape = -0.55, thick = 0.03): Shape =>
  carved(
    0.12,
    ellipsoid([0, 0.15, -0.08], [0.985 + thick, 0.94 + thick, 0.965 + thick]),
    ellipsoid([0, -0.5, 0.95], [0.84, 0.86 + forehead, 0.85]),
    (_x, y, z) => (y - nape) * 0.9 + z * 0.42,
  );

export interface HairPiece {
  /**
   * The budget of the coarse model only; the fine one takes 26000 whatever is given here.
   */
  triangles: number;
  /**
   * With high, the corners of the box that is meshed; the whole shape has to fit inside.
   */
  low?: V3;
  high?: V3;
}

export async function addHair(figure: Figure, shape: Shape, colour: Colour, piece: HairPiece) {
  const { low = [-1.4, -1.2, -1.5], high = [1.4, 1.5, 1.4], triangles } = piece;
  const mesh = await modelled(shape, {
    low,
    high,
    step: isFine() ? 0.022 : 0.05,
    triangles: isFine() ? 26000 : triangles,
    colour,
    // The tint rises towards the crown and sinks below y = 0. The second smooth has its edges
    // reversed, so it grows as y falls from 0 to -1.
    tint: ([x, y, z]) =>
      clamp(
        0.3 +
          0.3 * noise(x * 3, y * 2, z * 3) +
          0.35 * smooth(0.1, 1.2, y) -
          0.2 * smooth(0, -1, y),
      ),
  });
  figure.wearOnHead(mesh);
}

const SIDES = [1, -1];

/** Short hair with a fringe; under a hat nothing stands up. */
export async function addShortHair(figure: Figure, colour: Colour, underHat = false) {
  const locks: Shape[] = [];
  // The fringe. Each number is how far down a tip reaches: the shortest, 67, ends at about 2
  // degrees, over the middle of the face, and the outer ones hang lower. Roots span only 60
  // degrees but tips 144, so the fringe fans out to one side.
  [80, 76, 71, 67, 70, 74, 80, 88].forEach((down, i) => {
    const around = lerp(-60, 84, i / 7);
    locks.push(
      lock([lerp(-60, 0, i / 7), 14], [around, down], {
        thick: 0.135,
        tip: 0.09,
        lift: 0.03,
        curl: 0.5,
      }),
    );
  });
  // Five locks over the top. Under a hat they lie lower and their tips hardly stand off, so that
  // they stay beneath it.
  for (let i = 0; i < 5; i++) {
    const lift = underHat ? 0.03 : 0.1;
    locks.push(
      lock([-30 + i * 14, 4], [-62 + i * 30, 47 + (i % 2) * 7], {
        thick: 0.14,
        tip: underHat ? 0.02 : 0.1,
        lift,
        curl: 0.2,
      }),
    );
  }
  for (const side of SIDES) {
    for (let i = 0; i < 4; i++) {
      locks.push(
        lock([side * (50 + i * 22), 18], [side * (82 + i * 20), 99 + i * 5], {
          thick: 0.13,
          tip: 0.06,
        }),
      );
    }
  }
  // The back of the head, passing 180 degrees; every second lock is 8 degrees longer, which keeps
  // the lower edge uneven.
  for (let i = 0; i < 6; i++) {
    locks.push(
      lock([130 + i * 20, 12], [125 + i * 22, 118 + (i % 2) * 8], { thick: 0.14, tip: 0.07 }),
    );
  }
  // Two loose tufts that reach y = 1.26 and 1.17, well over the crown at 1.04, so a hat has no
  // room for them.
  if (!underHat) {
    locks.push(
      strand(
        [
          [-0.1, 0.98, -0.2, 0.1],
          [-0.03, 1.15, -0.14, 0.085],
          [0.08, 1.25, -0.02, 0.05],
          [0.2, 1.26, 0.08, 0.008],
        ],
        2,
      ),
      strand(
        [
          [0.05, 1, -0.25, 0.1],
          [0.14, 1.12, -0.25, 0.07],
          [0.27, 1.17, -0.2, 0.008],
        ],
        2,
      ),
    );
  }
  await addHair(figure, melted(0.035, hairCap(0.24), ...locks), colour, { triangles: 1000 });
}

/** Links that lie alternately left and right of the line. */
function braidShape(line: number[][], links: number, width: number): Shape {
  // There must be at least two links, since t divides by links - 1.
  const parts = Array.from({ length: links }, (_, i) => {
    const t = i / (links - 1);
    const [x, y, z] = spline(line, t);
    // A point slightly further on gives the direction. At the last link both points coincide,
    // atan2(0, 0) is 0, and that link hangs straight.
    const ahead = spline(line, Math.min(1, t + 0.04));
    const along = Math.atan2(ahead[0] - x, y - ahead[1]);
    const side = i % 2 ? 1 : -1;
    const size = width * (1 - 0.42 * t);
    // Each link is pushed across the line by about a third of its size and tipped 0.7 radians to
    // the same side. The alternating tilt is what makes the row look plaited.
    return ellipsoid(
      [x + Math.cos(along) * side * size * 0.34, y + Math.sin(along) * side * size * 0.34, z],
      [size * 0.58, size * 1.05, size * 0.7],
      [0, 0, along + side * 0.7],
    );
  });
  return melted(width * 0.12, ...parts);
}

async function addBraid(figure: Figure, colour: Colour, ribbon: Colour) {
  // From behind the head, over the +x shoulder and down the front. These are not head-space
  // numbers, so a change to the hair's size does not move them.
  const line = [
    [0.04, 1.2, -0.19],
    [0.13, 1.12, -0.17],
    [0.185, 1.045, -0.05],
    [0.175, 0.98, 0.075],
    [0.13, 0.88, 0.16],
    [0.11, 0.77, 0.175],
    [0.1, 0.67, 0.17],
  ];
  const tail = melted(
    0.01,
    strand([
      [0.1, 0.655, 0.16, 0.018],
      [0.105, 0.6, 0.165, 0.03],
      [0.1, 0.54, 0.165, 0.004],
    ]),
    strand([
      [0.1, 0.655, 0.16, 0.016],
      [0.085, 0.6, 0.168, 0.02],
      [0.075, 0.56, 0.17, 0.003],
    ]),
  );
  const bow = melted(
    0.008,
    ellipsoid([0.065, 0.675, 0.19], [0.035, 0.022, 0.013], [0, 0.3, 0.4]),
    ellipsoid([0.14, 0.675, 0.185], [0.035, 0.022, 0.013], [0, -0.3, -0.4]),
    sphere([0.103, 0.662, 0.192], 0.016),
    ring([0.1, 0.657, 0.16], 0.022, 0.012),
  );
  // Three meshes, because colour and budget differ. Each has a tight box, which keeps steps of
  // about 0.005 affordable.
  const parts = await Promise.all([
    figure.clay(braidShape(line, 17, 0.062), colour, {
      low: [-0.05, 0.58, -0.3],
      high: [0.32, 1.3, 0.26],
      step: 0.006,
      triangles: 520,
      tint: ([x, y, z]) => clamp(0.45 + 0.3 * noise(x * 20, y * 12, z * 20)),
    }),
    figure.clay(tail, colour, {
      low: [0, 0.5, 0.1],
      high: [0.2, 0.7, 0.23],
      step: 0.005,
      triangles: 80,
      tint: 0.6,
    }),
    figure.clay(bow, ribbon, {
      low: [0, 0.6, 0.1],
      high: [0.22, 0.74, 0.25],
      step: 0.0045,
      triangles: 160,
      tint: 0.5,
    }),
  ]);
  for (const part of parts) figure.mesh.add(followBraid(part, figure.skeleton));
}

/** Parted hair with one long braid. Answers the shape, for headbands that lie on it. */
export async function addBraidedHair(
  figure: Figure,
  colour: Colour,
  { ribbon = 'red' as Colour, underHat = false } = {},
): Promise<Shape> {
  const raised = underHat ? 0.03 : 0.1;
  // Twenty locks for each side: seven drawn from the parting, five over them, one hanging at the
  // temple and seven round the back. The rows of the table are root angle, root depth, tip angle,
  // tip depth and thickness.
  const locks = SIDES.flatMap(side => [
    ...[62, 68, 75, 83, 92, 101, 108].map((down, i) =>
      lock([side * 8, 24 + i * 2], [side * (30 + i * 13), down], {
        thick: 0.1,
        tip: 0.02,
        lift: 0.05,
        curl: 0.7,
      }),
    ),
    ...(
      [
        [2, 30, 14, 73, 0.075],
        [3, 28, 27, 77, 0.08],
        [5, 26, 40, 82, 0.085],
        [8, 26, 53, 89, 0.085],
        [12, 28, 66, 99, 0.085],
      ] as const
    ).map(([from, start, to, end, thick]) =>
      lock([side * from, start], [side * to, end], { thick, tip: 0.08, lift: raised, curl: 0.2 }),
    ),
    lock([side * 40, 50], [side * 78, 124], { thick: 0.07, tip: 0.12, lift: 0.08 }),
    ...Array.from({ length: 7 }, (_, i) =>
      lock([side * (60 + i * 16), 10], [side * (102 + i * 12), 112 + i * 3], {
        thick: 0.105,
        tip: 0,
        lift: 0.035,
      }),
    ),
  ]);
  const shape = melted(0.02, hairCap(0.14, -0.7, 0.045), ...locks);
  await addHair(figure, shape, colour, { triangles: 900 });
  await addBraid(figure, colour, ribbon);
  // Only the cap and locks are in this shape; the braid is not.
  return figure.fromHeadSpace(shape);
}
