/*
 * Gathers the things a stage can show into one table of makers, keyed by model name. Props and the
 * two rooms go in as they are, while the buildings, plants, animals and yard goods pass through
 * `coarse` first. The meadow and the cloud are lightened before that step, the one by dropping
 * triangles that face away, the other by thinning.
 */
import { cat, hen, owl } from '../../art/buildings/animals';
import { bakery } from '../../art/buildings/bakery';
import { cottage } from '../../art/buildings/cottage';
import { stove } from '../../art/buildings/fairy-tale';
import { farm } from '../../art/buildings/farm';
import { logHouse } from '../../art/buildings/log-house';
import { millSails, millTower } from '../../art/buildings/mill';
import { mine } from '../../art/buildings/mine';
import { councilHouse, terem } from '../../art/buildings/terem';
import { marketStall, tradingRows } from '../../art/buildings/trading-rows';
import { cask, crateOf, railFence, sack, sunflower } from '../../art/buildings/yard';
import { aetherDeposit, goldDeposit, stoneDeposit } from '../../art/nature/deposits';
import { forestBirch, kalina, rowan, sacredBirch } from '../../art/nature/groves';
import { cloud, meadow } from '../../art/nature/meadow';
import { spruce } from '../../art/nature/trees';
import { wagon } from '../../art/props/wagon';
import type { Geometry } from '../../art/shapes/geometry';
import { cross, dot, sub, unit } from '../../art/shapes/math';
import { thinned } from '../../art/shapes/thinning';
import { coarse, type Makers } from './maker';
import {
  bench,
  blackboard,
  bookcase,
  bunting,
  desk,
  dove,
  doveWing,
  parlour,
  teaTable,
} from './props';

/** All cameras look along -z from above, so what faces away from them would only cost time. */
function frontOf(mesh: Geometry): Geometry {
  const seen: number[] = [];
  for (let i = 0; i < mesh.index.length; i += 3) {
    const corners = mesh.index.slice(i, i + 3);
    const [a, b, c] = corners.map(vertex => mesh.pointAt(vertex));
    // The cross product gives the triangle's normal, so the order of its corners matters. Level
    // ground scores 0.4 and stays; a wall facing -z scores -0.9 and goes. The limit lies a little
    // below zero to spare faces seen almost edge-on.
    const facing = dot(unit(cross(sub(b, a), sub(c, a))), [0, 0.4, 0.9]);
    // Tests the depth of one corner, so a triangle that straddles z = 12 stays or goes by its
    // first.
    if (a[2] < 12 && facing > -0.1) seen.push(...corners);
  }
  return mesh.keep(seen);
}

// biome-ignore format: a table
export const SCENERY: Makers = {
  bench, blackboard, bookcase, bunting, desk, dove, doveWing, teaTable,
  // The numbers are the x positions of the windows in the back wall.
  kitchen: () => parlour([1.5, -4.6, 4.6], 'paintRed', 'red'),
  classroom: () => parlour([-4.4, 4.4], 'paintBlue', 'blue'),
  ...coarse({
    bakery, cottage, councilHouse, farm, logHouse, marketStall, millSails, millTower, mine, terem,
    tradingRows, aetherDeposit, goldDeposit, stoneDeposit, forestBirch, kalina, rowan, sacredBirch,
    spruce, cat, hen, owl, stove, wagon,
    meadow: () => frontOf(meadow()),
    // The cloud arrives as a promise, so it has to be awaited before it can be thinned.
    cloud: async () => thinned(await cloud(), 700, 'person'),
    blueHouse: () => logHouse('shingleBlue', 'paintRed', 'paintYellow'),
    // Made at the origin, as are the sack, the crates and the sunflower, because the stage adds
    // the position later.
    cask: () => cask([0, 0, 0]),
    sack: () => sack([0, 0, 0]),
    apples: () => crateOf('paintRed', [0, 0, 0]),
    pumpkins: () => crateOf('orange', [0, 0, 0]),
    fence: () => railFence(4.4),
    sunflower: () => sunflower([0, 0, 0], 1.1),
  }),
};
