/*
 * Places garden pieces, goods and building parts in the toy's x, y, z space, where z is height.
 * Upright things go through standing, which projects their foot and hands over a context with its
 * origin there; solid parts are built from block, turned, face, stick and gableRoof, with
 * callbacks that paint their walls. The height toy.builtTo is shared by all of it and decides here
 * what has already risen. Parts are issued from the bottom up and from the wall outward, so the
 * order of calls matters wherever they overlap.
 */
import { arch, door, dot, medallion, rect, shape, stones, window_ } from './details';
import { PAINT, type Tones } from './paint';
import { bush, flower } from './plants';
import { gableRoof, stick } from './roofs';
import { cone, disc, onRound, turned } from './round';
import { block, face, onGround, onLeft, project, type Spot, type Toy } from './toy';

/** Draws something that stands upright on a place, seen from the front. */
export function standing(
  toy: Toy,
  [x, y, z]: Spot,
  draw: (ctx: CanvasRenderingContext2D) => void,
): void {
  // The test looks at the foot only: a thing below builtTo is drawn whole, however tall, and one
  // exactly at that height is left out.
  if (z >= toy.builtTo) return;
  const { ctx } = toy;
  // Saving and restoring undoes the move and also any scale the callback sets, as finial and
  // pennant do.
  ctx.save();
  ctx.translate(...project(x, y, z));
  draw(ctx);
  ctx.restore();
}

/**
 * The foot is fixed at height 0, so the bush appears as soon as builtTo is above zero.
 */
export const bushAt = (
  toy: Toy,
  x: number,
  y: number,
  size = 0.8,
  tones?: Tones,
  berries?: string,
) => standing(toy, [x, y, 0], ctx => bush(ctx, 0, 0, size, tones, berries));

/** A bed of flowers in rows. */
export function flowerBed(toy: Toy, x: number, y: number, w: number, d: number, kind = 0): void {
  plot(toy, x, y, w, d, PAINT.soil[1], 7);
  // Rows run toward larger y, the side where steps and awnings here have their fronts, so later
  // flowers overlap earlier ones. A width of 40 gives flowers at -14, -5, 4 and 13 from the
  // centre.
  for (let b = -d / 2 + 6; b < d / 2 - 1; b += 9) {
    for (let a = -w / 2 + 6; a < w / 2 - 1; a += 9) {
      standing(toy, [x + a, y + b, 0], ctx =>
        flower(ctx, 0, 2, 1.05, kind + Math.round((a + b + w) / 9)),
      );
    }
  }
}

/** A flat patch of ground with round corners. */
export function plot(
  toy: Toy,
  x: number,
  y: number,
  w: number,
  d: number,
  colour: string,
  radius = 10,
): void {
  // The given x and y are the centre of the patch, not its corner.
  onGround(toy, 0, ctx => {
    ctx.beginPath();
    ctx.roundRect(x - w / 2, y - d / 2, w, d, radius);
    ctx.fillStyle = colour;
    ctx.fill();
  });
}

/** Flagstones that lead somewhere. */
export function paving(
  toy: Toy,
  x: number,
  y: number,
  w: number,
  d: number,
  tones: Tones = PAINT.path,
): void {
  plot(toy, x, y, w, d, tones[1], 9);
  onGround(toy, 0, ctx => {
    for (let b = 0, row = 0; b < d - 4; b += 13, row++) {
      // Odd rows start half a stone earlier, so the joints are staggered.
      for (let a = row % 2 === 0 ? 0 : -9; a < w - 3; a += 18) {
        // Stones are cut to stay 2 inside the patch. The first one of an odd row runs from 2 to
        // 7.5 instead of from -7.5; slivers under 4 are dropped.
        const left = Math.max(2, a + 1.5);
        const right = Math.min(w - 2, a + 16.5);
        if (right - left < 4) continue;
        ctx.beginPath();
        ctx.roundRect(
          x - w / 2 + left,
          y - d / 2 + b + 2,
          right - left,
          Math.min(10, d - b - 4),
          3,
        );
        // Every third stone along a row is dark, and the row number shifts the pattern by one.
        ctx.fillStyle = (row + Math.round(a / 18)) % 3 === 0 ? tones[2] : tones[0];
        // The stones let the ground tone shine through; the alpha goes back to 1 right after the
        // fill, so it doesn't reach later drawing.
        ctx.globalAlpha = 0.6;
        ctx.fill();
        ctx.globalAlpha = 1;
      }
    }
  });
}

