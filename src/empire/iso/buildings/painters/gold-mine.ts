/*
 * Paints a faceted mountain with a tunnel, rails, gold and, from level 2, a lifting wheel on a
 * timber frame. All heights on the mountain derive from peakOf, so veins, side crag and golden cap
 * move up together as the level rises. The fixed parts come from plot and body, while life moves
 * the cart along the rails and turns the wheel. The cart and the tunnel share the rails' centre
 * line at x -19, and headframe and life must work out the same wheel height.
 */
import { arch, dot, rect, sign } from '../../toy/details';
import { barrel, crate } from '../../toy/goods';
import { PAINT, type Tones } from '../../toy/paint';
import { rock } from '../../toy/plants';
import { gableRoof, stick } from '../../toy/roofs';
import {
  block,
  cast,
  face,
  onLeft,
  onPlane,
  rectangle,
  type Spot,
  standing,
  type Toy,
} from '../../toy/toy';
import { bushAt, plot } from '../../toy/yard';
import type { BuildingPainter } from './painter';

const ROCK: Tones = ['#cbb9a6', '#a99789', '#7c6c6c'];
const peakOf = (level: number) => 84 + 14 * level;

/** A crag of flat facets round a peak; the front has room for the tunnel. */
function crag(
  toy: Toy,
  x: number,
  y: number,
  radius: number,
  peak: number,
  tones: Tones,
  foot = 0,
): void {
  const top: Spot = [x - 6, y - 6, peak];
  const ringOf = (share: number, height: (i: number) => number): Spot[] =>
    Array.from({ length: 9 }, (_, i) => {
      const angle = (i * Math.PI * 2) / 9 + 0.3;
      // Sines of the index make the outline ragged yet identical on every repaint. The factor
      // stays between 0.74 and 1.06.
      const out = radius * share * (0.9 + 0.16 * Math.sin(i * 2.3 + 5 * share));
      return [
        x + out * Math.cos(angle),
        y + out * Math.sin(angle),
        foot + (peak - foot) * height(i),
      ];
    });
  // The height ranges never cross: the middle ring stays at or below 0.52 of the height and the
  // upper one at or above 0.66, so no facet folds over.
  const rings = [
    ringOf(1, () => 0),
    ringOf(0.8, i => 0.4 + 0.12 * Math.sin(i * 1.9)),
    ringOf(0.46, i => 0.76 + 0.1 * Math.sin(i * 2.7)),
  ];
  const ground = rings[0]!;
  cast(toy, [ground.map(([px, py]) => [px, py]), foot], [rectangle(top[0], top[1], 16, 16), peak]);
  // Facets are painted from the smallest x + y to the largest, so the nearer ones cover those
  // behind.
  const order = ground.map((_, i) => i).sort((a, b) => depth(ground, a) - depth(ground, b));
  for (const i of order) {
    const next = (i + 1) % ground.length;
    // Light depends on which way the edge faces from the centre. An edge whose middle lies one
    // radius out towards +y gets 0.72 and the lightest tone, and one towards +x gets -0.76 and the
    // darkest.
    const sun =
      ((ground[i]![1] + ground[next]![1] - 2 * y) * 0.36 -
        (ground[i]![0] + ground[next]![0] - 2 * x) * 0.38) /
      radius;
    const tone = (light: number) => (light > 0.25 ? tones[0] : light > -0.3 ? tones[1] : tones[2]);
    for (let ring = 0; ring < 2; ring++) {
      const [low, high] = [rings[ring]!, rings[ring + 1]!];
      const colour = tone(sun + 0.22 * Math.sin(i * 2.1 + ring * 2));
      face(toy, [low[i]!, low[next]!, high[next]!, high[i]!], colour);
    }
    face(toy, [rings[2]![i]!, rings[2]![next]!, top], tone(sun + 0.15));
  }
}
/**
 * Adding both ends gives twice the x + y of the edge's middle, which is enough for sorting. The
 * remainder joins the last point to the first.
 */
const depth = (ring: Spot[], i: number) => {
  const [a, b] = [ring[i]!, ring[(i + 1) % ring.length]!];
  return a[0] + a[1] + b[0] + b[1];
};

export function goldHeap(toy: Toy, x: number, y: number, z: number, size: number): void {
  standing(toy, [x, y, z], ctx => {
    ctx.scale(size, size);
    for (const [dx, dy, r] of [
      [-7, 0, 4],
      [7, 0, 4],
      [0, 1, 5],
      [-3.5, -4, 4.2],
      [4, -4, 4],
      [0, -8, 3.6],
    ] as const) {
      // Each nugget is three dots: an offset dark one as its edge, the body, and a small highlight
      // to the upper left.
      dot(ctx, dx + 0.6, dy + 0.6, r, PAINT.gold[2]);
      dot(ctx, dx, dy, r * 0.9, PAINT.gold[1]);
      dot(ctx, dx - r * 0.25, dy - r * 0.3, r * 0.48, PAINT.gold[0]);
    }
  });
}

