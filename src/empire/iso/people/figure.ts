/*
 * Draws a person from simple shapes, layer over layer, so the order of calls decides what hides
 * what. drawFigure fixes that order, and the helpers each paint one part from the Look and the
 * pose. Coordinates are local units with y growing downwards: the feet are at 0 and everything
 * above them is negative. Place, scale and mirroring come from the caller's canvas state. The
 * HEADWEAR table both paints the hats and supplies the names that a Look may use.
 */
import { dot, rect, shape } from '../toy/details';
import { PAINT } from '../toy/paint';
import type { Tool } from './units';

type Pen = CanvasRenderingContext2D;

/**
 * Colours go to the canvas as they are, so any CSS colour will do.
 */
export interface Look {
  tunic: string;
  legs: string;
  skin: string;
  hair: string;
  headwear: Headwear;
  /** A skirt and long hair. */
  isWoman: boolean;
  /**
   * Without a colour here no cloak is drawn.
   */
  cloak?: string;
  tool?: Tool;
}

/** A doll with a large head, about 44 high, its feet at the origin. Looks to the right. */
export function drawFigure(
  ctx: Pen,
  look: Look,
  pose: { swing: number; isSeenFromBehind: boolean; armsUp: boolean },
): void {
  // A positive swing moves the right leg and arm outwards to the right and the left ones to the
  // left; a negative one brings them inwards.
  const { swing, isSeenFromBehind: isBehind, armsUp } = pose;
  // Seen from the front the cloak hangs behind legs and body, so it is painted first; seen from
  // behind it covers them and comes after the body.
  if (look.cloak && !isBehind) cloak(ctx, look.cloak, swing);
  // The sides get opposite swings: at 3.6 the feet are at -6.14 and 6.14, at -3.6 they have just
  // crossed, at 0.34 and -0.34.
  for (const side of [-1, 1]) leg(ctx, side * 2.9, side * swing, look);
  arm(ctx, -6.4, -swing, look, armsUp);
  body(ctx, look, isBehind);
  if (look.cloak && isBehind) cloak(ctx, look.cloak, swing);
  if (look.isWoman) braid(ctx, look.hair, isBehind);
  head(ctx, look, isBehind);
  // Follows the hand, which arm puts at 8.32 + swing × 0.7, so the factor 0.7 must be the same in
  // both. The arm comes afterwards and closes the hand over the handle. Raised hands hold no tool.
  if (look.tool && !armsUp) tool(ctx, look.tool, 8.6 + swing * 0.7, -13.4);
  arm(ctx, 6.4, swing, look, armsUp);
}

function leg(ctx: Pen, x: number, swing: number, { legs, isWoman }: Look): void {
  const foot = x + swing * 0.9;
  ctx.beginPath();
  ctx.moveTo(x, -10);
  ctx.lineTo(foot, -2);
  ctx.lineWidth = isWoman ? 3.2 : 4.4;
  ctx.lineCap = 'round';
  // Under a skirt the legs are thin and linen-coloured, and the legs colour of the Look is not
  // used.
  ctx.strokeStyle = isWoman ? PAINT.linen[2] : legs;
  ctx.stroke();
  ctx.beginPath();
  ctx.ellipse(foot + 0.8, -1.2, 3.4, 2, 0, 0, 7);
  ctx.fillStyle = PAINT.woodDark[2];
  ctx.fill();
}

function arm(ctx: Pen, x: number, swing: number, { tunic, skin }: Look, isUp: boolean): void {
  const [hx, hy] = isUp ? [x * 1.15, -40] : [x * 1.3 + swing * 0.7, -13];
  ctx.beginPath();
  ctx.moveTo(x, -20.6);
  // The bend lies halfway in height between shoulder and hand, at -16.5 for a hanging arm and -30
  // for a raised one, and pushes outwards.
  ctx.quadraticCurveTo(x * 1.5, (hy - 20) / 2, hx, hy);
  ctx.lineWidth = 4.2;
  ctx.lineCap = 'round';
  ctx.strokeStyle = tunic;
  ctx.stroke();
  dot(ctx, hx, hy, 2.2, skin);
}

