/*
 * Describes the bakery to the building painter: a plastered house with a tiled gable roof, a domed
 * brick oven at its side and loaves on display. Body, pennant and chimney position all start from
 * one wall height per level, so they move together when the table changes. The small drawings of
 * bread and pretzel work around their own origin and are reused at different scales on walls and
 * crates.
 */
import { arch, door, planks, rect, stones, window_ } from '../../toy/details';
import { barrel, crate } from '../../toy/goods';
import { awning, chimney, pennant, steps, tower } from '../../toy/house-parts';
import { PAINT, type Tones } from '../../toy/paint';
import { gableRoof, stick } from '../../toy/roofs';
import { dome, onRound, turned } from '../../toy/round';
import { block, standing, type Toy } from '../../toy/toy';
import { bushAt, flowerBed, paving } from '../../toy/yard';
import type { BuildingPainter } from './painter';

const CRUST: Tones = ['#f6c26a', '#dc9440', '#a9622d'];
const WALLS = [54, 56, 90, 94];
/**
 * Level 1 reads the first entry; a level outside the table falls back to 94.
 */
const wallTop = (level: number) => WALLS[level - 1] ?? 94;

function loaf(ctx: CanvasRenderingContext2D, x: number, y: number, size: number): void {
  ctx.save();
  // Scaling happens after the shift, so a loaf of any size stays on the point it was given.
  ctx.translate(x, y);
  ctx.scale(size, size);
  ctx.beginPath();
  ctx.ellipse(0, -4, 9, 5.4, 0, 0, 7);
  ctx.fillStyle = CRUST[1];
  ctx.fill();
  ctx.beginPath();
  ctx.ellipse(-1.4, -5.2, 6.4, 3, 0, 0, 7);
  ctx.fillStyle = CRUST[0];
  ctx.fill();
  ctx.strokeStyle = CRUST[2];
  ctx.lineWidth = 1.1;
  for (const at of [-4, 0, 4]) {
    ctx.beginPath();
    ctx.moveTo(at - 1, -7.6);
    ctx.lineTo(at + 1.6, -3.4);
    ctx.stroke();
  }
  ctx.restore();
}

/** A pretzel on a bracket tells what is sold here. */
function pretzel(ctx: CanvasRenderingContext2D, x: number, y: number, size: number): void {
  ctx.save();
  ctx.translate(x, y);
  ctx.scale(size, size);
  const line = (width: number, colour: string) => {
    ctx.beginPath();
    // Two loops, and the ends crossed over them.
    ctx.moveTo(-6.4, 6);
    ctx.bezierCurveTo(0, 4, 3, -2, 8, -5);
    ctx.bezierCurveTo(14, -10, 6, -15, 0, -8);
    ctx.bezierCurveTo(-6, -15, -14, -10, -8, -5);
    ctx.bezierCurveTo(-3, -2, 0, 4, 6.4, 6);
    ctx.moveTo(-9.6, -7);
    ctx.bezierCurveTo(-12, 9, 12, 9, 9.6, -7);
    ctx.lineWidth = width;
    ctx.lineCap = 'round';
    ctx.strokeStyle = colour;
    ctx.stroke();
  };
  // The same path is stroked twice. The narrower, lighter line leaves a dark rim of (4.4 - 2.9) /
  // 2 = 0.75 on both sides, so the order matters.
  line(4.4, CRUST[2]);
  line(2.9, CRUST[1]);
  ctx.restore();
}

function oven(toy: Toy): void {
  // An upright ring 12 high comes first, and the points of the dome are lifted by 12 to stand on
  // it.
  turned(toy, {
    x: 62,
    y: -6,
    tones: PAINT.brick,
    profile: [[28, 0], [28, 12], ...dome(28, 26).map(([r, h]) => [r, h + 12] as const)],
  });
  onRound(toy, 62, -6, 6, 28, 0.66, ({ ctx }) => {
    // From the largest arch to the smallest: stone frame, dark mouth, then the fire. In another
    // order the larger ones would hide the flames.
    arch(ctx, 0, 0, 23, 21, PAINT.stone[0]);
    arch(ctx, 0, 0, 16, 17, '#5b2f2e');
    arch(ctx, 0, 0, 12, 9, '#ffb04a');
    arch(ctx, 0, 0, 6, 6, '#ffe58c');
  });
}

