/*
 * Draws a windmill with wheat fields, and from level 3 a barn beside it. bodyTop sets the height
 * of the wooden body, and the cap, the corner boards and the hub of the sails all follow from it.
 * body paints the barn first, then the mill from its stone foot to its cap, holding back the upper
 * parts while toy.builtTo is too low for them. The sails belong to life, which turns them in an
 * upright plane in front of the body.
 */
import { door, planks, rect, shape, stones, window_ } from '../../toy/details';
import { crate } from '../../toy/goods';
import { finial } from '../../toy/house-parts';
import { PAINT } from '../../toy/paint';
import { gableRoof, stick } from '../../toy/roofs';
import { cone, onRound, taper, tube, turned } from '../../toy/round';
import { block, onPlane, standing, type Toy } from '../../toy/toy';
import { bushAt, fence, plot } from '../../toy/yard';
import type { BuildingPainter } from './painter';

const X = -22;
const Y = -24;
const bodyTop = (level: number) => 78 + 9 * level;

/** Ripe wheat in rows. */
function wheat(toy: Toy, x: number, y: number, w: number, d: number): void {
  plot(toy, x, y, w, d, PAINT.soil[0], 8);
  // Rows go from back to front, so nearer stalks cover the feet of those behind. A field of 66 by
  // 66 gets 8 rows of 11 stalks.
  for (let b = -d / 2 + 7; b < d / 2; b += 8) {
    for (let a = -w / 2 + 5; a < w / 2; a += 6) {
      standing(toy, [x + a, y + b, 0], ctx => {
        shape(ctx, PAINT.wheat[2], [
          [-2.6, 1],
          [-1.6, -8],
          [1.6, -8],
          [2.6, 1],
        ]);
        // Two tones alternate like a chessboard. A negative odd sum leaves -1 rather than 1, and
        // comparing with 0 handles both.
        shape(ctx, PAINT.wheat[(Math.round(a / 6) + Math.round(b / 8)) % 2 === 0 ? 0 : 1], [
          [-2.4, -5],
          [0, -13],
          [2.4, -5],
          [0, -3],
        ]);
      });
    }
  }
}

function hay(toy: Toy, x: number, y: number): void {
  // The profile lists pairs of radius and height: the stack bulges to 10 at height 5 and narrows
  // to 1 at 17.
  turned(toy, {
    x,
    y,
    tones: PAINT.wheat,
    profile: [
      [9, 0],
      [10, 5],
      [7.5, 12],
      [1, 17],
    ],
    pointed: true,
  });
}

