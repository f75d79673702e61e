/*
 * Paints trees, bushes, flowers and rocks straight onto a canvas context, each with its foot near
 * the origin or the given point and its height running to negative y. TREES maps a kind to a
 * painter, which picks the tones and hands them to one of three builds: a round crown, pointed
 * skirts or hanging branches. Each build draws the trunk first and lays the foliage over its upper
 * end. The canvas keeps no depth, so whatever is painted later lies in front, and the order of
 * calls matters throughout.
 */
import { _h2 } from '../land/noise';
import { CAST, PAINT, type Tones } from './paint';

type Pen = CanvasRenderingContext2D;
type Lobe = readonly [x: number, y: number, radius: number];

/**
 * The end angle of 7 is a little more than a full turn of about 6.28, which the canvas draws as
 * one whole circle.
 */
const disc = (ctx: Pen, x: number, y: number, radius: number, colour: string) => {
  ctx.beginPath();
  ctx.arc(x, y, radius, 0, 7);
  ctx.fillStyle = colour;
  ctx.fill();
};

/** Soft balls that melt into each other, each with its own sunny side. */
export function clump(ctx: Pen, lobes: readonly Lobe[], [light, plain, shade]: Tones): void {
  // All the shaded discs go down before any plain one. In a single loop the shade of a later lobe
  // would cut dark crescents into its neighbours; this way it shows only along the lower right rim
  // of the whole clump.
  for (const [x, y, r] of lobes) disc(ctx, x + r * 0.1, y + r * 0.14, r, shade);
  for (const [x, y, r] of lobes) {
    disc(ctx, x, y, r * 0.96, plain);
    disc(ctx, x - r * 0.24, y - r * 0.28, r * 0.62, light);
  }
}

export const groundShadow = (ctx: Pen, x: number, y: number, radius: number): void => {
  ctx.beginPath();
  // The ellipse is moved right by about half its radius because the light comes from the upper
  // left.
  ctx.ellipse(x + radius * 0.55, y + radius * 0.06, radius, radius * 0.4, 0.05, 0, 7);
  ctx.fillStyle = CAST;
  ctx.fill();
};

function trunk(
  ctx: Pen,
  height: number,
  width: number,
  [light, , shade]: Tones,
  marks = false,
): void {
  // The whole trunk is filled with the light tone first, then a strip from just right of the
  // middle to the right edge is covered with shade. Both outlines share the same right-hand curve,
  // so a change to one needs the same change in the other.
  ctx.beginPath();
  ctx.moveTo(-width * 0.75, 1);
  ctx.quadraticCurveTo(-width * 0.35, -height * 0.2, -width * 0.4, -height);
  ctx.lineTo(width * 0.4, -height);
  ctx.quadraticCurveTo(width * 0.35, -height * 0.2, width * 0.8, 1);
  ctx.quadraticCurveTo(0, 3.5, -width * 0.75, 1);
  ctx.fillStyle = light;
  ctx.fill();
  ctx.beginPath();
  ctx.moveTo(width * 0.1, 2);
  ctx.lineTo(width * 0.1, -height);
  ctx.lineTo(width * 0.4, -height);
  ctx.quadraticCurveTo(width * 0.35, -height * 0.2, width * 0.8, 1);
  ctx.fillStyle = shade;
  ctx.fill();
  if (!marks) return;
  ctx.fillStyle = '#5b4a48';
  // Four short bars at each fifth of the height, odd ones to the right and even ones to the left.
  // On a trunk 34 high they sit at 6.8, 13.6, 20.4 and 27.2.
  for (let i = 1; i < 5; i++)
    ctx.fillRect(-width * 0.38 + (i % 2) * width * 0.3, (-height * i) / 5, width * 0.42, 1.4);
}

/**
 * Later lobes cover earlier ones in clump. The lowest reaches down to about -19, so it hides the
 * top of a trunk 34 high; the last one ends near -86 and sets the height of the tree.
 */
const CROWN: Lobe[] = [
  [-13, -38, 15],
  [14, -39, 15],
  [0, -35, 16],
  [-19, -53, 13],
  [19, -54, 13],
  [-9, -62, 16],
  [11, -63, 15],
  [0, -52, 16],
  [1, -74, 12],
];

