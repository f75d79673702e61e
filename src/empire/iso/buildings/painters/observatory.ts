/*
 * Draws a long hall from whose roof a round drum with a dome rises, and a telescope that sways in
 * the opening of the dome. drumTop and radiusOf derive the size of the drum from the level, and
 * body, life, slit and stars all call them, which keeps dome, opening and telescope aligned. Hall
 * and drum go through the toy helpers, while slit, stars and telescope are drawn in screen
 * coordinates around a projected point. They therefore have to come after the solid they lie on.
 */
import { door, rect, stones, window_ } from '../../toy/details';
import { entrance, pennant, tower } from '../../toy/house-parts';
import { PAINT, type Tones } from '../../toy/paint';
import { hipRoof } from '../../toy/roofs';
import { dome, onRound, taper, tube, turned } from '../../toy/round';
import { block, project } from '../../toy/toy';
import { bushAt, flowerBed, paving } from '../../toy/yard';
import type { BuildingPainter } from './painter';

const NIGHT: Tones = ['#7f93d8', '#5266b4', '#38468c'];
const WALLS = [46, 50, 54, 58];
const wallTop = (level: number) => WALLS[level - 1] ?? 58;
/**
 * Walls and drum both grow: level 1 gives 46 + 40 + 8 = 94, level 4 gives 58 + 40 + 32 = 130.
 */
const drumTop = (level: number) => wallTop(level) + 40 + 8 * level;
const DRUM = { x: 28, y: -14 };
const radiusOf = (level: number) => 40 + 2.5 * level;

export const observatory: BuildingPainter = {
  plot(toy, level) {
    paving(toy, 0, 0, 284, 184, PAINT.stone);
    flowerBed(toy, -104, 68, 56, 28, 4);
    if (level > 1) flowerBed(toy, 104, 72, 56, 24, 4);
  },
  body(toy, level) {
    const top = wallTop(level);
    const r = radiusOf(level);
    // Stands at the back, so it is painted before the hall. The tower of level 4 stands at the
    // front and comes near the end.
    if (level > 2)
      tower(toy, [-110, -56], {
        radius: 17,
        h: top + 40,
        roofTones: NIGHT,
        tones: PAINT.white,
        stripe: PAINT.gold,
      });
    block(toy, { x: -6, y: -14, w: 232, d: 112, h: 10 }, PAINT.stone, { walls: stones });
    block(toy, { x: -6, y: -14, z: 10, w: 220, d: 100, h: top - 10 }, PAINT.plaster, {
      eaves: 6,
      left: ({ ctx, w }) => {
        for (const x of [20, 48, 108, 140, 172, 202])
          window_(ctx, x, -9, 14, 23, { frame: PAINT.white });
        door(ctx, 78, 24, 33, PAINT.violet);
        rect(ctx, 0, -4, w, 4, PAINT.stone[1]);
      },
      right: ({ ctx }) => {
        for (const x of [24, 50, 76]) window_(ctx, x, -9, 14, 23);
      },
    });
    hipRoof(toy, { x: -6, y: -14, z: top, w: 220, d: 100, rise: 34, tones: NIGHT, over: 10 });
    // Starts 6 above the walls, inside the roof, and its height is what remains up to drumTop: 94
    // - 46 - 6 = 42 at level 1.
    turned(toy, {
      ...DRUM,
      z: top + 6,
      tones: PAINT.white,
      profile: tube(r, drumTop(level) - top - 6),
    });
    if (drumTop(level) <= toy.builtTo) {
      for (const turn of [0.14, 0.38, 0.62, 0.86])
        onRound(toy, DRUM.x, DRUM.y, top + 22, r, turn, ({ ctx }) => window_(ctx, 0, 0, 13, 20));
      // A gold ring from 3 below to 3 above the end of the drum. It covers the joint, and the dome
      // starts at its upper edge.
      turned(toy, {
        ...DRUM,
        z: drumTop(level) - 3,
        tones: PAINT.gold,
        profile: taper(r + 3, r + 4, 6),
      });
    }
    // One limit for all levels, higher than the dome at level 4, which ends at 133 + 49 = 182.
    // slit and stars do not look at builtTo themselves, so this test also keeps them off an
    // unfinished drum.
    if (toy.builtTo > 200) {
      turned(toy, {
        ...DRUM,
        z: drumTop(level) + 3,
        tones: NIGHT,
        profile: dome(r + 1, r * 0.98),
        pointed: true,
      });
      slit(toy.ctx, level);
      if (level > 1) stars(toy.ctx, level);
    }
    entrance(toy, {
      x: -40,
      y: 36,
      w: 50,
      d: 20,
      h: top,
      rise: 28,
      roof: NIGHT,
      door: PAINT.violet,
      sign: '×',
    });
    if (level > 3)
      tower(toy, [112, 34], {
        radius: 17,
        h: top + 18,
        roofTones: NIGHT,
        tones: PAINT.white,
        stripe: PAINT.gold,
      });
    bushAt(toy, 70, 62, 0.8);
    bushAt(toy, -128, 34, 0.7);
  },
  life(toy, level, now) {
    const r = radiusOf(level);
    // A little under halfway up the dome. The shift to the left below brings the foot of the
    // telescope into the opening, which lies left of the middle.
    const [x, y] = project(DRUM.x, DRUM.y, drumTop(level) + 3 + r * 0.45);
    const { ctx } = toy;
    ctx.save();
    ctx.translate(x - r * 0.3, y + 2);
    // The tube points up before it is turned, so a negative angle leans it left. It swings between
    // -0.95 and -0.55 radians, once in about 18850 units of now.
    ctx.rotate(-0.75 + 0.2 * Math.sin(now / 3000));
    rect(ctx, -6.5, -r * 1.15, 13, r * 1.15, PAINT.gold[1]);
    rect(ctx, -6.5, -r * 1.15, 4.5, r * 1.15, PAINT.gold[0]);
    rect(ctx, -8.5, -r * 1.15 - 7, 17, 9, PAINT.white[0]);
    rect(ctx, -8.5, -r * 0.6, 17, 4, PAINT.gold[2]);
    ctx.beginPath();
    ctx.ellipse(0, -r * 1.15 - 7, 8.5, 3, 0, 0, 7);
    ctx.fillStyle = PAINT.water[0];
    ctx.fill();
    ctx.restore();
    // The 40 repeats what body adds to the walls for this tower, and 42 more lifts the pennant
    // over its roof. Both places have to change together.
    if (level > 2) pennant(toy, [-110, -56, wallTop(level) + 40 + 42], 0.8, now, PAINT.gold[1]);
  },
  walls: wallTop,
  tops: [136, 149, 182, 185],
};

