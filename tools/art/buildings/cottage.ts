/*
 * Builds a thatched house as one geometry out of ready-made pieces. The front bay with the door is
 * put together round its own origin and then slid forward as one piece into the main body. Walls,
 * roof, garden and fences are handed together to built, which shades the sum, so each piece must
 * stand in its place before that call. A last shift moves the finished whole back by 0.5.
 */
import { storkInNest } from './animals';
import { all, built, flat, SIDES, swung, times, upright } from './carpentry';
import { chimney, gableRoof, longRoof } from './roofing';
import { footing, keelWindow, onWall, plankDoor, plasterRoom, steps, tallWindow } from './walls';
import { cask, lantern, picketFence, shrub, sunflower } from './yard';

const PLAN = { width: 5, depth: 2.9 };
const BAY = { width: 1.7, depth: 1.7 };
const FLOOR = 0.24;
const EAVE = 1.9;
const RIDGE = 3.6;

/** White walls in a timber frame under thick thatch; a stork nests on the ridge. */
export function cottage() {
  const thatch = { colour: 'straw', accent: 'woodDark', boards: 'plaster' } as const;
  const window = (flowers: boolean) =>
    keelWindow({ accent: 'paintGreen', shutters: true, flowers });
  // The bay is 1.7 deep and later moves 1.2 forward, so it spans z 0.35 to 2.05. Its back end lies
  // inside the main body, whose front is at 1.45, and 0.6 stands out.
  const bay = all(
    footing(BAY, FLOOR),
    plasterRoom(BAY, FLOOR, EAVE, 'woodDark'),
    gableRoof(BAY, { ...thatch, eave: EAVE, ridge: 3.1, overhang: 0.3, joined: true }),
    onWall(plankDoor('paintGreen'), BAY, 'front', 0, FLOOR),
    onWall(steps(1.1, FLOOR), BAY, 'front', 0, 0).move([0, 0, 0.1]),
    onWall(tallWindow(0.26, 0.36, 'woodDark'), BAY, 'front', 0, 2.1),
    lantern([0.62, 1.65, 1]),
  );
  return built(
    footing(PLAN, FLOOR),
    plasterRoom(PLAN, FLOOR, EAVE, 'woodDark'),
    longRoof(PLAN, { ...thatch, eave: EAVE, ridge: RIDGE }),
    bay.move([0, 0, 1.2]),
    chimney(1.2).move([0, RIDGE - 0.55, 0.35]),
    storkInNest().move([-2, RIDGE + 0.12, 0], [0, 0.9, 0], 0.85),
    all(
      onWall(window(true), PLAN, 'front', 1.65, 0.78),
      onWall(window(false), PLAN, 'back', 1.2, 0.78),
      onWall(window(true), PLAN, 'right', 0, 0.78),
      onWall(tallWindow(0.3, 0.45, 'woodDark'), PLAN, 'right', 0, 2.2),
      SIDES.map(side =>
        onWall(flat(upright(0.1, 1.5), 'woodDark', 0.02), PLAN, 'right', side * 0.85, 0.3),
      ),
      picketFence(2.5, 'white').move([0.95, 0, 2.75]),
      swung(picketFence(1.6, 'white'), Math.PI / 2).move([3.45, 0, 2.6]),
    ).onBothSides(),
    times(3, i => sunflower([2.3 + i * 0.4, 0, 2.3 - (i % 2) * 0.3], 0.85 + (i % 2) * 0.3)),
    shrub([-2.8, 0, 2.1]),
    cask([2.9, 0, -1]),
  ).move([0, 0, -0.5]);
}
