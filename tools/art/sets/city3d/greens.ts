/*
 * Builds the planted places of the city: a greenhouse, a tulip garden, a fountain and a park.
 * Small makers for palms, beds, arches and basins give parts round their own middle, and the four
 * exported functions set these out on the ground and pass them to `built`. Fountain and park share
 * `waterworks`, which the park scales to 0.68. Heights and radii of parts that meet are written
 * out in each place, so moving one means moving its neighbours.
 */
import { frog } from '../../buildings/animals';
import {
  all,
  around,
  blob,
  built,
  disc,
  pole,
  slab,
  swung,
  times,
  turned,
  upright,
} from '../../buildings/carpentry';
import { smoothOnion } from '../../buildings/roofing';
import { column, footing, plankDoor } from '../../buildings/walls';
import { picketFence, sunflower } from '../../buildings/yard';
import { bough } from '../../nature/foliage';
import type { Colour } from '../../palette';
import type { Geometry } from '../../shapes/geometry';
import { archway, plate } from '../../shapes/joinery';
import type { V3 } from '../../shapes/math';
import {
  bench,
  bigCoin,
  bright,
  drum,
  paving,
  pool,
  roundTree,
  sized,
  topiary,
  tulip,
} from './pieces';

/**
 * The warp lifts a leaf along its length and then lets it droop, since the square outgrows the
 * slope. At z 1 an even leaf stands 0.7 - 0.6 = 0.1 above the top of the trunk and an odd one 0.2
 * below it, which keeps the crown from looking regular.
 */
const palm = (height: number, at: V3) =>
  all(
    bough(
      [
        [0, 0, 0, 0.14],
        [0.12, height / 2, 0, 0.11],
        [0, height, 0, 0.09],
      ],
      'bark',
    ),
    around(7, i =>
      blob([0.24, 0.05, 0.7], 'leaf', [0, 0, 0.65], 6).warp(([x, y, z]) => [
        x,
        y + height + z * (0.7 - (i % 2) * 0.3) - z * z * 0.6,
        z,
      ]),
    ),
    around(3, () => blob(0.12, 'orange', [0, height - 0.12, 0.16], 5)),
  ).move(at);

/**
 * The top of the stone footing, from which both the dome and the wings rise.
 */
const GLASS_FROM = 0.4;

/** The higher a pane, the more sky it mirrors. */
const glazed = (mesh: Geometry) => bright(mesh).retint(([, y]) => 0.55 + y * 0.16);

function glassWing() {
  // Without its first point, this list holds the start of each pole while the mapped list in `rib`
  // holds its end. The added [-1.3, 0] brings the rib down to its left foot.
  const outline = archway(2.6, 2.1, 1.2, 12).slice(1);
  const rib = (z: number) =>
    all(
      [...outline, [-1.3, 0]]
        .slice(1)
        .map(([x, y], i) => pole([outline[i][0], outline[i][1], z], [x, y, z], 0.055, 'white', 4)),
    );
  return all(
    glazed(plate(archway(2.6, 2.1, 1.2, 12), 2.2, 'water')),
    [0.7, 1.45, 2.2].map(rib),
    outline.map(([x, y]) => pole([x, y, 0], [x, y, 2.2], 0.04, 'white', 4)),
    [-0.45, 0.45].map(x => pole([x, 0, 2.2], [x, 2, 2.2], 0.04, 'white', 4)),
    pole([-1.3, 0.9, 2.2], [1.3, 0.9, 2.2], 0.04, 'white', 4),
    [-0.88, 0, 0.88].map(x => blob([0.34, 0.42, 0.06], 'leaf', [x, 0.35, 2.2])),
  ).move([0, GLASS_FROM, 1.1]);
}

