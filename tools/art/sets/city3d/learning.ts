/*
 * Builds two places of learning for the city, a columned temple and a domed observatory. Small
 * solids are made round the origin, moved into place and joined by built. The strings given to
 * turned are pairs of radius and height, spun round the upright axis. Heights are matched by hand
 * from part to part, so raising one level means raising what rests on it.
 */
import { IcosahedronGeometry } from 'three';
import { owl } from '../../buildings/animals';
import {
  all,
  around,
  blob,
  built,
  flat,
  points,
  pole,
  prism,
  SIDES,
  slab,
  swung,
  times,
  turned,
} from '../../buildings/carpentry';
import { gableRoof, longRoof } from '../../buildings/roofing';
import { footing, onWall, plankDoor, plasterRoom, steps, tallWindow } from '../../buildings/walls';
import type { Colour } from '../../palette';
import { plate, starOutline } from '../../shapes/joinery';
import type { V3 } from '../../shapes/math';
import { bright, drum, shaft, sized, topiary } from './pieces';

/** The solid of twenty triangles, as a golden frame round a crystal ball. */
function icosahedron(radius: number) {
  // The geometry has no index: its 60 corners come in threes, one triple for each face. So the
  // next corner is i + 1, or i - 2 to close the triangle. That gives 60 directed edges, and the
  // filter keeps the direction that climbs along the slant 7, 3, 1, which leaves 30 poles. The
  // uneven weights matter: if both ends of an edge weighed the same, it would be dropped both
  // ways.
  const corners = new IcosahedronGeometry(radius).getAttribute('position');
  const at = (i: number): V3 => [corners.getX(i), corners.getY(i), corners.getZ(i)];
  // Each edge belongs to two faces, which walk it in opposite directions.
  const edges = Array.from({ length: corners.count }, (_, i) => [
    at(i),
    at(i % 3 === 2 ? i - 2 : i + 1),
  ]).filter(([a, b]) => a[0] * 7 + a[1] * 3 + a[2] < b[0] * 7 + b[1] * 3 + b[2]);
  return bright(
    all(
      edges.map(([a, b]) => pole(a, b, 0.05, 'gold', 4)),
      blob(radius * 0.55, 'aether', [0, 0, 0], 8),
    ),
  );
}

/**
 * The neck starts at the radius and height where the body ends, 0.4 at 0.72. The three bubbles
 * shrink as they rise at 1.52, 1.76 and 2, above the mouth at 1.36, and the sine sways them to
 * either side.
 */
const flask = (colour: Colour) =>
  bright(
    all(
      turned('.3,0 .5,.2 .52,.5 .4,.72', 10, colour, 0.9),
      turned('.4,.72 .16,.92 .16,1.3 .22,1.36 0,1.36', 10, 'snow'),
      [0.12, 0.09, 0.06].map((size, i) =>
        blob(size, colour, [Math.sin(i * 2) * 0.12, 1.52 + i * 0.24, 0]),
      ),
    ),
  );

/** A temple of numbers: columns, a π in the gable, bubbling flasks and a golden solid on the roof. */
export function academy() {
  const wings = { width: 6, depth: 2.8 };
  // Moved 1.3 forward, this reaches from z 0.1 to 2.5, so its back half runs into the wings, whose
  // front is at 1.4.
  const portico = { width: 3.1, depth: 2.4 };
  const roof = {
    colour: 'violet',
    accent: 'paintYellow',
    boards: 'white',
    overhang: 0.25,
  } as const;
  const pi =
    '-.4,.26 -.3,.42 .42,.42 .42,.3 .24,.3 .24,.04 .36,.02 .3,-.1 .12,-.06 .11,.3 -.08,.3 -.12,-.1 -.27,-.1 -.2,.3 -.3,.3';
  // The levels interlock: columns end at 2.5, the beam fills 2.5 to 2.75, and the portico's eave
  // starts there. The drum begins at 2.9, below the ridge at 3.4, so no gap shows on the slopes.
  // The golden solid's lowest edge lies near 4.61, inside the violet cap that ends at 4.7.
  return built(
    footing(wings, 0.4),
    plasterRoom(wings, 0.4, 2.4, 'white'),
    longRoof(wings, { ...roof, eave: 2.4, ridge: 3.4 }),
    onWall(plankDoor('violet', 0.9, 1.4), wings, 'front', 0, 0.4),
    all(
      onWall(tallWindow(0.5, 1.1, 'violet'), wings, 'front', 2.2, 0.8),
      [0.7, 2.1].map(x => onWall(tallWindow(0.5, 1.1, 'violet'), wings, 'back', x, 0.8)),
      SIDES.map(z => onWall(tallWindow(0.5, 1.1, 'violet'), wings, 'right', z * 0.6, 0.8)),
    ).onBothSides(),
    all(
      footing(portico, 0.4),
      [-1.35, -0.6, 0.6, 1.35].map(x =>
        bright(turned('.22,.4 .22,.52 .16,.56 .13,2.3 .22,2.4 .22,2.5', 8, 'white')).move([
          x,
          0,
          1,
        ]),
      ),
      bright(slab([3.2, 0.25, 2.5], 'white', [0, 2.5, 0])),
      gableRoof(portico, { ...roof, eave: 2.75, ridge: 3.85, joined: true }),
      bright(plate(points(pi), 0.08, 'goldDeep')).move([0, 2.92, 1.2], [0, 0, 0], 1.1),
      steps(2.6, 0.4).move([0, 0, 1.3]),
    ).move([0, 0, 1.3]),
    drum(0.85, 2.9, 4.1, 'plaster', 8),
    bright(prism('.85,4 1,4.1 1,4.22 .3,4.5 .15,4.7', 8, 'violet')),
    icosahedron(1.05).move([0, 5.5, 0]),
    flask('emerald').move([2.5, 0, 2.6]),
    flask('pink').move([-2.5, 0, 2.6]),
  );
}

