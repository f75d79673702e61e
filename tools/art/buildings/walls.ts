import type { Colour } from '../palette';
import type { Geometry } from '../shapes/geometry';
import { archway, plate } from '../shapes/joinery';
import { seeded } from '../shapes/random';
import {
  all,
  around,
  blob,
  disc,
  flat,
  points,
  SIDES,
  slab,
  swung,
  times,
  turned,
  upright,
} from './carpentry';
import { facing, logWalls } from './parts';

export interface Plan {
  width: number;
  depth: number;
}

const LOG = 0.14;

/** How far the skin of a log wall lies outside its plan. */
const LOG_FACE = LOG * 0.8;

/** Hangs something that faces the front on a wall, `along` to the right of the wall's middle. */
export function onWall(
  mesh: Geometry,
  plan: Plan,
  side: keyof typeof facing,
  along: number,
  y: number,
) {
  const out = side === 'front' || side === 'back' ? plan.depth : plan.width;
  return swung(mesh.move([along, y, out / 2]), facing[side]);
}

/** A plinth with single stones standing out of it. */
export function footing({ width, depth }: Plan, height = 0.3): Geometry {
  const random = seeded(width * 100);
  const stones = around(4, side => {
    const [long, out] = side % 2 ? [depth, width] : [width, depth];
    const count = Math.max(2, Math.round(long / 0.5));
    const wide = (long + 0.2) / count;
    return times(count, i => {
      const outline = points('-.36,.04 .38,.04 .47,.5 .36,.92 -.38,.92 -.47,.45');
      return flat(outline, 'stone', 0, random(), 0.78).move(
        [(i + 0.5 - count / 2) * wide, 0, out / 2 + 0.115],
        [0, 0, 0],
        [wide, height, 1],
      );
    });
  });
  return slab([width + 0.2, height, depth + 0.2], 'stoneDark', [0, 0, 0], 0.8).add(stones);
}

/** Log walls whose outer skin follows the plan. */
export function logRoom({ width, depth }: Plan, from: number, to: number): Geometry {
  const rows = Math.round((to - from) / (LOG * 1.78));
  const logs = logWalls(width - LOG_FACE * 2, depth - LOG_FACE * 2, rows, LOG, from + LOG * 0.6);
  // Their only vertices lie in the corner joints, where baked shade is deepest.
  return logs.reshade((_point, shade) => shade + 0.1);
}

/** Plastered walls; with `timber` they show their frame. */
export function plasterRoom(plan: Plan, from: number, to: number, timber?: Colour): Geometry {
  const { width, depth } = plan;
  const height = to - from;
  const room = slab([width, height, depth], 'plaster', [0, 0, 0], 0.7);
  room.reshade((_point, shade) => shade + 0.12);
  if (timber) {
    room.add(
      ...[0, height - 0.14].map(y => slab([width + 0.06, 0.14, depth + 0.06], timber, [0, y, 0])),
      ...SIDES.map(z =>
        slab([0.18, height, 0.18], timber, [
          width / 2 - 0.04,
          0,
          z * (depth / 2 - 0.04),
        ]).onBothSides(),
      ),
    );
  }
  return room.move([0, from, 0]);
}

export interface WindowLook {
  accent?: Colour;
  shutters?: boolean;
  flowers?: boolean;
}

const panes = (opening: number[][], width: number, height: number, z: number) =>
  all(
    flat(opening, 'glass', z).retint(([, y]) => y / height),
    flat(upright(0.04, height), 'woodDark', z + 0.012),
    flat(upright(width, 0.04, 0, height * 0.55), 'woodDark', z + 0.012),
  );

/** A window in a white surround with a keel-shaped head; the sill's middle is the origin. */
export function keelWindow({ accent = 'paintBlue', shutters, flowers }: WindowLook = {}): Geometry {
  const surround = '-.29,-.08 0,-.2 .29,-.08 .29,.6 .38,.66 .15,.8 0,.95 -.15,.8 -.38,.66 -.29,.6';
  const mesh = all(
    plate(points(surround), 0.09, 'white', { shade: 0.8 }),
    panes(upright(0.4, 0.54), 0.4, 0.54, 0.102),
    flat(points('-.18,.63 .18,.63 0,.83'), accent, 0.102),
  );
  if (shutters) {
    const leaf = plate(upright(0.22, 0.58, 0.41), 0.06, accent, { shade: 0.78 });
    mesh.add(
      leaf.add(flat(points('.41,.13 .48,.29 .41,.45 .34,.29'), 'white', 0.072)).onBothSides(),
    );
  }
  if (flowers) {
    const blooms: Colour[] = ['paintRed', 'leaf', 'pink'];
    mesh.add(
      slab([0.62, 0.13, 0.16], 'paintGreen', [0, -0.17, 0.17]),
      times(3, i => blob([0.11, 0.08, 0.09], blooms[i], [(i - 1) * 0.2, 0, 0.18], 4)),
    );
  }
  return mesh;
}

export const tallWindow = (width = 0.42, height = 0.85, surround: Colour = 'white') =>
  all(
    plate(archway(width + 0.18, height + 0.18), 0.06, surround).move([0, -0.09, 0]),
    panes(archway(width, height), width, height, 0.072),
  );

/** A plank door with iron straps in a pale frame. */
export function plankDoor(colour: Colour, width = 0.7, height = 1.15): Geometry {
  const head = width * 0.38;
  return all(
    plate(archway(width + 0.22, height + 0.11, head + 0.1), 0.09, 'white', { shade: 0.8 }),
    flat(archway(width, height, head), colour, 0.102, 0.5, 0.8),
    [-1, 0, 1].map(i =>
      flat(upright(0.018, height - 0.12, (i * width) / 4), colour, 0.114, 0, 0.4),
    ),
    [0.2, 0.62].map(share => flat(upright(width, 0.05, 0, height * share), 'iron', 0.126)),
    flat(disc(0.05, width * 0.3, height * 0.44, 6), 'gold', 0.126, 0.8, 0.9),
  );
}

/** Steps that go down to the front from the origin's edge. */
export function steps(width: number, height: number, colour: Colour = 'stone'): Geometry {
  const count = Math.round(height / 0.12);
  return times(count, i =>
    slab(
      [width, (height * (count - i)) / count, 0.2],
      colour,
      [0, 0, 0.1 + i * 0.2],
      0.9 - (i % 2) * 0.3,
    ),
  );
}

/** A post with a melon-shaped swelling, as porches have. */
export const column = (height: number, colour: Colour, radius = 0.1) =>
  turned('1,0 .7,.25 1.35,.48 .7,.7 1.2,1', 6, colour).move(
    [0, 0, 0],
    [0, 0, 0],
    [radius, height, radius],
  );
