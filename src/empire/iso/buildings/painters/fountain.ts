/*
 * Paints a tiered fountain on a paved square, with the stonework and the moving water kept in
 * separate functions. Both basin and jets take their levels from bowlHeight, so the falling water
 * meets the bowls only when the two get the same position, radius and number of tiers. The painter
 * therefore passes 54 + 3 * level and at most three tiers to each of them. Level 4 adds no further
 * bowl but an emblem above the third one and four obelisks.
 */
import { sign } from '../../toy/details';
import { finial } from '../../toy/house-parts';
import { PAINT } from '../../toy/paint';
import { disc, taper, tube, turned } from '../../toy/round';
import { block, project, standing, type Toy } from '../../toy/toy';
import { bushAt, flowerBed, paving } from '../../toy/yard';
import type { BuildingPainter } from './painter';

/**
 * Tiers count from 1, which gives 30, 54 and 78.
 */
const bowlHeight = (tier: number) => 30 + 24 * (tier - 1);

/** A round basin with one to three bowls over it. */
export function basin(toy: Toy, x: number, y: number, radius: number, tiers: number): void {
  turned(toy, {
    x,
    y,
    tones: PAINT.stone,
    profile: tube(radius + 7, 5),
  });
  turned(toy, {
    x,
    y,
    z: 5,
    tones: PAINT.stone,
    profile: [
      [radius, 0],
      [radius + 2, 10],
      [radius + 4, 14],
    ],
  });
  // While the building is still rising, water and bowls wait until the basin wall, whose rim is at
  // 5 + 14 = 19, is complete.
  if (toy.builtTo < 20) return;
  disc(toy, x, y, 17, radius - 3, PAINT.water[2]);
  disc(toy, x, y, 15.5, radius - 5, PAINT.water[1]);
  disc(toy, x - radius * 0.2, y, 15.5, radius * 0.55, PAINT.water[0]);
  for (let tier = 1; tier <= tiers; tier++) {
    const z = bowlHeight(tier);
    // Each bowl is narrower than the one below: a radius of 57 gives about 32, 23 and 15.
    const r = radius * (0.56 - 0.15 * (tier - 1));
    // The stem is 18 tall and ends inside the bowl it carries, so no gap shows. For tier 2 it runs
    // from 35 to 53, while that bowl starts at 51.
    turned(toy, {
      x,
      y,
      z: tier === 1 ? 15 : bowlHeight(tier - 1) + 5,
      tones: PAINT.white,
      profile: [
        [6, 0],
        [4, 8],
        [5, 18],
      ],
    });
    turned(toy, {
      x,
      y,
      z,
      tones: PAINT.stone,
      profile: [
        [5, -3],
        [r * 0.8, 2],
        [r, 7],
      ],
    });
    disc(toy, x, y, z + 7, r - 2.4, PAINT.water[1]);
    disc(toy, x - 2, y, z + 7, r * 0.5, PAINT.water[0]);
  }
}

/** Water that springs from the highest bowl and falls from rim to rim. */
export function jets(
  toy: Toy,
  x: number,
  y: number,
  radius: number,
  tiers: number,
  now: number,
): void {
  const { ctx } = toy;
  ctx.lineCap = 'round';
  const beat = now / 600;
  // Working from the top down lets the water of a lower tier cover what falls from above.
  for (let tier = tiers; tier > 0; tier--) {
    const [px, py] = project(x, y, bowlHeight(tier) + 7);
    const reach = radius * (0.62 - 0.13 * (tier - 1)) + (tier === 1 ? 8 : 0);
    const rise = tier === tiers ? 24 + 3 * Math.sin(beat) : 4;
    // This is the drop from this bowl's rim to the next rim, or to 16 in the basin, scaled by
    // 0.78. Tier 2 gives (54 - 37 + 7) * 0.78, about 18.7.
    const fall = (bowlHeight(tier) - (tier === 1 ? 16 : bowlHeight(tier - 1) + 7) + 7) * 0.78;
    for (let i = 0; i < 8; i++) {
      const angle = (i * Math.PI) / 4 + beat * 0.12;
      const [ax, ay] = [Math.cos(angle) * reach * 0.9, Math.sin(angle) * reach * 0.45];
      // The top tier springs from the centre, while lower tiers start 72% of the way out, so their
      // water seems to spill over the edge.
      const start = tier === tiers ? 0 : 0.72;
      ctx.beginPath();
      ctx.moveTo(px + ax * start, py + ay * start);
      ctx.quadraticCurveTo(
        px + ax * (0.5 + start * 0.4),
        py + ay * 0.6 - rise * 1.7,
        px + ax,
        py + ay + fall,
      );
      ctx.lineWidth = 2.2;
      ctx.strokeStyle = i % 2 === 0 ? 'rgba(255, 255, 255, 0.85)' : 'rgba(190, 236, 245, 0.85)';
      ctx.stroke();
    }
  }
  for (let i = 0; i < 3; i++) {
    // Each ring fades to nothing by the time it is widest, so its restart at the centre does not
    // show.
    const ring = (now / 1600 + i / 3) % 1;
    const [px, py] = project(x, y, 16);
    ctx.beginPath();
    ctx.ellipse(
      px,
      py,
      0.9 * radius * (0.35 + 0.55 * ring),
      0.45 * radius * (0.35 + 0.55 * ring),
      0,
      0,
      7,
    );
    ctx.lineWidth = 1.4;
    ctx.strokeStyle = `rgba(255, 255, 255, ${0.5 * (1 - ring)})`;
    ctx.stroke();
  }
}

function obelisk(toy: Toy, x: number, y: number): void {
  block(toy, { x, y, w: 18, d: 18, h: 6 }, PAINT.stone);
  turned(toy, {
    x,
    y,
    z: 6,
    tones: PAINT.white,
    profile: taper(5.4, 3.4, 26),
  });
  finial(toy, x, y, 30, 1.3);
}

export const fountain: BuildingPainter = {
  plot(toy, level) {
    paving(toy, 0, 0, 182, 182, PAINT.stone);
    // Only the corner at (66, 66) has a positive sum, so it alone gets kind 0 and the other three
    // get 2.
    if (level > 1)
      for (const [x, y] of [
        [-66, -66],
        [66, -66],
        [-66, 66],
        [66, 66],
      ] as const)
        flowerBed(toy, x, y, 36, 36, x + y > 0 ? 0 : 2);
  },
  body(toy, level) {
    basin(toy, 0, 0, 54 + 3 * level, Math.min(3, level));
    if (level > 3) {
      standing(toy, [0, 0, bowlHeight(3) + 20], ctx => {
        ctx.beginPath();
        ctx.arc(0, -6, 8, 0, 7);
        ctx.fillStyle = PAINT.gold[1];
        ctx.fill();
        sign(ctx, '+', 0, -6, 9, PAINT.white[0]);
      });
    }
    if (level > 3)
      for (const [x, y] of [
        [0, -84],
        [-84, 0],
        [84, 0],
        [0, 84],
      ] as const)
        obelisk(toy, x, y);
    // From level 3 the bushes take three of the spots where level 4 puts obelisks. Being painted
    // later, they stand in front of the obelisks' feet.
    for (const [x, y] of level > 2
      ? ([
          [-84, 0],
          [0, 84],
          [84, 0],
        ] as const)
      : ([
          [-78, 60],
          [70, 70],
        ] as const))
      bushAt(toy, x, y, 0.7);
  },
  life(toy, level, now) {
    jets(toy, 0, 0, 54 + 3 * level, Math.min(3, level), now);
  },
  walls: () => 24,
  tops: [60, 75, 92, 92],
};
