/*
 * Puts together the meshes of four trade buildings, and of the hammer that is also exported by
 * itself, from small shaped parts. Each building fixes a plan first and hands it to the footing,
 * the rooms, the roof and onWall, so that walls, doors and windows meet. Its groups are made
 * around their own origin, then moved to their places and passed to built. The helpers keep no
 * state and take no random numbers. Heights are plain numbers repeated from part to part, so one
 * change often has to be made in several calls.
 */
import { cat } from '../../buildings/animals';
import {
  all,
  around,
  blob,
  built,
  disc,
  faceForward,
  flat,
  points,
  pole,
  prism,
  SIDES,
  slab,
  swung,
  times,
  turned,
  upright,
} from '../../buildings/carpentry';
import { chimney, gableRoof, longRoof, pennant } from '../../buildings/roofing';
import {
  column,
  footing,
  keelWindow,
  logRoom,
  onWall,
  plankDoor,
  plasterRoom,
  steps,
  tallWindow,
} from '../../buildings/walls';
import { cask, crateOf, fire, lantern, sack, wheel, woodpile } from '../../buildings/yard';
import type { Colour } from '../../palette';
import { archFrame, archway, plate } from '../../shapes/joinery';
import { recoloured } from '../../shapes/recolour';
import { bigCoin, bright, drum, paving, pool, sized } from './pieces';

/** Its head is up, and its handle's end is the origin. */
export const hammer = () =>
  all(
    turned('0,0 .075,.02 .07,.3 .055,.36 .055,1.12 0,1.14', 10, 'wood', 0.8),
    turned('.08,.06 .08,.34', 10, 'paintRed'),
    turned(
      '0,-.36 .17,-.36 .2,-.32 .2,-.2 .15,-.16 .15,.16 .2,.2 .2,.32 .17,.36 0,.36',
      8,
      'steel',
    ).move([0, 0.9, 0], [0, 0, Math.PI / 2]),
  );

/**
 * The parts meet by their numbers. The yellow jib passes y = 3.58 at z = 0, just under the 3.6
 * where the legs join, and y = 4.26 at z = 1.8, where the rope starts. The rope ends at 2.5, which
 * is the stone's 2 plus its height of 0.5. The band is 0.04 larger than the stone in height and
 * depth and begins 0.02 lower, so it shows all round.
 */
const crane = () =>
  all(
    SIDES.map(side => pole([0, 0, side * 0.7], [0, 3.6, 0], 0.09, 'wood')),
    pole([0.9, 0, 0], [0, 2.4, 0], 0.08, 'wood'),
    pole([0, 3.2, -1], [0, 4.3, 1.9], 0.1, 'paintYellow'),
    pole([0, 4.25, 1.8], [0, 2.5, 1.8], 0.025, 'bast', 3),
    slab([0.7, 0.5, 0.6], 'stone', [0, 2, 1.8], 0.9),
    slab([0.08, 0.54, 0.64], 'bast', [0, 1.98, 1.8]),
    pole([0, 3.2, -1], [0, 1, -0.4], 0.025, 'bast', 3),
    swung(wheel(0.8, 'paintRed'), Math.PI / 2).move([0.3, 0.9, 0]),
    pennant('red', 0.6).move([0, 4.25, 1.8]),
  );

/** A log hut under a great hammer, and a crane that lifts the next stone. */
export function builderHut() {
  const plan = { width: 2.8, depth: 2.8 };
  // 0.24 is the top of the footing, the floor of the room, the foot of the door and the height of
  // the step, and 1.9 is both the top of the logs and the eave. Change each of them in every call,
  // or gaps open between the parts.
  const hut = all(
    footing(plan, 0.24),
    logRoom(plan, 0.24, 1.9),
    gableRoof(plan, { colour: 'orange', accent: 'paintBlue', eave: 1.9, ridge: 3.5 }),
    onWall(plankDoor('paintBlue'), plan, 'front', 0, 0.24),
    onWall(steps(1, 0.24), plan, 'front', 0, 0).move([0, 0, 0.1]),
    onWall(bright(hammer()).move([0.3, 0, 0.2], [0, 0, 0.5]), plan, 'front', 0, 1.95),
    (['left', 'right', 'back'] as const).map(side =>
      onWall(keelWindow({ shutters: true }), plan, side, 0, 0.8),
    ),
  );
  // Subtracting (count - 1) / 2 centres each row: three bricks stand at x = -0.46, 0 and 0.46, and
  // two at -0.23 and 0.23, over the joints below. A step of 0.26 for bricks 0.24 high leaves a
  // thin joint between rows.
  const bricks = [3, 2, 1].map((count, row) =>
    times(count, i =>
      slab([0.42, 0.24, 0.4], 'brick', [(i - (count - 1) / 2) * 0.46, row * 0.26, 0], i * 0.4),
    ),
  );
  return built(
    hut.move([-1, 0, 0]),
    crane().move([2, 0, -0.3]),
    all(bricks).move([1.9, 0, 1.7]),
    woodpile().move([-2.3, 0, 2], [0, 1.2, 0]),
  );
}