/** The opening through which the telescope looks. */
function slit(ctx: CanvasRenderingContext2D, level: number): void {
  const r = radiusOf(level);
  const [x, y] = project(DRUM.x, DRUM.y, drumTop(level) + 3);
  ctx.beginPath();
  // The outline is given in shares of the radius, so the opening grows with the dome from level to
  // level.
  ctx.moveTo(x - r * 0.62, y + r * 0.3);
  ctx.quadraticCurveTo(x - r * 0.6, y - r * 0.52, x - r * 0.08, y - r * 0.78);
  ctx.lineTo(x + r * 0.16, y - r * 0.74);
  ctx.quadraticCurveTo(x - r * 0.2, y - r * 0.4, x - r * 0.2, y + r * 0.4);
  ctx.closePath();
  ctx.fillStyle = '#232a5c';
  ctx.fill();
}

function stars(ctx: CanvasRenderingContext2D, level: number): void {
  const r = radiusOf(level);
  const [x, y] = project(DRUM.x, DRUM.y, drumTop(level) + 3);
  // Offsets in shares of the radius, followed by a size in pixels. They are placed to both sides
  // of the opening and not across it.
  for (const [dx, dy, size] of [
    [0.42, -0.1, 3.4],
    [0.62, 0.12, 2.4],
    [0.26, -0.44, 2.6],
    [0.2, 0.2, 2.8],
    [0.5, -0.36, 2],
    [-0.78, 0, 2.4],
  ] as const) {
    ctx.beginPath();
    for (let i = 0; i < 10; i++) {
      const angle = (i * Math.PI) / 5 - Math.PI / 2;
      const out = i % 2 === 0 ? size * 1.5 : size * 0.62;
      // Ten points alternate between a long and a short radius, which makes five tips, the first
      // pointing up: size 2 gives 3 and 1.24. The first lineTo on an empty path only sets the
      // start, so no moveTo is needed.
      ctx.lineTo(x + dx * r + Math.cos(angle) * out, y + dy * r + Math.sin(angle) * out);
    }
    ctx.closePath();
    ctx.fillStyle = PAINT.gold[0];
    ctx.fill();
  }
}
