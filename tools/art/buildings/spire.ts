/*
 * Builds a tapering four-sided stone with a crystal on top, ringed by four small stones on its
 * diagonals. The sign makers in `RUNES` serve both: each small stone bears one sign, while each
 * face of the tall one bears three, starting one further on per side, so side 1 shows entries 1, 2
 * and 3. Higher signs shrink and move inward, and their tilt of 0.097 follows that slope, 0.047 in
 * for 0.48 up.
 */
import { crystal } from '../props/crystal';
import { plusOutline } from '../shapes/joinery';
import { all, around, built, disc, flat, pole, prism, turned, upright } from './carpentry';

/**
 * Starts at -0.055, half its height, to be centred on the origin; the dots of the division sign
 * are spaced evenly round that middle.
 */
const bar = () => flat(upright(0.4, 0.11, 0, -0.055), 'aether');
/**
 * A quarter of PI turns this same shape into the times sign.
 */
const plus = () => flat(plusOutline(0.2, 0.055), 'aether');

/** The four signs of arithmetic. */
const RUNES = [
  plus,
  bar,
  () => plus().move([0, 0, 0], [0, 0, Math.PI / 4]),
  () =>
    all(
      bar(),
      [-0.15, 0.15].map(y => flat(disc(0.06, 0, y, 6), 'aether')),
    ),
];

/** A white stone that holds a crystal aloft, in a ring of four that bear the signs. */
export const spire = () =>
  built(
    prism('2.25,0 2.2,.12 0,.12', 8, 'stone', 0.5),
    prism('1.3,.12 1.25,.26 0,.26', 8, 'stone', 1),
    prism('1.5,.125 1.38,.135', 8, 'aether'),
    prism('.95,.26 .85,.55 .66,.62', 4, 'stoneDark', 0.9),
    prism('.66,.6 .42,2.35', 4, 'snow').reshade(() => 0.8),
    prism('.42,2.3 .62,2.42 .62,2.52 0,2.52', 4, 'gold', 0.8),
    around(4, side =>
      all(
        [0, 1, 2].map(row =>
          RUNES[(side + row) % 4]().move(
            [0, 0.98 + row * 0.48, 0.445 - row * 0.047],
            [-0.097, 0, 0],
            0.9 - row * 0.1,
          ),
        ),
      ),
    ),
    around(
      4,
      () =>
        pole([0, 2.5, 0.5], [0, 2.95, 0.62], 0.045, 'gold', 4).add(
          turned('.06,0 0,.4', 4, 'gold').move([0, 2.93, 0.62], [-0.35, 0, 0]),
        ),
      Math.PI / 4,
    ),
    crystal(0.85, 1.45, 'aether')
      .reshade(() => 0.85)
      .move([0, 2.62, 0]),
    around(
      4,
      i =>
        all(
          prism('.42,.1 .42,.95 0,1.15', 4, 'rock', 0.7).move([0, 0, 0], [0, 0, 0], [1, 1, 0.6]),
          RUNES[i]().move([0, 0.58, 0.195]),
          crystal(0.22, 0.42, 'aether').move([0, 1.22, 0]),
        ).move([0, 0, 1.75]),
      Math.PI / 4,
    ),
  );
