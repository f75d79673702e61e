/*
 * Builds three kinds of stored goods, a barrel, a crate and a pile of trunks, out of round bodies,
 * a block and sticks. Each call draws on the toy it is given and keeps nothing for the next one.
 */
import { PAINT } from './paint';
import { stick } from './roofs';
import { disc, tube, turned } from './round';
import { block, standing, type Toy } from './toy';

export function barrel(toy: Toy, x: number, y: number, size = 1): void {
  // All measures grow with size: at 2 the belly is 14 in radius and the lid lies 30 high.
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
  for (const z of [3.5, 11])
    turned(toy, {
      x,
      y,
      z: z * size,
      tones: PAINT.iron,
      profile: tube(r * 0.97, 1.6 * size),
    });
  disc(toy, x, y, 15 * size, r * 0.7, PAINT.wood[2]);
}

export function crate(toy: Toy, x: number, y: number, size = 16, z = 0): void {
  // The height is 0.85 of the side, so a crate of 16 is 13.6 high; a second one stacked on it
  // needs that as its z.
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
  // The order matters: each row rests in the hollows of the row below and has to be painted over
  // it.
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