function gear(radius: number, teeth: number, colour: Colour) {
  // Four points make one tooth: two on the outer radius, then two on the root circle.
  const rim = Array.from({ length: teeth * 4 }, (_, i) => {
    // Even points move on by 0.15 of a step and odd ones back by as much. The first tooth so has
    // its tip from 0.15 to 0.85 and its root from 2.15 to 2.85, which leaves sloping flanks
    // between them.
    const a = ((i + (i % 2 ? -0.15 : 0.15)) / (teeth * 4)) * Math.PI * 2;
    // The tooth depth is a fixed 0.24 and does not grow with the radius.
    const r = i % 4 < 2 ? radius : radius - 0.24;
    return [Math.cos(a) * r, Math.sin(a) * r];
  });
  // The four holes reach out to 0.44 + 0.16 = 0.6 of the radius. For the smallest gear here, 0.62,
  // that is 0.372, just inside its root circle of 0.38. With a radius of 0.6 or less they would
  // cut through the rim.
  const holes = disc(radius * 0.44, 0, 0, 4).map(([x, y]) => disc(radius * 0.16, x, y));
  return bright(
    plate(rim, 0.22, colour, { back: true, holes }).add(
      pole([0, 0, -0.1], [0, 0, 0.32], radius * 0.14, 'iron', 6),
    ),
  );
}

/**
 * The plate is 0.24 thick and is moved back by half of that, so the anvil sits centred on its
 * block, whose height of 0.35 is also the plate's lift.
 */
const anvil = () =>
  all(
    drum(0.3, 0, 0.35, 'bark', 7),
    plate(points('-.25,0 .25,0 .12,.15 .3,.26 .55,.42 -.35,.42 -.35,.28 -.12,.15'), 0.24, 'iron', {
      back: true,
    }).move([0, 0.35, -0.12]),
  );

/** Brick below, timber above, an open forge, and gears that stand higher than the roof. */
export function workshop() {
  // This is the brick storey. The timber storey is 3.6 wide and juts out by 0.1 on each side, so
  // its windows are hung on a plan of 3.6, or they would sink into the wall.
  const plan = { width: 3.4, depth: 3.4 };
  // Half of this width is 1.2, so with the shed at x = 1.9 its roof plan starts at 0.7. That is
  // just where the upper storey ends: -1.1 + 1.8. The house therefore carries that side, and posts
  // stand only on the outer one.
  const forge = { width: 2.4, depth: 2.6 };
  // The two gears on the roof mesh. Their centres are about 1.92 apart, a little more than 1.3 +
  // 0.85 - 0.24 = 1.91, so the tips of one nearly touch the roots of the other. Twelve teeth on
  // 1.3 and eight on 0.85 also give nearly the same spacing. A new radius needs a new tooth count
  // and a new distance.
  const house = all(
    footing(plan),
    recoloured(plasterRoom(plan, 0.3, 1.9), { plaster: 'brick' }),
    plasterRoom({ width: 3.6, depth: 3.6 }, 1.9, 3.2, 'woodDark'),
    gableRoof(
      { width: 3.6, depth: 3.6 },
      { colour: 'shingleTeal', accent: 'paintYellow', eave: 3.2, ridge: 4.9 },
    ),
    onWall(plankDoor('paintGreen', 1.3, 1.3), plan, 'front', 0, 0.3),
    onWall(steps(1.6, 0.3), plan, 'front', 0, 0).move([0, 0, 0.1]),
    (['front', 'back', 'left'] as const).flatMap(side =>
      SIDES.map(x =>
        onWall(tallWindow(0.5, 0.7, 'woodDark'), { width: 3.6, depth: 3.6 }, side, x * 0.85, 2.2),
      ),
    ),
    onWall(gear(0.62, 8, 'gold'), plan, 'front', 0, 3.8).move([0, 0, 0.1]),
    gear(1.3, 12, 'gold').move([0, 5, 0.9], [0, Math.PI / 2, 0]),
    gear(0.85, 8, 'paintRed').move([0, 5.1, -1.02], [0.3, Math.PI / 2, 0]),
  );
  // The brick block is 1 deep around z = -0.5, so its front lies at z = 0, where the dark arch is
  // laid on it and the fire stands just before it. The chimney starts at 1.4, below the block's
  // top of 1.5, so that no gap shows.
  const shed = all(
    paving(upright(2.6, 3, 0, -1.3), 'stone'),
    longRoof(forge, {
      colour: 'shingle',
      accent: 'paintYellow',
      eave: 1.8,
      ridge: 2.8,
      overhang: 0.25,
    }),
    SIDES.map(z => column(1.8, 'woodDark').move([1.1, 0, z * 1.2])),
    bright(slab([1.3, 1.5, 1], 'brick', [0.2, 0, -0.5])),
    flat(archway(0.8, 0.8), 'coal', 0.02).move([0.2, 0.3, 0]),
    fire(0.5, [0.2, 0.3, 0.1]),
    chimney(4, 0.7).move([0.5, 1.4, -0.6]),
    anvil().move([0.2, 0, 1.7]),
  );
  // The loose wheel is lifted by its own radius, 0.45, to stand on the ground.
  return built(
    house.move([-1.1, 0, 0]),
    shed.move([1.9, 0, 0]),
    cask([-2.7, 0, 2.1]),
    wheel(0.45, 'paintRed').move([0.3, 0.45, 1.95], [-0.2, 0, 0]),
  );
}

