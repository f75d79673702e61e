/*
 * Assembles a gold mine from small builders that each work about their own origin, and then moves
 * them into place in one list. The hill is a set of boulders merged before the grass goes on. The
 * portal, sleepers, rails and cart share the line x = 0 and run forward along z, so their heights
 * and depths depend on one another.
 */
import { crystal } from '../props/crystal';
import { archway, plate } from '../shapes/joinery';
import type { V3 } from '../shapes/math';
import {
  all,
  around,
  blob,
  boulder,
  built,
  flat,
  grassedOver,
  points,
  pole,
  prism,
  SIDES,
  slab,
  times,
  turned,
} from './carpentry';
import { gableRoof, pennant } from './roofing';
import { cask, lantern, shrub, wheel } from './yard';

/**
 * Three crystals shrink from 1 to 0.6 and start 0.2 below the cluster's point, which sinks their
 * feet into the rock. The x position also goes to `around`, so clusters at different x are not
 * turned alike.
 */
const nuggets = (at: V3, size: number) =>
  around(3, i => crystal(0.5, 1 - i * 0.2, 'gold').move([0, -0.2, 0.1], [0.45, 0, 0]), at[0])
    .reshade(() => 0.9)
    .move(at, [0, 0, 0], size);

/**
 * Lump 0 crowns the load; the other six go round it in steps of 1.05 rad, and 6 × 1.05 = 6.3 just
 * about closes the circle. Their oval is longer in z, like the stretched body.
 */
const cart = () =>
  all(
    prism('0,.2 .42,.2 .56,.62', 4, 'paintRed').move([0, 0, 0], [0, 0, 0], [1, 1, 1.25]),
    prism('.56,.58 .6,.58 .6,.66 0,.64', 4, 'iron').move([0, 0, 0], [0, 0, 0], [1, 1, 1.25]),
    times(7, i =>
      blob(
        0.17,
        'gold',
        i ? [Math.sin(i * 1.05) * 0.22, 0.7, Math.cos(i * 1.05) * 0.3] : [0, 0.85, 0],
        5,
      ),
    ).reshade(() => 0.9),
    SIDES.map(end => pole([-0.38, 0.2, end * 0.25], [0.38, 0.2, end * 0.25], 0.14, 'iron', 8)),
  );

/**
 * Tilted first and mirrored after, which crosses the two picks. The other way round both would
 * lean to the same side.
 */
const pickSign = () =>
  all(
    slab([0.05, 0.6, 0.04], 'woodPale', [0, -0.3, 0]),
    plate(points('-.22,.18 0,.24 .22,.18 0,.34'), 0.05, 'steel', { tint: 0.8, shade: 0.85 }),
  )
    .move([0, 0, 0], [0, 0, 0.7])
    .onBothSides();

/**
 * The rope hangs at x 0.54, just inside the rim of the 0.55 wheel, and ends at 0.6 where the
 * bucket's mouth is.
 */
const headframe = () =>
  all(
    SIDES.map(z => pole([0.5, 0, z * 0.3], [0, 1.5, z * 0.12], 0.06, 'wood').onBothSides()),
    pole([0, 1.4, -0.2], [0, 1.4, 0.2], 0.07, 'iron'),
    wheel(0.55, 'paintRed').move([0, 1.4, 0]),
    pole([0.54, 1.4, 0], [0.54, 0.6, 0], 0.015, 'bast', 3),
    turned('0,.35 .12,.35 .16,.6 0,.58', 6, 'woodPale').move([0.54, 0, 0]),
  );

/** A hill with veins of gold, a timbered way in and a cart that has just come out. */
export function mine() {
  const portal = { width: 1.7, depth: 1 };
  // A boulder's place in this list is also its third argument, so inserting one in the middle
  // changes that number for those after it.
  const hill: [size: V3, at: V3][] = [
    [
      [2, 3.2, 1.6],
      [-0.2, 0, -0.9],
    ],
    [
      [1.3, 2, 1.4],
      [1.6, 0, -0.5],
    ],
    [
      [1.15, 1.7, 1.3],
      [-1.8, 0, -0.1],
    ],
    [
      [0.7, 0.9, 0.7],
      [1.6, 0, 0.9],
    ],
    [
      [0.5, 0.55, 0.5],
      [-1.6, 0, 1.3],
    ],
    [
      [1.2, 1.3, 0.9],
      [0.5, 0, -2],
    ],
  ];
  // The coal arch lies at 1.215, a hair before the slab's front at 1.2, since faces in one plane
  // would flicker. Sleepers are 0.04 thick and the rails rest at that height.
  return built(
    grassedOver(all(hill.map(([size, at], i) => boulder(size, at, i + 1))), 0.9),
    pennant('paintYellow').move([-0.3, 3, -0.9]),
    headframe().move([1.9, 1.65, -0.4]),
    slab([1.6, 1.6, 1.2], 'woodDark', [0, 0, 0.6]),
    flat(archway(1.3, 1.42, 0.25), 'coal', 1.215, 0, 0.3),
    pole([0.78, 0, 1.28], [0.72, 1.6, 1.28], 0.13, 'wood', 6).onBothSides(),
    pole([-1.05, 1.52, 1.3], [1.05, 1.52, 1.3], 0.13, 'wood', 6),
    gableRoof(portal, {
      colour: 'shingle',
      accent: 'paintYellow',
      boards: 'paintBlue',
      eave: 1.7,
      ridge: 2.55,
      overhang: 0.25,
      joined: true,
    }).move([0, 0, 0.85]),
    pickSign().move([0, 1.92, 1.35]),
    lantern([0.98, 1.42, 1.42]).onBothSides(),
    times(5, i => slab([0.95, 0.04, 0.16], 'wood', [0, 0, 1.4 + i * 0.36], i % 2)),
    slab([0.05, 0.05, 1.8], 'iron', [0.3, 0.04, 2.1]).onBothSides(),
    cart().move([0, 0.02, 2.35]),
    [
      nuggets([-1.8, 1.55, 0.2], 0.8),
      nuggets([1.6, 0.8, 1], 0.6),
      nuggets([-1.05, 2.3, 0], 0.6),
      nuggets([-2.3, 0.2, 1.2], 0.7),
      nuggets([0.6, 1.2, -2.2], 0.8),
    ],
    cask([1.2, 0, 1.9]),
    shrub([2.5, 0, 0.9], 0.35),
  );
}
