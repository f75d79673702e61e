/*
 * Paints a plot under construction: how high the body has risen, the bare ground, and the scaffold
 * with its tools. Everything follows from the footprint size, the wall height and the share of
 * work done, and nothing is kept between calls. With no work done, only marked corners and heaps
 * of material show; from the first bit of progress, poles, platforms and a ladder replace them.
 */
import { rect } from '../toy/details';
import { crate, logPile } from '../toy/goods';
import { PAINT } from '../toy/paint';
import { stick } from '../toy/roofs';
import { block, standing, type Toy } from '../toy/toy';
import { plot } from '../toy/yard';

/**
 * Height up to which a building stands, given the share of work done: a third goes into
 * the foundation, a third into the walls, then come the rafters. Only finished work has a roof.
 */
export function siteHeight(done: number, walls: number): number {
  if (done >= 1) return Number.POSITIVE_INFINITY;
  // Stays 0 up to a third of the work and 1 from two thirds on. With walls of 54, half the work
  // gives 0.5 and a height of 30.5; the rise ends at 53, one below the wall top, until the work is
  // finished.
  const rise = Math.min(1, Math.max(0, (done - 1 / 3) * 3));
  return 8 + rise * (walls - 9);
}

/** Levelled ground with pegs and strings where the walls will stand. */
export function sitePlot(toy: Toy, size: number): void {
  const side = 100 * size - 12;
  plot(toy, 0, 0, side, side, PAINT.soil[0], 16);
  plot(toy, 0, 0, side - 26, side - 26, PAINT.soil[1], 10);
  plot(toy, 0, 0, side - 40, side - 40, PAINT.path[2], 8);
}

export function scaffold(toy: Toy, size: number, done: number, walls: number): void {
  const edge = 50 * size - 20;
  if (done === 0) {
    pegs(toy, edge);
    logPile(toy, edge * 0.35, edge * 0.25, 46);
    for (const [x, y, z] of [
      [-30, 10, 0],
      [-12, 10, 0],
      [-21, 10, 9],
      [-30, 28, 0],
      [-12, 28, 0],
    ] as const) {
      block(toy, { x, y: y - 6, z, w: 16, d: 11, h: 8.4 }, PAINT.brick);
    }
    wheelbarrow(toy, -edge * 0.45, edge * 0.6);
    return;
  }
  // The 16 on top keeps the poles above the platforms and walls. With walls of 54 and half the
  // work done, 0.3 * 1.5 * 54 gives 24.3, so the poles reach 40.3.
  const high = (done < 1 ? Math.min(walls, Math.max(24, (done - 0.2) * 1.5 * walls)) : walls) + 16;
  const pole = (x: number, y: number) => stick(toy, [x, y, 0], [x, y, high], 3.4, PAINT.wood[1]);
  const out = 37 * size;
  const count = size + 1;
  for (let i = 0; i <= count; i++) {
    const at = -out + (2 * out * i) / count;
    pole(at, out);
    // Both rows would end in the corner at (out, out), so the second leaves out its last pole.
    if (i < count) pole(out, at);
  }
  for (let z = 30; z < high; z += 36) {
    block(toy, { x: 0, y: out - 4, z, w: 2 * out, d: 9, h: 2.6 }, PAINT.woodPale);
    block(toy, { x: out - 4, y: 0, z, w: 9, d: 2 * out, h: 2.6 }, PAINT.woodPale);
    stick(toy, [-out, out, z + 10], [out, out, z + 10], 2, PAINT.wood[2]);
  }
  const foot = -out * 0.4;
  for (const x of [foot, foot + 13])
    stick(toy, [x, out + 12, 0], [x, out + 2, Math.min(high, 70)], 2.6, PAINT.woodDark[0]);
  for (let z = 8; z < Math.min(high, 66); z += 9) {
    // Same slope as the ladder's rails, so each rung lies on them: 10 inward over the full climb.
    const y = out + 12 - (10 * z) / Math.min(high, 70);
    stick(toy, [foot, y, z], [foot + 13, y, z], 2, PAINT.woodDark[0]);
  }
  crate(toy, out * 0.7, out + 10, 14);
}

/** Strings from peg to peg mark out the walls. */
function pegs(toy: Toy, edge: number): void {
  const corners = [
    [-edge, -edge],
    [edge, -edge],
    [edge, edge],
    [-edge, edge],
  ] as const;
  for (const [i, [x, y]] of corners.entries()) {
    const [nx, ny] = corners[(i + 1) % 4]!;
    stick(toy, [x, y, 11], [nx, ny, 11], 1.3, PAINT.white[0]);
  }
  for (const [x, y] of corners) {
    stick(toy, [x, y, 0], [x, y, 17], 4, PAINT.wood[1]);
    standing(toy, [x, y, 17], ctx => rect(ctx, -2.4, -2, 4.8, 3.4, PAINT.red[1]));
  }
}

function wheelbarrow(toy: Toy, x: number, y: number): void {
  standing(toy, [x, y, 0], ctx => {
    ctx.beginPath();
    ctx.moveTo(-13, -15);
    ctx.lineTo(11, -15);
    ctx.lineTo(7, -5);
    ctx.lineTo(-8, -5);
    ctx.fillStyle = PAINT.blue[1];
    ctx.fill();
    ctx.beginPath();
    ctx.ellipse(-1, -15, 11, 4, 0, Math.PI, 0);
    ctx.fillStyle = PAINT.path[0];
    ctx.fill();
    rect(ctx, 9, -13, 12, 2, PAINT.wood[1]);
    rect(ctx, 8, -8, 2, 8, PAINT.wood[2]);
    ctx.beginPath();
    ctx.arc(-9, -3, 4.4, 0, 7);
    ctx.fillStyle = PAINT.woodDark[2];
    ctx.fill();
  });
}