function body(ctx: Pen, { tunic, isWoman }: Look, isBehind: boolean): void {
  // Lower edge and half its width: a skirt reaches further down and spreads wider than a tunic.
  const hem = isWoman ? -4 : -8.6;
  const wide = isWoman ? 9.4 : 7.6;
  ctx.beginPath();
  ctx.moveTo(-4.8, -22.6);
  ctx.quadraticCurveTo(0, -24, 4.8, -22.6);
  ctx.quadraticCurveTo(6.4, -15, wide, hem);
  ctx.quadraticCurveTo(0, hem + 2.6, -wide, hem);
  ctx.quadraticCurveTo(-6.4, -15, -4.8, -22.6);
  ctx.fillStyle = tunic;
  ctx.fill();
  ctx.save();
  // Clips to the outline just filled, so no new path may begin between the fill and this call.
  // Shade, hem and belt can then be plain rectangles wider than the body.
  ctx.clip();
  rect(ctx, 2.6, -25, 9, 24, 'rgba(70, 24, 60, 0.2)');
  // Stitched hem and belt, as everybody wears them here.
  rect(ctx, -11, hem - 2.4, 22, 2.2, PAINT.linen[0]);
  for (let x = -10; x < 11; x += 3) rect(ctx, x, hem - 2, 1.5, 1.5, PAINT.red[1]);
  rect(ctx, -8, -14.6, 16, 2.2, PAINT.linen[0]);
  // The strip down the chest ends at -14.6, where the belt begins.
  if (!isBehind) rect(ctx, 0.2, -23, 2.2, 8.4, PAINT.linen[0]);
  ctx.restore();
}

function cloak(ctx: Pen, colour: string, swing: number): void {
  ctx.beginPath();
  ctx.moveTo(-5.6, -22.8);
  ctx.lineTo(5.6, -22.8);
  // Both lower corners shift the same way, by up to 1.44 at full swing, so the cloth sways without
  // changing its width.
  ctx.quadraticCurveTo(10, -12, 10.4 + swing * 0.4, -2);
  ctx.quadraticCurveTo(0, 1.4, -10.4 + swing * 0.4, -2);
  ctx.quadraticCurveTo(-10, -12, -5.6, -22.8);
  ctx.fillStyle = colour;
  ctx.fill();
}

function head(ctx: Pen, look: Look, isBehind: boolean): void {
  const { skin, hair } = look;
  dot(ctx, -9, -30.6, 2, skin);
  dot(ctx, 9, -30.6, 2, skin);
  ctx.beginPath();
  ctx.ellipse(0, -31.4, 9.4, 9, 0, 0, 7);
  ctx.fillStyle = skin;
  ctx.fill();
  if (isBehind) {
    ctx.save();
    ctx.beginPath();
    // Runs from the left side over the crown to the right. The curves below lead back along the
    // neck to about (-9.2, -29.2), where the arc began, and so close the outline of the hair.
    ctx.ellipse(0, -32, 9.7, 9.2, 0, Math.PI * 0.9, Math.PI * 2.1);
    for (const [x, y] of [
      [6, -25],
      [2, -23.8],
      [-2, -23.8],
      [-6, -25],
      [-9.3, -29.2],
    ] as const)
      ctx.quadraticCurveTo(x + 2.6, y - 2.4, x, y);
    ctx.clip();
    rect(ctx, -10, -42, 20, 20, hair);
    rect(ctx, 2.4, -42, 8, 20, 'rgba(70, 24, 60, 0.2)');
    ctx.restore();
  } else {
    // The face comes before the hair, so that the fringe falls over the forehead.
    face(ctx);
    ctx.beginPath();
    ctx.moveTo(-9.6, -31);
    ctx.quadraticCurveTo(-10.6, -41.6, 0, -41.8);
    ctx.quadraticCurveTo(10.6, -41.6, 9.6, -31);
    ctx.quadraticCurveTo(8.2, -36.6, 3.6, -37.4);
    ctx.quadraticCurveTo(-3, -34.6, -7.2, -35.6);
    ctx.quadraticCurveTo(-9, -34, -9.6, -31);
    ctx.fillStyle = hair;
    ctx.fill();
  }
  // 'none' is undefined in the table, and the call is then skipped.
  HEADWEAR[look.headwear]?.(ctx);
}

