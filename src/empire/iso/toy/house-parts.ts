/*
 * Builds the parts that turn a plain block into a house or public building: chimneys, roof
 * ornaments, towers, steps, porches, entrances, upper floors and awnings. Positions are in the
 * toy's space, with z as height and larger y as the front, and the fronts themselves are painted
 * by callbacks in flat wall coordinates. The tower and the awning check toy.builtTo themselves,
 * while finial and pennant leave that to standing. Supports are issued before the roofs they
 * carry, and steps last, so that nearer parts cover those behind.
 */
import { arch, door, dot, medallion, rect, shape, stones, window_ } from './details';
import { PAINT, type Tones } from './paint';
import { gableRoof, hipRoof, stick } from './roofs';
import { cone, onRound, taper, tube, turned } from './round';
import { block, type Decoration, face, onLeft, type Spot, standing, type Toy } from './toy';

export function chimney(
  toy: Toy,
  x: number,
  y: number,
  z: number,
  h: number,
  size = 15,
  tones: Tones = PAINT.brick,
): void {
  // The shaft is measured without its cap: z 50 and h 20 put the cap at 70 and the dark opening at
  // 75.
  block(toy, { x, y, z, w: size, d: size, h }, tones, { walls: wall => stones(wall, tones) });
  block(toy, { x, y, z: z + h, w: size + 5, d: size + 5, h: 5 }, PAINT.stone);
  face(
    toy,
    [
      [x - 4, y - 4, z + h + 5],
      [x + 4, y - 4, z + h + 5],
      [x + 4, y + 4, z + h + 5],
      [x - 4, y + 4, z + h + 5],
    ],
    '#4b3a3c',
  );
}

/** A golden ball, spike or sun on the top of a roof. */
export function finial(
  toy: Toy,
  x: number,
  y: number,
  z: number,
  size = 1,
  kind: 'ball' | 'spike' | 'sun' = 'ball',
): void {
  standing(toy, [x, y, z], ctx => {
    // The measures below are for size 1; the tower uses 0.8, which makes the pole 11.2 high.
    ctx.scale(size, size);
    rect(ctx, -1, -14, 2, 15, PAINT.gold[2]);
    if (kind === 'spike')
      shape(ctx, PAINT.gold[1], [
        [-2.4, -10],
        [0, -24],
        [2.4, -10],
      ]);
    if (kind === 'sun') {
      for (let i = 0; i < 8; i++) {
        const angle = (i * Math.PI) / 4;
        const [c, s] = [Math.cos(angle), Math.sin(angle)];
        shape(ctx, PAINT.gold[1], [
          [c * 9, -17 + s * 9],
          [-s * 2.4, -17 + c * 2.4],
          [s * 2.4, -17 - c * 2.4],
        ]);
      }
    }
    // The ball comes after the spike or the rays and hides where they meet. It sits higher for the
    // sun, in the middle of the rays.
    dot(ctx, 0, kind === 'sun' ? -17 : -9, 4.2, PAINT.gold[1]);
    dot(ctx, -1.2, kind === 'sun' ? -18.2 : -10.2, 1.9, PAINT.gold[0]);
  });
}

/** A waving pennant on a pole whose foot stands at the given place. */
export function pennant(
  toy: Toy,
  at: Spot,
  size: number,
  now: number,
  colour: string = PAINT.red[1],
): void {
  standing(toy, at, ctx => {
    ctx.scale(size, size);
    // The movement depends on now alone, so the same moment gives the same shape and nothing is
    // stored between frames.
    const lift = 2.5 * Math.sin(now / 280);
    const tip = 2.5 * Math.sin(now / 280 + 1);
    rect(ctx, -0.9, -24, 1.8, 24, PAINT.gold[2]);
    dot(ctx, 0, -25, 2.1, PAINT.gold[0]);
    ctx.beginPath();
    ctx.moveTo(0.9, -23);
    ctx.quadraticCurveTo(8, -22 + lift, 17, -17 + tip);
    ctx.quadraticCurveTo(8, -13 + lift, 0.9, -11);
    ctx.closePath();
    ctx.fillStyle = colour;
    ctx.fill();
  });
}

