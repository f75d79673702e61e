/*
 * Builds the city's tall landmarks: a lighthouse, a palace, two castles and a wizard's tower.
 * Small makers for towers, banners, gates and battlements return meshes that stand on or hang from
 * the origin, and the exported functions move them into place and join them. Plans of width and
 * depth are centred on the origin, and onWall sets a part against one side of such a plan. Parts
 * are sunk a little into their neighbours so that no gaps show, which ties many of the written
 * heights together.
 */
import {
  all,
  around,
  blob,
  boulder,
  built,
  flat,
  points,
  pole,
  prism,
  SIDES,
  slab,
  times,
  turned,
  upright,
} from '../../buildings/carpentry';
import {
  cockerel,
  gableRoof,
  longRoof,
  pennant,
  porch,
  scaledOnion,
  smoothOnion,
  sunSign,
  tentRoof,
} from '../../buildings/roofing';
import {
  footing,
  keelWindow,
  onWall,
  type Plan,
  plankDoor,
  plasterRoom,
  steps,
  tallWindow,
} from '../../buildings/walls';
import type { Colour } from '../../palette';
import { crystal } from '../../props/crystal';
import { plate, plusOutline, starOutline } from '../../shapes/joinery';
import { lerp } from '../../shapes/math';
import { bright, drum, paving, pool, shaft, sized, topiary } from './pieces';

/**
 * The order counts: battlements takes even places as walls that run along the width and odd ones
 * as walls along the depth.
 */
const WALLS = ['front', 'right', 'back', 'left'] as const;

/** Red and white rings on a rock in the water, with the keeper's house beside it. */
export function lighthouse() {
  const [foot, top, rings] = [0.7, 6.4, 5];
  // The radius shrinks evenly from 1.35 at the foot to 0.85 at the top. Rings and windows both ask
  // here, so they follow the same slope: at height 3.2 it gives about 1.13, and the window is set
  // 0.04 further in.
  const radiusAt = (y: number) => lerp(1.35, 0.85, (y - foot) / (top - foot));
  // Gives the lower and upper rim of one ring as radius and height. Ring 0 runs from 0.7 to 1.84,
  // and ring 1 starts from exactly that rim, so the stripes meet without a step. With five rings
  // the even ones are red, which puts red at both ends.
  const ring = (i: number) =>
    [i, i + 1].map(k => lerp(foot, top, k / rings)).map(y => [radiusAt(y), y]);
  const house = { width: 2.2, depth: 1.9 };
  // The gallery, lantern and roof have fixed heights from 6.2 up and do not follow top. The
  // keeper's house has a footing as high as the rock, and its right end runs into the tower, so
  // only the other three sides get windows.
  return built(
    sized(pool('sand'), [3.5, 1, 2.9], [-0.5, 0, 0]),
    drum(1.7, 0, foot, 'stone'),
    around(7, i => boulder([0.6, 0.6 + (i % 3) * 0.2, 0.55], [0, 0, 1.8], i), 0.45),
    times(rings, i => bright(turned(ring(i), 14, i % 2 ? 'white' : 'paintRed'))),
    plankDoor('paintBlue').move([0, foot, 1.27]),
    steps(0.9, foot).move([0, 0, 1.6]),
    [3.2, 5.45].map(y => around(4, () => tallWindow(0.26, 0.5).move([0, y, radiusAt(y) - 0.04]))),
    bright(turned('.85,6.2 1.35,6.55 1.35,6.68 0,6.68', 14, 'white')),
    around(12, () => pole([0, 6.68, 1.25], [0, 7.1, 1.25], 0.035, 'iron', 4)),
    turned('1.21,7.08 1.29,7.08 1.29,7.15 1.21,7.15 1.21,7.08', 12, 'iron'),
    drum(0.72, 6.68, 7.9, 'paintYellow', 8),
    around(8, () => pole([0, 6.68, 0.73], [0, 7.9, 0.73], 0.04, 'white', 4), Math.PI / 8),
    tentRoof(1.1, 1.1, 'shingleTeal').move([0, 7.85, 0]),
    cockerel().move([0, 8.85, 0]),
    all(
      footing(house, foot),
      plasterRoom(house, foot, 2.1, 'white'),
      longRoof(house, {
        colour: 'shingleTeal',
        accent: 'paintRed',
        eave: 2.1,
        ridge: 3,
        overhang: 0.25,
      }),
      (['front', 'left', 'back'] as const).map(side =>
        onWall(keelWindow({ shutters: true }), house, side, 0, 1.05),
      ),
    ).move([-2.1, 0, 0]),
  );
}

