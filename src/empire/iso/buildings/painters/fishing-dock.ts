/*
 * Paints a waterside house with a pond, piers, boats and a drying rack, with more parts as the
 * level rises. The pond belongs to the ground in plot, body stands the solid things round it, and
 * life works out the ripples and bobbing boats from the clock value now. Everything lands on one
 * canvas where later calls cover earlier ones, so the order of calls decides what stands in front.
 * The house height of 40 + 3 * level is written out in body, life and walls, and the three must
 * agree.
 */
import { door, dot, planks, rect, shape, window_ } from '../../toy/details';
import { barrel, crate } from '../../toy/goods';
import { pennant } from '../../toy/house-parts';
import { PAINT } from '../../toy/paint';
import { rock } from '../../toy/plants';
import { gableRoof, stick } from '../../toy/roofs';
import { cone, taper, tube, turned } from '../../toy/round';
import { block, onGround, project, standing, type Toy } from '../../toy/toy';
import { bushAt, plot } from '../../toy/yard';
import type { BuildingPainter } from './painter';

/** The pond that belongs to the dock. */
function pond(toy: Toy): void {
  // The corner radius grows along with the sides so that the bands stay parallel. With grow at -10
  // the 150 by 96 pond shrinks to 130 by 76, with a radius of 26.
  const bank = (grow: number, down: number, colour: string) => {
    onGround(toy, 0, ctx => {
      ctx.translate(down, down);
      ctx.beginPath();
      ctx.roundRect(-62 - grow, -10 - grow, 150 + 2 * grow, 96 + 2 * grow, 36 + grow);
      ctx.fillStyle = colour;
      ctx.fill();
    });
  };
  bank(7, 0, PAINT.path[0]);
  bank(0, 0, PAINT.path[2]);
  toy.ctx.save();
  bank(-3, 3, PAINT.water[2]);
  bank(-10, 4, PAINT.water[1]);
  toy.ctx.restore();
}

function pier(toy: Toy, x: number, y0: number, y1: number): void {
  // A pier from -14 to 62 gets its posts at y -6, 16, 38 and 60. They come before the deck so that
  // it is painted over them.
  for (let y = y0 + 8; y < y1; y += 22)
    for (const dx of [-13, 13]) stick(toy, [x + dx, y, -6], [x + dx, y, 14], 4, PAINT.woodDark[1]);
  block(toy, { x, y: (y0 + y1) / 2, z: 7, w: 30, d: y1 - y0, h: 4 }, PAINT.woodPale);
  // The seams must lie on top of the deck, at its z of 7 plus its height of 4.
  onGround(toy, 11, ctx => {
    for (let y = y0; y < y1; y += 7) rect(ctx, x - 15, y, 30, 1.2, PAINT.wood[1]);
  });
}

function boat(toy: Toy, x: number, y: number, now: number, colour: string): void {
  const { ctx } = toy;
  // Only the height follows the clock, swinging between -0.4 and 2.4. The whole hull moves with it
  // because it is drawn round this projected point.
  const [px, py] = project(x, y, 1 + 1.4 * Math.sin(now / 800));
  ctx.save();
  ctx.translate(px, py);
  shape(ctx, PAINT.wood[2], [
    [-22, -6],
    [22, -1],
    [15, 7],
    [-14, 4],
  ]);
  shape(ctx, colour, [
    [-24, -8],
    [24, -3],
    [18, 3],
    [-18, 0],
  ]);
  shape(ctx, PAINT.woodDark[1], [
    [-19, -7],
    [18, -3.2],
    [13, -0.6],
    [-14, -3],
  ]);
  rect(ctx, -4, -6.4, 5, 5, PAINT.woodPale[0]);
  ctx.restore();
}

