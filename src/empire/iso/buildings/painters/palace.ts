/*
 * Draws a palace with corner towers, a red carpet and an onion dome on a drum above the roof. The
 * heights form a chain: wallTop follows the level, domeFoot and the towers build on wallTop, and
 * life repeats the tower sums to find the tips for its pennants. body paints the rear towers
 * first, then the main block, the dome, the entrance and whatever stands in front. Basins are
 * drawn in body and their water in life, with the same places and sizes in both.
 */
import { lace, rect, stitching, stones, window_ } from '../../toy/details';
import { entrance, finial, pennant, tower, upperFloor } from '../../toy/house-parts';
import { PAINT } from '../../toy/paint';
import { hipRoof } from '../../toy/roofs';
import { onion, onRound, taper, tube, turned } from '../../toy/round';
import { block, onGround } from '../../toy/toy';
import { flowerBed, paving } from '../../toy/yard';
import { basin, jets } from './fountain';
import type { BuildingPainter } from './painter';
import { treeAt } from './park';

const WALLS = [96, 104, 112, 120];
const wallTop = (level: number) => WALLS[level - 1] ?? 120;
const domeRadius = (level: number) => 42 + 4 * level;
/**
 * At level 4 an upper floor lifts the dome by another 46, the height of that floor's walls. The
 * foot then lies at 120 + 112 = 232, against 178 at level 3.
 */
const domeFoot = (level: number) => wallTop(level) + (level > 3 ? 112 : 66);

export const palace: BuildingPainter = {
  plot(toy, level) {
    paving(toy, 0, 0, 384, 384, PAINT.stone);
    onGround(toy, 0, ctx => {
      // The carpet runs from y 60 to 192, the edge of the plot, and the gold borders are laid over
      // its sides.
      rect(ctx, -22, 60, 44, 132, PAINT.red[1]);
      rect(ctx, -22, 60, 4, 132, PAINT.gold[1]);
      rect(ctx, 18, 60, 4, 132, PAINT.gold[1]);
    });
    for (const side of [-1, 1]) {
      flowerBed(toy, side * 130, 172, 90, 24, side + 1);
      if (level > 2) flowerBed(toy, 174, side * 70 - 20, 22, 90, 2);
    }
  },
  body(toy, level) {
    const top = wallTop(level);
    // Shared by the towers at the back and, with a lower h, by those at the front. life counts on
    // the roof of 66 and on both heights.
    const corner = {
      radius: 26,
      h: top + 34,
      roofTones: PAINT.gold,
      tones: PAINT.white,
      windows: 3,
      roof: 66,
    };
    tower(toy, [-138, -130], corner);
    tower(toy, [138, -130], corner);
    block(toy, { x: 0, y: -38, w: 284, d: 196, h: 12 }, PAINT.stone, { walls: stones });
    block(toy, { x: 0, y: -38, z: 12, w: 270, d: 182, h: top - 12 }, PAINT.plaster, {
      eaves: 9,
      left: ({ ctx, w, h }) => {
        // Three windows on either side of the middle at 135, with the wide gap from 94 to 176 left
        // for the entrance.
        for (const x of [34, 64, 94, 176, 206, 236]) {
          window_(ctx, x, -10, 17, 32, { frame: PAINT.white });
          window_(ctx, x, -55, 17, 24, { frame: PAINT.white, flowers: level > 1 });
        }
        // Lies between the window rows: the lower ends at 42, the upper begins at 55.
        rect(ctx, 0, -49, w, 4, PAINT.gold[1]);
        stitching(ctx, 0, -h + 10, w, 9);
        lace(ctx, 0, -h + 20, w);
      },
      right: ({ ctx, w, h }) => {
        for (const x of [30, 62, 94, 126, 156]) {
          window_(ctx, x, -10, 17, 32);
          window_(ctx, x, -55, 17, 24, { flowers: level > 1 });
        }
        rect(ctx, 0, -49, w, 4, PAINT.gold[1]);
        stitching(ctx, 0, -h + 10, w, 9);
        lace(ctx, 0, -h + 20, w);
      },
    });
    hipRoof(toy, { x: 0, y: -38, z: top, w: 270, d: 182, rise: 60, tones: PAINT.red, over: 13 });
    if (level > 3) {
      upperFloor(toy, {
        x: 0,
        y: -38,
        z: top + 18,
        w: 168,
        d: 120,
        h: 46,
        tones: PAINT.plaster,
        eaves: 7,
        walls: ({ ctx, w }) => {
          // Fills whatever width the wall has: 168 takes seven windows, the last at 160, and 120
          // takes five.
          for (let x = 16; x < w; x += 24) window_(ctx, x, -10, 14, 26);
        },
        roof: { rise: 40, tones: PAINT.red, over: 11, seed: 5 },
      });
    }
    const r = domeRadius(level);
    const foot = domeFoot(level);
    // The drum starts 40 below the dome, deep enough to vanish in the roof: at level 1 it begins
    // at 122, while the roof climbs from 96 to 156.
    turned(toy, {
      x: 0,
      y: -38,
      z: foot - 40,
      tones: PAINT.white,
      profile: tube(r - 3, 40),
    });
    // Windows, ring and dome appear together once building reaches the foot of the dome. Before
    // that the drum is the last thing on the roof.
    if (foot <= toy.builtTo) {
      for (const turn of [0.08, 0.29, 0.5, 0.71, 0.92])
        onRound(toy, 0, -38, foot - 30, r - 3, turn, ({ ctx }) => window_(ctx, 0, 0, 14, 22));
      turned(toy, {
        x: 0,
        y: -38,
        z: foot - 3,
        tones: PAINT.red,
        profile: taper(r, r + 2, 5),
      });
      turned(toy, {
        x: 0,
        y: -38,
        z: foot + 2,
        tones: PAINT.gold,
        accent: level > 2 ? PAINT.teal : undefined,
        profile: onion(r + 2, r * 1.75),
        scaled: true,
        pointed: true,
      });
      // Just inside the tip: at level 1 the onion ends 82.5 above the foot, and this sits at about
      // 79.
      finial(toy, 0, -38, foot + r * 1.72, 1.5, 'sun');
    }
    entrance(toy, {
      x: 0,
      y: 52,
      w: 100,
      d: 38,
      h: top - 8,
      rise: 48,
      roof: PAINT.red,
      door: PAINT.red,
      sign: '+',
      trim: PAINT.gold,
      stairs: 4,
    });
    if (level > 1) for (const x of [-138, 138]) tower(toy, [x, 66], { ...corner, h: top + 16 });
    if (level > 2) for (const x of [-92, 92]) basin(toy, x, 132, 24, 1);
    if (level > 3)
      for (const [x, y] of [
        [-172, 130],
        [172, 130],
      ] as const)
        treeAt(toy, 'cypress', x, y, 0.9);
  },
  life(toy, level, now) {
    // Wall height, plus the 16 of the front towers, plus their roof of 66: 178 at level 1. The
    // rear towers are 34 above the walls instead of 16, hence the 18 added for their pennant.
    const tip = wallTop(level) + 16 + 66;
    if (level > 1) {
      pennant(toy, [-138, 66, tip], 1.2, now, PAINT.gold[1]);
      pennant(toy, [138, 66, tip], 1.2, now + 200);
    }
    pennant(toy, [-138, -130, tip + 18], 1, now + 100, PAINT.blue[1]);
    // Position, radius and tiers repeat those of the basins in body, or the water would miss them.
    if (level > 2) for (const x of [-92, 92]) jets(toy, x, 132, 24, 1, now);
  },
  walls: wallTop,
  tops: [267, 273, 279, 311],
};