function broadleaf(ctx: Pen, tones: Tones, bark: Tones, isBirch = false): void {
  trunk(ctx, 34, isBirch ? 5 : 7.5, bark, isBirch);
  clump(ctx, CROWN, tones);
}

/** Skirts with pointed rims, one over another. */
function spruce(ctx: Pen, [light, plain, shade]: Tones, slim = 1): void {
  trunk(ctx, 14, 6, PAINT.bark);
  const skirts = [
    [-9, 27, 32],
    [-26, 23, 30],
    [-42, 18, 27],
    [-57, 13, 26],
  ] as const;
  // Each entry is rim height, half width and height up to the tip. They run from the bottom up,
  // and each tip reaches above the next rim, -41 against -26 for the first two, so no gap opens
  // between skirts.
  for (const [foot, half, height] of skirts) {
    const w = half * slim;
    const rim = (from: number, to: number) => {
      // One tooth for about 6 units of rim, and at least two. The lowest skirt at full width gets
      // 2 * 27 / 6 = 9.
      const points = Math.max(2, Math.round((Math.abs(to - from) * w) / 6));
      for (let i = 0; i <= points; i++) {
        const t = from + ((to - from) * i) / points;
        // The rim follows the front half of a flat ellipse: no sag at the ends, where t is -1 or
        // 1, and the deepest point in the middle. Teeth point 2.4 below that curve and the notches
        // between them lie 1.6 above it.
        const sag = Math.sqrt(1 - t * t) * w * 0.32;
        ctx.lineTo(t * w, foot + sag + 2.4);
        if (i < points) {
          const m = t + (to - from) / points / 2;
          ctx.lineTo(m * w, foot + Math.sqrt(Math.max(0, 1 - m * m)) * w * 0.32 - 1.6);
        }
      }
    };
    const side = (from: number, to: number, colour: string) => {
      ctx.beginPath();
      ctx.moveTo(0, foot - height);
      rim(from, to);
      ctx.closePath();
      ctx.fillStyle = colour;
      ctx.fill();
    };
    // The plain side spans the full skirt and must come first; the light and shaded parts then
    // cover its left and right and share its tip.
    side(-1, 1, plain);
    side(-1, -0.28, light);
    side(0.3, 1, shade);
  }
}

/** Long branches that hang down all round the crown. */
function willow(ctx: Pen, tones: Tones): void {
  trunk(ctx, 40, 8, PAINT.bark);
  const branch = (x: number, top: number, foot: number, width: number, colour: string) => {
    ctx.beginPath();
    ctx.moveTo(x * 0.7 - width / 2, top);
    ctx.quadraticCurveTo(x * 1.1 - width * 0.7, (top + foot) / 2, x * 1.08, foot);
    ctx.quadraticCurveTo(x * 1.1 + width * 0.7, (top + foot) / 2, x * 0.7 + width / 2, top);
    ctx.fillStyle = colour;
    ctx.fill();
  };
  // The dark branches hang behind the crown and are therefore painted before it; the loop after
  // the crown adds those in front.
  for (let i = 0; i < 7; i++) branch(-24 + 8 * i, -56, -24 + 5 * _h2(i, 2), 13, tones[2]);
  clump(
    ctx,
    [
      [-14, -57, 14],
      [14, -57, 14],
      [0, -66, 17],
    ],
    tones,
  );
  for (let i = 0; i < 8; i++) {
    const x = -26 + 7.4 * i;
    // The first three branches, at -26, -18.6 and -11.2, are light, and the rest are plain.
    branch(x, -62, -17 - 9 * _h2(i, 5), 11, tones[x < -8 ? 0 : 1]);
  }
}

const blossoms = (ctx: Pen, colour: string) => {
  for (let i = 0; i < 16; i++) {
    disc(ctx, -24 + 48 * _h2(i, 1), -78 + 48 * _h2(i, 2), 1.9, colour);
  }
};

