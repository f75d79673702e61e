/*
 * Builds a brick-framed market hall with a gatehouse between its booths, and a free-standing
 * stall. Both draw their wares from `GOODS` and pair them by index with a list of positions. In
 * the hall, `booth` makes one arch with awning, counter and crate, and `onWall` hangs four of them
 * on the front; the stall is laid out directly in ground coordinates, with goods and vessels set
 * at the heights of the tops that carry them.
 */
import type { Colour } from '../palette';
import { archway, plate } from '../shapes/joinery';
import { cat } from './animals';
import { all, blob, built, disc, flat, pole, SIDES, slab, times, turned } from './carpentry';
import { marketScales } from './market';
import { gableRoof, longRoof, pennant, stripedAwning, sunSign } from './roofing';
import {
  column,
  footing,
  keelWindow,
  onWall,
  plankDoor,
  plasterRoom,
  steps,
  tallWindow,
} from './walls';
import { cask, crateOf, lantern, sack } from './yard';

const ROWS = { width: 7, depth: 2.8 };
/**
 * Moved forward by 0.8, the gate has its front at 1.9 against 1.4 for the rows, so it projects by
 * 0.5.
 */
const GATE = { width: 1.9, depth: 2.2 };
/**
 * Booths are hung at this height, and their counters go down by the same amount to reach the
 * ground.
 */
const FLOOR = 0.24;
/**
 * The hall uses entries 0 to 3 and the stall 0 to 2 and 4, so the list needs at least five.
 */
const GOODS: Colour[] = ['paintRed', 'leaf', 'orange', 'violet', 'paintYellow'];

/** An arch of the arcade with its counter. */
const booth = (awning: Colour, goods: Colour) =>
  all(
    plate(archway(1.12, 1.55), 0.05, 'brick', { tint: 0.7 }),
    flat(archway(0.92, 1.44), 'woodDark', 0.062, 0, 0.4),
    stripedAwning(1.1, 0.6, awning).move([0, 1.3, 0.06]),
    slab([0.95, 0.62, 0.45], 'wood', [0, -FLOOR, 0.33], 0.8),
    crateOf(goods, [0, 0.38, 0.34]),
  );

/** White arcades of booths; golden scales crown the gatehouse. */
export function tradingRows() {
  const roof = { colour: 'shingleGreen', accent: 'paintRed', boards: 'plaster' } as const;
  // One awning for each of the four booth positions, in the same order from left to right.
  const awnings: Colour[] = ['red', 'blue', 'orange', 'teal'];
  // `colour` comes after the spread of `roof` and so replaces the green. The scales stand at 4.6,
  // the height of this ridge.
  const gate = all(
    footing(GATE, FLOOR),
    plasterRoom(GATE, FLOOR, 3.4, 'brick'),
    gableRoof(GATE, { ...roof, colour: 'shingle', eave: 3.4, ridge: 4.6, overhang: 0.3 }),
    onWall(plankDoor('paintGreen', 0.95, 1.3), GATE, 'front', 0, FLOOR),
    onWall(steps(1.4, FLOOR), GATE, 'front', 0, 0).move([0, 0, 0.1]),
    onWall(
      keelWindow({ accent: 'paintRed', shutters: true, flowers: true }),
      GATE,
      'front',
      0,
      2.2,
    ),
    onWall(sunSign(0.26), GATE, 'front', 0, 3.72),
    lantern([0.72, 1.7, 1.25]).onBothSides(),
    marketScales()
      .reshade(() => 0.9)
      .move([0, 4.6, 0.7], [0, 0, 0], 1.9),
  );
  // The two windows on the right wall are doubled together with the back ones, which gives the
  // left wall its pair.
  return built(
    footing(ROWS, FLOOR),
    plasterRoom(ROWS, FLOOR, 2.3, 'brick'),
    longRoof(ROWS, { ...roof, eave: 2.3, ridge: 3.5, overhang: 0.3 }),
    gate.move([0, 0, 0.8]),
    [-2.8, -1.6, 1.6, 2.8].map((x, i) =>
      onWall(booth(awnings[i], GOODS[i]), ROWS, 'front', x, FLOOR),
    ),
    all(
      [0.9, 2.5].map(x => onWall(tallWindow(0.5, 0.9, 'brick'), ROWS, 'back', x, 0.8)),
      SIDES.map(side => onWall(tallWindow(0.5, 0.9, 'brick'), ROWS, 'right', side * 0.6, 0.8)),
    ).onBothSides(),
    SIDES.map(side => pennant(side < 0 ? 'blue' : 'red').move([side * 3.3, 3.5, 0])),
    cask([-3.6, 0, 1.9]),
    sack([3.6, 0, 1.9]),
  );
}

