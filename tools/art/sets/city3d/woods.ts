/*
 * Makes the trees, bushes, grasses, flowers, mushrooms and stones of the city, with few sides to
 * each shape. The table at the end maps each name to a function, so a mesh is built only when its
 * entry is called; just the bush's heap is worked out on loading. Several entries share one maker
 * and differ in colour, count, lean or seed. Plants are built upwards from y = 0, the ground.
 */
import {
  all,
  around,
  blob,
  boulder,
  flat,
  points,
  swung,
  times,
  turned,
} from '../../buildings/carpentry';
import { bead, bough, crownOf, heapOf, spotsOn } from '../../nature/foliage';
import { forestBirch } from '../../nature/groves';
import { spruce } from '../../nature/trees';
import type { Colour } from '../../palette';
import type { Geometry } from '../../shapes/geometry';
import { GOLDEN_ANGLE, type V3 } from '../../shapes/math';
import { roundTree, sized } from './pieces';

/** More than a thousand of these stand at once, most of them a few pixels high. */

// biome-ignore format: a table
const CROOKED = [
  [[0, 0, 0, 0.3], [0.35, 0.8, 0, 0.2], [-0.2, 1.6, 0.1, 0.17], [0.2, 2.7, 0, 0.08]],
  [[0.2, 1, 0, 0.13], [0.8, 1.4, 0.2, 0.1], [1.1, 2.1, 0.3, 0.05]],
  [[-0.15, 1.5, 0.1, 0.11], [-0.7, 1.7, -0.2, 0.09], [-1, 2.3, -0.4, 0.04]],
];

/**
 * Each row of the table is a path of x, y, z and thickness, from the thick end to the thin one.
 * The two side boughs start inside the trunk: at y = 1 its middle is at x = 0.21, and the first
 * bough begins at 0.2. Bend the trunk and their first points must follow.
 */
const boughs = () =>
  all(CROOKED.map(line => bough(line, 'bark', { sides: 5, steps: 5, tint: 0.7 })));

/**
 * Three of the clumps sit on the ends of the boughs, 0.15 to 0.25 above the last points in the
 * table, so they have to move along with it.
 */
const twistedTree = (leaves: Colour) =>
  boughs().add(
    crownOf(
      [
        [0.2, 2.95, 0, 0.9, 0.7],
        [0.35, 3.4, 0.1, 0.55, 0.8],
        [1.1, 2.25, 0.3, 0.65, 0.7],
        [-1, 2.45, -0.4, 0.7, 0.7],
      ],
      leaves,
    ),
  );

/** Its bare stem tells it from a spruce. */
const pine = () =>
  all(
    turned('.2,0 .13,.5 .1,2.2', 6, 'bark', 0.8),
    times(4, i =>
      turned(
        [
          [0, 0.1],
          [1.15 - i * 0.22, 0],
          [0, 1.15],
        ],
        8,
        'spruce',
      )
        .retint(([, y]) => 0.9 - y * 0.6)
        .move([0, 1.3 + i * 0.62, 0], [0, i, 0]),
    ),
  );

/**
 * Made once and shared, so the blossoms of the flowering bush are placed on the same heap as its
 * leaves.
 */
const BUSH = heapOf([0, 0.4, 0, 0.7, 0.75], 5, 0.42, 3, 0);
/**
 * Whatever hangs below the ground is pressed flat onto it: a y of -0.2 becomes 0.
 */
const bush = (leaves: Colour) =>
  crownOf(BUSH, leaves, 0).warp(([x, y, z]) => [x, Math.max(0, y), z]);

/** For leaves that lean forward: their backs become the side that is seen, and are lit like the ground. */
function upward(mesh: Geometry): Geometry {
  // Normals are a flat row of x, y, z, so index 1 of each three is y and every normal becomes 0,
  // 1, 0. This changes the mesh that was passed in, so hand over a fresh one.
  mesh.normal = mesh.normal.map((_, i) => (i % 3 === 1 ? 1 : 0));
  return mesh.turnInsideOut();
}

/**
 * Blades are 1, 0.82 or 0.64 long in turn. Every second one stands further out, at 0.4 instead of
 * 0.15, and leans twice as far, 1.2 times the angle instead of 0.6.
 */
const blades = (count: number, wide: number, leanRad: number, colour: Colour) =>
  upward(
    around(count, i =>
      flat(
        [
          [-wide, 0],
          [wide, 0],
          [0, 1 - (i % 3) * 0.18],
        ],
        colour,
      )
        .retint(([, y]) => y)
        .move([0, 0, 0.15 + (i % 2) * 0.25], [leanRad * (0.6 + (i % 2) * 0.6), 0, 0]),
    ),
  );

/**
 * The tint is set before the bend because it reads the height along the flat leaf. The bend lifts
 * y and then pulls it down by half its square: the tip at 1.4 ends at 0.84 on the long fronds and
 * at 0.42 on the others, below their peak of 0.5.
 */
const fern = () =>
  upward(
    around(7, i =>
      flat(points('0,0 .2,.45 .16,.9 0,1.4 -.16,.9 -.2,.45'), 'green')
        .retint(([, y]) => y * 0.7)
        .warp(([x, y]) => [x, y * (1.3 - (i % 2) * 0.3) - y * y * 0.5, y * 0.75]),
    ),
  );