/**
 * The collar is drawn for a radius of 1 and scaled, so its height grows with the tower too. It
 * reaches 0.3 radii below the top of the shaft and hides the seam under the dome. The pennant's
 * place also counts in radii: a tower of 0.8 by 4.3 flies it at 5.82.
 */
const goldenTower = (radius: number, height: number, windows: number[]) =>
  all(
    shaft(radius, height, 'white', windows, 'gold'),
    sized(bright(prism('1,-.3 1.18,-.1 1.18,.05 .6,.1', 8, 'paintRed')), radius, [0, height, 0]),
    bright(smoothOnion(radius * 1.1)).move([0, height, 0]),
    pennant('red', 0.7).move([0, height + radius * 1.9, 0]),
  );

/** White walls, five golden domes and a red carpet. */
export function palace() {
  const wings = { width: 7.6, depth: 3.2 };
  // Deeper than the wings by 1, so it stands out 0.5 in front and behind, and taller, so its gable
  // rises clear of their roof.
  const middle = { width: 3.4, depth: 4.2 };
  const roof = {
    colour: 'goldCloth',
    accent: 'paintRed',
    boards: 'white',
    overhang: 0.25,
  } as const;
  const window = () => tallWindow(0.42, 0.85, 'gold');
  // The red band at 1.85 passes between the window rows, which start at 0.8 and 2.2. Parts that
  // come in pairs are built for the right side only and mirrored. Two golden towers so become
  // four, and the onion on the middle shaft is the fifth dome.
  return built(
    footing(wings, 0.5),
    plasterRoom(wings, 0.5, 3.3, 'white'),
    slab([7.7, 0.12, 3.3], 'paintRed', [0, 1.85, 0]),
    longRoof(wings, { ...roof, eave: 3.3, ridge: 4.4 }),
    footing(middle, 0.5),
    plasterRoom(middle, 0.5, 4.2, 'white'),
    gableRoof(middle, { ...roof, eave: 4.2, ridge: 5.5 }),
    onWall(plankDoor('red', 1, 1.4), middle, 'front', 0, 0.5),
    onWall(porch(1.7, 0.5, { colour: 'goldCloth', accent: 'paintRed' }), middle, 'front', 0, 0),
    onWall(sunSign(0.42), middle, 'front', 0, 4.65),
    [-1, 0, 1].flatMap(x =>
      (['front', 'back'] as const).map(side => onWall(window(), middle, side, x, 3)),
    ),
    paving(upright(1.2, 1.2, 0, 3.5), 'red'),
    all(
      [0.8, 2.2].flatMap(y => [
        onWall(window(), wings, 'front', 2.4, y),
        onWall(window(), wings, 'back', 2.4, y),
        onWall(window(), wings, 'right', 0, y),
      ]),
      goldenTower(0.8, 4.3, [1, 2.9]).move([3.8, 0, 1.6]),
      goldenTower(0.7, 5.4, [4]).move([3.6, 0, -1.5]),
      topiary([1.4, 0, 3.1]),
      topiary([1.2, 0, 4.1]),
    ).onBothSides(),
    shaft(1.2, 6.7, 'white', [5.7], 'gold'),
    bright(prism('1.2,6.55 1.4,6.7 1.4,6.85 .8,6.9', 8, 'paintRed')),
    bright(scaledOnion(1.5, 'gold', 'goldDeep')).move([0, 6.8, 0]),
    sunSign(0.3).move([0, 9.55, 0]),
  );
}

