/*
 * Describes the cottage to the building painter: a log house with a tiled gable roof, garden and
 * fence. The house's place and size are shared by base, walls and roof, and the wall height per
 * level sets all that sits above. Higher levels add a porch, a second storey and finally a corner
 * tower.
 */
import { door, logs, medallion, planks, rect, stones, window_ } from '../../toy/details';
import { barrel } from '../../toy/goods';
import { chimney, finial, porch, steps, tower } from '../../toy/house-parts';
import { PAINT } from '../../toy/paint';
import { gableRoof, stick } from '../../toy/roofs';
import { block } from '../../toy/toy';
import { bushAt, fence, flowerBed, paving, plot } from '../../toy/yard';
import type { BuildingPainter } from './painter';

const WALLS = [54, 56, 90, 92];
const wallTop = (level: number) => WALLS[level - 1] ?? 92;
const HOUSE = { x: -14, y: -24, w: 112, d: 100 };

export const cottage: BuildingPainter = {
  plot(toy, level) {
    plot(toy, 0, 0, 186, 186, '#9bca50', 18);
    paving(toy, 12, 62, 30, 62);
    flowerBed(toy, -54, 62, 62, 30);
    if (level > 1) flowerBed(toy, 64, 68, 46, 34, 2);
    if (level > 3) flowerBed(toy, 76, -20, 18, 90, 1);
  },
  body(toy, level) {
    const top = wallTop(level);
    const isHigh = level > 2;
    // The wider base must override the spread size, so it comes after it; the base then juts out 4
    // on each side.
    block(toy, { ...HOUSE, w: HOUSE.w + 8, d: HOUSE.d + 8, h: 8 }, PAINT.stone, { walls: stones });
    block(toy, { ...HOUSE, z: 8, h: top - 8 }, PAINT.wood, {
      eaves: 7,
      left: wall => {
        logs(wall);
        window_(wall.ctx, 26, -14, 17, 22, { shutters: PAINT.blue, flowers: true });
        // Wall positions count from the left corner at x -70, so the door stands at x 12. Path,
        // steps, porch and the gap in the fence are centred there too.
        door(wall.ctx, 82, 22, 35, PAINT.red);
        // At level 2 the logs are only 48 high, so a row at 51 has to wait for level 3.
        if (!isHigh) return;
        rect(wall.ctx, -2, -43, wall.w + 4, 4, PAINT.white[0]);
        for (const x of [26, 56, 86]) window_(wall.ctx, x, -51, 15, 20, { shutters: PAINT.blue });
      },
      right: wall => {
        logs(wall);
        for (const x of [28, 72]) {
          window_(wall.ctx, x, -14, 15, 20, { shutters: PAINT.blue });
          if (isHigh) window_(wall.ctx, x, -51, 15, 20, { shutters: PAINT.blue });
        }
        if (isHigh) rect(wall.ctx, -2, -43, wall.w + 4, 4, PAINT.white[0]);
      },
    });
    gableRoof(toy, {
      ...HOUSE,
      z: top,
      rise: 60,
      over: 11,
      ridge: 'y',
      tones: PAINT.tile,
      gable: wall => {
        planks(wall, PAINT.woodPale);
        if (level > 1) medallion(wall.ctx, '+', wall.w / 2, -22, 10);
        else window_(wall.ctx, wall.w / 2, -13, 14, 18);
      },
    });
    if (toy.builtTo > 200) {
      chimney(toy, 14, -46, top + 22, 40, 14);
      // A carved horse's head looks out from the ridge.
      stick(toy, [HOUSE.x, 38, top + 60], [HOUSE.x, 44, top + 76], 5.4, PAINT.wood[1]);
      stick(toy, [HOUSE.x, 44, top + 76], [HOUSE.x, 52, top + 72], 5, PAINT.wood[1]);
      if (level > 2) finial(toy, HOUSE.x, -66, top + 62, 0.8, 'sun');
    }
    steps(toy, 12, 30, 30, 2);
    if (level > 1) porch(toy, 12, 26, 44, 36, 24, PAINT.tile);
    if (level > 3) {
      tower(toy, [46, 26], {
        radius: 17,
        h: top + 4,
        roofTones: PAINT.teal,
        tones: PAINT.white,
        roof: 44,
        stripe: PAINT.blue,
      });
    } else barrel(toy, 58, 20);
    fence(toy, [-92, 92], [-4, 92]);
    if (level > 1) {
      fence(toy, [28, 92], [92, 92]);
      fence(toy, [92, 92], [92, 34]);
    }
    bushAt(toy, -84, 24, 0.8, undefined, '#f2554a');
  },
  // Keeps 4 above the chimney's top at top + 22 + 40.
  chimney: level => ({ x: 14, y: -46, z: wallTop(level) + 66 }),
  walls: wallTop,
  tops: [123, 125, 165, 167],
};
