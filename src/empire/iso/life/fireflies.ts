/*
 * Scatters glowing motes over the map and lets them sway and pulse. `_updateAmbient` only advances
 * the two phases of each mote; `_drawAmbient` derives place and brightness from them and stamps a
 * halo picture in the mote's colour. The home tile stays fixed.
 */
import { pickOne } from '../../../shared/random';
import { iso } from '../city';
import { _isoX, _isoY } from '../projection';
import { small, stamp } from '../toy/painted';

/** A mote of light that drifts round its home tile. */
export interface Firefly {
  gx: number;
  gy: number;
  phase: number;
  phaseY: number;
  speed: number;
  size: number;
  color: string;
  baseAlpha: number;
  floatR: number;
}

const COUNT = 18;
const FRAME_MS = 16;
const _FIREFLY_COLORS = ['#FCD34D', '#A78BFA', '#34D399', '#F472B6', '#60A5FA'];
const HALO = { left: -12, top: -12, right: 12, bottom: 12 };

export const _initAmbient = (): Firefly[] =>
  Array.from({ length: COUNT }, () => ({
    gx: 3 + 84 * Math.random(),
    gy: 3 + 84 * Math.random(),
    phase: 2 * Math.PI * Math.random(),
    phaseY: 2 * Math.PI * Math.random(),
    speed: 0.0003 + 0.0004 * Math.random(),
    size: 1.2 + 1.8 * Math.random(),
    color: pickOne(_FIREFLY_COLORS, Math.random),
    baseAlpha: 0.35 + 0.45 * Math.random(),
    floatR: 0.4 + 0.8 * Math.random(),
  }));

export function _updateAmbient(): void {
  for (const fly of iso._ambient) {
    // Each call counts as 16 ms however long the frame took, so the drift follows the number of
    // calls. The vertical phase runs at 0.7 of the pace, which keeps the path from being a plain
    // loop.
    fly.phase += FRAME_MS * fly.speed;
    fly.phaseY += 0.7 * FRAME_MS * fly.speed;
  }
}

export function _drawAmbient(ctx: CanvasRenderingContext2D): void {
  const { zoom } = iso._cam;
  for (const fly of iso._ambient) {
    // Pulses three times per sideways sway, between 0 and `baseAlpha`; the faintest moments are
    // skipped below.
    const alpha = fly.baseAlpha * (0.5 + 0.5 * Math.sin(3 * fly.phase));
    if (alpha < 0.05) continue;
    const gx = fly.gx + fly.floatR * Math.sin(fly.phase);
    const gy = fly.gy + 0.6 * fly.floatR * Math.cos(fly.phaseY);
    const [x, y] = [_isoX(gx, gy), _isoY(gx, gy) - 12 * zoom];
    // The margin keeps halos whose centre is just outside the view but whose light still reaches
    // into it.
    if (x < -20 || y < -20 || x > iso._viewW + 20 || y > iso._viewH + 20) continue;
    ctx.globalAlpha = alpha;
    stamp(ctx, halo(fly.color), x, y, (zoom * fly.size) / 2);
  }
}

/** Blurring anew in every frame is slow on phones; a copied halo is not. */
const halo = (colour: string) =>
  small(`firefly ${colour}`, 3, HALO, ctx => {
    const light = ctx.createRadialGradient(0, 0, 1, 0, 0, 11);
    // Appends two hex digits of opacity, as in `#FCD34Daa`, so the colours must be written as
    // six-digit hex.
    light.addColorStop(0, `${colour}aa`);
    light.addColorStop(1, `${colour}00`);
    ctx.fillStyle = light;
    ctx.fillRect(-12, -12, 24, 24);
    ctx.beginPath();
    ctx.arc(0, 0, 2.4, 0, 7);
    ctx.fillStyle = '#fffdf0';
    ctx.fill();
  });