/** Pickets along one side of a plot. */
export function fence(
  toy: Toy,
  from: readonly [number, number],
  to: readonly [number, number],
  tones: Tones = PAINT.white,
): void {
  const [x0, y0] = from;
  const [x1, y1] = to;
  const length = Math.hypot(x1 - x0, y1 - y0);
  const count = Math.max(2, Math.round(length / 10));
  // The rails come first so that the pickets stand in front of them.
  for (const z of [5, 12]) stick(toy, [x0, y0, z], [x1, y1, z], 2.6, tones[2]);
  // Counting up to and including count puts a picket on both ends: a side of 40 has 4 gaps and 5
  // pickets.
  for (let i = 0; i <= count; i++) {
    const x = x0 + ((x1 - x0) * i) / count;
    const y = y0 + ((y1 - y0) * i) / count;
    standing(toy, [x, y, 0], ctx => {
      shape(ctx, tones[0], [
        [-1.9, 0],
        [-1.9, -12],
        [0, -15],
        [1.9, -12],
        [1.9, 0],
      ]);
      rect(ctx, 0.6, -12.4, 1.3, 12.4, tones[2]);
    });
  }
}

export function chimney(
  toy: Toy,
  x: number,
  y: number,
  z: number,
  h: number,
  size = 15,
  tones: Tones = PAINT.brick,
): void {
  block(toy, { x, y, z, w: size, d: size, h }, tones, { walls: wall => stones(wall, tones) });
  // The cap adds 5 to the height and juts out 2.5 on each side, so the whole chimney ends at z + h
  // + 5, where the dark opening is laid on it.
  block(toy, { x, y, z: z + h, w: size + 5, d: size + 5, h: 5 }, PAINT.stone);
  // The opening is 8 by 8 whatever the size, so the cap has to be wider than that.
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
    // Scaling happens around the foot, so a larger finial still sits on the same spot.
    ctx.scale(size, size);
    // The pole reaches 1 below the foot, which leaves no gap above the roof.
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
        // A ray has its tip 9 from the centre and its base across the middle. For angle 0 that is
        // a tip at (9, -17) and a base from -14.6 to -19.4; the ball drawn later hides the base.
        shape(ctx, PAINT.gold[1], [
          [c * 9, -17 + s * 9],
          [-s * 2.4, -17 + c * 2.4],
          [s * 2.4, -17 - c * 2.4],
        ]);
      }
    }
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
    // One wave takes 2π × 280, about 1759 units of now. The tip runs one radian ahead of the
    // middle, so the cloth ripples instead of swinging stiffly.
    const lift = 2.5 * Math.sin(now / 280);
    const tip = 2.5 * Math.sin(now / 280 + 1);
    rect(ctx, -0.9, -24, 1.8, 24, PAINT.gold[2]);
    dot(ctx, 0, -25, 2.1, PAINT.gold[0]);
    ctx.beginPath();
    ctx.moveTo(0.9, -23);
    ctx.quadraticCurveTo(8, -22 + lift, 17, -17 + tip);
    // The lower edge uses the same lift as the upper one, which moves the cloth without changing
    // its width; the two corners at the pole stay fixed.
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
    /**
     * Height of the eaves above z, foot ring included; the shaft starts at 7, so h must be larger.
     */
    h: number;
    roof?: number;
    tones?: Tones;
    roofTones?: Tones;
    windows?: number;
    /**
     * Null leaves out the coloured band and the white cornice together; leaving the option out
     * gives red.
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
    profile: [
      [radius + 3.5, 0],
      [radius + 3, 7],
    ],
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
    // Spreads the storeys over h - 20: with h 60 and two windows the feet are at 18 and 38 above
    // z. Each storey has two windows, at different places around the shaft.
    const foot = z + 18 + (i * (h - 20)) / windows;
    onRound(toy, x, y, foot, radius, 0.7, ({ ctx }) => window_(ctx, 0, 0, radius * 0.5, 15));
    onRound(toy, x, y, foot, radius, 0.28, ({ ctx }) => window_(ctx, 0, 0, radius * 0.5, 15));
  }
  // Band and cornice sit at the top, so they wait until the shaft has reached its full height.
  if (stripe && z + h <= toy.builtTo) {
    turned(toy, {
      x,
      y,
      z: z + h - 7,
      tones: stripe,
      profile: [
        [radius + 0.8, 0],
        [radius + 0.8, 3.6],
      ],
    });
    turned(toy, {
      x,
      y,
      z: z + h - 3,
      tones: PAINT.white,
      profile: [
        [radius + 2.5, 0],
        [radius + 4, 4],
      ],
    });
  }
  // The roof appears in one go once its tip fits under builtTo. The finial is sunk by 4 so that it
  // grips the narrow point.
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
  // The answer doesn't depend on how far building has come and leaves out the finial: radius 20
  // and h 60 give 60 + 48 = 108 at z 0.
  return z + h + roof;
}

/** Steps in front of a door on the sunny side. */
export function steps(toy: Toy, x: number, y: number, w: number, count = 2): void {
  for (let i = 0; i < count; i++) {
    // All steps start at the wall and higher ones are shallower. With count 2 the lower is 14 deep
    // and the upper 7, which leaves a tread of 7.
    const d = (count - i) * 7;
    block(toy, { x, y: y + d / 2, z: i * 4, w: w - i * 3, d, h: 4 }, PAINT.stone);
  }
}