/** One stall under striped cloth, with a samovar on the counter and a cat that minds it. */
export function marketStall(cloth: Colour = 'red') {
  // Stands on its own origin and is later set down at 0.69, the top of the counter board: 0.62 +
  // 0.07.
  const samovar = all(
    turned('.1,0 .05,.08 .17,.2 .17,.36 .06,.44 .08,.52 0,.56', 8, 'gold', 0.8),
    pole([0, 0.2, 0.1], [0, 0.18, 0.26], 0.02, 'goldDeep', 4),
    blob(0.08, 'paintBlue', [0, 0.6, 0], 5),
  );
  // Half of the roof, sloping to the front from the ridge pole. The other half is a copy given
  // half a turn, so this one keeps its place.
  const canopy = stripedAwning(3.6, 1.25, cloth).move([0, 2.45, 0]);
  // The counters leave the middle open from -0.525 to 0.525, and the six curtain strips, 0.16 wide
  // and 0.16 apart, fill -0.48 to 0.48. The back shelf is 0.9 high on a floor of 0.08, hence the
  // jars at 0.98. The crates stop at x = 0.8 to leave the right end to the samovar.
  return built(
    slab([3.5, 0.08, 2], 'wood', [0, 0, 0], 0.3),
    SIDES.map(z =>
      column(1.92, 'woodPale', 0.07)
        .move([1.6, 0.05, z * 0.9])
        .onBothSides(),
    ),
    canopy.copy().move([0, 0, 0], [0, Math.PI, 0]).add(canopy),
    pole([-1.9, 2.46, 0], [1.9, 2.46, 0], 0.05, 'wood'),
    pole([1.6, 1.9, -0.9], [1.6, 1.9, 0.9], 0.04, 'wood', 4)
      .add(pole([1.6, 1.9, 0], [1.6, 2.44, 0], 0.04, 'wood', 4))
      .onBothSides(),
    all(
      slab([1.05, 0.55, 0.6], 'paintBlue', [1.05, 0.08, 0.6]),
      [0.8, 1.3].map(x => flat(disc(0.15, x, 0.35, 4), 'white', 0.912)),
      slab([1.2, 0.07, 0.75], 'woodPale', [1.08, 0.62, 0.62], 0.8),
    ).onBothSides(),
    [-1.36, -0.8, 0.8].map((x, i) =>
      crateOf(GOODS[i], [0, 0, 0]).move([x, 0.72, 0.65], [0.25, 0, 0]),
    ),
    samovar.reshade(() => 0.9).move([1.33, 0.69, 0.62]),
    // A curtain between the counters is the way in.
    times(6, i =>
      slab([0.16, 1.85, 0.2], i % 2 ? 'paintYellow' : 'orange', [
        (i - 2.5) * 0.16,
        0.08,
        0.8 + (i % 2) * 0.02,
      ]),
    ),
    slab([3, 0.9, 0.35], 'wood', [0, 0.08, -0.75]),
    times(5, i =>
      turned('.08,0 .15,.14 .07,.3 .1,.36 0,.34', 6, i % 2 ? 'brick' : 'paintGreen').move([
        (i - 2) * 0.55,
        0.98,
        -0.75,
      ]),
    ),
    cask([-2.05, 0, 0.5]),
    cat().move([-2.05, 0.48, 0.5], [0, 0.4, 0], 0.8),
    sack([2.05, 0, 0.2]),
    crateOf(GOODS[4], [2.05, 0, 0.85]),
  );
}
