/*
 * Assembles a round well from turned and sawn pieces that share one set of coordinates, with the
 * ground at 0 and the axis at the origin. Stones, lining, water and rim nest by radius, while
 * posts, axle, rope and bucket stack by height under the roof. Paving is optional, and an empty
 * list takes its place.
 */
import type { Colour } from '../palette';
import { frog } from './animals';
import { all, around, built, pole, prism, slab, turned } from './carpentry';
import { cockerel, longRoof } from './roofing';
import { cask, shrub, wheel } from './yard';

/**
 * Height of the stone wall. Its two rows start at 0 and 0.25 and are 0.235 tall, which leaves a
 * joint of 0.015. The lining, the wooden ring and the frog have their heights written out, so they
 * must be moved by hand if this changes.
 */
const RIM = 0.5;

/**
 * Modelled with its foot at 0 and hung at 0.74 later. That puts the water at 0.94 and the lip at
 * 0.98, so the rope, ending at 0.95, dips just inside.
 */
const bucket = () =>
  all(
    turned('0,0 .11,0 .15,.24 .12,.24', 7, 'woodPale'),
    turned('.13,.2 0,.2', 7, 'water'),
    turned('.13,.06 .14,.11', 7, 'iron'),
  );

/** Paving with a trough and a bench. */
const court = () =>
  all(
    prism('2.25,0 2.2,.04 0,.04', 12, 'sand', 0.2),
    around(14, i =>
      prism('.36,0 .32,.07 0,.07', 5, 'stone', (i * 0.37) % 1).move(
        [0, 0, 1.45 + (i % 2) * 0.32],
        [0, i, 0],
      ),
    ),
    all(slab([1.1, 0.3, 0.42], 'wood'), slab([0.96, 0.02, 0.28], 'water', [0, 0.295, 0])).move(
      [-1.35, 0.04, 1],
      [0, -0.9, 0],
    ),
    all(
      slab([1.1, 0.06, 0.3], 'woodPale', [0, 0.24, 0]),
      slab([0.1, 0.24, 0.26], 'wood', [0.4, 0, 0]).onBothSides(),
    ).move([1.4, 0.04, 1], [0, 0.9, 0]),
    cask([1.3, 0.04, -1.1]),
    shrub([-1.4, 0.04, -1.2]),
  );

/** A roofed well; a frog with a crown waits on its rim. */
export const well = (roof: Colour = 'shingleTeal', paved = false) =>
  built(
    [0, 1].map(row =>
      around(
        11,
        i =>
          slab(
            [0.5, RIM / 2 - 0.015, 0.24],
            (i + row) % 3 ? 'stone' : 'stoneDark',
            [0, (row * RIM) / 2, 0.78],
            0.4 + ((i * 0.37) % 0.6),
          ),
        row * 0.29,
      ),
    ),
    prism('.84,0 .84,.5', 11, 'stoneDark', 0),
    prism('.96,.48 .96,.57 .62,.57 .62,.3', 11, 'woodPale'),
    turned('.66,.4 0,.4', 11, 'water').reshade(() => 0.95),
    all(
      slab([0.16, 2, 0.16], 'wood', [0.85, 0, 0], 0.8),
      pole([0.85, 1.4, 0], [0.85, 1.85, 0.5], 0.04, 'wood', 4),
      pole([0.85, 1.4, 0], [0.85, 1.85, -0.5], 0.04, 'wood', 4),
    ).onBothSides(),
    pole([-0.9, 1.3, 0], [1.05, 1.3, 0], 0.08, 'woodPale', 6),
    pole([-0.2, 1.3, 0], [0.2, 1.3, 0], 0.115, 'bast', 6),
    pole([0, 0.95, 0.1], [0, 1.3, 0.1], 0.018, 'bast', 3),
    bucket().move([0, 0.74, 0.1]),
    wheel(0.42, 'paintRed').move([1.04, 1.3, 0], [0, Math.PI / 2, 0]),
    longRoof(
      { width: 1.9, depth: 1.1 },
      { colour: roof, accent: 'paintRed', eave: 1.9, ridge: 2.5, overhang: 0.3 },
    ),
    cockerel().move([0, 2.55, 0], [0, 0, 0], 0.8),
    frog().move([-0.4, 0.57, 0.68], [0, -0.2, 0]),
    paved ? court() : [],
  );
