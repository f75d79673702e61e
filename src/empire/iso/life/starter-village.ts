/*
 * Paints a small camp of tent, rock, signpost and campfire at fixed tiles. The helper `at` moves
 * the origin to a tile and applies the zoom, so each drawing works in its own units with the
 * ground near y 0. Only the fire depends on the time.
 */
import { iso } from '../city';
import { _isoX, _isoY } from '../projection';
import { rect, shape } from '../toy/details';
import { CAST, PAINT } from '../toy/paint';
import { rock } from '../toy/plants';

/** A camp on the empty meadow: here somebody wants to build. */
export function _drawStarterVillage(ctx: CanvasRenderingContext2D, now: number): void {
  const at = (
    gx: number,
    gy: number,
    size: number,
    draw: (pen: CanvasRenderingContext2D) => void,
  ) => {
    ctx.save();
    ctx.translate(_isoX(gx, gy), _isoY(gx, gy));
    ctx.scale(size * iso._cam.zoom, size * iso._cam.zoom);
    draw(ctx);
    ctx.restore();
  };
  // Ordered from back to front: gx + gy rises from 85 through 89 and 92 to 93, so nearer things
  // cover farther ones.
  at(42, 43, 1, _drawTent);
  at(48, 41, 1, pen => rock(pen, 0, 0, 0.9));
  at(49, 43, 1, signpost);
  at(46, 47, 1, pen => _drawCampfire(pen, now));
}

const ground = (
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  w: number,
  colour: string = CAST,
) => {
  ctx.beginPath();
  // Flattened to 0.42 of its width, so the patch seems to lie on the ground.
  ctx.ellipse(x, y, w, w * 0.42, 0, 0, 7);
  ctx.fillStyle = colour;
  ctx.fill();
};

function _drawCampfire(ctx: CanvasRenderingContext2D, now: number): void {
  ground(ctx, 0, 0, 24, PAINT.path[1]);
  for (let i = 0; i < 8; i++) {
    const angle = (i * Math.PI) / 4 + 0.3;
    ctx.beginPath();
    ctx.ellipse(15 * Math.cos(angle), 6.4 * Math.sin(angle), 4, 3, 0, 0, 7);
    // A positive sine means the front half of the ring, which takes the first stone shade; the
    // back half takes the second.
    ctx.fillStyle = PAINT.stone[Math.sin(angle) > 0 ? 0 : 1];
    ctx.fill();
  }
  for (const turn of [-0.32, 0.32]) {
    // Without save and restore the second log would turn from the first one's angle, and the
    // flames would be tilted too.
    ctx.save();
    ctx.rotate(turn);
    rect(ctx, -11, -3, 22, 5, PAINT.woodDark[1]);
    rect(ctx, -11, -3, 22, 2, PAINT.woodDark[0]);
    ctx.restore();
  }
  // Two sines of different pace give an uneven flicker within ±0.46. The tallest flame thus varies
  // between about 28.3 and 31.7, and its tip sways by up to 1.84.
  const flicker = 0.28 * Math.sin(now / 140) + 0.18 * Math.sin(now / 90);
  // Largest first, since each smaller flame is painted on top of the last.
  for (const [width, height, colour] of [
    [10, 30, '#ef5a3c'],
    [7, 21, '#ff9b3d'],
    [4, 12, '#ffe07a'],
  ] as const) {
    const tip = height * (1 + 0.12 * flicker);
    ctx.beginPath();
    ctx.moveTo(0, 0);
    ctx.bezierCurveTo(-width * 1.5, -tip * 0.2, -width * 0.5, -tip * 0.55, 4 * flicker, -tip);
    ctx.bezierCurveTo(width * 0.5, -tip * 0.55, width * 1.5, -tip * 0.2, 0, 0);
    ctx.fillStyle = colour;
    ctx.fill();
  }
}

function _drawTent(ctx: CanvasRenderingContext2D): void {
  ground(ctx, 26, 0, 44);
  shape(ctx, PAINT.linen[2], [
    [0, -50],
    [52, 0],
    [26, 14],
  ]);
  shape(ctx, PAINT.linen[0], [
    [0, -50],
    [26, 14],
    [-42, -6],
  ]);
  // The lower corners of the red cap lie about a third of the way down the tent's edges, so they
  // have to move along when the tent's corners change.
  shape(ctx, PAINT.red[1], [
    [0, -50],
    [8.6, -29],
    [-14, -35.4],
  ]);
  shape(ctx, PAINT.red[2], [
    [0, -50],
    [17, -33.4],
    [8.6, -29],
  ]);
  shape(ctx, '#6b3f33', [
    [-4, -26],
    [4, 8],
    [-20, 0.6],
  ]);
  // The turned-back flap shares the edge from (-4, -26) to (4, 8) with the dark opening.
  shape(ctx, PAINT.linen[1], [
    [-4, -26],
    [4, 8],
    [10, 9.6],
  ]);
  rect(ctx, -1, -58, 2, 10, PAINT.wood[1]);
}

function signpost(ctx: CanvasRenderingContext2D): void {
  ground(ctx, 10, 1, 16);
  rect(ctx, -2.4, -26, 4.8, 27, PAINT.wood[2]);
  ctx.beginPath();
  ctx.roundRect(-32, -47, 64, 24, 4);
  ctx.fillStyle = PAINT.wood[1];
  ctx.fill();
  ctx.beginPath();
  ctx.roundRect(-29, -44, 58, 18, 3);
  ctx.fillStyle = PAINT.woodPale[0];
  ctx.fill();
  ctx.fillStyle = '#6b3f2c';
  ctx.font = 'bold 9.5px "Lexend Variable", Lexend, sans-serif';
  ctx.textAlign = 'center';
  // Centred on x 0, the post's own middle; the board reaches 32 units to either side, so a longer
  // text needs a wider board.
  ctx.fillText('TAP BUILD', 0, -31.6);
}