/** A round tower with windows and a pointed roof of scales; answers the height of its tip. */
export function tower(
  toy: Toy,
  at: readonly [x: number, y: number],
  {
    radius,
    h,
    roof = radius * 2.4,
    tones = PAINT.plaster,
    roofTones = PAINT.red,
    windows = 2,
    stripe = PAINT.red,
    z = 0,
  }: {
    radius: number;
    h: number;
    roof?: number;
    tones?: Tones;
    roofTones?: Tones;
    windows?: number;
    /**
     * Null is not replaced by the default, so it is the way to ask for a tower without band and
     * cornice.
     */
    stripe?: Tones | null;
    z?: number;
  },
): number {
  const [x, y] = at;
  turned(toy, {
    x,
    y,
    z,
    tones: PAINT.stone,
    profile: taper(radius + 3.5, radius + 3, 7),
  });
  turned(toy, {
    x,
    y,
    z,
    tones,
    profile: [
      [radius, 7],
      [radius, h],
    ],
  });
  for (let i = 0; i < windows; i++) {
    // Counted from z, so a raised tower keeps its spacing: with z 30, h 80 and three windows the
    // feet are at 48, 68 and 88.
    const foot = z + 18 + (i * (h - 20)) / windows;
    onRound(toy, x, y, foot, radius, 0.7, ({ ctx }) => window_(ctx, 0, 0, radius * 0.5, 15));
    onRound(toy, x, y, foot, radius, 0.28, ({ ctx }) => window_(ctx, 0, 0, radius * 0.5, 15));
  }
  // Waits for the full shaft; otherwise the band would float above a half-built wall.
  if (stripe && z + h <= toy.builtTo) {
    turned(toy, {
      x,
      y,
      z: z + h - 7,
      tones: stripe,
      profile: tube(radius + 0.8, 3.6),
    });
    turned(toy, {
      x,
      y,
      z: z + h - 3,
      tones: PAINT.white,
      profile: taper(radius + 2.5, radius + 4, 4),
    });
  }
  // The roof needs room for its whole height: with h 60 and a roof of 48 at z 0, nothing of it
  // shows until builtTo reaches 108.
  if (z + h + roof <= toy.builtTo) {
    turned(toy, {
      x,
      y,
      z: z + h,
      tones: roofTones,
      profile: cone(radius + 7, roof),
      scaled: true,
      pointed: true,
    });
    finial(toy, x, y, z + h + roof - 4, 0.8);
  }
  // Returned even while the tower is still being built, so a caller can place things by the
  // finished height.
  return z + h + roof;
}

/** Steps in front of a door on the sunny side. */
export function steps(toy: Toy, x: number, y: number, w: number, count = 2): void {
  for (let i = 0; i < count; i++) {
    const d = (count - i) * 7;
    // Lower steps go first and reach further out. With count 3 the depths are 21, 14 and 7, and
    // the top lies 12 above the ground.
    block(toy, { x, y: y + d / 2, z: i * 4, w: w - i * 3, d, h: 4 }, PAINT.stone);
  }
}

/** A small roof over a door on the sunny side, on two posts. */
export function porch(
  toy: Toy,
  x: number,
  y: number,
  z: number,
  w: number,
  depth: number,
  tones: Tones,
): void {
  for (const side of [-1, 1]) {
    // The posts stand under the side edges of the roof, whose body is also w - 8 wide: for w 40
    // that is 16 to each side.
    const px = x + (side * (w - 8)) / 2;
    stick(toy, [px, y + depth - 4, 0], [px, y + depth - 4, z], 4.4, PAINT.white[1]);
  }
  gableRoof(toy, {
    x,
    y: y + depth / 2,
    z,
    w: w - 8,
    d: depth,
    rise: w * 0.42,
    ridge: 'y',
    tones,
    over: 6,
    gableTones: PAINT.blue,
    // The callback's own width centres the dot, while the outer w sets its height to match the
    // rise.
    gable: ({ ctx, w: width }) => dot(ctx, width / 2, -w * 0.14, 3.4, PAINT.gold[0]),
  });
}

interface Entrance {
  x: number;
  /** The wall it stands before. */
  y: number;
  /**
   * Width of the front; pillars, door and arch are fractions of it, and the steps are 8 wider.
   */
  w: number;
  d: number;
  h: number;
  rise: number;
  roof: Tones;
  door: Tones;
  sign: Parameters<typeof medallion>[1];
  trim?: Tones;
  stairs?: number;
}