/**
 * Only the body is made upright and then laid along x; fins and eyes are written in their final
 * places. One white rod through the head makes both eyes, and the pupil's rod is thinner but 0.02
 * longer at each end, so it shows on both sides.
 */
const fish = () =>
  bright(
    all(
      blob([0.42, 0.9, 0.2], 'orange', [0, 0, 0], 8).move([0, 0, 0], [0, 0, Math.PI / 2]),
      [points('.7,0 1.3,.5 1.15,0 1.3,-.5'), points('-.3,.3 .2,.66 .4,.25')].map(fin =>
        plate(fin, 0.06, 'paintRed', { back: true }).move([0, 0, -0.03]),
      ),
      pole([-0.5, 0.08, -0.19], [-0.5, 0.08, 0.19], 0.11, 'white', 8),
      pole([-0.52, 0.08, -0.21], [-0.52, 0.08, 0.21], 0.06, 'pupil', 6),
    ),
  );

/**
 * The outer and the inner shell share the point 1,.42 and the same scaling, which turns a round
 * bowl into a long hull without a seam. Scale both alike. The sails end at x = 0.14 and begin
 * again at 0.27, which leaves room for the mast at 0.2.
 */
const boat = () =>
  all(
    sized(turned('.55,0 .9,.2 1,.42', 8, 'paintRed'), [1.15, 1, 0.48]),
    sized(turned('1,.42 1,.48 .86,.48 .7,.25 0,.25', 8, 'woodPale'), [1.15, 1, 0.48]),
    pole([0.2, 0.2, 0], [0.2, 2.6, 0], 0.04, 'woodDark'),
    bright(plate(points('.14,.75 .14,2.5 -.55,1.7 -1,.75'), 0.02, 'white', { back: true })),
    bright(plate(points('.27,.75 1,.7 .27,2.1'), 0.02, 'paintYellow', { back: true })),
  );

/** A blue hut on stilts with a fish on its ridge, a jetty, and a boat on a pond of its own. */
export function fishingDock() {
  const plan = { width: 2.3, depth: 2.2 };
  // The height of the deck's upper side. Planks hang 0.08 below it, and the room, the door and the
  // things on the jetty stand on it.
  const deck = 0.7;
  // A step of 0.31 for planks 0.28 wide leaves a gap of 0.03.
  const planks = (count: number, long: number) =>
    times(count, i =>
      slab([long, 0.08, 0.28], 'woodPale', [0, deck - 0.08, i * 0.31], (i * 0.4) % 1),
    );
  const pile = (x: number, z: number) => pole([x, 0, z], [x, deck + 0.25, z], 0.09, 'woodDark');
  // The ten wide planks end with one at z = -1.2 + 9 * 0.31 = 1.59, and the jetty goes on at 1.9,
  // one step further, so the gaps stay even. The fishing line starts at the rod's tip, 1.5, 1.9,
  // 3.2, and the float hangs at the same x and z: move these three together.
  const hut = all(
    planks(10, 3.1).move([0, 0, -1.2]),
    planks(6, 1.1).move([0, 0, 1.9]),
    all(pile(1.5, -1.25), pile(1.5, 1.65), pile(0.58, 2.5), pile(0.58, 3.5)).onBothSides(),
    recoloured(plasterRoom(plan, deck, 2.3, 'white'), { plaster: 'paintBlue' }),
    gableRoof(plan, {
      colour: 'straw',
      accent: 'paintBlue',
      boards: 'white',
      eave: 2.3,
      ridge: 3.5,
      overhang: 0.3,
    }),
    onWall(plankDoor('paintRed'), plan, 'front', 0, deck),
    (['left', 'right', 'back'] as const).map(side =>
      onWall(keelWindow({ accent: 'paintRed' }), plan, side, 0, 1.2),
    ),
    onWall(
      faceForward(turned('.18,0 .32,0 .32,.1 .18,.1 .18,0', 10, 'paintRed')),
      plan,
      'front',
      0,
      2.7,
    ),
    pole([0, 3.5, 0], [0, 3.9, 0], 0.04, 'iron'),
    fish().move([0, 4.15, 0], [0, 0.7, -0.15]),
    cask([-1.1, deck, 1.4]),
    crateOf('steel', [1, deck, 1.4]),
    cat().move([0, deck, 3.2], [0, 0.9, 0], 0.8),
    pole([0.3, deck, 3], [1.5, 1.9, 3.2], 0.025, 'bast', 3),
    pole([1.5, 1.9, 3.2], [1.5, 0.1, 3.2], 0.012, 'white', 3),
    blob(0.09, 'paintRed', [1.5, 0.14, 3.2]),
    lantern([0.7, 2.1, 1.25]),
  );
  return built(
    sized(pool('sand'), [3.5, 1, 3.1]),
    hut.move([-1.1, 0, -1.2]),
    boat().move([1.9, 0.03, 0.4], [0, 1, 0]),
  );
}

