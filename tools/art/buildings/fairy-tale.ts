/*
 * Builds two houses out of tales: a hut on bird's legs and a whitewashed stove. Each is put
 * together from small pieces round the origin and handed to built, which adds the shade last.
 * Heights are written as plain numbers that must agree between neighbours, so whoever moves a
 * ledge or a floor must also move what rests on it.
 */
import { archFrame, archway, block, plate } from '../shapes/joinery';
import { cat, owl } from './animals';
import {
  all,
  around,
  blob,
  built,
  disc,
  flat,
  pole,
  SIDES,
  slab,
  times,
  turned,
} from './carpentry';
import { chimney, gableRoof } from './roofing';
import { keelWindow, logRoom, onWall, plankDoor, tallWindow } from './walls';
import { crateOf, fire, lantern, woodpile } from './yard';

/**
 * x also serves as the turn in radians, so toadstools at different places show different sides.
 */
const toadstool = (x: number, z: number, size: number) =>
  all(
    turned('.07,0 .05,.22', 5, 'white'),
    turned('0,.2 .22,.19 .15,.32 0,.37', 7, 'paintRed'),
    around(4, () => blob([0.035, 0.015, 0.035], 'white', [0, 0.325, 0.12], 4)),
  ).move([x, 0, z], [0, x, 0], size);

/** The hut on hen's legs, with a ladder let down for guests. */
export function henLegHut() {
  const plan = { width: 2.4, depth: 2.4 };
  // The leg bends back to z -0.28 at the knee and forward again to the foot, and a ball covers the
  // joint. The toes are upright spindles tipped to the front first and turned afterwards: three
  // spread forward, and a turn of pi sends the last one back.
  const leg = all(
    blob([0.42, 0.45, 0.48], 'crust', [0, 1.25, 0], 8),
    pole([0, 1.1, 0], [0, 0.62, -0.28], 0.11, 'paintYellow', 6),
    blob(0.15, 'paintYellow', [0, 0.62, -0.28]),
    pole([0, 0.62, -0.28], [0, 0.08, 0.05], 0.095, 'paintYellow', 6),
    [-0.7, 0, 0.7, Math.PI].map(turnRad =>
      turned('0,0 .1,.05 .08,.45 0,.7', 5, 'paintYellow').move(
        [0, 0.1, 0.05],
        [Math.PI / 2, turnRad, 0],
      ),
    ),
  );
  // The hut is built level with its floor at 0, then lifted and tilted as one piece, so that doors
  // and windows lean with the walls.
  const hut = all(
    slab([2.5, 0.12, 3], 'wood', [0, 0, 0.25]),
    logRoom(plan, 0.1, 1.6),
    gableRoof(plan, {
      colour: 'shingleGreen',
      accent: 'violet',
      eave: 1.6,
      ridge: 3.05,
      mossy: true,
    }),
    onWall(plankDoor('violet'), plan, 'front', 0, 0.12),
    onWall(tallWindow(0.3, 0.42), plan, 'front', 0, 1.8),
    (['left', 'right', 'back'] as const).map(side =>
      onWall(keelWindow({ accent: 'violet', shutters: true }), plan, side, 0, 0.5),
    ),
    chimney(1, 0.4).move([0.55, 2.2, -0.4], [0, 0, -0.15]),
    lantern([0.8, 1.45, 1.45]),
    owl().move([0, 3.1, 1.3], [0, 0, 0], 0.7),
  );
  // The thighs reach up to 1.7 and the hut's floor starts near 1.45, so they run into it and leave
  // no gap under the tilt. The ladder leans back 0.65 over a rise of 1.55; a rung 0.27 higher must
  // therefore lie 0.113 further back to stay on the poles.
  return built(
    leg.move([0.8, 0, 0.7], [0, 0.25, 0]).onBothSides(),
    hut.move([0, 1.45, 0], [0, 0, 0.04]),
    pole([0.25, 0, 2.4], [0.25, 1.55, 1.75], 0.035, 'woodPale', 4).onBothSides(),
    times(5, i => slab([0.5, 0.04, 0.05], 'woodPale', [0, 0.25 + i * 0.27, 2.29 - i * 0.113])),
    [toadstool(-1.6, 1.2, 1.4), toadstool(-1.2, 1.6, 0.9), toadstool(1.6, 0.9, 1.1)],
  );
}

/** The whitewashed stove of the tales: pies on its ledge and a cat on its warm back. */
export function stove() {
  // Petals lie at z 0.012 and the heart at 0.024, so that the layers do not flicker in one plane.
  const flower = (size: number) =>
    times(5, i =>
      flat(disc(size * 0.36, 0, size * 0.62, 6), 'paintBlue', 0.012).move(
        [0, 0, 0],
        [0, 0, (i * Math.PI * 2) / 5],
      ),
    ).add(flat(disc(size * 0.35, 0, 0, 6), 'paintRed', 0.024));
  const body = { width: 1.7, depth: 1.9 };
  const white = { edge: 0.07, tint: 0.8, shade: 0.85, open: true };
  // A block is placed by its middle, a slab by its foot. The body of 1.35 therefore sits at 0.675,
  // and the red cover on it ends at 1.43, where the cat lies. The fire is squeezed to 0.3 of its
  // depth before it moves to z 1; its height factor stays 1, or it would leave the ledge at 0.59.
  return built(
    block([body.width, 1.35, body.depth], 'white', { ...white, shade: 1 }).move([0, 0.675, 0]),
    block([1.2, 0.4, 0.8], 'white', white).move([0, 1.52, 0.5]),
    chimney(0.7).move([0, 1.68, 0.5]),
    slab([1.76, 0.16, 1.96], 'brick'),
    slab([1.8, 0.07, 0.4], 'brick', [0, 0.52, 1.05]),
    onWall(
      plate(archFrame(0.7, 0.55, 0.1), 0.05, 'brick').add(flat(archway(0.7, 0.55), 'coal', 0.012)),
      body,
      'front',
      0,
      0.59,
    ),
    fire(0.34, [0, 0.59, 0]).move([0, 0, 1], [0, 0, 0], [1.5, 1, 0.3]),
    flower(0.14).move([0, 1.52, 0.9]),
    (['left', 'right', 'back'] as const).flatMap(side =>
      [-0.5, 0, 0.5].map(x => onWall(flower(x ? 0.13 : 0.22), body, side, x, 0.85)),
    ),
    SIDES.map(side => blob([0.16, 0.08, 0.1], 'crust', [side * 0.68, 0.65, 1.1])),
    slab([1.5, 0.08, 0.9], 'red', [0, 1.35, -0.42]),
    cat().move([0.45, 1.43, -0.3], [0, 0.7, 0]),
    woodpile().move([-1.25, 0, 0.3]),
    crateOf('crust', [1.25, 0, 0.8]),
  );
}
