/*
 * Makes two pieces of a timber fortress: a gate between towers and a plain length of wall. Both
 * get their trunks from one stake builder and their signs from one shield builder, so a change
 * there shows in both. The gate is 7.2 long from end to end, twice the 3.6 of the plain wall.
 */
import type { Colour } from '../palette';
import { archway, plate, plusOutline } from '../shapes/joinery';
import {
  all,
  around,
  built,
  disc,
  flat,
  pole,
  SIDES,
  slab,
  times,
  turned,
  upright,
} from './carpentry';
import { longRoof, pennant, sunSign, tentRoof } from './roofing';
import { footing, logRoom } from './walls';
import { lantern } from './yard';

/** Pointed trunks side by side, along x about the origin. */
function stakes(length: number, height: number) {
  // Rounding to whole trunks lets them fill the length exactly: 3.6 gives 13 at about 0.277 apart,
  // 1.3 gives 5 at 0.26. Both are less than a trunk's 0.32 breadth, so neighbours overlap. Below
  // 0.135 the count is 0 and just the rails remain.
  const count = Math.round(length / 0.27);
  return all(
    times(count, i => {
      // Varies the tops by at most 0.07 either way, the same on each build: trunk 1 gains about
      // 0.047, trunk 2 loses almost 0.07.
      const top = height + Math.sin(i * 2.4) * 0.07;
      const tint = 0.2 + ((i * 0.37) % 0.7);
      // Trunk and point meet at the same radius and height, so the cut leaves no step.
      return all(
        turned(
          [
            [0.16, 0],
            [0.155, top],
          ],
          6,
          'wood',
          tint,
        ).reshade(() => 0.8),
        turned(
          [
            [0.155, top],
            [0, top + 0.3],
          ],
          6,
          'logEnd',
          0.1,
        ),
      ).move([((i + 0.5) / count - 0.5) * length, 0, 0]);
    }),
    [0.25, 0.8].map(share => slab([length, 0.1, 0.06], 'woodDark', [0, height * share, 0.15])),
  );
}

/** A round shield with a plus; turned by 45° it is a times sign. */
const shield = (colour: Colour, turnRad: number) =>
  plate(disc(0.34, 0, 0, 10), 0.06, 'gold', { shade: 0.8 })
    .add(
      flat(disc(0.28, 0, 0, 10), colour, 0.072, 0.5, 0.8),
      flat(plusOutline(0.2, 0.06), 'white', 0.085, 1, 0.9),
    )
    .move([0, 0, 0], [0, 0, turnRad]);

/**
 * Built once for each side and not mirrored, because the sign of `side` also picks the colours and
 * turns the shield from plus to times.
 */
function tower(side: number) {
  const plan = { width: 1.25, depth: 1.25 };
  // Each storey sinks slightly into the next: the corner posts end at 2.65, while the tent roof
  // starts at 2.58 and hides their tops.
  return all(
    footing(plan),
    logRoom(plan, 0.3, 1.8),
    slab([1.5, 0.36, 1.5], 'woodPale', [0, 1.8, 0]),
    slab([1.56, 0.07, 1.56], 'paintRed', [0, 2.14, 0]),
    around(4, () => slab([0.11, 0.45, 0.11], 'white', [0.64, 2.2, 0.64])),
    tentRoof(1.15, 1, 'shingle').move([0, 2.58, 0]),
    pennant(side < 0 ? 'blue' : 'red', 0.55).move([0, 3.42, 0]),
    shield(side < 0 ? 'paintBlue' : 'paintRed', side < 0 ? 0 : Math.PI / 4).move([0, 1.2, 0.65]),
  ).move([side * 1.7, 0, 0]);
}

/** A timber wall whose gate stands open between two towers. */
export function wallGate() {
  // The boards run from x = 0 to -0.88, so the origin is the hinge and the later turn of 1.35 rad
  // swings the leaf about that edge.
  const leaf = all(
    times(4, i => slab([0.22, 1.45, 0.07], 'wood', [-0.11 - i * 0.22, 0.04, 0], i % 2 ? 0.5 : 0.9)),
    [0.3, 1.1].map(y => slab([0.88, 0.08, 0.1], 'iron', [-0.44, y, 0])),
  );
  // One outline for beam and posts: round the outside, then back along the arch in reverse so that
  // it does not cross itself. The feet at ±0.9 are half the arch's 1.8 and must change with it.
  const lintel = [
    ...upright(2.2, 2.15).slice(1),
    [-1.1, 0],
    [-0.9, 0],
    ...archway(1.8, 1.7, 0.45).slice(2).reverse(),
    [0.9, 0],
  ];
  // The stakes cover x from 2.3 to 3.6 and the tower ends at 2.325, so they just meet.
  return built(
    SIDES.map(tower),
    stakes(1.3, 1.45).move([2.95, 0, 0]).onBothSides(),
    plate(lintel, 0.5, 'woodPale', { back: true, shade: 0.8 }).move([0, 0, -0.1]),
    longRoof(
      { width: 1.7, depth: 0.7 },
      { colour: 'shingleTeal', eave: 2.15, ridge: 2.7, overhang: 0.2 },
    ).move([0, 0, 0.1]),
    sunSign(0.2).move([0, 1.88, 0.4]),
    leaf.move([0.9, 0, 0.42], [0, 1.35, 0]).onBothSides(),
    lantern([0.62, 2, 0.55]).onBothSides(),
  );
}

/** A length of wall with a walk behind it. */
export const rampart = () =>
  built(
    footing({ width: 3.6, depth: 0.4 }),
    stakes(3.6, 1.7),
    slab([3.6, 0.08, 0.6], 'woodPale', [0, 1.1, -0.45]),
    [-1.5, 0, 1.5].map(x => pole([x, 0, -0.68], [x, 1.1, -0.68], 0.07, 'wood')),
    shield('paintRed', 0).move([-0.9, 0.95, 0.2]),
    shield('paintBlue', Math.PI / 4).move([0.9, 0.95, 0.2]),
  );
