/*
 * Builds three prize models out of one small coin, a chest, a purse and some crystals. `heap` and
 * `stack` place fresh coins from `smallCoin`, `gems` places the crystals, and each exported prize
 * joins them with their container before shade is baked over the whole. Every prize seeds its own
 * number source and hands it to its heaps and stacks in turn, so the coins fall the same way each
 * time; reordering those calls or adding a draw moves all coins that follow.
 */
import type { Colour } from '../palette';
import { Geometry } from '../shapes/geometry';
import { arc, ball, block, lathe, plate, plusOutline, rounded } from '../shapes/joinery';
import type { V3 } from '../shapes/math';
import { withBakedShade } from '../shapes/occlusion';
import { type Random, seeded } from '../shapes/random';
import { crystal } from './crystal';

const COIN = 0.13;

/** A coin simple enough to lie in heaps; flat on the ground, its plus up. */
function smallCoin(): Geometry {
  const disc = lathe(
    [
      [0, 0],
      [COIN, 0],
      [COIN, 0.026],
      [COIN * 0.86, 0.032],
      [COIN * 0.8, 0.024],
      [0, 0.024],
    ],
    24,
    'gold',
    { tint: 0.6 },
  );
  // The plus is 0.012 thick and starts at 0.022, so it is sunk 0.002 into the face at 0.024 and
  // ends at 0.034, just above the rim's 0.032.
  const plus = plate(plusOutline(COIN * 0.5, COIN * 0.17), 0.012, 'gold', { edge: 0.005, tint: 1 });
  return disc.add(plus.move([0, 0.022, 0], [-Math.PI / 2, 0, 0]));
}

/** Coins that have slid down a heap of the given shape. */
function heap(count: number, radius: number, height: number, random: Random): Geometry {
  const coins = new Geometry();
  for (let i = 0; i < count; i++) {
    const a = random() * Math.PI * 2;
    // The square root spreads the coins evenly over the area instead of crowding the middle: of
    // 90, the first lies at 0.07 of the radius and the last at 0.997.
    const out = Math.sqrt((i + 0.5) / count);
    const y = height * (1 - out ** 1.6);
    // The lean fades out below a height of 1/6, so coins at the foot of the heap lie nearly flat.
    // The angle `a` both places and turns a coin, so it tilts along its own way down.
    const lean = 0.25 + random() * 0.5;
    const at: V3 = [Math.sin(a) * out * radius, y, Math.cos(a) * out * radius];
    coins.add(
      smallCoin()
        .move([0, 0, 0], [lean * Math.min(1, y * 6), a, 0])
        .move(at),
    );
  }
  return coins;
}

/**
 * A step of 0.031 is a little less than the rim's 0.032, so no gap shows between neighbours; the
 * sideways shift stays within 0.01 of the middle.
 */
const stack = (coins: number, random: Random): Geometry =>
  new Geometry().add(
    ...Array.from({ length: coins }, (_, i) =>
      smallCoin().move([(random() - 0.5) * 0.02, i * 0.031, (random() - 0.5) * 0.02]),
    ),
  );

/** An open chest of wood and iron, filled to the brim. */
function chest(wood: Colour, metal: Colour): Geometry {
  const [width, height, depth] = [1.3, 0.56, 0.82];
  const box = block([width, height, depth], wood, { edge: 0.03, tint: 0.5 }).move([
    0,
    height / 2,
    0,
  ]);
  const lid = plate(
    [[-depth / 2, 0], [depth / 2, 0], ...arc([0, 0], depth / 2, 0, 180, 12, 0.32)],
    width,
    wood,
    { edge: 0.02, back: true, tint: 0.6 },
  ).move([-width / 2, 0, 0], [0, Math.PI / 2, 0]);
  const band = (x: number) =>
    plate(
      [
        ...arc([0, 0], depth / 2 + 0.025, 0, 180, 12, 0.345),
        ...arc([0, 0], depth / 2 - 0.03, 180, 0, 12, 0.29),
      ],
      0.12,
      metal,
      { edge: 0.012, back: true, tint: 0.6 },
    ).move([x - 0.06, 0, 0], [0, Math.PI / 2, 0]);
  // The first move brings the lid's back edge to the origin, so that the turn of -1.25 swings the
  // lid about that edge, which then lands on the back of the box at a height of 0.58. Without it
  // the lid would swing about its middle.
  const open = lid
    .add(band(-0.48), band(0.48))
    .move([0, 0, depth / 2])
    .move([0, height + 0.02, -depth / 2], [-1.25, 0, 0]);
  for (const x of [-0.48, 0.48]) {
    box.add(
      block([0.12, height + 0.03, depth + 0.05], metal, { edge: 0.015, tint: 0.6 }).move([
        x,
        height / 2,
        0,
      ]),
    );
  }
  const lock = plate(rounded(plusOutline(0.13, 0.06), 0.02), 0.05, metal, {
    edge: 0.015,
    tint: 0.9,
  });
  return box.add(
    block([width + 0.05, 0.07, depth + 0.05], metal, { edge: 0.015, tint: 0.5 }).move([
      0,
      height,
      0,
    ]),
    lock.move([0, height * 0.62, depth / 2 + 0.01]),
    ball(0.035, 'ruby').move([0, height * 0.62, depth / 2 + 0.065]),
    open,
  );
}

