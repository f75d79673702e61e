/*
 * Draws a park: lawn, crossing paths and beds in plot, then trees, temple, fountain, benches and
 * hedges in body. Paths, basin and jets share the centre (0, 30), so the fountain stands where the
 * paths meet. body starts with the trees along the rear edge and ends with the hedges and the lamp
 * at the front, so nearer things cover farther ones. A higher level adds to the park without
 * moving what is there, and life only runs the water.
 */
import { rect } from '../../toy/details';
import { finial } from '../../toy/house-parts';
import { PAINT, type Tones } from '../../toy/paint';
import { groundShadow, TREES, type TreeType } from '../../toy/plants';
import { stick } from '../../toy/roofs';
import { dome, onion, taper, tube, turned } from '../../toy/round';
import { block, onGround, standing, type Toy } from '../../toy/toy';
import { bushAt, fence, flowerBed, plot } from '../../toy/yard';
import { basin, jets } from './fountain';
import type { BuildingPainter } from './painter';

/**
 * The origin lies at the foot of the trunk when the scale is applied, so a tree of any size stays
 * rooted at x, y.
 */
export function treeAt(toy: Toy, type: TreeType, x: number, y: number, size = 0.8): void {
  standing(toy, [x, y, 0], ctx => {
    ctx.scale(size, size);
    TREES[type](ctx);
  });
}

function bench(toy: Toy, x: number, y: number): void {
  block(toy, { x, y, w: 30, d: 9, h: 7 }, PAINT.wood);
  block(toy, { x, y: y - 5, z: 7, w: 30, d: 2.5, h: 9 }, PAINT.wood);
}

const HEDGE: Tones = ['#96c256', '#6f9f45', '#4d7c3d'];

/** An open round temple among the trees. */
function pavilion(toy: Toy, x: number, y: number, golden: boolean): void {
  turned(toy, {
    x,
    y,
    tones: PAINT.stone,
    profile: tube(33, 6),
  });
  turned(toy, {
    x,
    y,
    z: 6,
    tones: PAINT.stone,
    profile: tube(28, 5),
  });
  // Turns above 1 lie on the far side of the circle. Those two columns come first and in the
  // darkest white, so the three in front can cover them.
  for (const turn of [1.25, 1.6, 0.85, 0.5, 0.15]) {
    const angle = (turn - 0.25) * Math.PI;
    const [px, py] = [x + 23 * Math.cos(angle), y + 23 * Math.sin(angle)];
    // From 11, the height of the two steps together (6 + 5), up to 54, where the ring under the
    // roof begins.
    stick(toy, [px, py, 11], [px, py, 54], 6, turn > 1 ? PAINT.white[2] : PAINT.white[0]);
  }
  // Until then the temple is steps and columns without a roof.
  if (toy.builtTo < 100) return;
  turned(toy, {
    x,
    y,
    z: 54,
    tones: PAINT.white,
    profile: taper(28, 30, 6),
  });
  turned(toy, {
    x,
    y,
    z: 60,
    tones: golden ? PAINT.gold : PAINT.blue,
    profile: golden ? onion(27) : dome(29, 26),
    scaled: true,
    pointed: true,
  });
  // Follows the shape of the roof: the blue dome ends at 60 + 26 = 86, so its ball sits 1 below
  // the tip.
  finial(toy, x, y, golden ? 104 : 85, 0.9, golden ? 'sun' : 'ball');
}

export const park: BuildingPainter = {
  plot(toy, level) {
    plot(toy, 0, 0, 286, 286, '#8dbd4c', 26);
    onGround(toy, 0, ctx => {
      ctx.fillStyle = PAINT.path[1];
      ctx.fillRect(-143, 14, 286, 32);
      ctx.fillRect(-16, -143, 32, 286);
      ctx.beginPath();
      // The larger disc in the darker path colour leaves an edge 8 wide around the lighter one.
      ctx.arc(0, 30, 74, 0, 7);
      ctx.fill();
      ctx.fillStyle = PAINT.path[0];
      ctx.beginPath();
      ctx.arc(0, 30, 66, 0, 7);
      ctx.fill();
    });
    flowerBed(toy, -96, 106, 62, 40);
    flowerBed(toy, 96, 106, 62, 40, 2);
    if (level > 1) {
      flowerBed(toy, 98, -40, 58, 36, 3);
      flowerBed(toy, -98, -40, 58, 36, 1);
    }
    // Roughly the places of the four trees that body plants at every level. The shadows lie on the
    // ground layer, so the trees are painted over them.
    for (const [x, y] of [
      [-110, -110],
      [-60, -116],
      [112, -112],
      [64, -118],
    ] as const)
      standing(toy, [x, y, 0], ctx => groundShadow(ctx, 0, 0, 18));
  },
  body(toy, level) {
    treeAt(toy, 'cypress', -112, -112, 0.9);
    treeAt(toy, 'cherry_blossom', -62, -118, 0.9);
    treeAt(toy, 'oak_01', 62, -118, 0.95);
    treeAt(toy, 'cypress', 112, -112, 0.9);
    if (level > 2) pavilion(toy, 0, -92, level > 3);
    if (level > 1) {
      treeAt(toy, 'cherry_blossom', -126, -8, 0.7);
      treeAt(toy, 'birch_01', 126, -10, 0.75);
    }
    // The third tier is the last, so level 4 keeps the basin of level 3. life passes the same
    // numbers to jets and has to stay in step.
    basin(toy, 0, 30, 50, Math.min(3, level));
    bench(toy, -100, 66);
    bench(toy, 100, 66);
    // The two front hedges end at x -21 and 21, which leaves the path open between them. The one
    // on the side starts at y 52, just past the cross path that ends at 46.
    for (const [x, y, w, d] of [
      [-80, 136, 118, 8],
      [80, 136, 118, 8],
      [136, 92, 8, 80],
    ] as const) {
      block(toy, { x, y, w, d, h: 10 }, HEDGE);
    }
    if (level > 3) {
      bushAt(toy, -30, 122, 1, undefined, '#f590b0');
      bushAt(toy, 30, 122, 1, undefined, '#f590b0');
      fence(toy, [-16, 142], [16, 142], PAINT.gold);
    }
    standing(toy, [-26, 108, 0], ctx => {
      // The post ends at 34 and the globe reaches down to 32.4, so the two join without a gap.
      rect(ctx, -1.4, -34, 2.8, 34, PAINT.iron[2]);
      ctx.beginPath();
      ctx.arc(0, -37, 4.6, 0, 7);
      ctx.fillStyle = PAINT.glass[0];
      ctx.fill();
    });
  },
  life(toy, level, now) {
    jets(toy, 0, 30, 50, Math.min(3, level), now);
  },
  // There is no house here, so the height stays the same at every level.
  walls: () => 30,
  tops: [146, 146, 146, 146],
};
