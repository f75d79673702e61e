/*
 * Describes the academy to the building painter: a plastered hall under a blue hipped roof, with a
 * book floating above it. Ground, body and moving parts are painted separately, yet all take their
 * heights from the same wall table, so the book and the pennant rise with the roof. Higher levels
 * add to the earlier ones: a cupola and a flower bed at 2, an upper row of windows at 3, a tower
 * at 4.
 */
import { lace, rect, stones, window_ } from '../../toy/details';
import { entrance, pennant, tower } from '../../toy/house-parts';
import { PAINT } from '../../toy/paint';
import { hipRoof } from '../../toy/roofs';
import { dome, tube, turned } from '../../toy/round';
import { block, standing, type Toy } from '../../toy/toy';
import { bushAt, flowerBed, paving } from '../../toy/yard';
import type { BuildingPainter } from './painter';

const WALLS = [58, 62, 96, 100];
/**
 * Levels count from 1. A level outside the table gets 100, the height of the last one.
 */
const wallTop = (level: number) => WALLS[level - 1] ?? 100;
/**
 * From level 2 the cupola stands in the way, so the book floats higher: 62 + 84 = 146, against 58
 * + 56 = 114 at level 1.
 */
const bookHeight = (level: number) => wallTop(level) + (level > 1 ? 84 : 56);

export const academy: BuildingPainter = {
  plot(toy, level) {
    paving(toy, 0, 0, 184, 184, PAINT.stone);
    if (level > 1) flowerBed(toy, -66, 78, 44, 20, 4);
    if (level > 2) flowerBed(toy, 66, 78, 44, 20, 4);
  },
  body(toy, level) {
    const top = wallTop(level);
    if (level > 3)
      tower(toy, [70, -70], {
        radius: 14,
        h: top + 24,
        roofTones: PAINT.blue,
        tones: PAINT.white,
        stripe: PAINT.gold,
      });
    block(toy, { x: 0, y: -22, w: 150, d: 110, h: 9 }, PAINT.stone, { walls: stones });
    block(toy, { x: 0, y: -22, z: 9, w: 140, d: 100, h: top - 9 }, PAINT.plaster, {
      eaves: 7,
      left: ({ ctx, w, h }) => {
        for (const x of [16, 36, 104, 124]) {
          window_(ctx, x, -11, 13, 26);
          // At level 2 the wall is only 53 high, too low for a row at 50; level 3 brings it to 87.
          if (level > 2) window_(ctx, x, -50, 13, 20, { flowers: true });
        }
        lace(ctx, 0, -h + 7, w, PAINT.white, 3);
      },
      right: ({ ctx, w, h }) => {
        for (const x of [20, 50, 80]) {
          window_(ctx, x, -11, 13, 26);
          if (level > 2) window_(ctx, x, -50, 13, 20);
        }
        lace(ctx, 0, -h + 7, w, PAINT.white, 3);
      },
    });
    hipRoof(toy, { x: 0, y: -22, z: top, w: 140, d: 100, rise: 42, tones: PAINT.blue, over: 10 });
    if (level > 1) {
      turned(toy, {
        x: 0,
        y: -22,
        z: top + 24,
        tones: PAINT.white,
        profile: tube(24, 20),
      });
      turned(toy, {
        x: 0,
        y: -22,
        z: top + 44,
        tones: PAINT.blue,
        accent: level > 3 ? PAINT.gold : undefined,
        profile: dome(26, 24),
        scaled: true,
        pointed: true,
      });
    }
    entrance(toy, {
      x: 0,
      y: 28,
      w: 60,
      d: 22,
      h: Math.min(top, 62) - 2,
      rise: 30,
      roof: PAINT.blue,
      door: PAINT.blue,
      sign: '=',
    });
    bushAt(toy, -76, 44, 0.8);
    bushAt(toy, 78, 44, 0.8);
    if (level > 2) scroll(toy, 50, 84);
  },
  life(toy, level, now) {
    const z = bookHeight(level) + 5 * Math.sin(now / 900);
    book(toy, z);
    for (const [i, offset] of [0, 1.2, 2.4].entries()) {
      const phase = (now / 800 + offset) % (2 * Math.PI);
      standing(toy, [0, -22, z], ctx => {
        ctx.globalAlpha = 0.4 + 0.6 * Math.abs(Math.sin(phase));
        ctx.beginPath();
        // The term i * (2 - i) is 0, 1, 0, so the middle spark hangs 7 higher than its neighbours.
        // An end angle of 7 is past a full turn and closes the circle.
        ctx.arc(-16 + 16 * i, -26 - 7 * i * (2 - i) - 4 * Math.sin(phase), 2.6, 0, 7);
        ctx.fillStyle = ['#d9c7ff', '#fff3b0', '#bfe8ff'][i]!;
        ctx.fill();
      });
    }
    if (level > 3) pennant(toy, [70, -70, wallTop(level) + 60], 0.7, now, PAINT.gold[1]);
  },
  walls: wallTop,
  tops: [138, 163, 190, 193],
};

/** An open book floats over the roof. */
function book(toy: Toy, z: number): void {
  standing(toy, [0, -22, z], ctx => {
    for (const side of [-1, 1]) {
      const leaf = (grow: number, colour: string) => {
        ctx.beginPath();
        ctx.moveTo(0, 3 + grow);
        ctx.quadraticCurveTo(side * 10, -6 + grow, side * (21 + grow), -1 + grow);
        ctx.lineTo(side * (21 + grow), -15);
        ctx.quadraticCurveTo(side * 10, -20, 0, -11);
        ctx.closePath();
        ctx.fillStyle = colour;
        ctx.fill();
      };
      // The violet cover goes first and 2.4 larger, so it shows as a rim along the outer and lower
      // edges of the page.
      leaf(2.4, PAINT.violet[side < 0 ? 1 : 2]);
      leaf(0, side < 0 ? PAINT.white[0] : PAINT.white[1]);
      ctx.fillStyle = PAINT.violet[0];
      for (let i = 0; i < 3; i++) ctx.fillRect(side < 0 ? -17 : 5, -12.5 + i * 3.6, 12, 1.3);
    }
  });
}

function scroll(toy: Toy, x: number, y: number): void {
  standing(toy, [x, y, 0], ctx => {
    rect(ctx, -5, -20, 10, 20, PAINT.linen[0]);
    for (const at of [-21, -1]) {
      ctx.beginPath();
      ctx.roundRect(-7.5, at - 1.6, 15, 4, 2);
      ctx.fillStyle = PAINT.wood[1];
      ctx.fill();
    }
    for (let i = 0; i < 4; i++) rect(ctx, -3, -16.5 + i * 3.6, 6, 1, PAINT.violet[1]);
  });
}
