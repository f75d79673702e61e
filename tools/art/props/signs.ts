/*
 * Makes the signs shown over the previews: arithmetic blocks, an arrow and one sign for each of
 * three buildings. They are put together from plates, balls, crystals and pieces borrowed from the
 * buildings themselves, set side by side about x 0. All but the arrow go through standing, which
 * turns their faces outward once the parts are joined.
 */
import { fruitCrate, marketScales } from '../buildings/market';
import { finial } from '../buildings/parts';
import { clock } from '../buildings/town-hall';
import type { Colour } from '../palette';
import { Geometry } from '../shapes/geometry';
import { ball, plate, plusOutline, rounded } from '../shapes/joinery';
import { withBakedShade } from '../shapes/occlusion';
import { crystal } from './crystal';

/**
 * Shared by the bars and plus blocks, so that all four signs get the same edge and a closed back.
 */
const thick = { edge: 0.045, back: true, tint: 0.6 };

const bar = (width: number, height: number, colour: Colour) =>
  plate(
    rounded(
      [
        [-width, -height],
        [width, -height],
        [width, height],
        [-width, height],
      ],
      0.1,
    ),
    0.26,
    colour,
    thick,
  );

const plusBlock = (colour: Colour) =>
  plate(rounded(plusOutline(0.42, 0.15), 0.07), 0.26, colour, thick);

const standing = (mesh: Geometry) => mesh.faceOutward();

/** Plus, minus, times and divided by, as a child's blocks. */
export function arithmetic(): Geometry {
  // The times sign is the plus block turned by an eighth, so the two always match in size.
  const times = plusBlock('paintBlue').move([0, 0, 0], [0, 0, Math.PI / 4]);
  // The dots are centred at z 0.13, half the bar's depth of 0.26, so they stand out evenly in
  // front and behind.
  const divided = bar(0.42, 0.12, 'paintGreen').add(
    ...[-1, 1].map(side =>
      ball(0.13, 'paintGreen', { rough: 0, fineness: 3 }).move([0, side * 0.31, 0.13]),
    ),
  );
  return standing(
    new Geometry().add(
      plusBlock('paintRed').move([-1.65, 0.44, 0], [0, 0.12, 0.06]),
      bar(0.42, 0.15, 'gold').move([-0.55, 0.42, 0], [0, 0.05, -0.05]),
      times.move([0.55, 0.46, 0], [0, -0.05, 0.04]),
      divided.move([1.65, 0.46, 0], [0, -0.12, -0.05]),
    ),
  );
}

export const arrow = (): Geometry =>
  plate(
    rounded(
      [
        [-0.34, -0.09],
        [0.04, -0.09],
        [0.04, -0.26],
        [0.36, 0],
        [0.04, 0.26],
        [0.04, 0.09],
        [-0.34, 0.09],
      ],
      0.04,
    ),
    0.12,
    'gold',
    { edge: 0.03, back: true, tint: 0.7 },
  );

/** Signs over the previews: what the building is about. */
export const aetherSign = (): Geometry => {
  const stones = new Geometry();
  // The stones fan out from the largest in the middle. The first, with i 0, stands at x -1.24, is
  // set back by 0.2 and leans outward by 0.2; the last mirrors it.
  [0.5, 0.72, 1, 0.72, 0.5].forEach((size, i) => {
    const stone = crystal(size * 0.62, size * 1.15, i % 2 ? 'sapphire' : 'aether');
    stones.add(stone.move([(i - 2) * 0.62, 0, -Math.abs(i - 2) * 0.1], [0, i, (2 - i) * 0.1]));
  });
  return standing(stones);
};

export const townHallSign = (): Geometry =>
  standing(
    new Geometry().add(
      clock().move([0, 0.56, 0], [0, 0, 0], 1.9),
      ...[-1.05, 1.05].map(x => finial(1.35).move([x, 0, 0])),
      ...[-1.75, 1.75].map(x => finial(0.95, 'red').move([x, 0, 0])),
    ),
  );

export function marketSign(): Geometry {
  const sign = marketScales().move([0, 0, 0], [0, 0, 0], 1.35);
  const goods: Colour[] = ['paintRed', 'paintYellow', 'orange', 'leaf'];
  // Each crate is turned toward the middle by its own x, so the one at -1.75 turns by 0.21. The
  // four places must keep pace with the goods.
  goods.forEach((fruit, i) => {
    const x = [-1.75, -1.05, 1.05, 1.75][i];
    sign.add(fruitCrate(fruit, i + 3).move([x, 0.13, 0], [0.25, -x * 0.12, 0], 1.3));
  });
  // Baked last, so that the scales and crates can darken each other where they stand close.
  return withBakedShade(standing(sign), { reach: 0.2 });
}