/** Two glass vaults and a dome, through whose top a palm has grown. */
export function greenhouse() {
  // Pairs of radius and height, used for the panes and the frame alike, so that the poles follow
  // the glass.
  const dome = [
    [1.65, GLASS_FROM],
    [1.65, 1.6],
    [1.65, 2.7],
    [1.4, 3.4],
    [0.85, 3.9],
    [0.35, 4.05],
  ];
  // A corner of the octagon lies π/8 to the side of a face's middle. With x negated it gives the
  // corner across the same face, and so the level poles.
  const corner = ([r, y]: number[]): V3 => [
    Math.sin(Math.PI / 8) * r,
    y,
    Math.cos(Math.PI / 8) * r,
  ];
  const frame = around(8, () =>
    all(
      dome.slice(1).map((point, i) => pole(corner(dome[i]), corner(point), 0.06, 'white', 4)),
      dome.map(point =>
        pole(corner(point), [-corner(point)[0], point[1], corner(point)[2]], 0.045, 'white', 4),
      ),
    ),
  );
  const blooms: Colour[] = ['paintRed', 'paintYellow', 'pink'];
  // The face of the dome lies 1.65 × cos(π/8) = 1.52 from the middle, so the door at 1.56 stands
  // just outside it. The palm starts at 3.6, below the dome's top at 4.05, and its crown comes out
  // at 5.1.
  return built(
    footing({ width: 6.6, depth: 2.7 }, GLASS_FROM),
    drum(1.8, 0, GLASS_FROM, 'stone', 8),
    glazed(turned(dome, 8, 'water')),
    frame,
    around(2, glassWing, Math.PI / 2),
    plankDoor('paintGreen').move([0, 0.3, 1.56]),
    slab([1, 0.2, 0.5], 'stone', [0, 0, 1.85]),
    palm(1.5, [0, 3.6, 0]),
    all(
      slab([1.7, 0.22, 0.5], 'brick', [2.2, 0, 1.95]),
      times(5, i => tulip(blooms[i % 3], [1.55 + i * 0.32, 0.15, 1.95])),
      topiary([0.9, 0, 2.2]),
    ).onBothSides(),
  );
}

/** Rows to be counted: each bed is a small times table. */
const tulipBed = (rows: number, columns: number, colour: Colour, at: V3) =>
  all(
    slab([columns * 0.42 + 0.16, 0.1, rows * 0.42 + 0.16], 'soil'),
    times(rows * columns, i =>
      tulip(colour, [
        ((i % columns) - (columns - 1) / 2) * 0.42,
        0.08,
        (Math.floor(i / columns) - (rows - 1) / 2) * 0.42,
      ]),
    ),
  ).move(at);

function roseArch() {
  // The first two points are left out because the flowers on the uprights are placed by hand, at
  // 0.5 and 0.95 on either side.
  const line = archway(1.4, 2.1, 0.7, 14).slice(2);
  return all(
    pole([0.7, 0, 0], [0.7, 1.45, 0], 0.07, 'white').onBothSides(),
    [[0.7, 0.5], [0.7, 0.95], ...line, [-0.7, 0.95], [-0.7, 0.5]].map(([x, y], i) =>
      all(
        blob([0.22, 0.22, 0.26], 'green', [x, y, 0]),
        [-1, 1].map(side =>
          bright(blob(0.11, i % 2 ? 'pink' : 'paintRed', [x * 1.06, y + 0.1, side * 0.2], 5)),
        ),
      ),
    ),
  );
}

/** Tulips in rows behind an arch of roses, and a cherry tree in bloom. */
export const garden = () =>
  built(
    paving(upright(0.9, 4.6, 0, -1.9), 'sand'),
    paving(upright(5, 0.6, 0, -0.3), 'sand', 0.03),
    tulipBed(3, 4, 'paintRed', [-1.55, 0, 1.25]),
    tulipBed(3, 4, 'paintYellow', [1.55, 0, 1.25]),
    tulipBed(3, 4, 'violet', [1.55, 0, -1.25]),
    roundTree(3.1, 'pink', [-1.5, 0, -1.4]),
    bench().move([0, 0, -2]),
    roseArch().move([0, 0, 2.3]),
    all(
      picketFence(1.7, 'white').move([0.85, 0, 2.3]),
      swung(picketFence(4.4, 'white'), Math.PI / 2).move([2.65, 0, 2.2]),
    ).onBothSides(),
    times(3, i => sunflower([0.9 + i * 0.6, 0, -2.3], 1.1 + (i % 2) * 0.25)),
  );

const jets = (count: number, from: number[], to: number[], radius: number) =>
  around(count, () => {
    // `from` and `to` are pairs of distance and height. The peak lies halfway out and 0.18 above
    // the start: from [0.9, 1.3] to [1.5, 0.22] it is at distance 1.2 and height 1.48.
    const peak = [0, from[1] + 0.18, from[0] + (to[0] - from[0]) * 0.5, radius];
    // The jet widens as it falls, from 0.7 of the radius to 1.2, and the blob added below hides
    // its end.
    const arc = bough(
      [[0, from[1], from[0], radius * 0.7], peak, [0, to[1], to[0], radius * 1.2]],
      'water',
      { sides: 4, steps: 5, tint: 1 },
    );
    return bright(
      arc.add(blob([radius * 3, radius * 1.4, radius * 3], 'snow', [0, to[1], to[0]], 5)),
    );
  });