/** A block of masonry with battlements and a few stones that stand out of it. */
function battlements(plan: Plan, height: number) {
  const { width, depth } = plan;
  // Slightly larger than the plan, so the merlons stand 0.05 further out than the wall, on the rim
  // that juts 0.2.
  const crown = { width: width + 0.1, depth: depth + 0.1 };
  return all(
    footing(plan, 0.5),
    bright(slab([width, height, depth], 'stone', [0, 0, 0], 0.9)),
    bright(slab([width + 0.4, 0.4, depth + 0.4], 'stone', [0, height - 0.2, 0], 0.5)),
    WALLS.flatMap((side, wall) => {
      const long = wall % 2 ? depth : width;
      // About one merlon for every 0.8 of wall. The count has to be at least 2, since the loose
      // stones below take a remainder by count - 1, and a remainder by 0 is NaN.
      const count = Math.round(long / 0.8);
      // Spreads 0 to count evenly from one end of the wall to the other. For a length of 6.4 the
      // count is 8 and the places run from -3.15 to 3.15, so count + 1 merlons include both
      // corners.
      const along = (i: number) => (i / count - 0.5) * (long - 0.1);
      // The stones use places 1 to count - 1 and so keep off the corners. The fraction of i * 0.61
      // scatters their heights between 0.7 and height - 0.7 without chance, so the wall comes out
      // the same on every run. On a wall 2.8 high the first three sit at 0.7, 1.55 and 1.01.
      return [
        times(count + 1, i =>
          onWall(bright(slab([0.44, 0.42, 0.28], 'stone')), crown, side, along(i), height + 0.2),
        ),
        times(count * 2, i =>
          onWall(
            flat(upright(0.42, 0.2), 'stoneDark', 0.015, 0.9),
            plan,
            side,
            along((i % (count - 1)) + 1),
            0.7 + ((i * 0.61) % 1) * (height - 1.4),
          ),
        ),
      ];
    }),
  );
}

/**
 * Hangs down from the origin, so callers give the height of its upper edge. The cross lies at
 * 0.07, in front of the cloth, so that it is not buried in it.
 */
const banner = (colour: Colour) =>
  all(
    bright(plate(points('-.36,0 .36,0 .36,-1.4 0,-1.1 -.36,-1.4'), 0.05, colour)),
    flat(plusOutline(0.22, 0.065), 'gold', 0.07, 0.8, 0.9).move([0, -0.5, 0]),
  );

/**
 * Everything above the shaft is measured from height and radius. The pennant is set at 2.2 radii,
 * just below the 2.3 given to the roof, so its foot is hidden in the tip.
 */
const turret = (radius: number, height: number, roof: Colour) =>
  all(
    shaft(radius, height, 'stone', [height - 1.3]),
    bright(
      prism(
        [
          [radius, height - 0.4],
          [radius + 0.2, height - 0.15],
          [radius + 0.2, height],
        ],
        8,
        'white',
      ),
    ),
    tentRoof(radius + 0.4, radius * 2.3, roof).move([0, height, 0]),
    pennant('paintYellow').move([0, height + radius * 2.2, 0]),
  );

/**
 * The small moves after onWall push door and steps out along z, which is outward only for the
 * front wall.
 */
const gate = (plan: Plan) =>
  all(
    onWall(plankDoor('woodDark', 1.3, 1.9), plan, 'front', 0, 0.3).move([0, 0, 0.06]),
    onWall(steps(1.8, 0.36), plan, 'front', 0, 0).move([0, 0, 0.1]),
  );

/** A curtain wall with four red turrets round a white hall and its high tower. */
export function castle() {
  const wall = { width: 6.4, depth: 6.4 };
  const hall = { width: 3.8, depth: 3 };
  // The battlements are a solid block whose rim ends at 3, so the hall's walls start at 2.9, a
  // little inside it. One turret is placed on a corner and turned to the other three, which fits
  // only while the wall's plan is square. The middle turret rises from the ground through block
  // and hall.
  return built(
    battlements(wall, 2.8),
    gate(wall),
    WALLS.flatMap(side => SIDES.map(x => onWall(banner('red'), wall, side, x * 1.5, 2.5))),
    around(4, () => turret(0.9, 4.2, 'paintRed').move([3.2, 0, 3.2])),
    plasterRoom(hall, 2.9, 5.4, 'white'),
    longRoof(hall, {
      colour: 'shingleBlue',
      accent: 'paintYellow',
      eave: 5.4,
      ridge: 6.8,
      overhang: 0.25,
    }),
    WALLS.flatMap(side =>
      SIDES.map(x => onWall(tallWindow(0.42, 1, 'gold'), hall, side, x * 0.8, 3.9)),
    ),
    turret(1, 8, 'shingleBlue').move([0, 0, -0.4]),
  );
}

