/*
 * Draws an arcaded hall with a gabled roof and, before it, a yard of stalls that fills up with the
 * level. wallTop gives the height on which the roof, the small roof tower and the pennants of life
 * all rest, so they move together when WALLS changes. body paints the hall first and the stalls
 * after it, since they stand in front and must cover its foot. From level 3 the walls are tall
 * enough for a second row of windows.
 */
import { arch, medallion, rect, stitching, stones, window_ } from '../../toy/details';
import { barrel, crate } from '../../toy/goods';
import { awning, finial, pennant, steps } from '../../toy/house-parts';
import { PAINT } from '../../toy/paint';
import { gableRoof, hipRoof, stick } from '../../toy/roofs';
import { block, standing, type Toy } from '../../toy/toy';
import { flowerBed, paving } from '../../toy/yard';
import type { BuildingPainter } from './painter';

const WALLS = [62, 64, 98, 102];
/**
 * Levels count from 1, hence the - 1. A level outside 1 to 4 finds no entry and falls back to 90.
 */
const wallTop = (level: number) => WALLS[level - 1] ?? 90;
const FRUIT = ['#f2554a', '#ffb53a', '#9ccf4a', '#b67bd6'];

/** A table with goods under a striped cloth. */
function stall(toy: Toy, x: number, y: number, kind: number, w = 48): void {
  // The rear posts come before the table and the front ones after the fruit, so that each layer
  // covers what stands behind it.
  for (const [px, py] of [
    [-w / 2 + 3, -9],
    [w / 2 - 3, -9],
  ] as const) {
    stick(toy, [x + px, y + py, 0], [x + px, y + py, 40], 3, PAINT.woodDark[1]);
  }
  block(toy, { x, y, w: w - 4, d: 18, h: 15 }, PAINT.linen, {
    left: ({ ctx, w: width, h }) => {
      rect(ctx, 0, -h, width, h, PAINT.linen[0]);
      stitching(ctx, 0, -7, width, 6);
    },
  });
  for (let row = 0; row < 2; row++) {
    for (let i = 0; i < Math.floor(w / 8); i++) {
      // Height 16 puts the fruit just above the table, which is 15 high. The row at y - 5 is
      // painted before the one at y + 3, so the nearer fruit overlaps the farther.
      standing(toy, [x - w / 2 + 8 + i * 7.4, y - 5 + row * 8, 16], ctx => {
        ctx.beginPath();
        ctx.arc(0, -2, 3.2, 0, 7);
        // Neighbours share a colour in pairs, and kind shifts the start: kind 3 with five fruits
        // picks entries 3, 3, 0, 0, 1.
        ctx.fillStyle = FRUIT[(kind + Math.floor(i / 2)) % FRUIT.length]!;
        ctx.fill();
        ctx.beginPath();
        ctx.arc(-0.9, -3, 1.1, 0, 7);
        ctx.fillStyle = 'rgba(255, 255, 255, 0.55)';
        ctx.fill();
      });
    }
  }
  for (const side of [-1, 1])
    stick(
      toy,
      [x + side * (w / 2 - 3), y + 11, 0],
      [x + side * (w / 2 - 3), y + 11, 34],
      3,
      PAINT.wood[1],
    );
  awning(toy, x, y - 10, 46, w + 6, 26, [
    [PAINT.red[1], PAINT.gold[1], PAINT.green[1], PAINT.blue[1]][kind % 4]!,
    PAINT.white[0],
  ]);
}

export const market: BuildingPainter = {
  plot(toy, level) {
    paving(toy, 0, 0, 186, 186);
    if (level > 2) flowerBed(toy, -80, -10, 18, 70, 2);
  },
  body(toy, level) {
    const top = wallTop(level);
    const isHigh = level > 2;
    block(toy, { x: 0, y: -44, w: 150, d: 74, h: 8 }, PAINT.stone, { walls: stones });
    block(toy, { x: 0, y: -44, z: 8, w: 140, d: 64, h: top - 8 }, PAINT.plaster, {
      eaves: 6,
      left: ({ ctx, w }) => {
        for (let i = 0; i < 5; i++) {
          arch(ctx, 14 + i * 28, 0, 25, 35, PAINT.white[0]);
          arch(ctx, 14 + i * 28, 0, 19, 31, '#96604c');
          // Narrower than the dark arch by 4 and moved right by 2, so their right edges meet and a
          // dark strip stays on the left, which reads as the depth of the wall.
          arch(ctx, 16 + i * 28, 0, 15, 29, '#b67a5c');
        }
        // The upper windows reach 51 + 18 = 69 above the foot of the wall. At level 1 that wall is
        // only 54 high, at level 3 it is 90.
        if (isHigh) {
          rect(ctx, 0, -44, w, 4, PAINT.red[1]);
          for (const x of [22, 54, 86, 118])
            window_(ctx, x, -51, 13, 18, { shutters: PAINT.green });
        }
      },
      right: ({ ctx, w }) => {
        window_(ctx, 18, -12, 13, 19, { flowers: true });
        window_(ctx, 46, -12, 13, 19, { flowers: true });
        if (!isHigh) return;
        rect(ctx, 0, -44, w, 4, PAINT.red[1]);
        for (const x of [18, 46]) window_(ctx, x, -51, 13, 18, { shutters: PAINT.green });
      },
    });
    gableRoof(toy, {
      x: 0,
      y: -44,
      z: top,
      w: 140,
      d: 64,
      rise: 40,
      ridge: 'x',
      tones: level > 1 ? PAINT.teal : PAINT.tile,
      over: 10,
      gableTones: PAINT.plaster,
      gable: ({ ctx, w }) => medallion(ctx, '×', w / 2, -15, 8.5),
    });
    if (level > 3) {
      // Starts below the ridge, which lies at top + 40, so the roof seems to carry the tower.
      const z = top + 22;
      block(toy, { x: 0, y: -44, z, w: 30, d: 30, h: 30 }, PAINT.white, {
        eaves: 4,
        walls: ({ ctx, w }) => arch(ctx, w / 2, -4, 14, 19, '#96604c'),
      });
      hipRoof(toy, { x: 0, y: -44, z: z + 30, w: 30, d: 30, rise: 28, tones: PAINT.red, over: 6 });
      finial(toy, 0, -44, z + 57, 0.9);
    }
    steps(toy, 0, -7, 60, 2);
    stall(toy, -52, 32, 0);
    if (level > 1) stall(toy, 14, 32, 1);
    if (level > 2) stall(toy, -22, 74, 2, 54);
    crate(toy, 58, 22, 15);
    crate(toy, 62, 40, 13);
    barrel(toy, 80, 30);
    if (level > 3) stall(toy, 50, 78, 3, 46);
  },
  life(toy, level, now) {
    // The height of the ridge, as the roof rises 40 from the wall top.
    const z = wallTop(level) + 40;
    if (level < 4) pennant(toy, [-52, -44, z], 0.9, now, PAINT.gold[1]);
    // The shifted clock keeps this pennant from waving in step with the other.
    pennant(toy, [52, -44, z], 0.9, now + 150);
  },
  walls: wallTop,
  tops: [135, 137, 163, 169],
};