/** Painters of the kinds of trees; a tree is about 85 high and stands on the origin. */
export const TREES = {
  oak_01: ctx => broadleaf(ctx, PAINT.leaf, PAINT.bark),
  oak_02: ctx => broadleaf(ctx, ['#a4c94f', '#76a946', '#4f823f'], PAINT.bark),
  birch_01: ctx => broadleaf(ctx, ['#d2de6a', '#a6c552', '#76a043'], PAINT.white, true),
  birch_02: ctx => broadleaf(ctx, ['#e3de6e', '#c0c44e', '#8fa042'], PAINT.white, true),
  cherry_blossom: ctx => broadleaf(ctx, PAINT.blossom, PAINT.bark),
  pine_01: ctx => spruce(ctx, PAINT.spruce),
  pine_02: ctx => spruce(ctx, ['#8cc07a', '#5b9d62', '#3a7452'], 0.86),
  willow: ctx => willow(ctx, ['#b9d668', '#8fb94f', '#678f42']),
  autumn: ctx => broadleaf(ctx, PAINT.autumn, PAINT.bark),
  flowering: ctx => {
    broadleaf(ctx, ['#a9d36a', '#7cb450', '#558c42'], PAINT.bark);
    // Needs to follow the crown, which would otherwise cover the dots.
    blossoms(ctx, '#fffaf0');
  },
  cypress: ctx => spruce(ctx, ['#64ab79', '#3b8463', '#276052'], 0.56),
  wisteria: ctx => willow(ctx, ['#c9b2e8', '#a187cf', '#775fa6']),
} as const satisfies Record<string, (ctx: Pen) => void>;
export type TreeType = keyof typeof TREES;

export function bush(
  ctx: Pen,
  x: number,
  y: number,
  size: number,
  tones: Tones = PAINT.leaf,
  berries?: string,
): void {
  // Moving and scaling the context lets the lobes and berries keep fixed numbers; restore gives
  // the caller its own transform back.
  ctx.save();
  ctx.translate(x, y);
  ctx.scale(size, size);
  clump(
    ctx,
    [
      [-8, -6, 7.5],
      [8, -6, 7.5],
      [0, -9, 9.5],
    ],
    tones,
  );
  if (berries) {
    for (const [bx, by] of [
      [-9, -8],
      [-3, -13],
      [4, -7],
      [9, -9],
      [-4, -4],
    ] as const)
      disc(ctx, bx, by, 1.5, berries);
  }
  ctx.restore();
}

const PETALS = ['#f2554a', '#ffd35c', '#fffaf0', '#f590b0', '#7fb2e6'];

export function flower(ctx: Pen, x: number, y: number, size: number, kind: number): void {
  ctx.fillStyle = PAINT.leaf[2];
  ctx.fillRect(x - 0.5 * size, y - 4 * size, size, 4 * size);
  // Fractions are dropped and the kinds repeat after five: 7.9 becomes 7 and picks entry 2. A kind
  // has to be zero or more to name a petal colour.
  const colour = PETALS[Math.floor(kind) % PETALS.length]!;
  for (let i = 0; i < 5; i++) {
    const angle = (i * Math.PI * 2) / 5 + 0.3;
    disc(
      ctx,
      x + Math.cos(angle) * 1.6 * size,
      y - 5 * size + Math.sin(angle) * 1.2 * size,
      1.2 * size,
      colour,
    );
  }
  // The heart is yellow, except on yellow petals, where it would vanish and turns orange instead.
  disc(ctx, x, y - 5 * size, size * 0.9, colour === '#ffd35c' ? '#e08a2c' : '#ffd35c');
}

export function rock(
  ctx: Pen,
  x: number,
  y: number,
  size: number,
  [light, plain, shade]: Tones = PAINT.stone,
): void {
  ctx.save();
  ctx.translate(x, y);
  ctx.scale(size, size);
  const part = (colour: string, points: number[][]) => {
    ctx.beginPath();
    // The first lineTo after beginPath only sets the starting point, so no moveTo is needed.
    for (const [px, py] of points) ctx.lineTo(px!, py!);
    ctx.closePath();
    ctx.fillStyle = colour;
    ctx.fill();
  };
  part(plain, [
    [-12, 1],
    [-10, -7],
    [-3, -12],
    [5, -11],
    [11, -5],
    [12, 2],
    [4, 5],
    [-6, 4.5],
  ]);
  // The light and shaded facets meet at the inner point [1, -5]; what they leave uncovered at the
  // lower left stays plain.
  part(light, [
    [-10, -7],
    [-3, -12],
    [5, -11],
    [1, -5],
    [-6, -3],
  ]);
  part(shade, [
    [1, -5],
    [5, -11],
    [11, -5],
    [12, 2],
    [4, 5],
  ]);
  ctx.restore();
}
