/*
 * Paints one ship at a fixed tile just past the corner of the grid, with a label below it. Shadow,
 * hull and masts share one transform that carries the zoom and the bobbing, and they are painted
 * in that order so that the masts stand in front of the hull. All motion comes from `now`; nothing
 * is stored between frames.
 */
import { iso } from '../city';
import { _isoX, _isoY, GRID } from '../projection';
import { dot, rect, shape, sign } from '../toy/details';
import { PAINT } from '../toy/paint';

const SMALLEST_ZOOM = 0.18;

/** Rides at anchor in the bay; where it sails is still to come. */
export function _drawDockedShip(ctx: CanvasRenderingContext2D, now: number): void {
  const { zoom } = iso._cam;
  const x = _isoX(GRID + 1, GRID + 1);
  const y = _isoY(GRID + 1, GRID + 1);
  // The margin is widest below because the ship rises far above its anchor point: the taller mast
  // reaches 111 units up, about 166 pixels at zoom 1.
  if (zoom < SMALLEST_ZOOM || x < -150 || y < -60 || x > iso._viewW + 150 || y > iso._viewH + 250)
    return;
  ctx.save();
  ctx.translate(x, y + 2 * zoom * Math.sin(now / 1500));
  ctx.scale(1.5 * zoom, 1.5 * zoom);
  ctx.beginPath();
  ctx.ellipse(6, 14, 66, 15, 0, 0, 7);
  ctx.fillStyle = 'rgba(23, 71, 102, 0.35)';
  ctx.fill();
  hull(ctx);
  mast(ctx, -20, 74, now, '+');
  // The shifted clock keeps the two sails and pennants from moving in step.
  mast(ctx, 16, 92, now + 300, '×');
  ctx.restore();

  // Outside the ship's transform, so the label does not bob and each of its measures has to be
  // multiplied by the zoom itself.
  ctx.textAlign = 'center';
  ctx.font = `bold ${11 * zoom}px "Russo One", Calistoga, sans-serif`;
  const below = y + 44 * zoom;
  ctx.beginPath();
  ctx.roundRect(x - 62 * zoom, below - 12 * zoom, 124 * zoom, 17 * zoom, 8 * zoom);
  ctx.fillStyle = '#061018';
  ctx.fill();
  ctx.fillStyle = '#FCD34D';
  ctx.fillText('⚓ EXPLORE SOON', x, below);
}

function hull(ctx: CanvasRenderingContext2D): void {
  ctx.beginPath();
  ctx.moveTo(-58, -14);
  ctx.quadraticCurveTo(-46, 16, -28, 18);
  ctx.lineTo(34, 18);
  ctx.quadraticCurveTo(54, 12, 64, -16);
  ctx.quadraticCurveTo(0, 2, -58, -14);
  ctx.fillStyle = PAINT.wood[1];
  ctx.fill();
  // Starts lower than the wooden shape, so a strip of wood stays visible above the red.
  ctx.beginPath();
  ctx.moveTo(-52, -2);
  ctx.quadraticCurveTo(-42, 16, -28, 18);
  ctx.lineTo(34, 18);
  ctx.quadraticCurveTo(50, 13, 58, -3);
  ctx.quadraticCurveTo(0, 12, -52, -2);
  ctx.fillStyle = PAINT.red[1];
  ctx.fill();
  ctx.beginPath();
  ctx.moveTo(-58, -14);
  ctx.quadraticCurveTo(0, 2, 64, -16);
  ctx.quadraticCurveTo(2, -10, -58, -14);
  ctx.fillStyle = PAINT.woodPale[0];
  ctx.fill();
  for (const x of [-30, -12, 6, 24]) {
    // The portholes nearer the ends sit slightly higher: y is 1.1 at x -30 and 1.82 at x 6.
    dot(ctx, x, 2 - Math.abs(x) * 0.03, 3.4, PAINT.gold[1]);
    dot(ctx, x, 2 - Math.abs(x) * 0.03, 2.1, '#4a2c2a');
  }
}

function mast(
  ctx: CanvasRenderingContext2D,
  x: number,
  h: number,
  now: number,
  emblem: '+' | '×',
): void {
  rect(ctx, x - 1.8, -h - 6, 3.6, h, PAINT.woodDark[0]);
  // Shifts the control points of both side edges the same way, so the sail sways up to 4 units
  // without changing its corners.
  const belly = 4 * Math.sin(now / 1300);
  ctx.beginPath();
  ctx.moveTo(x - 17, -h);
  ctx.lineTo(x + 17, -h);
  ctx.quadraticCurveTo(x + 34 + belly, -h * 0.6, x + 22, -20);
  ctx.quadraticCurveTo(x, -12, x - 22, -20);
  ctx.quadraticCurveTo(x - 12 + belly, -h * 0.6, x - 17, -h);
  ctx.fillStyle = PAINT.linen[0];
  ctx.fill();
  ctx.save();
  // Clips to the sail, which must still be the current path here. Shade and stripes are wider than
  // the sail and would spill over without it; the restore lifts the clip before the emblem, yard
  // and pennant.
  ctx.clip();
  rect(ctx, x + 8, -h - 2, 40, h, 'rgba(120, 70, 60, 0.14)');
  for (const y of [-h + 5, -27]) rect(ctx, x - 40, y, 90, 4, PAINT.red[1]);
  ctx.restore();
  sign(ctx, emblem, x + 3, -h * 0.56, 19, PAINT.blue[1]);
  rect(ctx, x - 19, -h - 2, 38, 3.4, PAINT.wood[2]);
  const wave = 3 * Math.sin(now / 400);
  // Only the tip moves; the two corners at the mast stay put.
  shape(ctx, PAINT.gold[1], [
    [x, -h - 18],
    [x + 18, -h - 13 + wave],
    [x, -h - 8],
  ]);
  rect(ctx, x - 1, -h - 19, 2, 14, PAINT.wood[2]);
}
