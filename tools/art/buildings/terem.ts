/*
 * Assembles the council house and the tower house from shared rooms, roofs and windows. Both stack
 * their storeys by absolute heights, so the top of one part has to meet the foot of the next, and
 * both use `turret`, whose upper windows and roof follow the height it is given. The council house
 * is largely symmetrical and models its right side for doubling; the tower house has a different
 * neighbour on each side and places them singly.
 */
import type { Colour } from '../palette';
import { all, around, built, prism, SIDES, slab } from './carpentry';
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
} from './roofing';
import { clock } from './town-hall';
import {
  column,
  footing,
  keelWindow,
  logRoom,
  onWall,
  plankDoor,
  plasterRoom,
  tallWindow,
} from './walls';
import { shrub } from './yard';

/**
 * Passed to `footing` as well as to the rooms and doors, so plinth and floor stay level when it
 * changes.
 */
const FLOOR = 0.36;

/**
 * Makes a new window at each call, since every use moves it somewhere else.
 */
const window = () => keelWindow({ accent: 'paintRed' });

/** An eight-sided white tower under a pointed roof with a golden tip. */
const turret = (height: number, roof: Colour) =>
  all(
    prism('.95,0 .88,.4 .8,.4', 8, 'stone'),
    prism(
      [
        [0.8, 0.4],
        [0.8, height],
      ],
      8,
      'plaster',
    ).reshade(() => 0.85),
    prism('.83,1.85 .83,2', 8, 'paintRed'),
    around(4, () =>
      tallWindow(0.26, 0.6)
        .move([0, 0.9, 0.74])
        .add(tallWindow(0.26, 0.5).move([0, height - 0.85, 0.74])),
    ),
    tentRoof(1.08, 1.7, roof).move([0, height, 0]),
    smoothOnion(0.24)
      .reshade(() => 0.85)
      .move([0, height + 1.5, 0]),
  );

/** The seat of the council: stone below, logs above, two towers and a clock under the dome. */
export function councilHouse() {
  const lower = { width: 5.6, depth: 3.4 };
  // Narrower by 0.6 at each end and 0.1 at front and back, so it stands within the red slab that
  // tops the lower storey.
  const upper = { width: 4.4, depth: 3.2 };
  const roof = { colour: 'shingle', accent: 'paintRed' } as const;
  // Heights interlock: the plaster ends at 2.1 inside the slab, which runs from 2.08 to 2.2, where
  // the logs begin. The drum starts at 3.7, well under the ridge at 4.5, so the roof closes round
  // its foot. Its corners have radius 0.95 and its faces lie at 0.95 * cos(PI / 8) = 0.878, hence
  // the clock at 0.88.
  return built(
    footing(lower, FLOOR),
    plasterRoom(lower, FLOOR, 2.1, 'white'),
    slab([5.8, 0.12, 3.6], 'paintRed', [0, 2.08, 0]),
    logRoom(upper, 2.2, 3.45),
    longRoof(upper, { ...roof, eave: 3.45, ridge: 4.5, overhang: 0.3 }),
    onWall(plankDoor('wood', 0.9, 1.25), lower, 'front', 0, FLOOR),
    onWall(porch(1.5, FLOOR, { colour: 'shingleTeal', accent: 'paintBlue' }), lower, 'front', 0, 0),
    all(
      onWall(tallWindow(), lower, 'front', 1.55, 0.85),
      onWall(tallWindow(), lower, 'back', 1.3, 0.85),
      onWall(tallWindow(), lower, 'right', 0.6, 0.85),
      onWall(window().move([0, 0, 0], [0, 0, 0], 0.85), upper, 'front', 1.35, 2.5),
      onWall(window(), upper, 'right', 0, 2.55),
      turret(3.1, 'paintRed').move([3.05, 0, 1.2]),
    ).onBothSides(),
    all(
      prism('.95,3.7 .95,5.5', 8, 'plaster').reshade(() => 0.85),
      prism('.95,5.42 1.1,5.5 1.1,5.62 .7,5.66', 8, 'paintRed'),
      clock()
        .reshade(() => 0.9)
        .move([0, 4.85, 0.88], [0, 0, 0], 1.65),
      scaledOnion(1.1, 'shingleTeal', 'paintYellow').move([0, 5.6, 0]),
      sunSign(0.2).move([0, 7.58, 0]),
    ).move([0, 0, 0.3]),
  ).move([0, 0, -0.5]);
}

/** A carved tower house: three roofs of three colours, a balcony and a golden cockerel. */
export function terem() {
  const tower = { width: 2.4, depth: 2.6 };
  // Moved to x = -2.2 it reaches from -3.4 to -1, which is 0.2 into the tower whose side is at
  // -1.2. That closes the joint and is why its side window goes on the left.
  const wing = { width: 2.4, depth: 2.2 };
  // Its origin is on the wall at the underside of the floor. The floor is 0.1 thick and the
  // columns 0.4 high, so the rail starts at 0.5.
  const balcony = all(
    slab([1.9, 0.1, 0.55], 'wood', [0, 0, 0.27]),
    [-0.85, -0.42, 0, 0.42, 0.85].map(x => column(0.4, 'white', 0.045).move([x, 0.1, 0.5])),
    slab([1.9, 0.06, 0.1], 'paintRed', [0, 0.5, 0.5]),
  );
  // The tower stays at the origin and the other volumes are moved against it. The cockerel's z of
  // 1.3 is half the tower's depth, which puts it over the front gable.
  return built(
    footing(tower, FLOOR),
    logRoom(tower, FLOOR, 3.35),
    gableRoof(tower, {
      colour: 'paintRed',
      accent: 'paintYellow',
      boards: 'paintBlue',
      eave: 3.35,
      ridge: 4.9,
      overhang: 0.35,
    }),
    onWall(plankDoor('paintBlue'), tower, 'front', 0, FLOOR),
    onWall(
      slab([1.2, FLOOR, 0.4], 'stone', [0, 0, 0.2]).add(
        slab([1.2, FLOOR / 2, 0.25], 'stone', [0, 0, 0.5]),
      ),
      tower,
      'front',
      0,
      0,
    ),
    onWall(balcony, tower, 'front', 0, 1.8),
    SIDES.map(side => onWall(window(), tower, 'front', side * 0.45, 2.35)),
    onWall(window(), tower, 'back', 0, 2.2),
    onWall(sunSign(0.34), tower, 'front', 0, 3.8),
    cockerel().move([0, 4.95, 1.3], [0, 0, 0], 1.1),
    all(
      footing(wing, FLOOR),
      logRoom(wing, FLOOR, 1.85),
      longRoof(wing, {
        colour: 'shingleTeal',
        accent: 'paintYellow',
        eave: 1.85,
        ridge: 3,
        overhang: 0.3,
      }),
      onWall(
        keelWindow({ accent: 'paintRed', shutters: true, flowers: true }),
        wing,
        'front',
        -0.1,
        0.8,
      ),
      onWall(window(), wing, 'left', 0, 0.85),
      pennant('red').move([-1.1, 3, 0]),
    ).move([-2.2, 0, -0.1]),
    turret(2.9, 'shingleGreen').move([2.05, 0, 0.2]),
    shrub([3.1, 0, 1.1]),
  );
}