/**
 * The outline is drawn for a radius of 1 and scaled as a whole, so a smaller bowl is shallower
 * too.
 */
const bowl = (radius: number, y: number) =>
  sized(
    bright(
      all(
        turned('.15,-.4 .7,-.25 1,0 1,.07 .88,.07 .86,0', 12, 'white'),
        turned('.87,.03 0,.03', 12, 'water', 0.7),
      ),
    ),
    radius,
    [0, y, 0],
  );

/**
 * The jets depend on the bowls: the upper ones start over the small bowl at 2.14 and land at
 * distance 0.78 and height 1.3, inside the large one, whose water reaches out to about 0.87. The
 * lower ones start there and fall to 0.22 in the pool.
 */
const waterworks = () =>
  all(
    sized(pool('white'), [1.9, 3, 1.9]),
    bright(turned('.45,.1 .3,.5 .2,.9 .26,1.2 .13,1.7 .18,2.1 .08,2.45', 8, 'white')),
    bowl(1, 1.25),
    bowl(0.55, 2.1),
    jets(8, [0.9, 1.3], [1.5, 0.22], 0.055),
    jets(6, [0.48, 2.14], [0.78, 1.3], 0.04),
  );

/** Three basins under a golden coin; a frog has made a wish. */
export const fountain = () =>
  built(
    paving(disc(2.85, 0, 0, 16), 'sand'),
    waterworks(),
    bigCoin(0.36).move([0, 2.4, 0], [0, 0.7, 0]),
    frog().move([0.7, 0.42, 1.78], [0, 0.5, 0]),
    around(4, () => topiary([0, 0, 2.55]), Math.PI / 4 + 0.4),
    around(2, () => swung(bench(), Math.PI).move([0, 0, 2.5]), Math.PI / 2 + 0.4),
  );

/**
 * The parts stack by height: the floor ends at 0.2, columns of 1.3 reach 1.5 where the ring
 * begins, and the roof starts at 1.64, a little under the ring's top at 1.66, to leave no gap.
 */
const pavilion = () =>
  all(
    drum(1.05, 0, 0.2, 'white', 8),
    around(6, () => column(1.3, 'white', 0.09).move([0, 0.2, 0.85])),
    bright(turned('0,1.5 1.15,1.5 1.15,1.62 1,1.66', 12, 'white')),
    bright(turned('1,1.64 .88,2.05 .5,2.35 0,2.45', 12, 'shingleTeal')),
    bright(smoothOnion(0.26)).move([0, 2.4, 0]),
  );

/** Hedges round a pond with a fountain, a pavilion, and trees of three colours. */
export const royalPark = () =>
  built(
    paving(disc(2.1, 0.6, 0.6, 16), 'sand'),
    paving(upright(0.9, 2, 0.6, 1.9), 'sand', 0.03),
    sized(waterworks(), 0.68, [0.6, 0, 0.6]),
    pavilion().move([-1.9, 0, -1.5]),
    roundTree(2.8, 'leaf', [0.5, 0, -2.6]),
    roundTree(2.4, 'leafGold', [2.7, 0, -1.9]),
    roundTree(2.2, 'pink', [-3, 0, 1]),
    tulipBed(2, 3, 'paintRed', [-1.9, 0, 2.4]),
    tulipBed(3, 1, 'paintYellow', [3.1, 0, 0.4]),
    bench().move([-1.2, 0, 0.8], [0, Math.PI / 2, 0]),
    slab([2.7, 0.5, 0.36], 'spruce', [-1.5, 0, 3.4], 0.8),
    slab([1.7, 0.5, 0.36], 'spruce', [2.2, 0, 3.4], 0.8),
    slab([0.36, 0.5, 4], 'spruce', [3.7, 0, 0.7], 0.8),
    slab([0.36, 0.5, 4], 'spruce', [-3.7, 0, 0.2], 0.8),
    [0, 1.2].map(x =>
      all(drum(0.16, 0, 0.85, 'white', 6), bright(blob(0.17, 'gold', [0, 1, 0]))).move([x, 0, 3.4]),
    ),
  );