export function barrel(toy: Toy, x: number, y: number, size = 1): void {
  const r = 7 * size;
  turned(toy, {
    x,
    y,
    tones: PAINT.wood,
    profile: [
      [r * 0.82, 0],
      [r, 7 * size],
      [r * 0.84, 15 * size],
    ],
  });
  // The staves are about 0.91 r wide at these heights, so hoops of 0.97 r stand out a little.
  for (const z of [3.5, 11])
    turned(toy, {
      x,
      y,
      z: z * size,
      tones: PAINT.iron,
      profile: [
        [r * 0.97, 0],
        [r * 0.97, 1.6 * size],
      ],
    });
  // The lid is narrower than the top of the staves (0.7 against 0.84), which leaves a rim.
  disc(toy, x, y, 15 * size, r * 0.7, PAINT.wood[2]);
}

export function crate(toy: Toy, x: number, y: number, size = 16, z = 0): void {
  block(toy, { x, y, z, w: size, d: size, h: size * 0.85 }, PAINT.woodPale, {
    walls: ({ ctx, w, h }) => {
      ctx.strokeStyle = PAINT.wood[1];
      ctx.lineWidth = 2;
      ctx.strokeRect(1, -h + 1, w - 2, h - 2);
      ctx.beginPath();
      ctx.moveTo(1, -1);
      ctx.lineTo(w - 1, -h + 1);
      ctx.stroke();
    },
  });
}

