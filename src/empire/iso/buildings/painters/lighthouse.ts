/*
 * Draws a round tower that rises out of the hipped roof of a square house and ends in a glazed
 * lantern. shaftTop turns the level into the height from which both body and life measure, so the
 * still picture and the moving parts agree. body works mostly from the bottom up, since later
 * strokes cover earlier ones, and leaves out the clock faces and the lantern until toy.builtTo
 * reaches the top of the shaft. life then adds the clock hands, the turning beam and the lamp.
 */
import { clockFace, clockHands, door, rect, stones, window_ } from '../../toy/details';
import { barrel } from '../../toy/goods';
import { finial, steps } from '../../toy/house-parts';
import { PAINT } from '../../toy/paint';
import { gableRoof, hipRoof } from '../../toy/roofs';
import { cone, dome, onRound, taper, tube, turned } from '../../toy/round';
import { block, onPlane, project } from '../../toy/toy';
import { bushAt, flowerBed, paving } from '../../toy/yard';
import type { BuildingPainter } from './painter';

const X = -14;
const Y = -18;
/** The shaft's radius under the lantern, and where the clocks look. */
const wideTop = 20;
/**
 * Read by body for the dials and by life for the hands. Both also use top - 15 and wideTop + 2, so
 * a change in one method alone would part the hands from their dials.
 */
const CLOCKS = [0.72, 0.28];
const shaftTop = (level: number) => 104 + 20 * level;

export const lighthouse: BuildingPainter = {
  plot(toy, level) {
    paving(toy, 0, 0, 180, 180, PAINT.stone);
    if (level > 1) flowerBed(toy, -62, 66, 40, 24);
    if (level > 2) flowerBed(toy, 72, -40, 24, 50, 1);
  },
  body(toy, level) {
    const top = shaftTop(level);
    block(toy, { x: X, y: Y, w: 112, d: 112, h: 14 }, PAINT.stone, { walls: stones });
    block(toy, { x: X, y: Y, z: 14, w: 92, d: 92, h: 38 }, PAINT.plaster, {
      eaves: 5,
      left: ({ ctx }) => {
        window_(ctx, 20, -10, 12, 18, { shutters: PAINT.blue });
        window_(ctx, 72, -10, 12, 18, { shutters: PAINT.blue });
        door(ctx, 46, 20, 29, PAINT.blue);
      },
      right: ({ ctx }) => {
        window_(ctx, 26, -10, 12, 18, { shutters: PAINT.blue });
        window_(ctx, 66, -10, 12, 18, { shutters: PAINT.blue });
      },
    });
    hipRoof(toy, { x: X, y: Y, z: 52, w: 92, d: 92, rise: 30, tones: PAINT.teal, over: 9 });
    // Radius at height z, falling in a straight line from 29 at 50 to 20 at the top, which wideTop
    // has to match. At level 1 the top is 124, so halfway up, at 87, it gives 24.5.
    const wide = (z: number) => 29 - (9 * (z - 50)) / (top - 50);
    turned(toy, {
      x: X,
      y: Y,
      z: 50,
      tones: PAINT.white,
      profile: taper(wide(50), wide(top), top - 50),
    });
    const bands = level + 1;
    // The stretch above 62 is shared out among the bands and one gap more than there are bands: at
    // level 1, 62 / 5 = 12.4. The 0.2 below leaves a sliver under the first band, so the two start
    // at 64.48 and 89.28.
    const size = (top - 62) / (2 * bands + 1);
    for (let i = 0; i < bands; i++) {
      const z = 62 + size * (2 * i + 0.2);
      // The extra 0.4 on both radii keeps the band just outside the shaft, whose taper it follows.
      turned(toy, {
        x: X,
        y: Y,
        z,
        tones: PAINT.red,
        pointed: true,
        profile: taper(wide(z) + 0.4, wide(z + size) + 0.4, size),
      });
    }
    if (top <= toy.builtTo) {
      for (const turn of CLOCKS)
        onRound(toy, X, Y, top - 15, wideTop + 2, turn, ({ ctx }) => clockFace(ctx, 0, 0, 11));
      turned(toy, {
        x: X,
        y: Y,
        z: top,
        tones: PAINT.stone,
        profile: [
          [21, 0],
          [28, 5],
          [28, 8],
        ],
      });
      turned(toy, {
        x: X,
        y: Y,
        z: top + 8,
        tones: PAINT.glass,
        profile: tube(16, 22),
      });
      for (const turn of [0.02, 0.27, 0.5, 0.73, 0.98])
        onRound(toy, X, Y, top + 8, 16.4, turn, ({ ctx }) =>
          rect(ctx, -1.2, -22, 2.4, 22, PAINT.iron[1]),
        );
      turned(toy, {
        x: X,
        y: Y,
        z: top + 30,
        tones: level > 3 ? PAINT.gold : PAINT.red,
        profile: level > 3 ? dome(22, 24) : cone(22, 30),
        scaled: true,
        pointed: true,
      });
      // Set slightly below the tip so that no gap shows: the dome ends at top + 54, the cone at
      // top + 60.
      finial(toy, X, Y, top + (level > 3 ? 52 : 57), 0.9);
    }
    if (level > 2) {
      block(toy, { x: 58, y: 30, w: 46, d: 40, h: 30 }, PAINT.plaster, {
        eaves: 4,
        left: ({ ctx }) => window_(ctx, 22, -8, 12, 15, { flowers: true }),
      });
      gableRoof(toy, {
        x: 58,
        y: 30,
        z: 30,
        w: 46,
        d: 40,
        rise: 24,
        ridge: 'x',
        tones: PAINT.tile,
        over: 7,
      });
    }
    steps(toy, X, Y + 56, 32, 3);
    barrel(toy, 62, 76);
    if (level > 1) barrel(toy, 78, 68, 0.9);
    bushAt(toy, -82, 30, 0.8);
  },
  life(toy, level, now) {
    const top = shaftTop(level);
    for (const turn of CLOCKS)
      onRound(toy, X, Y, top - 15, wideTop + 2, turn, ({ ctx }) => clockHands(ctx, 11, now));
    // Halfway up the glass, which runs from top + 8 to top + 30.
    const z = shaftTop(level) + 19;
    const { ctx } = toy;
    const [x, y] = project(X, Y, z);
    const light = ctx.createRadialGradient(x, y, 6, x, y, 92);
    light.addColorStop(0, 'rgba(255, 240, 170, 0.75)');
    light.addColorStop(1, 'rgba(255, 240, 170, 0)');
    ctx.beginPath();
    ctx.moveTo(x, y);
    // A wedge 0.48 radians wide that goes round once in about 5027 units of now (2π × 800). Its
    // radius is also the gradient's, where the alpha is 0, so the light ends without a hard edge.
    ctx.arc(x, y, 92, now / 800 - 0.24, now / 800 + 0.24);
    ctx.fillStyle = light;
    ctx.fill();
    onPlane(toy, [X, Y, z], [0.7, -0.7, 0], [0, 0, -1], pen => {
      pen.beginPath();
      pen.arc(0, 0, 8, 0, 7);
      pen.fillStyle = '#fff6cf';
      pen.fill();
    });
  },
  walls: shaftTop,
  tops: [165, 181, 196, 208],
};
