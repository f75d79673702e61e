/*
 * Assembles the bakery from a house, a lower shop at its left and an oven at its right. Each is
 * built round its own origin and moved into place only at the end. Walls, roofs and whatever hangs
 * on them read the same sizes, so a change to `HOUSE` or `SHOP` carries them along, but not the
 * moves in `bakery`.
 */
import { archFrame, archway, plate } from '../shapes/joinery';
import { spline, type V3 } from '../shapes/math';
import { all, blob, built, flat, points, pole, slab, times, turned } from './carpentry';
import { chimney, gableRoof, longRoof, stripedAwning } from './roofing';
import { footing, keelWindow, onWall, plankDoor, plasterRoom, steps, tallWindow } from './walls';
import { crateOf, fire, sack, woodpile } from './yard';

const HOUSE = { width: 2.9, depth: 3.4 };
const SHOP = { width: 2.4, depth: 2.4 };
const FLOOR = 0.24;

function pretzel() {
  const line = points(
    '-.3,-.3 .02,0 .2,.3 .42,.3 .52,0 .34,-.3 0,-.4 -.34,-.3 -.52,0 -.42,.3 -.2,.3 -.02,0 .3,-.3',
  );
  // Depth grows along the rope, so where it crosses itself one strand lies above the other.
  const at = (t: number): V3 => [...(spline(line, t) as [number, number]), t * 0.08];
  // Each piece runs 0.15 of a step too far at both ends, which hides the joints. The curve is
  // therefore asked for values slightly below 0 and above 1.
  return times(24, i => pole(at((i - 0.15) / 24), at((i + 1.15) / 24), 0.09, 'crust')).reshade(
    () => 0.85,
  );
}

/**
 * Frame, soot and fire sit at depths 0.95, 0.962 and 0.99, each before the last. The fire is
 * flattened to 0.3 so that it stays in the mouth.
 */
const oven = () =>
  all(
    footing({ width: 1.7, depth: 1.9 }, 0.45),
    turned('.95,.45 .95,.85 .76,1.35 .4,1.65 0,1.72', 10, 'brick', 0.6),
    plate(archway(0.85, 0.75), 0.45, 'brick', { tint: 0.8 }).move([0, 0.45, 0.5]),
    plate(archFrame(0.6, 0.58, 0.13), 0.06, 'white').move([0, 0.45, 0.95]),
    flat(archway(0.6, 0.58), 'coal', 0.962).move([0, 0.45, 0]),
    fire(0.36, [0, 0.45, 0]).move([0, 0, 0.99], [0, 0, 0], [1.3, 1, 0.3]),
    chimney(3, 0.6).move([0, 1.2, -0.35]),
  );

/** A shop under a pink awning, a brick oven, and a pretzel as large as a cartwheel. */
export function bakery() {
  const roof = { colour: 'shingle', accent: 'pink', boards: 'plaster' } as const;
  // `boards` comes after the spread and so replaces the shared plaster.
  const house = all(
    footing(HOUSE, FLOOR),
    plasterRoom(HOUSE, FLOOR, 2.1, 'wood'),
    gableRoof(HOUSE, { ...roof, eave: 2.1, ridge: 4.1, overhang: 0.35, boards: 'shingleTeal' }),
    onWall(plankDoor('shingleTeal'), HOUSE, 'front', 0, FLOOR),
    onWall(steps(1.1, FLOOR), HOUSE, 'front', 0, 0).move([0, 0, 0.1]),
    onWall(tallWindow(0.34, 0.7, 'wood'), HOUSE, 'front', 0.92, 0.8).onBothSides(),
    onWall(keelWindow({ accent: 'pink', shutters: true }), HOUSE, 'back', 0, 0.9),
    onWall(pretzel().move([0, 0, 0.12], [0, 0, 0], 1.15), HOUSE, 'front', 0, 2.65),
  );
  // Crates and loaf rest on the counter, whose top is at 0.48.
  const shop = all(
    footing(SHOP, FLOOR),
    plasterRoom(SHOP, FLOOR, 1.9, 'wood'),
    longRoof(SHOP, { ...roof, eave: 1.9, ridge: 3, overhang: 0.2 }),
    onWall(tallWindow(1.2, 0.8, 'wood'), SHOP, 'front', -0.15, 0.7),
    onWall(stripedAwning(2, 0.75, 'pink'), SHOP, 'front', -0.2, 1.76),
    onWall(keelWindow({ accent: 'pink', shutters: true, flowers: true }), SHOP, 'left', 0, 0.8),
    slab([1.8, 0.48, 0.5], 'wood', [-0.2, 0, 1.6], 0.8),
    times(2, i => crateOf('crust', [-0.75 + i * 1.1, 0.48, 1.62])),
    blob([0.22, 0.13, 0.16], 'crust', [-0.2, 0.58, 1.62], 7),
  );
  // The shop reaches x = -1 and the house starts at -1.45, so they overlap and leave no slit.
  return built(
    house,
    shop.move([-2.2, 0, -0.2]),
    oven().move([2.6, 0, 0.3]),
    woodpile().move([2.7, 0, -1.3], [0, Math.PI / 2, 0]),
    sack([1.4, 0, 2.05]),
    sack([1.85, 0, 1.8], 'bast'),
  );
}
