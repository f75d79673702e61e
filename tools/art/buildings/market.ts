/*
 * Builds an open market hall with counters, awnings, fruit and a pair of scales on the roof. Small
 * makers return goods round their own origin, and marketHouse places them by the shared width,
 * depth, floor and eaves. It keeps footing, walls, roof and crowning apart, so the result can be
 * shown whole or at a stage of building. Chance comes from fixed seeds, which makes each build the
 * same.
 */
import type { Colour } from '../palette';
import { Geometry } from '../shapes/geometry';
import { arc, ball, block, lathe, plate } from '../shapes/joinery';
import { lerp } from '../shapes/math';
import { seeded } from '../shapes/random';
import { hippedRoof } from '../shapes/roofs';
import { finial, post, stoneRow } from './parts';
import { atStage, type House, type Stage, whole } from './stages';

const WIDTH = 3.6;
const DEPTH = 2.4;
const FLOOR = 0.26;
const EAVES = 1.95;
const SIDES = [-1, 1];

/** A striped awning with a scalloped edge; its upper rim is the origin. */
function awning(width: number, colour: Colour): Geometry {
  const cloth = new Geometry();
  // An odd number gives both outer stripes the awning's own colour, with white between.
  const stripes = 7;
  const wide = width / stripes;
  for (let i = 0; i < stripes; i++) {
    const x = -width / 2 + (i + 0.5) * wide;
    const own = i % 2 ? 'white' : colour;
    // The arc starts at the lower right corner, which is already in the list, so its first point
    // is dropped to avoid a double corner.
    const outline = [
      [-wide / 2, 0],
      [wide / 2, 0],
      [wide / 2, -0.62],
      ...arc([0, -0.62], wide / 2, 360, 180, 6, 0.11).slice(1),
    ];
    cloth.add(plate(outline, 0.02, own, { edge: 0.006, back: true, tint: 0.4 }).move([x, 0, 0]));
  }
  // The cloth is made hanging and then swung out round its upper rim: the 0.62 of its straight
  // part becomes about 0.31 down and 0.54 forward.
  return cloth.move([0, 0, 0], [-1.05, 0, 0]);
}

/** A crate or basket heaped with fruit. */
export function fruitCrate(colour: Colour, seed: number): Geometry {
  // The crate's tint takes the first number and each fruit the next, so another draw in between
  // would shift all the later ones.
  const random = seeded(seed);
  const box = block([0.46, 0.2, 0.34], 'woodPale', { edge: 0.02, tint: random() }).add(
    block([0.5, 0.05, 0.38], 'wood', { edge: 0.01 }).move([0, 0.09, 0]),
  );
  for (let i = 0; i < 15; i++) {
    const [x, z] = [((i % 5) - 2) * 0.085, (Math.floor(i / 5) - 1) * 0.1];
    // The heap is highest in the middle and falls outward: 0.12 for the central fruit, about 0.077
    // for one in a corner.
    const heap = 0.12 - Math.hypot(x, z) * 0.22;
    box.add(ball(0.062, colour, { seed: i }).move([x, 0.1 + heap + random() * 0.02, z]));
  }
  return box;
}

function barrel(): Geometry {
  // The tint climbs and drops back seven times as around goes from 0 to 1, which draws staves
  // without more triangles.
  const wood = lathe(
    [
      [0.15, 0],
      [0.2, 0.2],
      [0.2, 0.3],
      [0.15, 0.5],
      [0, 0.5],
    ],
    14,
    'wood',
    { tint: around => 0.2 + 0.6 * ((around * 7) % 1) },
  );
  for (const y of [0.08, 0.38]) {
    // The hoop stays just outside the wood. At 0.08 the barrel is 0.17 wide from its axis and the
    // hoop 0.187; at 0.38 the wood is 0.18, so the same hoop fits there too.
    const hoop = [
      [0.187, y],
      [0.198, y + 0.025],
      [0.195, y + 0.05],
    ];
    wood.add(lathe(hoop, 14, 'iron'));
  }
  return wood;
}

/** A balance with two pans: the sign of honest reckoning. */
export function marketScales(): Geometry {
  const beam = block([0.9, 0.07, 0.07], 'gold', { edge: 0.02, tint: 0.6 }).move([0, 0.62, 0]);
  beam.add(post(0, 0.66, 0.05, 'gold'), ball(0.07, 'gold').move([0, 0.7, 0]));
  for (const side of SIDES) {
    // The profile goes out along the underside and comes back along the inside, so the pan has a
    // surface on both faces.
    const pan = lathe(
      [
        [0, 0],
        [0.12, 0.02],
        [0.17, 0.08],
        [0.15, 0.08],
        [0, 0.04],
      ],
      16,
      'gold',
      { tint: 0.7 },
    );
    // The two cords lean together: turned by 0.38 round their middles, they meet near x 0 at 0.456
    // and end below at the rim. With the pan at 0.16 they reach 0.616, the middle of the beam.
    for (const lean of SIDES) {
      pan.add(
        block([0.014, 0.4, 0.014], 'gold').move([lean * 0.075, 0.27, 0], [0, 0, lean * 0.38]),
      );
    }
    beam.add(pan.move([side * 0.42, 0.16, 0]));
  }
  return beam;
}

