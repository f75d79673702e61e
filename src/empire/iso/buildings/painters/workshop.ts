/*
 * Paints a candle maker's workshop: a log house under a violet roof, with giant candles and goods
 * around it. The list of candles depends on the level and serves twice, once for body, which
 * paints the wax, and once for life, which sets a flame on each top. Body paints the first two
 * candles before the house and the others after it, because they stand behind and in front. The
 * turning wheel and the pennant of life hang on the front gable, so they follow the height of the
 * walls.
 */
import { arch, door, dot, logs, planks, rect, stones, window_ } from '../../toy/details';
import { barrel, crate, logPile } from '../../toy/goods';
import { chimney, pennant, steps, tower } from '../../toy/house-parts';
import { PAINT, type Tones } from '../../toy/paint';
import { gableRoof } from '../../toy/roofs';
import { taper, tube, turned } from '../../toy/round';
import { block, onPlane, project, standing, type Toy } from '../../toy/toy';
import { flowerBed, paving } from '../../toy/yard';
import type { BuildingPainter } from './painter';

const WAX: Tones = ['#fffbea', '#fdeccb', '#e6c79f'];
const WALLS = [64, 68, 104, 110];
const wallTop = (level: number) => WALLS[level - 1] ?? 110;
const HALL = { x: -22, y: -34 };

/** Candles as tall as chimneys: the sign of the trade. */
const candlesOf = (level: number) => {
  // The order matters: body takes the first two for the rear ones. Level 1 has one candle, level 2
  // has two, and from level 3 there are four.
  const top = wallTop(level);
  return [
    { x: 96, y: -100, r: 15, h: top + 50 },
    { x: 118, y: -62, r: 12, h: top + 22 },
    { x: 96, y: 100, r: 11, h: 46 },
    { x: 120, y: 78, r: 9, h: 32 },
  ].slice(0, level === 1 ? 1 : level === 2 ? 2 : 4);
};

function candle(toy: Toy, { x, y, r, h }: { x: number; y: number; r: number; h: number }): void {
  turned(toy, {
    x,
    y,
    tones: PAINT.gold,
    profile: [
      [r + 6, 0],
      [r + 7, 4],
      [r + 3, 9],
    ],
  });
  // The wax begins 7 up, inside the golden dish, and is shortened by 7, so its top is at h, where
  // life puts the flame.
  turned(toy, {
    x,
    y,
    z: 7,
    tones: WAX,
    profile: tube(r, h - 7),
  });
  // No drips on a candle whose top the building work has not reached yet.
  if (h > toy.builtTo) return;
  for (const [at, drip] of [
    [-0.7, 16],
    [-0.1, 9],
    [0.5, 20],
  ] as const) {
    standing(toy, [x, y, h], ctx => {
      ctx.beginPath();
      // The first number is the place across the candle as a share of its radius. With a radius of
      // 15, -0.7 puts the middle of the drip 9.45 to the left. The drips start a little below the
      // centre of the top, towards its near rim.
      ctx.roundRect(at * r * 0.9 - 2.6, r * 0.32 - 2, 5.2, drip, 2.6);
      ctx.fillStyle = at < 0.3 ? WAX[0] : WAX[1];
      ctx.fill();
    });
  }
}

