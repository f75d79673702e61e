/*
 * Paints a walled-off garden of crossing paths, flower beds, trees and rose arches round a central
 * urn. The flat ground comes from plot and everything upright from body, and since nothing moves
 * there is no life method. Several positions are shared by hand between the two, such as the gap
 * in the fence, the path and the arch over it.
 */
import { dot, rect } from '../../toy/details';
import { PAINT } from '../../toy/paint';
import { clump, groundShadow } from '../../toy/plants';
import { stick } from '../../toy/roofs';
import { tube, turned } from '../../toy/round';
import { onGround, standing, type Toy } from '../../toy/toy';
import { bushAt, fence, flowerBed, plot } from '../../toy/yard';
import type { BuildingPainter } from './painter';
import { treeAt } from './park';

/** Roses over the path. */
function arbor(toy: Toy, x: number, y: number): void {
  for (const side of [-1, 1])
    stick(toy, [x + side * 18, y, 0], [x + side * 18, y, 40], 4, PAINT.white[0]);
  standing(toy, [x, y, 40], ctx => {
    // The shear lowers each point by half its x, so the foliage slopes along the line between the
    // two posts. A leaf at x 14 sinks by 7 and one at -14 rises by 7.
    ctx.transform(1, 0.5, 0, 1, 0, 0);
    clump(
      ctx,
      [
        [-14, -1, 8],
        [14, -1, 8],
        [-6, -8, 9],
        [7, -8, 9],
        [0, -11, 8],
      ],
      PAINT.leaf,
    );
    for (const [px, py] of [
      [-15, -3],
      [-8, -10],
      [0, -15],
      [8, -9],
      [15, -2],
      [2, -5],
      [-5, -2],
    ] as const)
      dot(ctx, px, py, 2.6, '#f2708a');
  });
}

function beehive(toy: Toy, x: number, y: number): void {
  turned(toy, {
    x,
    y,
    tones: PAINT.wood,
    profile: tube(11, 5),
  });
  turned(toy, {
    x,
    y,
    z: 5,
    tones: PAINT.wheat,
    profile: [
      [9, 0],
      [10, 4],
      [9, 9],
      [6, 14],
      [1, 17],
    ],
    pointed: true,
  });
  standing(toy, [x, y, 5], ctx => dot(ctx, -3, 1, 2, '#6b4630'));
}

export const garden: BuildingPainter = {
  plot(toy, level) {
    plot(toy, 0, 0, 186, 186, '#93c24e', 20);
    onGround(toy, 0, ctx => {
      rect(ctx, -13, -92, 26, 184, PAINT.path[1]);
      rect(ctx, -92, -13, 184, 26, PAINT.path[1]);
      // No colour is set for the round centre, so it takes the fillStyle current after the two
      // path strips and must stay right behind them.
      ctx.beginPath();
      ctx.arc(0, 0, 30, 0, 7);
      ctx.fill();
    });
    for (const [i, [x, y]] of (
      [
        [-52, 52],
        [52, 52],
        [-52, -52],
        [52, -52],
      ] as const
    ).entries()) {
      // Level 1 plants the first two beds, level 2 three and level 3 all four. Level 4 adds none,
      // as the list ends there.
      if (i < level + 1) flowerBed(toy, x, y, 60, 60, 2 * i);
    }
    // This shadow belongs to the flowering tree that body plants at the same spot, so the two must
    // move together.
    standing(toy, [-76, -76, 0], ctx => groundShadow(ctx, 0, 0, 17));
  },
  body(toy, level) {
    treeAt(toy, 'flowering', -76, -76, 0.8);
    if (level > 1) treeAt(toy, 'cherry_blossom', 76, -78, 0.78);
    if (level > 2) arbor(toy, 0, -84);
    turned(toy, {
      x: 0,
      y: 0,
      tones: PAINT.stone,
      profile: [
        [11, 0],
        [7, 5],
        [6, 18],
        [13, 24],
      ],
    });
    standing(toy, [0, 0, 24], ctx =>
      clump(
        ctx,
        [
          [-6, -3, 7],
          [6, -3, 7],
          [0, -8, 8],
        ],
        level > 2 ? PAINT.blossom : PAINT.leaf,
      ),
    );
    if (level > 1) beehive(toy, 84, 8);
    if (level > 3) beehive(toy, 84, -16);
    // The two front stretches leave x -16 to 16 open for the path, which is 26 wide. The arch
    // posts at -18 and 18 stand just outside that gap.
    fence(toy, [-92, 92], [-16, 92]);
    fence(toy, [16, 92], [92, 92]);
    fence(toy, [92, 92], [92, 16]);
    arbor(toy, 0, 92);
    if (level > 3)
      for (const [x, y] of [
        [-84, 12],
        [-20, 76],
        [20, 76],
      ] as const)
        bushAt(toy, x, y, 0.7, PAINT.spruce, '#ffd35c');
  },
  walls: () => 20,
  tops: [117, 117, 117, 117],
};