/** Falls over a shoulder, or down the back. */
function braid(ctx: Pen, hair: string, isBehind: boolean): void {
  const x = isBehind ? 0 : -7.6;
  // Four beads, from radius 2.5 down to 1.75, make the tapering braid; the ribbon sits below the
  // last.
  for (let i = 0; i < 4; i++) dot(ctx, x - i * 0.3, -24 + i * 3, 2.5 - i * 0.25, hair);
  dot(ctx, x - 1.2, -12.6, 1.6, PAINT.red[1]);
}

function face(ctx: Pen): void {
  // Shifts all features to the right, which makes the head look that way: the eyes are at -2.1 and
  // 5.3 instead of evenly about 0.
  const turn = 1.6;
  for (const side of [-1, 1]) {
    const x = turn + side * 3.7;
    dot(ctx, turn + side * 6, -27.6, 1.9, 'rgba(234, 112, 100, 0.5)');
    ctx.beginPath();
    ctx.ellipse(x, -30.6, 1.8, 2.4, 0, 0, 7);
    ctx.fillStyle = '#3c2320';
    ctx.fill();
    dot(ctx, x - 0.5, -31.6, 0.75, '#ffffff');
  }
  ctx.beginPath();
  // With y growing downwards this is the lower part of the circle, hence a smile.
  ctx.arc(turn, -27.6, 1.9, 0.3, Math.PI - 0.3);
  ctx.lineWidth = 0.9;
  ctx.lineCap = 'round';
  ctx.strokeStyle = '#9c4a3f';
  ctx.stroke();
}

function brim(ctx: Pen, colour: string, wide = 13.4): void {
  ctx.beginPath();
  ctx.ellipse(0, -37, wide, 3.9, 0, 0, 7);
  ctx.fillStyle = colour;
  ctx.fill();
}

function dome(ctx: Pen, colour: string, high = 9, wide = 9.4): void {
  ctx.beginPath();
  // From π to 0 the arc passes over the top, so the upper half is filled with a flat lower edge.
  ctx.ellipse(0, -36.6, wide, high, 0, Math.PI, 0);
  ctx.fillStyle = colour;
  ctx.fill();
}

/**
 * A greater high lifts the points while the band stays: the middle one is at -44 for 1 and at
 * -47.6 for 4.6.
 */
function crown(ctx: Pen, high: number): void {
  shape(ctx, PAINT.gold[1], [
    [-8, -37.4],
    [-9, -41 - high],
    [-4.4, -39.6 - high * 0.4],
    [0, -43 - high],
    [4.4, -39.6 - high * 0.4],
    [9, -41 - high],
    [8, -37.4],
  ]);
  rect(ctx, -8, -39.6, 16, 2.6, PAINT.gold[2]);
  dot(ctx, 0, -38.4, 1.3, PAINT.red[1]);
  // The pearls rise by the same high, so they stay on the tips.
  for (const [x, y] of [
    [-9, -41.4],
    [0, -43.6],
    [9, -41.4],
  ] as const)
    dot(ctx, x, y - high, 1.3, PAINT.gold[0]);
}

/**
 * satisfies checks the painters yet keeps the exact keys, from which Headwear is derived. A new
 * entry becomes a valid name at once.
 */
