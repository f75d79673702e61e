/*
 * Paints a brick school that grows with its level: plot lays the yard, body builds the house, and
 * life adds the clock hands, the bell and a pennant. Body works from the back to the front,
 * because later strokes cover earlier ones. The heights come from two small functions of the level
 * that body and life share, so a moved wall or belfry takes its moving parts along.
 */
import {
  arch,
  clockFace,
  clockHands,
  door,
  dot,
  medallion,
  rect,
  stones,
  window_,
} from '../../toy/details';
import { finial, pennant, steps } from '../../toy/house-parts';
import { PAINT } from '../../toy/paint';
import { gableRoof, hipRoof, stick } from '../../toy/roofs';
import { block, onLeft, onPlane, standing, type Toy } from '../../toy/toy';
import { bushAt, fence, flowerBed, paving } from '../../toy/yard';
import type { BuildingPainter } from './painter';

const WALLS = [56, 58, 92, 96];
/**
 * A level past the end of the list keeps the last height, 96.
 */
const wallTop = (level: number) => WALLS[level - 1] ?? 96;
/**
 * The part that grows by 8 a level has no upper limit: level 1 gives 56 + 32 = 88, level 4 gives
 * 96 + 56 = 152.
 */
const belfryTop = (level: number) => wallTop(level) + 24 + 8 * level;
const BELFRY = { x: -4, y: 22 };

const brickwork = (wall: Parameters<typeof stones>[0]) => {
  rect(wall.ctx, 0, -wall.h, wall.w, wall.h, PAINT.brick[0]);
  stones(wall, PAINT.brick, 0.45);
  // Drawn last, so that the white plinth covers the lowest stones. Wall pictures have their origin
  // at the foot, and up is negative.
  rect(wall.ctx, 0, -7, wall.w, 7, PAINT.white[1]);
};

/** A board to reckon on, out in the yard. */
function board(toy: Toy, x: number, y: number): void {
  stick(toy, [x - 16, y, 0], [x - 12, y, 30], 2.6, PAINT.wood[1]);
  stick(toy, [x + 16, y, 0], [x + 12, y, 30], 2.6, PAINT.wood[1]);
  onLeft(toy, x - 19, y, 12, 38, 24, ({ ctx, w, h }) => {
    rect(ctx, 0, -h, w, h, PAINT.wood[1]);
    rect(ctx, 2, -h + 2, w - 4, h - 4, '#2f6b5a');
    ctx.fillStyle = PAINT.white[0];
    ctx.font = 'bold 10px "Lexend Variable", Lexend, sans-serif';
    ctx.textAlign = 'center';
    ctx.fillText('2+3=5', w / 2, -h / 2 + 3.6);
  });
}