/**
 * Hands out places for flower heads on a ring of radius 0.8, at heights of 0.9 and 0.65 in turn.
 * The golden angle keeps them apart for any count. The maker has to draw the stem down to the
 * ground itself.
 */
const spread = (count: number, make: (at: V3, i: number) => Geometry) =>
  times(count, i =>
    make(
      [Math.sin(i * GOLDEN_ANGLE) * 0.8, 0.9 - (i % 2) * 0.25, Math.cos(i * GOLDEN_ANGLE) * 0.8],
      i,
    ),
  );

/**
 * One flower for each colour. The stem is 0.9 long below the head, so under the lower heads its
 * foot ends 0.25 beneath the ground.
 */
const flowers = (petals: Colour[]) =>
  spread(petals.length, ([x, y, z], i) =>
    all(
      turned('0,-.9 .05,-.1', 3, 'leaf'),
      turned('0,-.16 .42,0 0,-.03', 5, petals[i], 0.8),
      turned('.15,-.02 0,.08', 4, 'orange'),
    ).move([x, y, z]),
  );

/**
 * The leaves are set around their own middle first and then moved. The stem is added after that
 * move because it is already in its final place, with y as its length.
 */
const clover = () =>
  spread(3, ([x, y, z]) =>
    around(3, () => turned('.34,0 0,.1', 5, 'grass').move([0, 0, 0.32]))
      .move([x, y, z])
      .add(
        turned(
          [
            [0, 0],
            [0.05, y],
          ],
          3,
          'leaf',
        ).move([x, 0, z]),
      ),
  );

/**
 * The white spots lie at radius 0.36 and height 0.86, on the slope of the cap, and are tilted to
 * follow it. Another cap profile needs other numbers here.
 */
const toadstool = () =>
  all(
    turned('.2,0 .15,.55', 5, 'linen'),
    turned('0,.5 .62,.5 .42,.85 0,1', 6, 'paintRed'),
    around(3, () => turned('.13,0 0,.04', 4, 'white').move([0, 0.86, 0.36], [0.7, 0, 0])),
  );

/**
 * Each shelf is a third of a turn further round and 0.24 higher, so they climb the stump.
 */
const shelfFungus = () =>
  all(
    turned('.5,0 .4,.2 .38,1 0,1', 6, 'bark'),
    around(3, i => blob([0.42, 0.1, 0.38], 'orange', [0, 0.3 + i * 0.24, 0.45], 5)),
  );

/**
 * The small stone sits at the edge of the large one and takes the next seed. That is why the table
 * counts 1, 3, 5: no seed is used twice.
 */
const rock = (size: V3, seed: number) =>
  all(boulder(size, [0, 0, 0], seed), boulder([0.45, 0.4, 0.4], [size[0], 0, 0.4], seed + 1));

/** By the names under which the city asks for them. */
export const WOODS: Record<string, () => Geometry> = {
  CommonTree_1: () => roundTree(3, 'leaf', [0, 0, 0]),
  CommonTree_3: forestBirch,
  Pine_2: spruce,
  Pine_4: pine,
  TwistedTree_2: () => twistedTree('leafGold'),
  TwistedTree_5: () => twistedTree('green'),
  // Two sets of bare boughs, the second turned and at 0.8 of the size, make a denser tree from the
  // same table.
  DeadTree_1: () => all(boughs(), sized(swung(boughs(), 2), 0.8)),
  Bush_Common: () => bush('leaf'),
  Bush_Common_Flowers: () =>
    bush('green').add(...spotsOn(BUSH, 5, 2, [0.3, 0.9]).map(at => bead(at, 0.16, 'pink'))),
  Fern_1: fern,
  // Short and tall grass start from blades of the same length; the stronger lean is what makes the
  // short ones low.
  Grass_Common_Short: () => blades(7, 0.2, 0.7, 'grass'),
  Grass_Common_Tall: () => blades(8, 0.13, 0.4, 'grass'),
  Grass_Wispy_Short: () => blades(8, 0.12, 0.9, 'leaf'),
  Grass_Wispy_Tall: () => blades(9, 0.08, 0.5, 'straw'),
  Flower_3_Group: () => flowers(['white', 'paintYellow', 'white']),
  Flower_4_Group: () => flowers(['paintRed', 'pink', 'paintBlue', 'paintRed']),
  Clover_1: clover,
  Mushroom_Common: toadstool,
  Mushroom_Laetiporus: shelfFungus,
  Rock_Medium_1: () => rock([0.9, 1, 0.8], 1),
  Rock_Medium_2: () => rock([1.2, 0.8, 0.9], 3),
  Rock_Medium_3: () => rock([0.8, 0.9, 1.1], 5),
  Pebble_Round_2: () => blob([1, 0.5, 0.8], 'stone', [0, 0.5, 0], 7),
  Pebble_Round_3: () =>
    all(
      blob([0.9, 0.5, 0.8], 'rock', [0, 0.5, 0], 7),
      blob([0.5, 0.3, 0.5], 'stone', [1.2, 0.3, 0.4]),
    ),
};