function marketHouse(): House {
  const footing = block([WIDTH, FLOOR, DEPTH], 'woodPale', { open: true, tint: 0.2 }).move([
    0,
    FLOOR / 2,
    0,
  ]);
  for (const side of SIDES) {
    const row = stoneRow(WIDTH + 0.2, FLOOR * 0.8, 0.22, 5 + side);
    footing.add(row.move([-WIDTH / 2 - 0.1, 0, side * (DEPTH / 2 + 0.06)]));
  }
  footing.add(
    block([1, 0.13, 0.34], 'stone', { open: true, tint: 0.8 }).move([0, 0.065, DEPTH / 2 + 0.34]),
  );

  const walls = new Geometry();
  // Here side means front and back for posts and long beams, but left and right for cross beams
  // and counters; both counters stand at the front.
  for (const side of SIDES) {
    // Shares of the half width: the posts stand at 1.65 and 0.594 on each side, and the inner pair
    // frames the way in.
    for (const x of [-1, -0.36, 0.36, 1]) {
      const at = x * (WIDTH / 2 - 0.15);
      walls.add(post(FLOOR, EAVES, 0.085, 'white').move([at, 0, side * (DEPTH / 2 - 0.15)]));
    }
    walls.add(
      block([WIDTH + 0.1, 0.14, 0.16], 'wood', { tint: 0.7 }).move([
        0,
        EAVES,
        side * (DEPTH / 2 - 0.15),
      ]),
      block([0.16, 0.14, DEPTH], 'wood', { tint: 0.5 }).move([side * (WIDTH / 2 - 0.15), EAVES, 0]),
      // The counters stand left and right of the way in.
      block([1.15, 0.52, 0.42], side > 0 ? 'paintBlue' : 'paintGreen').move([
        side * 1.05,
        FLOOR + 0.26,
        DEPTH / 2 - 0.2,
      ]),
      block([1.25, 0.07, 0.52], 'woodPale', { tint: 0.7 }).move([
        side * 1.05,
        FLOOR + 0.55,
        DEPTH / 2 - 0.2,
      ]),
    );
  }
  // Only the back is closed. The wall fills the height from floor to eaves and lies in line with
  // the rear posts.
  walls.add(
    block([WIDTH - 0.3, EAVES - FLOOR, 0.1], 'plaster').move([
      0,
      (EAVES + FLOOR) / 2,
      -DEPTH / 2 + 0.15,
    ]),
  );

  const roof = hippedRoof(WIDTH + 0.5, DEPTH + 0.5, EAVES + 0.02, EAVES + 0.85, 1.2).add(
    block([WIDTH + 0.5 - 2.3, 0.12, 0.6], 'woodDark', { edge: 0.04 }).move([0, EAVES + 0.86, 0]),
  );

  const crowning = new Geometry().add(
    marketScales().move([0, EAVES + 0.9, 0.1]),
    awning(1.3, 'red').move([-1.05, EAVES - 0.06, DEPTH / 2 + 0.02]),
    awning(1.3, 'blue').move([1.05, EAVES - 0.06, DEPTH / 2 + 0.02]),
    barrel().move([-1.95, 0, 1.25]),
    barrel().move([-1.72, 0, 1.55]),
  );
  for (const side of SIDES) {
    crowning.add(finial(0.55, 'red').move([side * 0.8, EAVES + 0.86, 0]));
  }
  const goods: Colour[] = ['paintRed', 'orange', 'leaf', 'paintYellow'];
  goods.forEach((colour, i) => {
    const x = lerp(-1.33, 1.33, i / 3) + (i % 2 ? -0.02 : 0.02);
    // Two crates go on each counter, at -1.33 and -0.79 on the left and 0.79 and 1.33 on the
    // right. A second row stands on the ground before them, using the next colour in the list, and
    // the last one wraps round to the first.
    const place = i < 2 ? -1.33 + i * 0.54 : 0.79 + (i - 2) * 0.54;
    crowning.add(
      fruitCrate(colour, i + 2).move([place, FLOOR + 0.68, DEPTH / 2 - 0.2], [0.22, 0, 0]),
      fruitCrate(goods[(i + 1) % 4], i + 7).move(
        [x * 1.2, 0.1, DEPTH / 2 + 0.42],
        [0.1, 0.3 - i * 0.2, 0],
        0.86,
      ),
    );
  });
  return {
    footing,
    walls,
    roof,
    crowning,
    size: { width: WIDTH, depth: DEPTH, wallTop: EAVES, roofTop: EAVES + 0.9 },
  };
}

export const market = () => whole(marketHouse());
/**
 * The house is built anew on each call, so no geometry is shared between stages.
 */
export const marketAt = (stage: Stage) => atStage(marketHouse(), stage);
