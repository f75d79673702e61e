/*
 * Builds the coach from the head down: face, ponytail, hands, neck and shoes, then a shirt, a
 * jacket cut open over it, the trims and last the whistle. Shapes are functions of a point that
 * are melted or carved together before the figure turns them into a mesh. The uncut jacket is kept
 * beside the carved one, because the sleeve trims are laid on it.
 */
import { addHands, addNeck, addSportShoes } from '../figure/body';
import { sleeves, wearCloth } from '../figure/clothes';
import { addFace } from '../figure/face';
import { Figure } from '../figure/figure';
import { addHair, hairCap, lock } from '../figure/hair';
import { belt, hem, ribbon } from '../figure/trims';
import {
  box,
  carved,
  limb,
  melted,
  revolved,
  ring,
  type Shape,
  sphere,
  strand,
  together,
} from '../shapes/distance';
import { lerp } from '../shapes/math';
import type { Mood } from './archimedes';

/** Swept up into a high ponytail, with a fringe to one side. */
async function addPonytail(figure: Figure) {
  // The first run of locks goes round from -108 to 108 and the second from 112 to 248, which is
  // -112 again, so together they close the circle. The six locks after them make the fringe, and
  // the last four fall at the sides.
  const swept = [
    ...Array.from({ length: 13 }, (_, i) => {
      const around = -108 + i * 18;
      // The hairline is lowest at the sides: around 0 starts at 62, 54 at 75.5, and beyond 70 it
      // stays at 88.
      const start = Math.abs(around) > 70 ? 88 : 62 + Math.abs(around) * 0.25;
      return lock([around, start], [around * 0.9, 14], { thick: 0.1, tip: 0, lift: 0.035 });
    }),
    ...Array.from({ length: 9 }, (_, i) =>
      lock([112 + i * 17, 108], [150 + i * 7.5, 22], { thick: 0.11, tip: 0, lift: 0.035 }),
    ),
    ...[70, 74, 77, 82, 90, 102].map((down, i) =>
      lock([-26, 26 + i], [-14 + i * 15, down], { thick: 0.085, tip: 0.09, lift: 0.08, curl: 0.3 }),
    ),
    lock([-28, 28], [-44, 84], { thick: 0.08, tip: 0.1, lift: 0.08, curl: 0.3 }),
    lock([-30, 30], [-62, 98], { thick: 0.075, tip: 0.1, lift: 0.08, curl: 0.2 }),
    lock([-60, 60], [-82, 126], { thick: 0.05, tip: 0.12, lift: 0.06 }),
    lock([62, 60], [83, 124], { thick: 0.05, tip: 0.12, lift: 0.06 }),
  ];
  await addHair(figure, melted(0.02, hairCap(0.16, -0.5, 0.03), ...swept), 'hairRed', {
    triangles: 900,
  });
  // Seven strands leave one shared root and spread by their side and up offsets, which weigh more
  // toward the end: side counts half at the second point and 1.9 times at the fifth. The remainder
  // of i by 3 staggers the lower ends so that they don't finish in one line.
  const tail = [
    [0, 0],
    [0.1, 0.1],
    [-0.1, 0.08],
    [0.05, -0.1],
    [-0.07, -0.1],
    [0.15, -0.02],
    [-0.15, 0],
  ].map(([side, up], i) =>
    strand(
      [
        [0.04, 0.98, -0.46, 0.08],
        [0.3 + side * 0.5, 1.34 + up, -0.62 + up, 0.13],
        [0.82 + side, 1.3 + side * 0.8, -0.68 + up, 0.15],
        [1.24 + side * 1.6, 0.9 + side, -0.62 + up * 1.4, 0.135],
        [1.36 + side * 1.9, 0.35 + (i % 3) * 0.05, -0.5 + up * 1.6, 0.09],
        [1.62 + side * 1.7, (i % 3) * 0.12, -0.42 + up * 1.4, 0.012],
      ],
      2,
    ),
  );
  // The tail swings far out to one side, its tips reaching x 1.875, so it brings its own bounds.
  // Longer strands need wider ones, or they are cut off.
  await addHair(figure, melted(0.02, ...tail), 'hairRed', {
    triangles: 500,
    low: [-0.6, -0.4, -1.3],
    high: [2.2, 1.9, 0.1],
  });
  await addHair(figure, ring([0.12, 1.1, -0.52], 0.12, 0.065, [-0.5, 0, -0.55]), 'teal', {
    triangles: 120,
    low: [-0.3, 0.7, -0.9],
    high: [0.5, 1.5, -0.1],
  });
}

