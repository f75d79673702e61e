/*
 * Makes the birds and butterflies and paints them from the clock: each position follows from the
 * stored start values and `now`, so there is no update step and drawing leaves the records
 * unchanged. Birds live in shares of the view and keep their size at any zoom, while butterflies
 * hover round a home tile and scale with the camera.
 */
import { iso } from '../city';
import { _isoX, _isoY } from '../projection';

/** Crosses the view, whatever part of the city it shows. */
export interface Bird {
  /** Where it starts, as shares of the view. */
  x0: number;
  y0: number;
  /** Widths of the view per millisecond. */
  speed: number;
  scale: number;
  phase: number;
  dir: 1 | -1;
}

export interface Butterfly {
  gx: number;
  gy: number;
  range: number;
  phase: number;
  color: string;
}

const _BFLY_COLS = ['#F472B6', '#FCD34D', '#A78BFA', '#FB923C', '#60A5FA'];

/**
 * At the lowest speed a lap of 1.25 view widths takes about 42 seconds, at the highest about 18.
 */
export const _initBirds = (): Bird[] =>
  Array.from({ length: 3 }, () => ({
    x0: Math.random(),
    y0: 0.1 + 0.22 * Math.random(),
    speed: 0.00003 + 0.00004 * Math.random(),
    scale: 0.7 + 0.7 * Math.random(),
    phase: 6.28 * Math.random(),
    dir: Math.random() < 0.5 ? 1 : -1,
  }));

export const _initButterflies = (): Butterfly[] =>
  _BFLY_COLS.map(color => ({
    gx: 27 + 36 * Math.random(),
    gy: 27 + 36 * Math.random(),
    range: 0.6 + Math.random(),
    phase: 6.28 * Math.random(),
    color,
  }));

export function _drawBirds(ctx: CanvasRenderingContext2D, now: number): void {
  for (const { x0, y0, speed, scale, phase, dir } of iso._birds) {
    // The second remainder keeps the value positive for birds flying left. With x0 0.1 and 0.3
    // widths flown to the left, -0.2 becomes 1.05 and the share 0.93. Shares run from -0.12 to
    // 1.13, so the jump from one side to the other happens outside the view.
    const share = ((((x0 + now * speed * dir) % 1.25) + 1.25) % 1.25) - 0.12;
    const x = share * iso._viewW;
    const y = (y0 + 0.03 * Math.sin(now / 1400 + phase)) * iso._viewH;
    const lift = 3 + 5 * (0.5 + 0.5 * Math.sin(now / 170 + phase));
    ctx.save();
    ctx.translate(x, y);
    // A negative width mirrors the bird, so the beak points the way it flies.
    ctx.scale(scale * dir, scale);
    wings(ctx, lift);
    ctx.beginPath();
    // An end angle of 7 is more than 2π, which closes the ellipse.
    ctx.ellipse(0.6, 0.4, 4.4, 1.9, 0, 0, 7);
    ctx.fillStyle = '#fffaf0';
    ctx.fill();
    ctx.fillStyle = '#f0a324';
    ctx.fillRect(4.4, -0.2, 2.4, 1);
    ctx.restore();
  }
}

function wings(ctx: CanvasRenderingContext2D, lift: number): void {
  ctx.beginPath();
  ctx.moveTo(-10, -lift * 0.3);
  ctx.quadraticCurveTo(-4, -lift, 0, 0);
  ctx.quadraticCurveTo(4, -lift, 10, -lift * 0.3);
  ctx.lineWidth = 3.4;
  ctx.lineCap = 'round';
  ctx.strokeStyle = '#fffaf0';
  ctx.stroke();
}

export function _drawButterflies(ctx: CanvasRenderingContext2D, now: number): void {
  if (iso._placed.length === 0) return;
  const { zoom } = iso._cam;
  for (const { gx, gy, range, phase, color } of iso._butterflies) {
    // The two axes swing at different rates, so the path wanders instead of tracing one fixed
    // ellipse.
    const tx = gx + range * Math.sin(now / 900 + phase);
    const ty = gy + 0.7 * range * Math.cos(now / 1100 + 1.3 * phase);
    const x = _isoX(tx, ty);
    const y = _isoY(tx, ty) - (10 + 6 * Math.sin(now / 700 + phase)) * zoom;
    ctx.save();
    ctx.translate(x, y);
    ctx.scale(1.5 * zoom, 1.5 * zoom);
    ctx.fillStyle = color;
    // The wings beat by changing width between 1.8 and 5.2; the lower bound keeps them visible
    // when folded.
    const width = 1.8 + 3.4 * Math.abs(Math.sin(now / 90 + phase));
    for (const side of [-1, 1]) {
      for (const [dy, size] of [
        [-1.6, 1],
        [2, 0.7],
      ] as const) {
        ctx.beginPath();
        ctx.ellipse(side * 0.8 * width, dy, width * size, 3 * size, side * -0.5, 0, 7);
        ctx.fill();
      }
    }
    ctx.fillStyle = '#4a2c2a';
    ctx.fillRect(-0.5, -2.4, 1, 5.4);
    ctx.restore();
  }
}
