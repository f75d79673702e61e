/*
 * Builds a windmill as two separate meshes, the tower and its sails. The tower is stacked from
 * eight-sided rings, and one straight taper gives the radius for both the boards and the windows
 * set into them. FOOT and TOP bound the boarded part, so boards, corner poles, red band and roof
 * follow them. The sails are made about the origin, while the hub constant places the axle they
 * belong on.
 */
import { plate } from '../shapes/joinery';
import { lerp } from '../shapes/math';
import { cat } from './animals';
import {
  all,
  around,
  built,
  faceForward,
  pole,
  prism,
  slab,
  times,
  turned,
  upright,
} from './carpentry';
import { cockerel, gableRoof, longRoof, tentRoof } from './roofing';
import {
  footing,
  keelWindow,
  logRoom,
  onWall,
  plankDoor,
  plasterRoom,
  steps,
  tallWindow,
} from './walls';
import { sack, shrub, wheel } from './yard';

/** The game hangs the sails here once the tower is 6 high. They sweep down to 1.7. */
const MILL_HUB = { y: 3.5, z: 1.35 };
const HEIGHT = 6;
const [FOOT, TOP] = [1.55, 4.05];
/**
 * The room is 1.55 high and passes under the sails, which come down to 1.7. Its ridge at 2.15
 * would not, so the roof's back end stays near z 1.6, ahead of the hub at 1.35.
 */
const ENTRY = { width: 1.3, depth: 0.9 };
const SHED = { width: 2, depth: 1.8 };

const radiusAt = (y: number) => lerp(1.24, 0.92, (y - FOOT) / (TOP - FOOT));

/** The tower without its sails, between a store and the sacks that wait for it. */
export function millTower() {
  // Each board starts 0.04 wider than the one below it ends, which makes the overlapping edge. The
  // tint needs no random source: board 2 gets 0.4 + 0.74 % 0.6 = 0.54.
  const laps = times(9, i => {
    const [from, to] = [i, i + 1].map(k => lerp(FOOT, TOP, k / 9));
    return prism(
      [
        [radiusAt(from) + 0.04, from],
        [radiusAt(to), to],
      ],
      8,
      'wood',
      0.4 + ((i * 0.37) % 0.6),
    ).reshade(() => 0.8);
  });
  const shed = all(
    footing(SHED, 0.2),
    logRoom(SHED, 0.2, 1.2),
    longRoof(SHED, { colour: 'shingle', eave: 1.2, ridge: 2.1, overhang: 0.25 }),
    onWall(tallWindow(0.34, 0.4), SHED, 'front', 0.2, 0.45),
  );
  const dormer = { width: 0.6, depth: 0.6 };
  // Held in a variable because it is measured before it is placed: lifting it by HEIGHT less its
  // own top puts its highest point at 6.
  const vane = cockerel();
  // Its roof begins only before the sails.
  const entry = all(
    plasterRoom(ENTRY, 0, 1.55, 'wood'),
    gableRoof(
      { ...ENTRY, depth: 0.4 },
      { colour: 'shingleTeal', eave: 1.55, ridge: 2.15, overhang: 0.18 },
    ).move([0, 0, 0.25]),
    onWall(plankDoor('paintBlue'), ENTRY, 'front', 0, 0.12),
    onWall(steps(1, 0.12), ENTRY, 'front', 0, 0),
  );
  // Neighbouring rings overlap so that no gap shows: the plaster ends at 1.43 and the red band
  // begins at 1.41.
  return built(
    prism('1.62,0 1.56,.3 1.48,.3', 8, 'stone'),
    prism(
      [
        [1.5, 0.3],
        [1.42, FOOT - 0.12],
      ],
      8,
      'plaster',
    ).reshade(() => 0.85),
    prism(
      [
        [1.4, FOOT - 0.14],
        [1.56, FOOT - 0.1],
        [1.56, FOOT],
        [1.2, FOOT + 0.08],
      ],
      8,
      'paintRed',
    ),
    laps,
    around(8, () => pole([0, FOOT, 1.26], [0, TOP, 0.94], 0.055, 'white', 4), Math.PI / 8),
    around(4, () => keelWindow().move([0, 2.1, radiusAt(2.1) * 0.92 - 0.02], [-0.12, 0, 0], 0.8)),
    entry.move([0, 0, 1.7]),
    all(
      slab([0.6, 0.6, 0.6], 'woodPale', [0, 3.15, 0]),
      gableRoof(dormer, {
        colour: 'shingleTeal',
        eave: 3.7,
        ridge: 4.05,
        overhang: 0.1,
        joined: true,
      }),
    ).move([0, 0, 0.76]),
    pole([0, MILL_HUB.y, 0.9], [0, MILL_HUB.y, MILL_HUB.z], 0.1, 'woodDark', 6),
    tentRoof(1.15, 1.4, 'shingleTeal').move([0, TOP, 0]),
    vane.move([0, HEIGHT - vane.bounds().high[1], 0]),
    shed.move([-2.2, 0, -0.2]),
    [sack([1.8, 0, 0.9]), sack([2.2, 0, 0.7], 'bast'), sack([2.1, 0, 1.2])],
    cat().move([1.2, 0, 1.5], [0, 0.4, 0], 0.8),
    wheel(0.45, 'wood').move([1.62, 0.44, -0.2], [-0.25, Math.PI / 2, 0]),
    shrub([2.3, 0, -0.9]),
  );
}

/** Four striped sails about the origin, 3.6 across. */
export function millSails() {
  // The cloth lies on one side of the arm, in five stripes from 0.42 up to 1.77, so quarter turns
  // give a pinwheel.
  const sail = () =>
    all(
      slab([0.08, 1.8, 0.08], 'woodDark', [0, 0, 0], 0.9),
      times(5, i =>
        plate(upright(0.5, 0.27, 0.29, 0.42 + i * 0.27), 0.02, i % 2 ? 'white' : 'paintRed', {
          back: true,
          shade: 0.78,
        }),
      ),
      slab([0.04, 1.39, 0.05], 'woodPale', [0.55, 0.4, 0]),
      [0.4, 1.76].map(y => slab([0.55, 0.04, 0.05], 'woodPale', [0.28, y, 0])),
    );
  return all(
    times(4, i => sail().move([0, 0, 0], [0, 0, (i * Math.PI) / 2])),
    faceForward(turned('0,-.1 .2,-.08 .2,.04 0,.1', 8, 'gold', 0.7)),
  );
}