const gems = (colours: Colour[], places: V3[], size: number): Geometry =>
  new Geometry().add(
    ...places.map((at, i) =>
      crystal(size, size * 1.25, colours[i % colours.length]).move(at, [0.5 + i, i * 1.7, 0.4]),
    ),
  );

/** A chest that overflows with coins and stones of all colours. */
export function legendaryPrize(): Geometry {
  const random = seeded(21);
  // Squeezed to 0.68 in depth, the heap's radius of 0.56 becomes 0.38, which keeps the coins'
  // centres within the 0.41 from the middle of the box to its front.
  const inside = heap(90, 0.56, 0.3, random).move([0, 0.54, 0.02], [0, 0, 0], [1, 1, 0.68]);
  const before = heap(34, 0.5, 0.1, random).move([0.05, 0.05, 0.72], [0, 0, 0], [1.5, 1, 0.7]);
  const stones = gems(
    ['ruby', 'sapphire', 'emerald', 'amethyst'],
    [
      [-0.36, 0.72, 0.26],
      [0.3, 0.74, 0.28],
      [0.02, 0.92, 0.02],
      [0.46, 0.08, 0.86],
      [-0.55, 0.08, 0.8],
    ],
    0.22,
  );
  return withBakedShade(chest('woodDark', 'gold').add(inside, before, stones).faceOutward(), {
    reach: 0.3,
  });
}

/** A leather purse with coins and a few stones. */
export function rarePrize(): Geometry {
  const random = seeded(5);
  const bag = lathe(
    [
      [0, 0],
      [0.36, 0.01],
      [0.5, 0.14],
      [0.5, 0.32],
      [0.34, 0.56],
      [0.18, 0.68],
      [0.2, 0.74],
      [0.31, 0.86],
      [0.27, 0.87],
      [0, 0.7],
    ],
    40,
    'violet',
    { tint: (around, y) => 0.4 + 0.3 * Math.sin(around * Math.PI * 2 * 9) * (y > 0.4 ? 1 : 0.2) },
  );
  // Nine pleats, none below 0.3 and full from about 0.63 up, where they change the radius by 5
  // percent. The warp comes before the cord is added, so that the cord stays round.
  bag.warp(([x, y, z]) => {
    const a = Math.atan2(x, z);
    const pleat = 1 + 0.05 * Math.sin(a * 9) * Math.min(1, Math.max(0, y - 0.3) * 3);
    return [x * pleat, y, z * pleat];
  });
  const cord = lathe(
    [
      [0.18, 0.65],
      [0.225, 0.67],
      [0.225, 0.71],
      [0.18, 0.73],
    ],
    32,
    'gold',
  );
  const sign = plate(rounded(plusOutline(0.13, 0.045), 0.015), 0.03, 'gold', {
    edge: 0.01,
    tint: 0.9,
  });
  bag.add(cord, sign.move([0, 0.26, 0.485]));
  return withBakedShade(
    bag
      .add(
        heap(30, 0.5, 0.08, random).move([0.12, 0.03, 0.42], [0, 0, 0], [1.35, 1, 0.8]),
        stack(6, random).move([0.66, 0, 0.1]),
        gems(
          ['sapphire', 'emerald'],
          [
            [-0.42, 0.08, 0.56],
            [0.3, 0.12, 0.66],
          ],
          0.2,
        ),
      )
      .faceOutward(),
    { reach: 0.3 },
  );
}

/** Three little towers of coins. */
export function commonPrize(): Geometry {
  const random = seeded(9);
  // The coin turned by 1.2 stands nearly upright: its edge reaches 0.13 × sin 1.2 = 0.121 below
  // its middle, so at 0.125 it just clears the ground.
  const coins = stack(5, random)
    .move([-0.27, 0, 0.02])
    .add(
      stack(9, random).move([0.02, 0, -0.12]),
      stack(7, random).move([0.3, 0, 0.03]),
      smallCoin().move([0.06, 0.125, 0.2], [1.2, 0.1, 0]),
      smallCoin().move([-0.2, 0, 0.32]),
      smallCoin().move([0.32, 0, 0.34]),
    );
  return withBakedShade(coins.faceOutward(), { reach: 0.2 });
}