export const workshop: BuildingPainter = {
  plot(toy, level) {
    paving(toy, 0, 0, 282, 282, PAINT.path);
    if (level > 1) flowerBed(toy, -118, 30, 26, 110, 1);
  },
  body(toy, level) {
    const top = wallTop(level);
    const [tall, second, ...low] = candlesOf(level);
    if (tall) candle(toy, tall);
    if (second) candle(toy, second);
    block(toy, { ...HALL, w: 188, d: 142, h: 12 }, PAINT.stone, { walls: stones });
    // The walls stand on the stone base, which is 5 wider on every side, and end at top.
    block(toy, { ...HALL, z: 12, w: 178, d: 132, h: top - 12 }, PAINT.wood, {
      eaves: 8,
      left: wall => {
        const { ctx, w } = wall;
        logs(wall);
        // Two arches make the shop front: the white one is 56 wide and the dark one 48, which
        // leaves a frame of 4 on either side.
        arch(ctx, w / 2 - 26, 0, 56, 46, PAINT.white[0]);
        arch(ctx, w / 2 - 26, 0, 48, 42, '#6d3f33');
        rect(ctx, w / 2 - 48, -13, 44, 3, PAINT.woodPale[1]);
        for (let i = 0; i < 6; i++) {
          // Tall and short candles take turns on the shelf. The tops are at -24 and -21 and the
          // heights 11 and 8, so both kinds stand at -13, the upper edge of the shelf.
          rect(ctx, w / 2 - 46 + i * 7.4, -24 + (i % 2) * 3, 3.6, 11 - (i % 2) * 3, WAX[i % 2]!);
          dot(ctx, w / 2 - 44.2 + i * 7.4, -26.4 + (i % 2) * 3, 1.7, '#ffc24d');
        }
        for (const x of [22, 128, 156]) window_(ctx, x, -16, 15, 23, { shutters: PAINT.blue });
        // The upper row reaches 62 + 22 = 84 above the wall's foot. The walls of level 3 have 92,
        // those of level 2 only 56.
        if (level > 2)
          for (const x of [34, 66, 112, 144])
            window_(ctx, x, -62, 15, 22, { shutters: PAINT.blue, flowers: true });
      },
      right: wall => {
        logs(wall);
        for (const x of [28, 66, 104]) {
          window_(wall.ctx, x, -16, 15, 23, { shutters: PAINT.blue });
          if (level > 2) window_(wall.ctx, x, -62, 15, 22, { shutters: PAINT.blue });
        }
      },
    });
    gableRoof(toy, {
      ...HALL,
      z: top,
      w: 178,
      d: 132,
      rise: 74,
      ridge: 'y',
      tones: PAINT.violet,
      over: 13,
      gableTones: PAINT.woodPale,
      gable: wall => planks(wall, PAINT.woodPale),
    });
    if (toy.builtTo > 200) chimney(toy, 14, -72, top + 26, 52, 18);
    if (level > 1) {
      // Grows by 6 with each level and has no limit: 54 at level 2, 66 at level 4.
      const height = 42 + 6 * level;
      block(toy, { x: 92, y: 8, w: 62, d: 66, h: height }, PAINT.plaster, {
        eaves: 6,
        left: ({ ctx }) => door(ctx, 30, 24, 34, PAINT.green),
        right: ({ ctx }) => {
          window_(ctx, 18, -14, 14, 20);
          window_(ctx, 46, -14, 14, 20);
        },
      });
      gableRoof(toy, {
        x: 92,
        y: 8,
        z: height,
        w: 62,
        d: 66,
        rise: 36,
        ridge: 'x',
        tones: PAINT.violet,
        over: 9,
        gableTones: PAINT.plaster,
      });
    }
    if (level > 3)
      tower(toy, [-116, 20], {
        radius: 20,
        h: top + 8,
        roofTones: PAINT.gold,
        tones: PAINT.plaster,
        roof: 50,
        stripe: PAINT.violet,
      });
    // In line with the shop front, which is 26 left of the middle of the hall: -22 - 26 = -48. The
    // front edge of the stone base is at y -34 + 71 = 37.
    steps(toy, -48, 37, 56, 2);
    // Anvil on its block.
    turned(toy, {
      x: -70,
      y: 88,
      tones: PAINT.wood,
      profile: taper(13, 12, 14),
    });
    block(toy, { x: -70, y: 88, z: 14, w: 14, d: 9, h: 6 }, PAINT.iron);
    // Each piece starts where the one below ends: the wood at 14, the iron foot at 20.
    block(toy, { x: -70, y: 88, z: 20, w: 28, d: 12, h: 6 }, PAINT.iron);
    barrel(toy, -20, 96);
    barrel(toy, -4, 84);
    crate(toy, 26, 92, 18);
    if (level > 2) logPile(toy, 58, 104, 42);
    for (const one of low) candle(toy, one);
  },
  life(toy, level, now) {
    const top = wallTop(level);
    // The hall's front wall is 66 from its middle, so 68 keeps the wheel 2 in front of the gable.
    onPlane(toy, [HALL.x, HALL.y + 68, top + 28], [1, 0, 0], [0, 0, -1], ctx => {
      ctx.rotate(now / 1200);
      for (let i = 0; i < 8; i++) {
        // The turns add up: eight times 45 degrees make the full circle. The teeth reach from 11
        // to 19, and the disc of radius 14 painted next covers their roots.
        ctx.rotate(Math.PI / 4);
        rect(ctx, -3.6, -19, 7.2, 8, PAINT.gold[1]);
      }
      dot(ctx, 0, 0, 14, PAINT.gold[1]);
      dot(ctx, 0, 0, 9, PAINT.woodPale[0]);
      dot(ctx, 0, 0, 4.4, PAINT.gold[2]);
    });
    // Each flame runs 700 ahead of the one before, so they do not flicker together.
    for (const [i, { x, y, h }] of candlesOf(level).entries()) flame(toy, x, y, h, now + 700 * i);
    pennant(toy, [HALL.x, HALL.y + 68, top + 78], 0.9, now, PAINT.gold[1]);
  },
  // The same x and y as the chimney in body, and it rises with the walls in the same way.
  chimney: level => ({ x: 14, y: -72, z: wallTop(level) + 84 }),
  walls: wallTop,
  tops: [154, 157, 185, 190],
};

function flame(toy: Toy, x: number, y: number, z: number, now: number): void {
  const { ctx } = toy;
  const [px, py] = project(x, y, z);
  // Two waves of different speed make the flicker irregular; together they move the tip by at most
  // 2.4 pixels.
  const sway = 1.6 * Math.sin(now / 210) + 0.8 * Math.sin(now / 90);
  for (const [size, colour] of [
    [1, '#ff9b3d'],
    [0.62, '#ffd75e'],
    [0.3, '#fff8dc'],
  ] as const) {
    ctx.beginPath();
    ctx.moveTo(px, py + 1);
    // The three tongues share their foot and shrink inwards, with tips 21, about 13 and about 6
    // pixels up at their sides' common sway. The sway is not scaled, so the tips lean together.
    ctx.quadraticCurveTo(px - 8 * size, py - 8 * size, px + sway, py - 21 * size);
    ctx.quadraticCurveTo(px + 8 * size, py - 8 * size, px, py + 1);
    ctx.fillStyle = colour;
    ctx.fill();
  }
}
