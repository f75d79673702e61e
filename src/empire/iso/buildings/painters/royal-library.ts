/*
 * Draws a library whose front wall is lined with giant books, with a dome from level 2 and four
 * towers from level 3. wallTop is the base for roof, dome, entrance and towers, and life adds the
 * same tower sums to it to place the pennants. body goes from the rear towers over the hall and
 * its roof to the entrance and the front towers, because later strokes cover earlier ones. The
 * open book crowns the dome, or at level 1, where there is none, the entrance.
 */
import { dot, lace, rect, stones, window_ } from '../../toy/details';
import { entrance, pennant, tower, upperFloor } from '../../toy/house-parts';
import { PAINT, type Tones } from '../../toy/paint';
import { hipRoof } from '../../toy/roofs';
import { dome, tube, turned } from '../../toy/round';
import { block, project, type Toy } from '../../toy/toy';
import { bushAt, flowerBed, paving } from '../../toy/yard';
import type { BuildingPainter } from './painter';

const WALLS = [78, 86, 94, 102];
const wallTop = (level: number) => WALLS[level - 1] ?? 102;
const BINDINGS: Tones[] = [
  PAINT.red,
  PAINT.blue,
  PAINT.green,
  PAINT.gold,
  PAINT.violet,
  PAINT.teal,
];

/** A shelf of giant books lines the wall. */
function books(ctx: CanvasRenderingContext2D, x: number, y: number, count: number): void {
  for (let i = 0; i < count; i++) {
    const tones = BINDINGS[i % BINDINGS.length]!;
    // Heights repeat as 40, 44, 48, which keeps the row uneven but the same in each drawing. A
    // random height would make the books jump whenever the picture is painted again.
    const h = 40 + ((i * 7) % 3) * 4;
    // Each book is 9 wide with a gap of 0.5, so six take 56.5.
    const left = x + i * 9.5;
    rect(ctx, left, y - h, 9, h, tones[1]);
    rect(ctx, left, y - h, 3, h, tones[0]);
    rect(ctx, left, y - h + 6, 9, 2.4, PAINT.gold[0]);
    rect(ctx, left, y - 9, 9, 2.4, PAINT.gold[0]);
  }
}

/** An open book on the gable, as large as a man. */
function openBook(toy: Toy, x: number, y: number, z: number, size: number): void {
  // The book is drawn straight on the context in screen coordinates, so it has to check for itself
  // whether building has come this far.
  if (z > toy.builtTo) return;
  const { ctx } = toy;
  ctx.save();
  ctx.translate(...project(x, y, z));
  ctx.scale(size, size);
  // side is -1 or 1 and mirrors the shape about the spine. grow pushes the lower and outer edges
  // out: 2.4 moves the outer edge from 18 to 20.4, while the top stays in place.
  const page = (side: number, colour: string, grow: number) => {
    ctx.beginPath();
    ctx.moveTo(0, 2 + grow);
    ctx.quadraticCurveTo(side * 9, -6 + grow, side * (18 + grow), -2 + grow);
    ctx.lineTo(side * (18 + grow), -20);
    ctx.quadraticCurveTo(side * 9, -24, 0, -16);
    ctx.closePath();
    ctx.fillStyle = colour;
    ctx.fill();
  };
  // The covers go first, so that only the rim which grow adds shows past the pages.
  for (const side of [-1, 1]) page(side, side < 0 ? PAINT.red[1] : PAINT.red[2], 2.4);
  page(-1, PAINT.white[0], 0);
  page(1, PAINT.white[2], 0);
  ctx.strokeStyle = '#c99b78';
  ctx.lineWidth = 1.2;
  for (const side of [-1, 1]) {
    for (let i = 0; i < 3; i++) {
      ctx.beginPath();
      // Three lines of writing on each page, rising by 4 towards the outer edge as the page does.
      ctx.moveTo(side * 3.5, -12 + i * 4.4);
      ctx.lineTo(side * 14.5, -16 + i * 4.4);
      ctx.stroke();
    }
  }
  ctx.restore();
}