/** The front of a public building: a gable on white pillars, a tall door and steps. */
export function entrance(
  toy: Toy,
  { x, y, w, d, h, rise, roof, door: doorTones, sign, trim = PAINT.white, stairs = 3 }: Entrance,
): void {
  const middle = y + d / 2;
  block(toy, { x, y: middle, w, d, h }, PAINT.white, {
    eaves: 5,
    left: ({ ctx }) => {
      // Repaints the front in a warm tone, so the white pillars stand out from it.
      rect(ctx, 0, -h, w, h, '#f6dfba');
      const span = w * 0.44;
      // The arch is 8 lower than the wall and the door 16 lower, so h has to be well above 16.
      arch(ctx, w / 2, 0, span + 10, h - 8, trim[0]);
      door(ctx, w / 2, span, h - 16, doorTones, PAINT.white);
      for (const at of [0.065, 0.2, 0.8, 0.935]) {
        const size = w * 0.085;
        rect(ctx, at * w - size / 2, -h, size, h, PAINT.white[0]);
        rect(ctx, at * w + size * 0.1, -h, size * 0.4, h, PAINT.white[2]);
        // A capital near the top and a base just above the ground, both 1.4 times as wide as the
        // pillar.
        for (const foot of [-h + 4, -4])
          rect(ctx, at * w - size * 0.7, foot, size * 1.4, 3.4, trim[1]);
      }
    },
    // The niche is at most 14 wide and shrinks with the depth: d 20 gives 12.
    right: ({ ctx }) => arch(ctx, d / 2, -4, Math.min(14, d * 0.6), h * 0.6, PAINT.white[2]),
  });
  gableRoof(toy, {
    x,
    y: middle,
    z: h,
    w,
    d,
    rise,
    ridge: 'y',
    tones: roof,
    over: 8,
    gableTones: PAINT.white,
    trim,
    gable: ({ ctx }) => medallion(ctx, sign, w / 2, -rise * 0.36, rise * 0.24),
  });
  // Starts at the front face, not at the wall, so the steps don't run under the building.
  steps(toy, x, y + d, w + 8, stairs);
}

interface UpperFloor {
  x: number;
  y: number;
  z: number;
  w: number;
  d: number;
  h: number;
  tones: Tones;
  eaves: number;
  walls: Decoration;
  /**
   * Its own tones colour the roof, apart from the wall tones above.
   */
  roof: { rise: number; tones: Tones; over: number; seed: number };
}

/** A floor that rises out of the main roof, under a roof of its own. */
export function upperFloor(toy: Toy, floor: UpperFloor): void {
  const { x, y, z, w, d, h, tones, eaves, walls, roof } = floor;
  block(toy, { x, y, z, w, d, h }, tones, { eaves, walls });
  // The roof sits on top of the floor's walls. It is spread last, and its type has no position or
  // size of its own, so those of the floor hold.
  hipRoof(toy, { x, y, z: z + h, w, d, ...roof });
}

/** An awning in stripes over a stall on the sunny side. */
export function awning(
  toy: Toy,
  x: number,
  y: number,
  z: number,
  w: number,
  depth: number,
  colours: readonly string[],
): void {
  // The cloth hangs from z, so nothing is shown until building has passed that height.
  if (z >= toy.builtTo) return;
  const count = Math.max(4, 2 * Math.round(w / 20));
  const size = w / count;
  // The front edge drops by 0.55 of the depth: z 40 and depth 20 put it at 29.
  const low = z - depth * 0.55;
  for (let i = 0; i < count; i++) {
    const x0 = x - w / 2 + i * size;
    const colour = colours[i % colours.length]!;
    face(
      toy,
      [
        [x0, y, z],
        [x0 + size, y, z],
        [x0 + size, y + depth, low],
        [x0, y + depth, low],
      ],
      colour,
    );
    onLeft(toy, x0, y + depth, low, size, 6, ({ ctx }) => {
      ctx.beginPath();
      ctx.moveTo(0, -0.5);
      ctx.lineTo(size, -0.5);
      ctx.lineTo(size, 2);
      // The half circle is as wide as the stripe, so neighbouring scallops meet without a gap.
      ctx.arc(size / 2, 2, size / 2, 0, Math.PI);
      ctx.fillStyle = colour;
      ctx.fill();
      ctx.fillStyle = 'rgba(86, 38, 60, 0.16)';
      ctx.fill();
    });
  }
}
