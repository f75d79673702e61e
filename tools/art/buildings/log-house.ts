/*
 * Builds a two-storey log house whose roof, accent and door colours the caller may choose. Walls,
 * roof and porch share the plan and heights, openings are set on the named walls, and built shades
 * the sum at the end.
 */
import type { Colour } from '../palette';
import { cat } from './animals';
import { all, built, SIDES } from './carpentry';
import { chimney, gableRoof, horseHead, porch } from './roofing';
import { footing, keelWindow, logRoom, onWall, plankDoor } from './walls';
import { cask, shrub, woodpile } from './yard';

const PLAN = { width: 3.7, depth: 3.4 };
const FLOOR = 0.3;
const EAVE = 2.3;
const RIDGE = 4.1;

/** The family house of the 3D world, with a horse on the ridge and a cat on the woodpile. */
export function logHouse(
  roof: Colour = 'shingle',
  accent: Colour = 'paintBlue',
  door: Colour = 'paintRed',
) {
  // A window has either flowers or shutters, never both.
  const window = (flowers = false) => keelWindow({ accent, shutters: !flowers, flowers });
  // The footing is not given FLOOR and keeps its own default height, so a new FLOOR moves the
  // walls, door and porch but not the footing. The upper front window starts at 2.65, above the
  // eave, and so sits in the gable.
  return built(
    footing(PLAN),
    logRoom(PLAN, FLOOR, EAVE),
    gableRoof(PLAN, { colour: roof, accent, eave: EAVE, ridge: RIDGE, overhang: 0.5, mossy: true }),
    horseHead().move([0, RIDGE + 0.1, PLAN.depth / 2 + 0.35]),
    chimney(1.1).move([-0.4, RIDGE - 0.6, 0.3]),
    onWall(plankDoor(door), PLAN, 'front', 0, FLOOR),
    onWall(porch(1.2, FLOOR, { colour: roof, accent }), PLAN, 'front', 0, 0),
    onWall(window(), PLAN, 'front', 0, EAVE + 0.35),
    onWall(window(), PLAN, 'back', 0, 1),
    SIDES.map(side =>
      all(
        onWall(window(true), PLAN, 'front', side * 1.2, 1),
        onWall(window(), PLAN, 'left', side * 0.7, 0.95),
        onWall(window(), PLAN, 'right', side * 0.7, 0.95),
      ),
    ),
    woodpile().move([2.35, 0, 1.5]),
    cat().move([2.35, 0.6, 1.7], [0, -0.3, 0], 0.8),
    cask([-2.3, 0, 1.6]),
    shrub([-2.3, 0, -1.2]),
  );
}
