/*
 * Dresses the ground with beds, paths, fences and bushes. Flat parts are laid on the plane at
 * height 0, while upright ones go through standing, which leaves them out when builtTo is 0 or
 * less. Nothing is sorted by depth: a later call covers an earlier one, so ground has to be
 * painted before what grows on it.
 */
import { rect, shape } from './details';
import { PAINT, type Tones } from './paint';
import { bush, flower } from './plants';
import { stick } from './roofs';
import { onGround, standing, type Toy } from './toy';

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
  // Starts 6 inside the edge and steps by 9: with w = 30 the flowers stand at a = -9, 0 and 9.
  // Rows run towards the viewer, so nearer flowers overlap those behind.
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
      // Odd rows start half a stone early; their first stone, cut at the edge, spans 2 to 7.5.
      // Slivers under 4 are dropped.
      for (let a = row % 2 === 0 ? 0 : -9; a < w - 3; a += 18) {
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
        ctx.fillStyle = (row + Math.round(a / 18)) % 3 === 0 ? tones[2] : tones[0];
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
  // Rounded so that pickets land on both ends: a length of 34 gives 3 gaps and 4 pickets, about
  // 11.3 apart.
  const count = Math.max(2, Math.round(length / 10));
  for (const z of [5, 12]) stick(toy, [x0, y0, z], [x1, y1, z], 2.6, tones[2]);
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
