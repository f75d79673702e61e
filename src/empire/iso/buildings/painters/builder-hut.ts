/*
 * Describes the builders' hut to the building painter: a plank cabin with a crane, a sawhorse and
 * a notice board in its yard. It looks the same at every level, since no part of it reads the
 * level. The still parts are painted in the body, while the crane's load and the hammer move over
 * them and depend on positions fixed there.
 */
import { door, dot, planks, rect, window_ } from '../../toy/details';
import { barrel, crate, logPile } from '../../toy/goods';
import { PAINT } from '../../toy/paint';
import { gableRoof, stick } from '../../toy/roofs';
import { block, onLeft, onPlane, standing } from '../../toy/toy';
import { bushAt, plot } from '../../toy/yard';
import type { BuildingPainter } from './painter';

const HUT = { x: -18, y: -26 };

export const builderHut: BuildingPainter = {
  plot(toy) {
    plot(toy, 0, 0, 182, 182, PAINT.path[1], 24);
    plot(toy, 40, 50, 78, 62, PAINT.path[2], 18);
  },
  body(toy) {
    block(toy, { ...HUT, w: 108, d: 88, h: 50 }, PAINT.woodPale, {
      eaves: 6,
      walls: wall => planks(wall, PAINT.woodPale),
      left: ({ ctx, w, h }) => {
        door(ctx, 30, 23, 35, PAINT.blue);
        window_(ctx, 76, -15, 20, 19, { round: false });
        for (const x of [0, w - 4]) rect(ctx, x, -h, 4, h, PAINT.wood[1]);
      },
      right: ({ ctx, w, h }) => {
        window_(ctx, 30, -15, 17, 19, { round: false });
        window_(ctx, 62, -15, 17, 19, { round: false });
        for (const x of [0, w - 4]) rect(ctx, x, -h, 4, h, PAINT.wood[1]);
      },
    });
    gableRoof(toy, {
      ...HUT,
      z: 50,
      w: 108,
      d: 88,
      rise: 50,
      ridge: 'x',
      tones: ['#ffd466', '#f2b23c', '#c77d2a'],
      over: 11,
      gable: wall => planks(wall, PAINT.wood),
    });
    // A crane lifts what the builders need.
    stick(toy, [62, -10, 0], [62, -10, 118], 6, PAINT.woodDark[1]);
    stick(toy, [62, -10, 92], [62, 50, 116], 5, PAINT.wood[1]);
    // The brace ends at height 104, just under the jib, which passes y 24 at 105.6.
    stick(toy, [62, -10, 66], [62, 24, 104], 3.4, PAINT.wood[2]);
    logPile(toy, 58, 44, 44);
    // Sawhorse with a plank.
    for (const x of [-62, -28]) {
      // The legs lean towards each other and end on either side of y 57, the middle line of the
      // plank.
      stick(toy, [x, 48, 0], [x, 56, 18], 3, PAINT.wood[2]);
      stick(toy, [x, 66, 0], [x, 58, 18], 3, PAINT.wood[1]);
    }
    block(toy, { x: -45, y: 57, z: 18, w: 56, d: 12, h: 4 }, PAINT.woodPale);
    // A board that says: here is work to do.
    stick(toy, [6, 82, 0], [6, 82, 24], 3.4, PAINT.wood[2]);
    // Starts at -7 with a width of 26, so the board is centred on its post at x 6, and stands 1 in
    // front of it.
    onLeft(toy, -7, 83, 22, 26, 20, ({ ctx, w, h }) => {
      ctx.beginPath();
      ctx.roundRect(0, -h, w, h, 4);
      ctx.fillStyle = PAINT.wood[1];
      ctx.fill();
      ctx.beginPath();
      ctx.roundRect(2, -h + 2, w - 4, h - 4, 3);
      ctx.fillStyle = PAINT.white[0];
      ctx.fill();
      rect(ctx, w / 2 - 1.7, -h + 5, 3.4, 7, PAINT.red[1]);
      dot(ctx, w / 2, -5, 1.9, PAINT.red[1]);
    });
    barrel(toy, -84, 26);
    crate(toy, 34, 78, 14);
    standing(toy, [-78, 82, 0], ctx => {
      // Somebody's helmet.
      ctx.beginPath();
      ctx.arc(0, -1, 7, Math.PI, 0);
      ctx.fillStyle = PAINT.gold[1];
      ctx.fill();
      rect(ctx, -9.5, -2, 19, 3, PAINT.gold[2]);
    });
    bushAt(toy, 84, -70, 0.8);
  },
  life(toy, _level, now) {
    const sway = 0.05 * Math.sin(now / 900);
    // Hangs from the tip of the jib in the body, so the two points must stay equal. The canvas
    // runs downwards here and turns about that tip: 0.05 radians move the load, 40 below, by about
    // 2.
    onPlane(toy, [62, 50, 116], [0, -1, 0], [0, 0, -1], ctx => {
      ctx.rotate(sway);
      rect(ctx, -0.6, 0, 1.2, 40, PAINT.iron[2]);
      rect(ctx, -9, 40, 18, 9, PAINT.brick[1]);
      rect(ctx, -9, 40, 18, 2.4, PAINT.brick[0]);
    });
    // A hammer at work on the plank.
    onPlane(toy, [-64, 60, 26], [1, 0, 0], [0, 0, -1], ctx => {
      // Swings between -1.05 and -0.05 radians. Negative angles lift the head; at the lowest it
      // comes down to about 22, the top of the plank.
      ctx.rotate(-0.55 + 0.5 * Math.sin(now / 300));
      rect(ctx, 0, -1.6, 20, 3.2, PAINT.wood[2]);
      rect(ctx, 17, -6, 7, 12, PAINT.iron[0]);
    });
  },
  walls: () => 50,
  tops: [115],
};