export const fishingDock: BuildingPainter = {
  plot(toy) {
    plot(toy, 0, 0, 188, 188, '#9cc653', 26);
    plot(toy, -44, -40, 96, 90, PAINT.path[1], 22);
    pond(toy);
  },
  body(toy, level) {
    // The block starts at 6 and is high - 6 tall, so its top meets the roof at high, which is 46
    // at level 2.
    const high = 40 + 3 * level;
    block(toy, { x: -34, y: -48, z: 6, w: 84, d: 64, h: high - 6 }, PAINT.blue, {
      eaves: 5,
      walls: wall => planks(wall, PAINT.blue),
      left: ({ ctx }) => {
        door(ctx, 24, 20, 30, PAINT.woodPale);
        window_(ctx, 58, -11, 15, 17, { flowers: level > 1 });
      },
      right: ({ ctx }) => window_(ctx, 32, -11, 15, 17),
    });
    gableRoof(toy, {
      x: -34,
      y: -48,
      z: high,
      w: 84,
      d: 64,
      rise: 42,
      ridge: 'y',
      tones: PAINT.tile,
      over: 10,
      gableTones: PAINT.blue,
      gable: wall => fishSign(wall.ctx, wall.w / 2, -14),
    });
    if (level > 2) {
      block(toy, { x: 48, y: -56, z: 4, w: 56, d: 46, h: 30 }, PAINT.white, {
        eaves: 4,
        walls: wall => planks(wall, PAINT.linen),
        left: ({ ctx }) => window_(ctx, 28, -9, 14, 15),
      });
      gableRoof(toy, {
        x: 48,
        y: -56,
        z: 34,
        w: 56,
        d: 46,
        rise: 30,
        ridge: 'x',
        tones: PAINT.teal,
        over: 8,
        gableTones: PAINT.linen,
      });
    }
    pier(toy, -22, -14, 62);
    if (level > 1) pier(toy, 46, -22, 48);
    if (level > 3) {
      turned(toy, {
        x: 86,
        y: -6,
        tones: PAINT.white,
        profile: taper(11, 8, 58),
      });
      // The red bands follow the tower so that they cover it, spanning 12 to 23 and 34 to 45.
      for (const z of [12, 34])
        turned(toy, {
          x: 86,
          y: -6,
          z,
          tones: PAINT.red,
          pointed: true,
          profile: taper(10.8, 9.6, 11),
        });
      turned(toy, {
        x: 86,
        y: -6,
        z: 58,
        tones: PAINT.glass,
        profile: tube(7, 11),
      });
      turned(toy, {
        x: 86,
        y: -6,
        z: 69,
        tones: PAINT.red,
        profile: cone(10, 14),
        scaled: true,
        pointed: true,
      });
    }
    rack(toy, -78, 16);
    barrel(toy, 8, -20);
    crate(toy, 22, -24, 14);
    standing(toy, [22, -24, 12], ctx => fish(ctx, 0, -2, 0.9, PAINT.water[1]));
    for (const [x, y, size] of [
      [86, 74, 0.9],
      [70, 90, 0.7],
      [-70, 84, 0.7],
    ] as const)
      standing(toy, [x, y, 0], ctx => rock(ctx, 0, 0, size));
    reeds(toy, 82, 26);
    reeds(toy, -66, 62);
    bushAt(toy, -84, -10, 0.7);
  },
  life(toy, level, now) {
    const { ctx } = toy;
    for (let i = 0; i < 3; i++) {
      // The ripples share one cycle, a third apart: at now 0 they stand at 0, 1/3 and 2/3. Opacity
      // sinks to zero as ring nears 1, which hides the jump back to a small ring.
      const ring = (now / 2600 + i / 3) % 1;
      const [x, y] = project(20 + 26 * i, 58 - 10 * i, 0);
      ctx.beginPath();
      // An end angle of 7 is just past a full turn, which the canvas draws as a closed ellipse.
      ctx.ellipse(x, y, 4 + 13 * ring, 2 + 6.5 * ring, 0, 0, 7);
      ctx.lineWidth = 1.3;
      ctx.strokeStyle = `rgba(255, 255, 255, ${0.55 * (1 - ring)})`;
      ctx.stroke();
    }
    boat(toy, 14, 44, now, PAINT.red[1]);
    if (level > 1) boat(toy, 62, 66, now + 900, PAINT.gold[1]);
    // The pennant stands at the front end of the ridge, y -48 + 32 = -16, and 2 above the roof's
    // rise of 42.
    if (level > 3) pennant(toy, [-34, -16, 40 + 3 * level + 44], 0.8, now, PAINT.blue[1]);
  },
  walls: level => 40 + 3 * level,
  tops: [109, 111, 113, 116],
};

function fish(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  size: number,
  colour: string,
): void {
  ctx.save();
  // Moving before scaling keeps x and y in the caller's units, so size alters only the fish.
  ctx.translate(x, y);
  ctx.scale(size, size);
  ctx.beginPath();
  ctx.ellipse(0, 0, 8, 3.8, 0, 0, 7);
  ctx.fillStyle = colour;
  ctx.fill();
  shape(ctx, colour, [
    [6, 0],
    [12, -4.4],
    [12, 4.4],
  ]);
  dot(ctx, -4.6, -0.8, 1, PAINT.white[0]);
  ctx.restore();
}

function fishSign(ctx: CanvasRenderingContext2D, x: number, y: number): void {
  dot(ctx, x, y, 11, PAINT.white[0]);
  // The tail reaches 12 from the fish's centre but the nose only 8, so a shift of 1 balances it
  // within the disc.
  fish(ctx, x - 1, y, 0.95, PAINT.red[1]);
}

/** Where the catch hangs to dry. */
function rack(toy: Toy, x: number, y: number): void {
  stick(toy, [x, y - 22, 0], [x, y - 22, 34], 3.4, PAINT.wood[2]);
  stick(toy, [x, y + 22, 0], [x, y + 22, 34], 3.4, PAINT.wood[1]);
  stick(toy, [x, y - 24, 33], [x, y + 24, 33], 2.8, PAINT.wood[0]);
  for (let i = 0; i < 4; i++) {
    standing(toy, [x, y - 15 + i * 10, 32], ctx => {
      // After a quarter turn local x points down, so the fish hangs nose up. Centred at 8 with
      // size 0.72, it runs from about 2 to 17 below the hanging point.
      ctx.rotate(Math.PI / 2);
      fish(ctx, 8, 0, 0.72, i % 2 === 0 ? PAINT.water[2] : PAINT.water[1]);
    });
  }
}

function reeds(toy: Toy, x: number, y: number): void {
  standing(toy, [x, y, 0], ctx => {
    for (let i = 0; i < 6; i++) {
      const at = -8 + i * 3.2;
      // The remainder gives uneven heights that stay the same on every repaint: 16, 21, 19, 17, 22
      // and 20.
      const h = 16 + ((i * 5) % 7);
      rect(ctx, at, -h, 1.6, h, PAINT.leaf[i % 2 === 0 ? 1 : 2]);
      if (i % 2 === 0) {
        ctx.beginPath();
        ctx.roundRect(at - 1, -h - 5, 3.6, 8, 1.8);
        ctx.fillStyle = PAINT.woodDark[1];
        ctx.fill();
      }
    }
  });
}