/**
 * Coins 0.13 thick lie 0.14 apart. The sine pushes each one aside by at most 0.04, so a stack
 * looks uneven but comes out the same on every build. The profile has no underside, since each
 * coin lies on another or on the ground.
 */
const coinStack = (count: number, x: number, z: number) =>
  times(count, i =>
    bright(turned('.3,0 .3,.13 0,.13', 8, i % 2 ? 'gold' : 'goldDeep', 0.8)).move([
      x + Math.sin(i * 4) * 0.04,
      i * 0.14,
      z,
    ]),
  );

/**
 * The layers step towards the viewer: the gold ring up to 0.16, the steel plate up to 0.22, the
 * wheel at 0.28. The steel begins at radius 0.8, under the ring's inner edge of 0.78, so no gap
 * opens between them.
 */
const vaultDoor = () =>
  all(
    faceForward(bright(turned('.95,0 .92,.16 .78,.16', 16, 'gold'))),
    faceForward(bright(turned('.8,.1 .72,.2 0,.22', 16, 'steel'))),
    wheel(0.42, 'paintRed').move([0, 0, 0.28]),
    disc(0.62, 0, 0, 10).map(([x, y]) => blob(0.05, 'gold', [x, y, 0.22], 4)),
  );

/** A money box of stone: a round vault door, and a coin that is just going in at the top. */
export function goldStorage() {
  // The plan has to stay square: one pillar at the corner 1.9, 1.9, half of 3.8, is repeated by
  // quarter turns to reach the other three corners.
  const plan = { width: 3.8, depth: 3.8 };
  // Stacked parts overlap a little to hide their joints. The walls end at 0.4 + 2.2 = 2.6 while
  // the white slab starts at 2.5, and the dome starts at 2.7, just below the slab's top of 2.72.
  // The coin is placed at 3.6 under a dome 4 high, which hides its lower part.
  return built(
    footing(plan, 0.4),
    bright(slab([3.8, 2.2, 3.8], 'stone', [0, 0.4, 0], 1)),
    bright(slab([4.1, 0.22, 4.1], 'white', [0, 2.5, 0])),
    around(4, () =>
      all(
        drum(0.42, 0, 2.9, 'plaster', 8),
        bright(prism('.42,2.8 .56,2.9 .56,3.05 0,3.75', 8, 'gold')),
      ).move([1.9, 0, 1.9]),
    ),
    bright(turned('1.8,2.7 1.7,3.2 1.25,3.7 .7,3.95 0,4', 12, 'wine', 0.8)),
    bright(turned('1.84,2.7 1.82,2.9 1.75,2.9', 12, 'gold')),
    bigCoin(0.95).move([0, 3.6, 0], [0, 0.6, 0]),
    onWall(vaultDoor(), plan, 'front', 0, 1.4),
    onWall(steps(1.8, 0.4), plan, 'front', 0, 0).move([0, 0, 0.1]),
    (['left', 'right', 'back'] as const).flatMap(side =>
      SIDES.map(x =>
        onWall(
          tallWindow(0.4, 0.9, 'gold').add(plate(archFrame(0.58, 1, 0.1), 0.04, 'wine')),
          plan,
          side,
          x * 0.7,
          1,
        ),
      ),
    ),
    coinStack(7, 1.5, 2.7),
    coinStack(4, 2.1, 2.75),
    coinStack(5, 2.7, 0.4),
    coinStack(3, 2.7, -0.3),
    coinStack(3, -2, 2.75),
    sack([-1.4, 0, 2.6], 'bast'),
  );
}