export const mill: BuildingPainter = {
  plot(toy, level) {
    // Calls the imported helper, not this method: a method's name is not in scope inside its own
    // body.
    plot(toy, 0, 0, 186, 186, '#a9c65c', 16);
    plot(toy, -10, 58, 34, 70, PAINT.path[1], 12);
    wheat(toy, 56, 52, 66, 66);
    if (level > 1) wheat(toy, 62, -16, 54, 40);
    if (level > 2) wheat(toy, -64, 64, 40, 46);
  },
  body(toy, level) {
    const top = bodyTop(level);
    if (level > 2) {
      block(toy, { x: 58, y: -62, w: 50, d: 44, h: 34 }, PAINT.red, {
        eaves: 5,
        walls: wall => planks(wall, PAINT.red),
        left: ({ ctx }) => door(ctx, 25, 20, 24, PAINT.woodPale),
      });
      gableRoof(toy, {
        x: 58,
        y: -62,
        z: 34,
        w: 50,
        d: 44,
        rise: 28,
        ridge: 'y',
        tones: PAINT.teal,
        over: 8,
        gable: wall => planks(wall, PAINT.red),
      });
    }
    turned(toy, {
      x: X,
      y: Y,
      tones: PAINT.stone,
      profile: taper(48, 44, 20),
    });
    for (const turn of [0.15, 0.32, 0.5, 0.68, 0.85]) {
      // The pattern is 22 wide and starts at the origin, so moving it left by half of that centres
      // it on the turn.
      onRound(toy, X, Y, 0, 47, turn, ({ ctx }) =>
        stones({ ctx: shiftLeft(ctx, 11), w: 22, h: 18 }, PAINT.stone, 0.55),
      );
    }
    onRound(toy, X, Y, 0, 48, 0.68, ({ ctx }) => door(ctx, 0, 18, 32, PAINT.blue));
    turned(toy, {
      x: X,
      y: Y,
      z: 20,
      tones: PAINT.wood,
      profile: taper(40, 27, top - 20),
    });
    for (const turn of [0.08, 0.3, 0.5, 0.7, 0.92]) {
      const bar = (z: number, radius: number): [number, number, number] => {
        // Turns from 0 to 1 cover the half of the circle that faces the viewer, from -45 to 135
        // degrees. At turn 0.5 the angle is 45 degrees, so x and y grow alike: radius 40 adds
        // about 28.3 to each.
        const angle = (turn - 0.25) * Math.PI;
        return [X + radius * Math.cos(angle), Y + radius * Math.sin(angle), z];
      };
      // The boards run from the foot of the wooden body to its top and need both ends, so they
      // wait until the body is complete. Radius 27.5 at the top keeps them just outside the wall,
      // which is 27 there.
      if (top <= toy.builtTo)
        stick(toy, bar(22, 40), bar(top, 27.5), 3.6, PAINT.woodPale[turn > 0.5 ? 0 : 1]);
    }
    onRound(toy, X, Y, top * 0.56, 33, 0.38, ({ ctx }) =>
      window_(ctx, 0, 0, 12, 17, { shutters: PAINT.blue }),
    );
    if (level > 1 && toy.builtTo > 60) balcony(toy, level);
    // The cap comes only once building is 40 above the body, at 127 for level 1. The cone then
    // spans top + 3 to top + 51, with the finial sunk 3 into its tip.
    if (toy.builtTo >= top + 40) {
      turned(toy, {
        x: X,
        y: Y,
        z: top,
        tones: PAINT.white,
        profile: taper(31, 33, 4),
      });
      turned(toy, {
        x: X,
        y: Y,
        z: top + 3,
        tones: PAINT.teal,
        accent: level > 3 ? PAINT.gold : undefined,
        profile: cone(35, 48),
        scaled: true,
        pointed: true,
      });
      finial(toy, X, Y, top + 48, 0.9, 'spike');
    }
    hay(toy, 8, 82);
    if (level > 1) hay(toy, 28, 90);
    if (level > 3) {
      turned(toy, {
        x: 84,
        y: -22,
        tones: PAINT.white,
        profile: tube(13, 46),
      });
      turned(toy, {
        x: 84,
        y: -22,
        z: 46,
        tones: PAINT.red,
        profile: cone(16, 22),
        scaled: true,
        pointed: true,
      });
      fence(toy, [-92, 92], [-40, 92]);
      crate(toy, -30, 70, 13);
    }
    bushAt(toy, -84, 20, 0.7);
  },
  life(toy, level, now) {
    const z = bodyTop(level) + 6;
    // The axle runs from y + 10 to y + 38, which holds the sails clear of the body, whose radius
    // at the top is 27.
    const hub = [X, Y + 38, z] as const;
    stick(toy, [X, Y + 10, z], hub, 7, PAINT.woodDark[1]);
    onPlane(toy, hub, [1, 0, 0], [0, 0, -1], ctx => {
      // One full turn takes about 9425 units of now (2π × 1500).
      ctx.rotate(now / 1500);
      const length = 50 + 3 * level;
      for (let i = 0; i < 4; i++) {
        // Rotations add up, so each pass draws the next arm a quarter turn on, and after four the
        // angle is back where it began.
        ctx.rotate(Math.PI / 2);
        rect(ctx, 0, -1.6, length, 3.2, PAINT.woodDark[1]);
        for (let part = 0; part < 5; part++) {
          // Five strips of cloth fill the arm from 12 to length - 1. At level 1 the length is 53,
          // so each is 8 wide and they start at 12, 20, 28, 36 and 44. The extra 0.3 overlaps the
          // next strip and hides the seam.
          rect(
            ctx,
            12 + (part * (length - 13)) / 5,
            1,
            (length - 13) / 5 + 0.3,
            12,
            part % 2 === 0 ? PAINT.white[0] : PAINT.red[1],
          );
        }
      }
      ctx.beginPath();
      ctx.arc(0, 0, 5.4, 0, 7);
      ctx.fillStyle = PAINT.gold[1];
      ctx.fill();
    });
  },
  walls: bodyTop,
  tops: [142, 149, 156, 163],
};

function shiftLeft(ctx: CanvasRenderingContext2D, by: number): CanvasRenderingContext2D {
  // Changes the context it was given and returns that same one, so the shift lasts until the
  // caller's transform is restored.
  ctx.translate(-by, 0);
  return ctx;
}

function balcony(toy: Toy, level: number): void {
  const z = 46;
  turned(toy, {
    x: X,
    y: Y,
    z,
    tones: PAINT.woodDark,
    profile: [
      [34, 0],
      [45, 4],
      [45, 7],
    ],
  });
  for (let i = 0; i <= 12; i++) {
    // Thirteen posts, 15 degrees apart, on the same front half circle as the boards of the body.
    // Radius 44 keeps them just inside the edge of the deck at 45.
    const angle = (i / 12 - 0.25) * Math.PI;
    const [x, y] = [X + 44 * Math.cos(angle), Y + 44 * Math.sin(angle)];
    stick(toy, [x, y, z + 7], [x, y, z + 17], 2.2, PAINT.white[i > 6 ? 0 : 1]);
    // Each post is joined to the one before it, and the first has none.
    if (i === 0) continue;
    const before = ((i - 1) / 12 - 0.25) * Math.PI;
    stick(
      toy,
      [X + 44 * Math.cos(before), Y + 44 * Math.sin(before), z + 17],
      [x, y, z + 17],
      2.6,
      PAINT.white[i > 6 ? 0 : 1],
    );
  }
  // Uses the turn of the door on the ground, so one stands above the other.
  if (level > 2) onRound(toy, X, Y, z + 8, 33, 0.68, ({ ctx }) => door(ctx, 0, 12, 22, PAINT.red));
}