/** Felled trunks, stacked. */
export function logPile(toy: Toy, x: number, y: number, length = 40): void {
  const r = 6;
  // Rows of three, two and one, listed from the bottom up so that upper trunks cover lower ones.
  // The lowest axis lies at 6, the same as r.
  for (const [across, z] of [
    [-12, 6],
    [0, 6],
    [12, 6],
    [-6, 16],
    [6, 16],
    [0, 26],
  ] as const) {
    const [bx, by] = [x + across, y];
    stick(toy, [bx, by - length / 2, z], [bx, by + length / 2, z], r * 1.9, PAINT.bark[0]);
    // Just the end at larger y gets a cut face with a ring.
    standing(toy, [bx, by + length / 2, z], ctx => {
      ctx.beginPath();
      ctx.ellipse(0, 0, r * 0.72, r * 0.84, 0, 0, 7);
      ctx.fillStyle = PAINT.logEnd[0];
      ctx.fill();
      ctx.beginPath();
      ctx.ellipse(0, 0, r * 0.34, r * 0.42, 0, 0, 7);
      ctx.fillStyle = PAINT.logEnd[1];
      ctx.fill();
    });
  }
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
  if (z >= toy.builtTo) return;
  // The count is even, so with two colours the first and last stripes differ: w 60 gives 6 stripes
  // of 10.
  const count = Math.max(4, 2 * Math.round(w / 20));
  const size = w / count;
  const low = z - depth * 0.55;
  for (let i = 0; i < count; i++) {
    const x0 = x - w / 2 + i * size;
    // The colours repeat in turn; the list must not be empty, since i % 0 finds nothing.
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
    // Positive y hangs down here. The scallop starts 0.5 above the edge to cover the seam, and for
    // a stripe of 10 it reaches 7 below.
    onLeft(toy, x0, y + depth, low, size, 6, ({ ctx }) => {
      ctx.beginPath();
      ctx.moveTo(0, -0.5);
      ctx.lineTo(size, -0.5);
      ctx.lineTo(size, 2);
      ctx.arc(size / 2, 2, size / 2, 0, Math.PI);
      ctx.fillStyle = colour;
      ctx.fill();
      ctx.fillStyle = 'rgba(86, 38, 60, 0.16)';
      // Fills the same path once more with a faint shade, so the flap looks darker than the cloth
      // above.
      ctx.fill();
    });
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
    const px = x + (side * (w - 8)) / 2;
    // The posts stand on the ground, 4 behind the front edge, and go first so that the roof covers
    // their tops.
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
    // The dot sits at a third of the gable's height, as 0.14 w is a third of the rise of 0.42 w.
    gable: ({ ctx, w: width }) => dot(ctx, width / 2, -w * 0.14, 3.4, PAINT.gold[0]),
  });
}

interface Entrance {
  x: number;
  /** The wall it stands before. */
  y: number;
  w: number;
  d: number;
  h: number;
  /**
   * Height of the gable above the pillars, which themselves are h high.
   */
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
  // block takes a centre, so half the depth is added to the wall's y; the front then lies at y +
  // d, where the steps begin.
  const middle = y + d / 2;
  block(toy, { x, y: middle, w, d, h }, PAINT.white, {
    eaves: 5,
    left: ({ ctx }) => {
      rect(ctx, 0, -h, w, h, '#f6dfba');
      const span = w * 0.44;
      // For w 100 the door is 44 wide, or 51 with its frame, inside an arch of 54, so a narrow
      // edge of trim remains around it.
      arch(ctx, w / 2, 0, span + 10, h - 8, trim[0]);
      door(ctx, w / 2, span, h - 16, doorTones, PAINT.white);
      // The pillars come after the door because the inner two overlap the sides of the arch
      // slightly.
      for (const at of [0.065, 0.2, 0.8, 0.935]) {
        const size = w * 0.085;
        rect(ctx, at * w - size / 2, -h, size, h, PAINT.white[0]);
        rect(ctx, at * w + size * 0.1, -h, size * 0.4, h, PAINT.white[2]);
        for (const foot of [-h + 4, -4])
          rect(ctx, at * w - size * 0.7, foot, size * 1.4, 3.4, trim[1]);
      }
    },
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
    // The medallion spans 0.12 to 0.6 of the rise, which keeps it clear of the gable's foot and
    // tip.
    gable: ({ ctx }) => medallion(ctx, sign, w / 2, -rise * 0.36, rise * 0.24),
  });
  steps(toy, x, y + d, w + 8, stairs);
}

/** An open arcade on the sunny side: round arches between white posts. */
export function arcade(
  ctx: CanvasRenderingContext2D,
  x: number,
  w: number,
  h: number,
  count: number,
  depth = '#a9785a',
): void {
  // With w 100 and count 4 a bay is 25 wide: a white arch of 19.5 and an opening of 15, which
  // leaves 5.5 of wall between the arches.
  const size = w / count;
  for (let i = 0; i < count; i++) {
    arch(ctx, x + (i + 0.5) * size, 0, size * 0.78, h, PAINT.white[0]);
    arch(ctx, x + (i + 0.5) * size, 0, size * 0.6, h - 3.5, depth);
  }
}
