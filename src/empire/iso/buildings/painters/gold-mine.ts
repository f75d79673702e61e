import { arch, dot, rect, sign } from '../../toy/details';
import { barrel, bushAt, crate, plot, standing } from '../../toy/furniture';
import { PAINT, type Tones } from '../../toy/paint';
import { rock } from '../../toy/plants';
import { gableRoof, stick } from '../../toy/roofs';
import { block, cast, face, onLeft, onPlane, type Spot, type Toy } from '../../toy/toy';
import type { BuildingPainter } from './painter';

const ROCK: Tones = ['#cbb9a6', '#a99789', '#7c6c6c'];
const peakOf = (level: number) => 84 + 14 * level;

/** A crag of flat facets round a peak; the front has room for the tunnel. */
function crag(toy: Toy, x: number, y: number, radius: number, peak: number, tones: Tones): void {
  const top: Spot = [x - 6, y - 8, peak];
  const ring: Spot[] = Array.from({ length: 9 }, (_, i) => {
    const angle = (i * Math.PI * 2) / 9 + 0.3;
    const out = radius * (0.92 + 0.14 * Math.sin(i * 2.3));
    return [x + out * Math.cos(angle), y + out * Math.sin(angle), 0];
  });
  const middle: Spot[] = ring.map(([px, py], i) => [
    x - 3 + (px - x) * 0.62,
    y - 4 + (py - y) * 0.62,
    peak * (0.56 + 0.1 * Math.sin(i * 1.9)),
  ]);
  cast(
    toy,
    ring.map(([px, py]) => [px, py] as const),
    0,
    0,
  );
  cast(
    toy,
    [
      [top[0] - 5, top[1]],
      [top[0] + 5, top[1]],
      [top[0], top[1] + 5],
    ],
    0,
    peak,
  );
  const order = ring.map((_, i) => i).sort((a, b) => depth(ring, a) - depth(ring, b));
  for (const i of order) {
    const next = (i + 1) % ring.length;
    const [a, b] = [ring[i]!, ring[next]!];
    const nx = (a[0] + b[0]) / 2 - x;
    const ny = (a[1] + b[1]) / 2 - y;
    const sun = (ny * 0.7 - nx * 0.72) / radius;
    const tone = sun > 0.3 ? tones[0] : sun > -0.35 ? tones[1] : tones[2];
    face(toy, [a, b, middle[next]!, middle[i]!], tone);
    face(
      toy,
      [middle[i]!, middle[next]!, top],
      sun > 0 ? tones[0] : sun > -0.5 ? tones[1] : tones[2],
    );
  }
}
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
    for (const x of [-27, -11]) stick(toy, [x, 20, 0], [x, 92, 0], 2.2, PAINT.iron[0]);
    if (level > 2) plot(toy, 62, 66, 50, 44, PAINT.soil[1], 12);
  },
  body(toy, level) {
    const peak = peakOf(level);
    if (level > 1) crag(toy, 44, -50, 44, peak * 0.74, ROCK);
    crag(toy, -16, -30, 70, peak, ROCK);
    const veins = level > 2 ? 7 : 3;
    for (let i = 0; i < veins; i++) {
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
      crate(toy, 52, 52, 17);
      goldHeap(toy, 52, 52, 15, 0.8);
    }
    goldHeap(toy, -66, 66, 2, 1);
    if (level > 3) goldHeap(toy, -78, 44, 2, 1.2);
    barrel(toy, 26, 74);
    standing(toy, [84, 18, 0], ctx => rock(ctx, 0, 0, 1, ROCK));
    bushAt(toy, -84, -40, 0.8);
  },
  life(toy, level, now) {
    const y = 58 + 20 * Math.sin(now / 2000);
    for (const dy of [-7, 7]) {
      onPlane(toy, [-8, y + dy, 4], [0, -1, 0], [0, 0, -1], ctx =>
        dot(ctx, 0, 0, 3.6, PAINT.iron[2]),
      );
    }
    block(toy, { x: -19, y, z: 5, w: 20, d: 24, h: 12 }, PAINT.iron);
    goldHeap(toy, -19, y, 19, 0.85);
    if (level > 1) {
      onPlane(toy, [56, 24, 74 + 6 * level], [1, 0, 0], [0, 0, -1], ctx => {
        ctx.rotate(now / 1400);
        wheel(ctx);
      });
    }
  },
  walls: level => peakOf(level) * 0.7,
  height: level => peakOf(level) + 24,
};

function wheel(ctx: CanvasRenderingContext2D): void {
  ctx.beginPath();
  ctx.arc(0, 0, 11, 0, 7);
  ctx.lineWidth = 3.4;
  ctx.strokeStyle = PAINT.red[1];
  ctx.stroke();
  for (let i = 0; i < 3; i++) {
    ctx.rotate(Math.PI / 3);
    rect(ctx, -11, -1, 22, 2, PAINT.red[2]);
  }
  dot(ctx, 0, 0, 3, PAINT.gold[1]);
}

/** Posts with the wheel that lifts the ore. */
function headframe(toy: Toy, level: number): void {
  const z = 74 + 6 * level;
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