const HEADWEAR = {
  none: undefined,
  straw: ctx => {
    // Here the dome covers the brim; helmet and feather paint the brim last, across the dome's
    // edge.
    brim(ctx, PAINT.wheat[1]);
    dome(ctx, PAINT.wheat[0], 7.4, 8);
    rect(ctx, -8, -39, 16, 2.2, PAINT.red[1]);
  },
  kerchief: ctx => {
    ctx.beginPath();
    ctx.moveTo(-10.4, -29);
    ctx.quadraticCurveTo(-11.6, -43, 0, -43);
    ctx.quadraticCurveTo(11.6, -43, 10.4, -29);
    ctx.quadraticCurveTo(7, -36, 0, -36.4);
    ctx.quadraticCurveTo(-7, -36, -10.4, -29);
    ctx.fillStyle = PAINT.red[1];
    ctx.fill();
    for (const [x, y] of [
      [-6, -38.4],
      [0, -40.4],
      [6, -38.4],
    ] as const)
      dot(ctx, x, y, 1, PAINT.white[0]);
  },
  cap: ctx => {
    dome(ctx, PAINT.blue[2], 6.4);
    shape(ctx, PAINT.blue[1], [
      [-11, -42.4],
      [0, -46],
      [11, -42.4],
      [0, -38.8],
    ]);
    rect(ctx, 8, -42, 1, 6, PAINT.gold[1]);
    dot(ctx, 8.5, -35.6, 1.3, PAINT.gold[1]);
  },
  helmet: ctx => {
    dome(ctx, PAINT.gold[1], 9, 10);
    brim(ctx, PAINT.gold[2], 10.6);
    dot(ctx, 1.6, -40.6, 2.2, '#fff8dc');
  },
  feather: ctx => {
    dome(ctx, PAINT.green[1], 7.6);
    brim(ctx, PAINT.green[2], 11.4);
    shape(ctx, PAINT.red[1], [
      [4, -40],
      [10, -50],
      [8.6, -39],
    ]);
  },
  steel: ctx => {
    dome(ctx, '#c9d2da', 10, 10);
    rect(ctx, -10, -38, 20, 2.6, PAINT.gold[1]);
    shape(ctx, PAINT.red[1], [
      [-1.4, -46],
      [0, -53],
      [7, -50],
      [1.4, -45],
    ]);
  },
  fur: ctx => {
    dome(ctx, PAINT.violet[1], 8.6, 8.6);
    ctx.beginPath();
    ctx.roundRect(-10.4, -40, 20.8, 5.4, 2.7);
    ctx.fillStyle = PAINT.white[1];
    ctx.fill();
  },
  crown: ctx => crown(ctx, 1),
  circlet: ctx => {
    rect(ctx, -9, -38.6, 18, 2.4, PAINT.gold[1]);
    dot(ctx, 1.4, -37.4, 1.9, PAINT.blue[1]);
  },
  tallCrown: ctx => {
    // The cap's top is at -36.6 - 11 = -47.6, level with the crown's middle point.
    dome(ctx, PAINT.red[2], 11, 7.4);
    crown(ctx, 4.6);
  },
} satisfies Record<string, ((ctx: Pen) => void) | undefined>;
export type Headwear = keyof typeof HEADWEAR;

function tool(ctx: Pen, kind: Tool, x: number, y: number): void {
  ctx.save();
  // Moves the origin to the grip, so the shapes below are placed relative to the hand.
  ctx.translate(x, y);
  const handle = (from: number, to: number) => rect(ctx, -0.9, from, 1.8, to - from, PAINT.wood[2]);
  if (kind === 'basket') {
    ctx.beginPath();
    ctx.arc(0, 1, 4, Math.PI, 0);
    ctx.lineWidth = 1.2;
    ctx.strokeStyle = PAINT.wood[2];
    ctx.stroke();
    shape(ctx, PAINT.wheat[1], [
      [-5, 1],
      [5, 1],
      [3.8, 6.6],
      [-3.8, 6.6],
    ]);
    for (const at of [-2.6, 0.4, 3]) dot(ctx, at, 0.6, 1.7, PAINT.red[1]);
  } else if (kind === 'scroll') {
    rect(ctx, -2.6, -5, 5.2, 8, PAINT.white[0]);
    for (const at of [-6, 2.4]) rect(ctx, -3.6, at, 7.2, 1.8, PAINT.wood[1]);
  } else {
    // Tilts handle and head together, by about 11 degrees towards the side the figure looks to.
    ctx.rotate(0.2);
    handle(-14, 8);
    if (kind === 'hoe') rect(ctx, -0.6, -15, 6, 2.4, PAINT.iron[0]);
    if (kind === 'axe')
      shape(ctx, PAINT.iron[0], [
        [0.4, -14],
        [6.4, -16],
        [6.4, -8],
        [0.4, -10],
      ]);
    if (kind === 'pickaxe') {
      ctx.beginPath();
      ctx.moveTo(-7, -10);
      ctx.quadraticCurveTo(0, -18, 7, -10);
      ctx.lineWidth = 2.2;
      ctx.strokeStyle = PAINT.iron[0];
      ctx.stroke();
    }
  }
  ctx.restore();
}
