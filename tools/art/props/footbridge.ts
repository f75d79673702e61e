/*
 * Builds the bridge round the middle of the crossing: a level round deck, and one rail with its
 * steps that is doubled by a half turn. The piles and arches below are a separate mesh with its
 * own zero height, at the river's bed. Places on the rim are given in degrees, and the ranges for
 * rails, steps and piles have to be changed with an eye on each other.
 */
import { bead, bough } from '../nature/foliage';
import { Geometry } from '../shapes/geometry';
import { block, lathe, plate, starOutline } from '../shapes/joinery';
import { lerp, rad, type V3 } from '../shapes/math';
import { seeded } from '../shapes/random';

/**
 * The hero may stand anywhere within 3.6 of the crossing's middle, always 0.55 up. So the deck is
 * round and level, and the arch lies in the rails. The river runs aslant beneath it: the rails
 * close the two sides where it flows, the steps lie where the banks are.
 */
const RADIUS = 3.6;
/**
 * Height of the walking surface. The planks are 0.16 thick and centred 0.08 lower, so their tops
 * lie exactly here.
 */
const DECK = 0.55;
const HALF_LENGTH = 4.86;
const RAIL = { from: 66, to: 166, posts: 7 };
const RIVER_DEPTH = 4.8;

const onRim = (degrees: number, y: number, radius = RADIUS): V3 => [
  Math.cos(rad(degrees)) * radius,
  y,
  Math.sin(rad(degrees)) * radius,
];

/**
 * The half turn takes x and z to -x and -z, so a rail from 66 to 166 degrees gets its twin from
 * 246 to 346.
 */
const withOpposite = (half: Geometry) => half.copy().add(half.move([0, 0, 0], [0, Math.PI, 0]));

const curved = (from: number, to: number, at: (degrees: number, t: number) => V3, thick: number) =>
  Array.from({ length: 9 }, (_, i) => [...at(lerp(from, to, i / 8), i / 8), thick]);

function deck(): Geometry {
  // A fixed seed gives the planks the same tints on every run.
  const random = seeded(4);
  const planks = Array.from({ length: 15 }, (_, i) => {
    const x = (i - 7) * 0.48;
    // Each plank is as long as the circle is wide at its x: 7.2 in the middle and about 2.58 at
    // the outermost, where x is 3.36. Its ends run into the raised rim, which begins at 3.42.
    const long = 2 * Math.sqrt(RADIUS ** 2 - x * x);
    const plank = block([0.46, 0.16, long], 'wood', { tint: 0.45 + random() * 0.55, open: true });
    return plank.move([x, DECK - 0.08, 0]);
  });
  // biome-ignore format: a table
  const rim = [[0, 0.1], [3.7, 0.1], [3.78, 0.3], [3.78, 0.56], [3.7, 0.6], [3.42, 0.6], [3.42, 0.44], [0, 0.44]];
  // The yellow star is thicker than the red one it lies on, 0.02 against 0.012, so their faces
  // don't fall together and flicker.
  const inlay = (points: number, outer: number, inner: number, red: boolean) =>
    plate(
      starOutline(points, outer, inner),
      red ? 0.012 : 0.02,
      red ? 'paintRed' : 'paintYellow',
    ).move([0, DECK, 0], [-Math.PI / 2, 0, 0]);
  return lathe(rim, 44, 'woodDark', { tint: 0.8 }).add(
    ...planks,
    inlay(8, 1.25, 0.72, true),
    inlay(8, 0.62, 0.4, false),
  );
}

function lantern(): Geometry {
  // biome-ignore format: a table
  const roof = [[0, 0.3], [0.25, 0.3], [0.08, 0.44], [0, 0.52]];
  return block([0.25, 0.3, 0.25], 'glass', { shade: 0.95 })
    .move([0, 0.15, 0])
    .add(lathe(roof, 8, 'paintRed'));
}

function rail(): Geometry {
  // The arch of the handrail: 1.2 at both ends and 1.65 in the middle.
  const heightAt = (t: number) => 1.2 + 0.45 * Math.sin(t * Math.PI);
  const side = new Geometry();
  for (let i = 0; i < RAIL.posts; i++) {
    const t = i / (RAIL.posts - 1);
    const degrees = lerp(RAIL.from, RAIL.to, t);
    const end = i === 0 || i === RAIL.posts - 1;
    // Posts start at 0.5, just under the deck's surface, so no foot hangs free. An end post is
    // 1.45 - 0.5 = 0.95 tall and centred at 0.975.
    const [thick, top] = end ? [0.28, 1.45] : [0.17, heightAt(t) + 0.08];
    const post = block([thick, top - 0.5, thick], end ? 'woodDark' : 'white');
    side.add(
      post.move(onRim(degrees, (top + 0.5) / 2), [0, -rad(degrees), 0]),
      end
        ? lantern().move(onRim(degrees, top))
        : bead(onRim(degrees, top + 0.09), 0.12, 'paintYellow'),
    );
  }
  // A share of 0 runs along the deck and 1 along the arch, so a lower bar bends less than the
  // handrail.
  const along = (share: number, thick: number) =>
    curved(
      RAIL.from,
      RAIL.to,
      (degrees, t) => onRim(degrees, lerp(DECK, heightAt(t), share)),
      thick,
    );
  return side.add(
    bough(along(0.95, 0.1), 'paintRed', { steps: 12 }),
    bough(along(0.48, 0.05), 'white', { steps: 12, sides: 4 }),
  );
}

function steps(): Geometry {
  // The treads fill the opening between the rails, which goes from -14 to 66 degrees.
  const treads = [4, 22, 40].map(degrees =>
    block([0.55, 0.26, 1.24], 'wood', { tint: 0.8, open: true }).move(onRim(degrees, 0.13, 3.9), [
      0,
      -rad(degrees),
      0,
    ]),
  );
  const slabs = [
    [HALF_LENGTH - 0.3, 0.5],
    [4.35, 1.6],
    [3.8, 2.6],
  ].map(([x, z]) => block([0.6, 0.07, 0.85], 'stone', { tint: 0.8 }).move([x, 0.035, z]));
  return new Geometry().add(...treads, ...slabs);
}

export const footbridge = (): Geometry => deck().add(withOpposite(rail().add(steps())));

/** What carries the deck, from the river's bed up: piles and an arch on either side. */
export function footbridgePiles(): Geometry {
  const pile = (degrees: number) =>
    bough(
      [
        [...onRim(degrees, 0, 3.45), 0.26],
        [...onRim(degrees, RIVER_DEPTH + 0.2, 3.45), 0.22],
      ],
      'woodDark',
      { steps: 1, sides: 7, tint: 0.9 },
    );
  // The ends at 88 and 146 degrees lie just inside the piles at 86 and 148. The curve climbs from
  // 2.6 to 4.7, and the power below 1 makes it steeper at the ends and flatter on top.
  const arch = curved(
    88,
    146,
    (degrees, t) => onRim(degrees, 2.6 + 2.1 * Math.sin(t * Math.PI) ** 0.7, 3.5),
    0.17,
  );
  return withOpposite(pile(86).add(pile(148), bough(arch, 'wood', { steps: 12 })));
}
