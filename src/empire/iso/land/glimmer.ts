import { iso } from '../city';
import { small, stamp } from '../toy/painted';
import { areaInView, eachTile, grown } from './area';
import { FLOWERS_FROM, glowOf } from './scenery';

const HALO = { left: -32, top: -32, right: 32, bottom: 32 };

const haloOf = (colour: string) =>
  small(`halo ${colour}`, 1, HALO, pen => {
    const shine = pen.createRadialGradient(0, 0, 0, 0, 0, 32);
    shine.addColorStop(0, '#ffffffd0');
    shine.addColorStop(0.35, `${colour}b0`);
    shine.addColorStop(1, `${colour}00`);
    pen.fillStyle = shine;
    pen.fillRect(-32, -32, 64, 64);
  });

/** Crystals, flowers and mushrooms are part of the still ground; only their light swells and fades. */
export function drawGlimmer(ctx: CanvasRenderingContext2D, now: number): void {
  const { x: camX, y: camY, zoom } = iso._cam;
  if (zoom < FLOWERS_FROM) return;
  // A soft light needs no fine scaling.
  ctx.imageSmoothingQuality = 'low';
  eachTile(grown(areaInView(), 70, 70), (gx, gy, x, y) => {
    const glow = glowOf(gx, gy, x, y);
    if (!glow) return;
    ctx.globalAlpha = 0.4 + 0.25 * Math.sin(now / glow.beatMs + 0.5 * gx + 0.3 * gy);
    stamp(ctx, haloOf(glow.colour), camX + glow.x * zoom, camY + glow.y * zoom, glow.size * zoom);
  });
}