export const bakery: BuildingPainter = {
  plot(toy, level) {
    paving(toy, 0, 0, 184, 184);
    if (level > 1) flowerBed(toy, -78, 0, 20, 90, 1);
  },
  body(toy, level) {
    const top = wallTop(level);
    block(toy, { x: -18, y: -28, w: 112, d: 100, h: 8 }, PAINT.stone, { walls: stones });
    block(toy, { x: -18, y: -28, z: 8, w: 104, d: 92, h: top - 8 }, PAINT.plaster, {
      eaves: 7,
      left: ({ ctx, w, h }) => {
        // The upper storey needs the jump from 56 to 90: at level 2 the wall above its base is 48
        // high, lower than the window row at 50.
        if (level > 2) {
          rect(ctx, 0, -42, w, 4, PAINT.wood[1]);
          for (const x of [24, 52, 80])
            window_(ctx, x, -50, 14, 20, { shutters: PAINT.red, flowers: true });
        }
        for (const x of [2, w - 2]) rect(ctx, x - 2, -h, 4, h, PAINT.wood[1]);
        door(ctx, 22, 21, 33, PAINT.wood);
        rect(ctx, 42, -31, 52, 24, PAINT.white[0]);
        rect(ctx, 44, -29, 48, 20, '#7d4a34');
        for (const x of [54, 68, 82]) loaf(ctx, x, -10, 0.74);
      },
      right: ({ ctx, w, h }) => {
        for (const x of [2, w - 2]) rect(ctx, x - 2, -h, 4, h, PAINT.wood[1]);
        if (level > 2) {
          rect(ctx, 0, -42, w, 4, PAINT.wood[1]);
          for (const x of [28, 64]) window_(ctx, x, -50, 14, 20, { shutters: PAINT.red });
        }
        window_(ctx, 66, -14, 14, 20, { flowers: true });
      },
    });
    gableRoof(toy, {
      x: -18,
      y: -28,
      z: top,
      w: 104,
      d: 92,
      rise: 58,
      ridge: 'y',
      tones: PAINT.tile,
      over: 11,
      gableTones: PAINT.plaster,
      gable: wall => {
        // Planks first, or they would cover the pretzel.
        if (level > 1) planks(wall, PAINT.woodPale);
        pretzel(wall.ctx, wall.w / 2, -18, 1.15);
      },
    });
    // Left out while the toy is built to 200 or less. The walls here end at 94, so a limit at wall
    // height keeps the chimney away.
    if (toy.builtTo > 200) chimney(toy, 14, -50, top + 18, 44 + 3 * level, 17);
    oven(toy);
    if (level > 1) awning(toy, 0, 19, 42, 58, 22, [PAINT.red[1], PAINT.white[0]]);
    if (level > 3)
      tower(toy, [-72, 14], {
        radius: 15,
        h: top - 2,
        roofTones: PAINT.teal,
        tones: PAINT.plaster,
        roof: 42,
      });
    steps(toy, -44, 22, 28, 2);
    crate(toy, 20, 64, 17);
    standing(toy, [20, 64, 14], ctx => loaf(ctx, 0, 0, 0.9));
    if (level > 1) {
      crate(toy, 42, 62, 15);
      standing(toy, [42, 62, 13], ctx => loaf(ctx, 0, 0, 0.8));
      barrel(toy, 66, 56);
    }
    if (level > 3) {
      // The posts stand 2 inside the ends of the awning, which runs from -68 to -16.
      for (const x of [-66, -18]) stick(toy, [x, 82, 0], [x, 82, 34], 3, PAINT.woodDark[1]);
      awning(toy, -42, 70, 36, 52, 20, [PAINT.gold[1], PAINT.white[0]]);
    }
    bushAt(toy, 80, 78, 0.7);
  },
  life(toy, level, now) {
    // Just above the front end of the ridge: the wall ends at y 18 and the roof reaches 11
    // further, while the ridge lies 58 above the walls.
    pennant(toy, [-18, 29, wallTop(level) + 62], 0.8, now, PAINT.gold[1]);
  },
  // Lies 5 above the top of the chimney in the body, which is top + 18 + 44 + 3 * level. At level
  // 2 that is 129 over 124; change both together.
  chimney: level => ({ x: 14, y: -50, z: wallTop(level) + 67 + 3 * level }),
  walls: wallTop,
  tops: [123, 125, 151, 154],
};