/** One stout tower on another, with a watch turret at its shoulder. */
export function castleKeep() {
  const lower = { width: 4.2, depth: 4.2 };
  const upper = { width: 2.8, depth: 2.8 };
  // The upper block is lifted by 4.4, the height of the lower one. Its windows are placed by
  // height above the ground, so 5.5 is 1.1 above its foot. The turret stands on the ground too and
  // comes out of the lower block at the upper one's back corner.
  return built(
    battlements(lower, 4.4),
    battlements(upper, 2.4).move([0, 4.4, 0]),
    gate(lower),
    WALLS.map(side =>
      all(
        onWall(tallWindow(0.36, 0.8), lower, side, 0, 2.9),
        SIDES.map(x => onWall(banner('blue'), lower, side, x * 1.3, 4)),
        onWall(tallWindow(0.36, 0.8), upper, side, 0, 5.5),
      ),
    ),
    turret(0.65, 8, 'shingleBlue').move([1.3, 0, -1.3]),
    pennant('blue', 1.1).move([-0.6, 6.9, 0.6], [0, 0, 0], 1.8),
  );
}

/** A leaning tower under a wizard's hat, with stars that circle it. */
export function wizardTower() {
  // The warp leaves the hat alone up to 1.7 and then bends it sideways ever more: the tip at 3.2
  // shifts by 1.5 squared times 0.4, or 0.9. Band, stars and ball are joined first so that they
  // bend with it. The bend must come before the hat is lifted, because 1.7 is measured from its
  // brim.
  const hat = all(
    bright(turned('0,0 2,0 2.05,.08 1.25,.4 1,1 .72,1.7 .42,2.3 .18,2.8 0,3.2', 14, 'violet')),
    bright(turned('1.3,.38 1.12,.82', 14, 'gold')),
    around(6, i =>
      flat(starOutline(5, 0.2, 0.09), 'paintYellow', 0, 0.8, 0.95).move(
        [0, 1.15 + (i % 2) * 0.6, 0.98 - (i % 2) * 0.25],
        [-0.4, 0, 0],
      ),
    ),
    bright(blob(0.18, 'gold', [0, 3.2, 0])),
  ).warp(([x, y, z]) => [x + Math.max(0, y - 1.7) ** 2 * 0.4, y, z]);
  const star = (i: number) =>
    bright(plate(starOutline(5, 0.3, 0.14), 0.08, 'gold', { back: true })).move([
      0,
      1.9 + i * 0.45,
      1.9,
    ]);
  // Leans by 0.04 for each unit of height, so the hat's brim at 6.1 shifts by about 0.24. Whatever
  // should lean has to be joined before this warp.
  const tower = all(
    shaft(1.1, 4.6, 'stone', [2.2, 3.4], 'violet'),
    bright(prism('1.1,4.2 1.5,4.8', 8, 'woodDark')),
    bright(prism('1.5,4.8 1.5,6.1', 8, 'plaster')),
    around(8, () => tallWindow(0.4, 0.75, 'violet').move([0, 5.05, 1.38])),
    hat.move([0, 6.1, 0]),
  ).warp(([x, y, z]) => [x + y * 0.04, y, z]);
  // Door, steps, stars and crystals stay outside the lean. The door's 0.03 in x makes up for it by
  // hand, being the shift at height 0.75. Star i hangs 0.45 higher than the one before, so the six
  // climb from 1.9 to 4.15 as they go round.
  return built(
    tower,
    plankDoor('violet').move([0.03, 0.36, 1.04]),
    steps(1, 0.36).move([0, 0, 1.1]),
    around(6, star, 1),
    around(
      5,
      i =>
        crystal(0.4, 0.9 + (i % 2) * 0.5, i % 2 ? 'amethyst' : 'aether').move(
          [0, 0, 1.55],
          [0.25, 0, 0],
        ),
      0.65,
    ),
  );
}