/** A whistle on a cord: she is the coach. */
async function addWhistle(figure: Figure) {
  // Both halves end at the same point on the middle line, just above the whistle's ring, so they
  // join into one loop.
  const cord = [1, -1].map(side =>
    strand([
      [side * 0.075, 1.055, 0.03, 0.0055],
      [side * 0.066, 0.99, 0.12, 0.0055],
      [side * 0.03, 0.9, 0.148, 0.0055],
      [0, 0.845, 0.152, 0.0055],
    ]),
  );
  const whistle = melted(
    0.006,
    ring([0, 0.815, 0.165], 0.012, 0.013, [0, 0, Math.PI / 2]),
    sphere([0, 0.815, 0.165], 0.021),
    box([0, 0.826, 0.19], [0.011, 0.009, 0.024], 0.004),
  );
  // The cord is only 0.011 across, so the step has to stay well below that or the cord breaks up.
  figure.wear(
    await figure.clay(together(...cord), 'teal', {
      low: [-0.12, 0.8, -0.02],
      high: [0.12, 1.1, 0.2],
      step: 0.0035,
      triangles: 160,
      tint: 0.5,
    }),
  );
  figure.wear(
    await figure.clay(whistle, 'gold', {
      low: [-0.05, 0.77, 0.1],
      high: [0.05, 0.87, 0.24],
      step: 0.003,
      triangles: 200,
      tint: 0.6,
    }),
  );
}

/** The coach: orange training jacket, ponytail and freckles. */
export async function sofia(mood: Mood) {
  const figure = new Figure('adult', 'cheering');
  // The mood changes nothing but the mouth: 'happy' laughs, and every other mood smiles.
  await addFace(figure, {
    brow: 'hairRed',
    iris: 'irisGreen',
    girl: true,
    mouth: mood === 'happy' ? 'laugh' : 'smile',
    freckles: true,
    brows: 1.15,
    form: { jaw: 0.95, cheeks: 0.92, nose: 0.9 },
    eyes: { x: 0.36, y: -0.08, width: 0.215, height: 0.205, lid: 0.08, wing: 0.06, lash: 0.034 },
  });
  await addPonytail(figure);
  await addHands(figure, { closed: ['r'] });
  await addNeck(figure);
  await addSportShoes(figure, 'jerseyDark', 'teal');
  const shirt = revolved(
    [
      [0.6, 0.14],
      [0.8, 0.145],
      [0.93, 0.15],
      [1, 0.115],
      [1.04, 0.078],
    ],
    0.8,
  );
  await wearCloth(figure, shirt, 'white', { triangles: 260 });
  const body = revolved(
    [
      [0.54, 0.165],
      [0.58, 0.172],
      [0.64, 0.168],
      [0.75, 0.162],
      [0.87, 0.168],
      [0.96, 0.152],
      [1.02, 0.108],
      [1.075, 0.1],
      [1.1, 0.104],
    ],
    0.82,
  );
  const closed = melted(0.045, body, sleeves(0.07, 0.066, 0.066));
  // Negative means inside the cut. Up to y 0.84 it is a slit 0.012 to either side of the middle;
  // above that it widens into a collar, so at y 1 it reaches 0.012 + 0.16 * 0.42 = 0.079. Behind z
  // 0 it answers 1, which is outside, so the back stays whole.
  const opening: Shape = (x, y, z) =>
    z > 0 ? Math.max(Math.abs(x) - 0.012 - Math.max(0, y - 0.84) * 0.42, -z) : 1;
  // The limb bores the neck hole from above, which the front opening alone would leave closed at
  // the back.
  const jacket = carved(0.012, closed, opening, limb([0, 0.98, 0], [0, 1.3, 0], 0.07, 0.085));
  await wearCloth(figure, jacket, 'jersey', { step: 0.006, triangles: 1000 });
  const dark = { colour: 'jerseyDark' } as const;
  const trims = [
    hem(body, 0.559, dark, { width: 0.04, lift: 0.004, round: 0.007 }),
    ...[1, -1].flatMap(side => [
      belt(closed, [side * 0.353, 0.761, 0.004], [side, -1, 0.02], dark, {
        width: 0.034,
        reach: 0.1,
        lift: 0.003,
        round: 0.006,
        steps: 40,
      }),
      // Two white stripes down each sleeve.
      ...[1, -1].map(stripe =>
        ribbon(
          closed,
          t => [side * lerp(0.1, 0.345, t), lerp(1.01, 0.77, t), stripe * 0.014],
          [side * Math.SQRT1_2, Math.SQRT1_2, 0],
          [0, 0, 1],
          0.016,
          { colour: 'white' },
          { lift: 0.003, rows: 3 },
        ),
      ),
    ]),
  ];
  for (const trim of trims) figure.wear(trim);
  await addWhistle(figure);
  return figure;
}