export const school: BuildingPainter = {
  plot(toy, level) {
    paving(toy, 0, 0, 184, 184);
    if (level > 1) flowerBed(toy, 70, 70, 36, 24);
    if (level > 2) flowerBed(toy, 78, -20, 18, 70, 3);
  },
  body(toy, level) {
    const top = wallTop(level);
    // The second row of windows reaches 15 + 42 + 22 = 79 above the foot. That fits the 92 of
    // level 3, but not the 58 of level 2.
    const floors = level > 2 ? [0, 42] : [0];
    block(toy, { x: -4, y: -24, w: 146, d: 96, h: top }, PAINT.brick, {
      eaves: 7,
      walls: brickwork,
      left: ({ ctx }) => {
        for (const z of floors)
          for (const x of [20, 44, 102, 126]) window_(ctx, x, -15 - z, 13, 22);
      },
      right: ({ ctx }) => {
        for (const z of floors) for (const x of [22, 48, 74]) window_(ctx, x, -15 - z, 13, 22);
      },
    });
    gableRoof(toy, {
      x: -4,
      y: -24,
      z: top,
      w: 146,
      d: 96,
      rise: 50,
      ridge: 'x',
      tones: PAINT.teal,
      over: 10,
      gableTones: PAINT.brick,
      gable: ({ ctx, w }) => medallion(ctx, '÷', w / 2, -20, 10),
    });
    const high = belfryTop(level);
    block(toy, { ...BELFRY, w: 46, d: 28, h: high }, PAINT.brick, {
      eaves: 4,
      walls: brickwork,
      left: ({ ctx, w, h }) => {
        door(ctx, w / 2, 24, 36, PAINT.blue);
        // The dial's centre is 58 above the ground; life puts the hands at the same height.
        clockFace(ctx, w / 2, -58, 10);
        arch(ctx, w / 2, -h + 30, 24, 25, PAINT.white[0]);
        arch(ctx, w / 2, -h + 30, 18, 21, '#5d3b41');
      },
      right: ({ ctx, w, h }) => {
        arch(ctx, w / 2, -h + 30, 16, 25, PAINT.white[0]);
        arch(ctx, w / 2, -h + 30, 11, 21, '#5d3b41');
      },
    });
    hipRoof(toy, { ...BELFRY, z: high, w: 46, d: 28, rise: 34, tones: PAINT.red, over: 7 });
    // One unit below the peak of the roof at high + 34, so no gap shows under the ornament.
    finial(toy, BELFRY.x, BELFRY.y, high + 33, 0.9, level > 3 ? 'sun' : 'ball');
    if (level > 1) {
      block(toy, { x: 62, y: 36, w: 50, d: 40, h: 38 }, PAINT.brick, {
        eaves: 5,
        walls: brickwork,
        left: ({ ctx, w }) => window_(ctx, w / 2, -12, 15, 18, { flowers: true }),
      });
      gableRoof(toy, {
        x: 62,
        y: 36,
        z: 38,
        w: 50,
        d: 40,
        rise: 28,
        ridge: 'x',
        tones: PAINT.red,
        over: 8,
        gableTones: PAINT.brick,
      });
    }
    // The belfry's front wall stands at y 22 + 28 / 2 = 36, and the steps begin there, centred on
    // its door.
    steps(toy, BELFRY.x, 36, 36, 2);
    board(toy, -62, 62);
    if (level > 1) fence(toy, [-90, 92], [-30, 92]);
    if (level > 1) fence(toy, [26, 92], [90, 92]);
    // The bush stands on ground that the side wing covers from level 2.
    if (level === 1) bushAt(toy, 64, 40, 0.8, undefined, '#f2554a');
    if (level > 3) {
      standing(toy, [78, 20, 0], ctx => {
        rect(ctx, -1.2, -40, 2.4, 40, PAINT.white[2]);
        dot(ctx, 0, -41, 3, PAINT.gold[1]);
      });
    }
  },
  life(toy, level, now) {
    const high = belfryTop(level);
    onPlane(toy, [BELFRY.x, BELFRY.y + 14, 58], [1, 0, 0], [0, 0, -1], ctx =>
      clockHands(ctx, 10, now),
    );
    // The bell hangs 12 below the top of the belfry. Its clapper ends 17 lower, just above the
    // foot of the opening at high - 30.
    onPlane(toy, [BELFRY.x, BELFRY.y + 14, high - 12], [1, 0, 0], [0, 0, -1], ctx => {
      ctx.save();
      // Swings up to 0.22 radians to either side; one full swing takes 2π · 400, about 2513 units
      // of now.
      ctx.rotate(0.22 * Math.sin(now / 400));
      ctx.beginPath();
      ctx.arc(0, 8, 5.6, Math.PI, 0);
      ctx.lineTo(7, 14);
      ctx.lineTo(-7, 14);
      ctx.fillStyle = PAINT.gold[1];
      ctx.fill();
      dot(ctx, 0, 15, 2, PAINT.gold[2]);
      ctx.restore();
    });
    if (level > 3) pennant(toy, [78, 20, 50], 1, now, PAINT.blue[1]);
  },
  walls: wallTop,
  tops: [121, 122, 149, 162],
};
