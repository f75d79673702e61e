/*
 * Stacks an eight-sided temple from the ground up, then sets fire bowls, carved ancestors and
 * shrubs around it. The house is made round its own axis and moved back as one piece, which leaves
 * room in front for the flames. Openings, signs and columns are modelled once facing the front and
 * spread round the axis by `around`.
 */
import { archway, plate } from '../shapes/joinery';
import {
  all,
  around,
  built,
  disc,
  flat,
  points,
  prism,
  slab,
  swung,
  turned,
  upright,
} from './carpentry';
import { smoothOnion, sunSign, tentRoof } from './roofing';
import { column, plankDoor, steps, tallWindow } from './walls';
import { fire, shrub } from './yard';

/**
 * Gives three steps of 0.12 each. The red band on the wall repeats this height as .36 inside its
 * point string, so the two change together.
 */
const FLOOR = 0.36;

/** A carved board with a kind old face, under a small roof of its own. */
const ancestor = () =>
  all(
    slab([0.8, 0.18, 0.5], 'stone'),
    plate(points('-.32,0 .32,0 .32,1.3 0,1.55 -.32,1.3'), 0.24, 'wood', {
      back: true,
      tint: 0.8,
    }).move([0, 0, -0.12]),
    flat(disc(0.21, 0, 1.08), 'woodPale', 0.132, 1, 0.9),
    flat(points('-.21,1.05 0,.98 .21,1.05 .2,.78 0,.5 -.2,.78'), 'white', 0.145, 1, 0.9),
    flat(upright(0.64, 0.1, 0, 0.3), 'paintRed', 0.132),
    all(
      flat(disc(0.03, 0.08, 1.12, 5), 'ink', 0.145),
      flat(upright(0.11, 0.035, 0.085, 1.17), 'white', 0.145),
      slab([0.68, 0.06, 0.5], 'shingleTeal', [0.32, 0, 0]).move([0, 1.56, 0], [0, 0, -0.66]),
    ).onBothSides(),
  );

/** Three roofs over a ring of columns; before them burns the flame of the ancestors. */
export function shrine() {
  // The radii are those of the corners. A wall of radius 1.5 has its flat faces at 1.5 * cos(PI /
  // 8) = 1.386, so door and windows sit at 1.39. Face 0 gets the door, and the columns are turned
  // by half a face to leave it free.
  const house = all(
    prism(
      [
        [2.65, 0],
        [2.55, FLOOR],
        [0, FLOOR],
      ],
      8,
      'stone',
      0.9,
    ),
    steps(1.5, FLOOR).move([0, 0, 2.36]),
    prism('1.5,.3 1.5,2.4', 8, 'plaster').reshade(() => 0.9),
    prism('1.52,.36 1.52,.6', 8, 'paintRed'),
    around(8, i =>
      i
        ? tallWindow(0.34, 0.7, 'wood').move([0, 0.9, 1.39])
        : plankDoor('paintBlue').move([0, FLOOR, 1.39]),
    ),
    around(8, () => column(1.6, 'paintRed', 0.11).move([0, FLOOR, 2.15]), Math.PI / 8),
    prism('2.1,1.86 2.3,1.86 2.3,2', 8, 'white'),
    tentRoof(2.55, 0.75, 'shingleTeal', 1.15).move([0, 1.98, 0]),
    prism('1.2,2.5 1.2,3.25', 8, 'woodPale').reshade(() => 0.9),
    around(8, i =>
      i % 2
        ? flat(archway(0.26, 0.34), 'glass').move([0, 2.8, 1.125])
        : sunSign(0.2).move([0, 2.96, 1.11]),
    ),
    tentRoof(1.55, 0.6, 'shingleTeal', 0.55).move([0, 3.2, 0]),
    prism('.6,3.6 .6,4.05', 8, 'white'),
    turned('.6,3.98 .72,4.02 .4,4.1', 8, 'paintRed'),
    smoothOnion(0.52)
      .reshade(() => 0.85)
      .move([0, 4.02, 0]),
  );
  const bowl = all(
    prism('.55,0 .45,.14 .2,.2 .2,.42', 8, 'stone'),
    turned('.15,.4 .5,.55 .6,.78 .5,.78 0,.66', 10, 'gold', 0.7),
  );
  // Each ancestor is first turned back by 0.7 of its angle, then carried round the circle of
  // radius 3.4. It keeps 0.3 of the turn, 0.375 for 1.25, and so looks mostly to the front.
  return built(
    house.move([0, 0, -0.8]),
    bowl
      .add(fire(0.85, [0, 0.68, 0]))
      .move([-1.75, 0, 2.35])
      .onBothSides(),
    [1.25, 1.95].map(turnRad =>
      swung(swung(ancestor(), -turnRad * 0.7).move([0, 0, 3.4]), turnRad)
        .move([0, 0, -0.3])
        .onBothSides(),
    ),
    shrub([2.2, 0, -2.9]).onBothSides(),
  );
}