/**
 * Four sections stand end to end along y, each beginning at the radius and height where the last
 * one stopped. The foot is at the origin, so the observatory can tip the tube about it.
 */
const telescope = () =>
  bright(
    all(
      turned('.3,0 .3,1.3 .4,1.3', 10, 'goldDeep'),
      turned('.4,1.3 .4,2.2 .52,2.2', 10, 'white'),
      turned('.52,2.2 .52,3 .6,3 .6,3.2 .48,3.2', 10, 'gold', 0.8),
      turned('.48,3.2 .3,3.26 0,3.3', 10, 'aether'),
    ),
  );

/** A starry dome on a tower, from which a golden telescope looks up. */
export function observatory() {
  const radius = 1.85;
  const floor = 4.3;
  // A quarter circle in steps of 15 degrees. The cosine of the last step is not quite 0 in
  // floating point, so the radius is forced to 0 and the outline ends on the axis.
  const dome = Array.from({ length: 7 }, (_, i) => [
    Math.cos((i * Math.PI) / 12) * radius * (i < 6 ? 1 : 0),
    Math.sin((i * Math.PI) / 12) * radius,
  ]);
  const star = (i: number) =>
    flat(starOutline(5, 0.24, 0.1), 'paintYellow', radius + 0.02, 0.8, 0.95).move(
      [0, 0, 0],
      [-0.25 - (i % 2) * 0.5, 0, 0],
    );
  // Slabs centred on the dome's surface are tipped up from 0.3 to 1.3 radians. A step of 0.25 is
  // about 0.46 along the curve, less than their height of 0.5, so they overlap into one strip. The
  // telescope, tipped 0.85 from upright, points about 0.72 above the horizon, within that range.
  const slit = times(5, i =>
    slab([0.95, 0.5, 0.14], 'jerseyDark', [0, -0.25, radius - 0.04]).move(
      [0, 0, 0],
      [-0.3 - i * 0.25, 0, 0],
    ),
  );
  const study = { width: 2.2, depth: 2 };
  // The gallery and its rail have their heights written out for a floor of 4.3 and do not follow
  // the constant. Dome, stars, slit and telescope go through swung as one mesh, which keeps the
  // tube lined up with its opening. The study has no window on the right, where it runs into the
  // tower.
  return built(
    shaft(1.8, floor, 'plaster', [2.7], 'paintBlue'),
    prism('1.83,2.15 1.83,2.32', 8, 'paintBlue'),
    plankDoor('paintBlue').move([0, 0.4, 1.66]),
    steps(1.2, 0.4).move([0, 0, 1.75]),
    bright(turned('1.8,3.75 2.4,4.15 2.4,4.3 0,4.3', 16, 'white')),
    around(16, () => pole([0, floor, 2.28], [0, floor + 0.45, 2.28], 0.04, 'gold', 4)),
    turned('2.24,4.72 2.33,4.72 2.33,4.8 2.24,4.8 2.24,4.72', 16, 'gold'),
    drum(radius + 0.04, floor, floor + 0.5, 'white', 16),
    swung(
      all(
        bright(turned(dome, 16, 'shingleBlue')),
        around(14, star),
        slit,
        telescope().move([0, 0.3, 0.4], [0.85, 0, 0]),
      ),
      1.75,
    ).move([0, floor + 0.5, 0]),
    all(
      footing(study),
      plasterRoom(study, 0.3, 1.8, 'white'),
      longRoof(study, {
        colour: 'shingleBlue',
        accent: 'paintYellow',
        eave: 1.8,
        ridge: 2.7,
        overhang: 0.25,
      }),
      (['front', 'left', 'back'] as const).map(side =>
        onWall(tallWindow(0.42, 0.8, 'paintBlue'), study, side, 0, 0.7),
      ),
      sized(owl(), 1.2, [-0.9, 2.8, 0]),
    ).move([-2.5, 0, 0]),
    topiary([1.1, 0, 2.2]).onBothSides(),
  );
}