export const goldMine: BuildingPainter = {
  plot(toy, level) {
    plot(toy, 0, 0, 184, 184, PAINT.soil[0], 30);
    for (const x of [-27, -11]) stick(toy, [x, 20, 0], [x, 92, 0], 2.6, PAINT.iron[1]);
    for (let y = 26; y < 92; y += 10) stick(toy, [-32, y, 0], [-6, y, 0], 3.4, PAINT.woodDark[1]);
    // The rails are laid a second time, thinner and lighter, because the sleepers have just
    // covered the first pass.
    for (const x of [-27, -11]) stick(toy, [x, 20, 0], [x, 92, 0], 2.2, PAINT.iron[0]);
    if (level > 2) plot(toy, 62, 66, 50, 44, PAINT.soil[1], 12);
  },
  body(toy, level) {
    const peak = peakOf(level);
    bushAt(toy, -78, -62, 1);
    // The side crag is painted before the main one so that the main one overlaps it.
    if (level > 1) crag(toy, 44, -50, 44, peak * 0.74, ROCK);
    crag(toy, -16, -30, 70, peak, ROCK);
    // The cap starts at 72% of the height and ends 3 above the rock, so the gold covers the
    // summit. At level 4 that is from 100.8 to 143.
    if (level > 3) crag(toy, -18, -33, 25, peak + 3, PAINT.gold, peak * 0.72);
    const veins = level > 2 ? 7 : 3;
    for (let i = 0; i < veins; i++) {
      // Even the seventh angle, 2.87, is below half a turn, so the sine stays positive and all the
      // gold sits on the +y side of the crag.
      const angle = 0.35 + i * 0.42;
      goldHeap(
        toy,
        -16 + 47 * Math.cos(angle),
        -30 + 47 * Math.sin(angle),
        peak * (0.5 - 0.05 * (i % 3)),
        0.5,
      );
    }
    // The tunnel in its timber frame.
    onLeft(toy, -44, 41, 0, 50, 52, ({ ctx, w }) => {
      // The plane starts at x -44 and is 50 wide, so w / 2 falls on x -19, midway between the
      // rails.
      arch(ctx, w / 2, 0, 42, 42, '#5a4038');
      arch(ctx, w / 2, 0, 34, 36, '#2f2024');
      rect(ctx, 0, -42, 7, 42, PAINT.wood[0]);
      rect(ctx, w - 7, -42, 7, 42, PAINT.wood[1]);
      rect(ctx, -5, -49, w + 10, 9, PAINT.wood[0]);
      rect(ctx, -5, -42, w + 10, 2, PAINT.wood[2]);
      dot(ctx, w / 2, -45, 8, PAINT.gold[1]);
      sign(ctx, '+', w / 2, -45, 8, PAINT.white[0]);
    });
    if (level > 1) headframe(toy, level);
    if (level > 2) {
      block(toy, { x: 62, y: 58, w: 40, d: 34, h: 26 }, PAINT.wood, {
        eaves: 4,
        left: ({ ctx }) => arch(ctx, 20, 0, 18, 21, '#5d3b32'),
      });
      gableRoof(toy, {
        x: 62,
        y: 58,
        z: 26,
        w: 40,
        d: 34,
        rise: 22,
        ridge: 'y',
        tones: PAINT.tile,
        over: 7,
      });
    } else {
      // The crate would stand inside the hut's footprint, x 42 to 82 and y 41 to 75, so it appears
      // only while there is no hut.
      crate(toy, 52, 52, 17);
      goldHeap(toy, 52, 52, 15, 0.8);
    }
    goldHeap(toy, -66, 66, 2, 1);
    if (level > 3) goldHeap(toy, -78, 44, 2, 1.2);
    barrel(toy, 26, 74);
    standing(toy, [84, 18, 0], ctx => rock(ctx, 0, 0, 1, ROCK));
  },
  life(toy, level, now) {
    // The cart's centre travels from 38 to 78. With its length of 24 it covers 26 to 90 and stays
    // on the rails, which run from 20 to 92.
    const y = 58 + 20 * Math.sin(now / 2000);
    for (const dy of [-7, 7]) {
      onPlane(toy, [-8, y + dy, 4], [0, -1, 0], [0, 0, -1], ctx =>
        dot(ctx, 0, 0, 3.6, PAINT.iron[2]),
      );
    }
    block(toy, { x: -19, y, z: 5, w: 20, d: 24, h: 12 }, PAINT.iron);
    goldHeap(toy, -19, y, 19, 0.85);
    if (level > 1) {
      // The height repeats z in headframe, so a change to one must be made in the other or the
      // wheel leaves its posts.
      onPlane(toy, [56, 24, 74 + 6 * level], [1, 0, 0], [0, 0, -1], ctx => {
        ctx.rotate(now / 1400);
        wheel(ctx);
      });
    }
  },
  walls: level => peakOf(level) * 0.7,
  tops: [96, 107, 117, 132],
};

function wheel(ctx: CanvasRenderingContext2D): void {
  ctx.beginPath();
  ctx.arc(0, 0, 11, 0, 7);
  ctx.lineWidth = 3.4;
  ctx.strokeStyle = PAINT.red[1];
  ctx.stroke();
  for (let i = 0; i < 3; i++) {
    // Each bar crosses the hub, so three of them a sixth of a turn apart make six spokes. The
    // canvas is left half a turn round, which the round hub does not show.
    ctx.rotate(Math.PI / 3);
    rect(ctx, -11, -1, 22, 2, PAINT.red[2]);
  }
  dot(ctx, 0, 0, 3, PAINT.gold[1]);
}

/** Posts with the wheel that lifts the ore. */
function headframe(toy: Toy, level: number): void {
  const z = 74 + 6 * level;
  // The feet lean in to 30% of their distance from (56, 24): a post at x 38 ends at 50.6 and one
  // at 74 ends at 61.4.
  for (const [x, y] of [
    [38, 8],
    [74, 8],
    [38, 40],
    [74, 40],
  ] as const)
    stick(
      toy,
      [x, y, 0],
      [56 + (x - 56) * 0.3, 24 + (y - 24) * 0.3, z],
      4.4,
      y < 20 ? PAINT.wood[2] : PAINT.wood[0],
    );
  stick(toy, [40, 38, 30], [72, 38, 30], 3.4, PAINT.wood[1]);
  stick(toy, [46, 33, 52], [66, 33, 52], 3.4, PAINT.wood[1]);
}