export const royalLibrary: BuildingPainter = {
  plot(toy, level) {
    paving(toy, 0, 0, 284, 284, PAINT.stone);
    flowerBed(toy, -84, 124, 70, 20);
    if (level > 1) flowerBed(toy, 84, 124, 70, 20, 2);
    if (level > 2) flowerBed(toy, 126, -20, 18, 120, 1);
  },
  body(toy, level) {
    const top = wallTop(level);
    // Shared by rear and front towers. The front ones replace h, and life relies on the roof of
    // 58.
    const spire = {
      radius: 20,
      h: top + 26,
      roofTones: PAINT.gold,
      tones: PAINT.white,
      stripe: PAINT.blue,
      roof: 58,
    };
    if (level > 2) {
      tower(toy, [-98, -100], spire);
      tower(toy, [98, -100], spire);
    }
    block(toy, { x: 0, y: -22, w: 204, d: 152, h: 10 }, PAINT.stone, { walls: stones });
    block(toy, { x: 0, y: -22, z: 10, w: 192, d: 140, h: top - 10 }, PAINT.plaster, {
      eaves: 8,
      left: ({ ctx, w, h }) => {
        books(ctx, 16, -2, 6);
        // Six books and the margin from the right edge: on a wall of 192 they run from 119 to
        // 175.5, almost mirroring the first group from 16 to 72.5. The middle stays free for the
        // entrance.
        books(ctx, w - 73, -2, 6);
        // Comes after the books and lies at their feet, reaching 4 or more past the group at
        // either end.
        rect(ctx, 12, -2, 65, 3, PAINT.wood[2]);
        rect(ctx, w - 77, -2, 65, 3, PAINT.wood[2]);
        lace(ctx, 0, -h + 8, w);
      },
      right: ({ ctx, w, h }) => {
        for (const x of [26, 70, 114]) {
          window_(ctx, x, -12, 20, 44);
          dot(ctx, x, -46, 3.4, PAINT.blue[1]);
        }
        lace(ctx, 0, -h + 8, w);
      },
    });
    hipRoof(toy, { x: 0, y: -22, z: top, w: 192, d: 140, rise: 56, tones: PAINT.teal, over: 12 });
    if (level > 3) {
      upperFloor(toy, {
        x: 0,
        y: -22,
        z: top + 20,
        w: 108,
        d: 74,
        h: 38,
        tones: PAINT.plaster,
        eaves: 6,
        walls: ({ ctx, w }) => {
          // As many windows as the wall can hold: five on the side of 108, three on that of 74.
          for (let x = 14; x < w; x += 21) window_(ctx, x, -8, 12, 20);
        },
        roof: { rise: 30, tones: PAINT.teal, over: 9, seed: 3 },
      });
    }
    if (level > 1) {
      // The drum must start inside the roof below it. Without the upper floor that roof spans top
      // to top + 56, with it top + 58 to top + 88, so 34 and 72 both fall within.
      const z = top + (level > 3 ? 72 : 34);
      const r = 26 + 2 * level;
      turned(toy, {
        x: 0,
        y: -22,
        z,
        tones: PAINT.white,
        profile: tube(r, 26),
      });
      turned(toy, {
        x: 0,
        y: -22,
        z: z + 26,
        tones: PAINT.teal,
        accent: level > 3 ? PAINT.gold : undefined,
        profile: dome(r + 3, r * 0.95),
        scaled: true,
        pointed: true,
      });
      // The dome is 0.95 of r high, so the book floats just over it: at level 2 the dome ends at
      // 174.5 and the book stands at 176.
      openBook(toy, 0, -22, z + 26 + r, 1.1);
    }
    entrance(toy, {
      x: 0,
      y: 46,
      w: 74,
      d: 26,
      h: top - 12,
      rise: 38,
      roof: PAINT.teal,
      door: PAINT.blue,
      sign: '+',
    });
    // The peak of the entrance, as its walls of top - 12 and its rise of 38 add up to top + 26.
    if (level === 1) openBook(toy, 0, 70, top + 26, 1);
    // The empty list means no front towers below level 3. They come after the hall and the
    // entrance because they stand in front.
    for (const x of level > 2 ? [-98, 98] : []) tower(toy, [x, 54], { ...spire, h: top + 10 });
    // The bushes grow close to where the front towers will stand, so they give way to them at
    // level 3.
    if (level < 3) {
      bushAt(toy, -96, 76, 1);
      bushAt(toy, 96, 76, 1);
    }
  },
  life(toy, level, now) {
    // The pennants fly from the front towers, which do not exist before level 3.
    if (level < 3) return;
    // Walls, the 10 by which the front towers exceed them, and their roof: 94 + 10 + 58 = 162 at
    // level 3.
    const tip = wallTop(level) + 10 + 58;
    pennant(toy, [-98, 54, tip + 2], 1, now, PAINT.blue[1]);
    pennant(toy, [98, 54, tip + 2], 1, now + 150, PAINT.blue[1]);
  },
  walls: wallTop,
  tops: [123, 169, 211, 218],
};
