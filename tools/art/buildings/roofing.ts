import type { Colour } from '../palette';
import type { Geometry } from '../shapes/geometry';
import { plate, starOutline } from '../shapes/joinery';
import {
  lineThrough,
  onionLine,
  roundScales,
  type ScaleLook,
  saggingLine,
  shingles,
} from '../shapes/roofs';
import {
  all,
  around,
  blob,
  disc,
  flat,
  points,
  pole,
  slab,
  times,
  turned,
  upright,
} from './carpentry';
import { bargeboard } from './parts';
import { column, type Plan, steps } from './walls';

/** Phones get scales half as large again. */
const SCALE = 0.35;

export interface GableLook {
  /** Straw is laid as thatch, all else as scales. */
  colour: Colour;
  eave: number;
  ridge: number;
  overhang?: number;
  accent?: Colour;
  boards?: Colour;
  mossy?: boolean;
  /** The back end runs into another roof and needs no gable. */
  joined?: boolean;
}

const moss: ScaleLook['other'] = (row, column) =>
  (row * 7 + column * 5) % 17 === 3 ? 'shingleMoss' : undefined;

/** A saddle roof over a plan; its ridge runs from front to back and `eave` is the top of the walls. */
export function gableRoof({ width, depth }: Plan, look: GableLook): Geometry {
  const { colour, eave, ridge, overhang = 0.4, accent = 'paintBlue', boards = 'woodPale' } = look;
  const run = width / 2 + overhang;
  const share = width / 2 / run;
  const line = saggingLine(run, ridge, ridge - (ridge - eave - 0.1) / share ** 0.86);
  const length = depth + overhang * 1.6;
  const slope = Math.hypot(run, ridge - line(1)[1]);
  const thatch = colour === 'straw';
  const scale = thatch ? 0.5 : SCALE * (length > 6 ? 1.25 : 1);
  const cover = (seed: number) =>
    shingles(
      line,
      length,
      Math.round(slope / scale),
      Math.round(length / (thatch ? 0.26 : scale)),
      colour,
      {
        seed,
        ...(thatch ? { thick: 0.11, point: 0, uneven: 1.8 } : { thick: 0.055 }),
        other: look.mossy ? moss : undefined,
      },
    );
  const planks = Math.max(2, Math.round(width / 0.6));
  const gable = times(planks, i => {
    const [a, b] = [i, i + 1].map(k => line((k / planks) * share));
    return flat(
      [[a[0], eave - 0.1], [b[0], eave - 0.1], b, a],
      boards,
      depth / 2 - 0.03,
      i % 2 ? 0.35 : 0.75,
      0.85,
    );
  });
  const end = all(
    gable,
    bargeboard(line, Math.min(0.3, run * 0.22), 'white', Math.round(slope / 0.45)).move([
      0,
      0.02,
      length / 2,
    ]),
    bargeboard(line, 0.1, accent, 0, 0.1).move([0, 0.08, length / 2 - 0.02]),
  ).onBothSides();
  return all(
    around(2, i => cover(3 + i * 4)),
    look.joined ? end : around(2, () => end.copy()),
    pole(
      [0, ridge + 0.04, -length / 2],
      [0, ridge + 0.04, length / 2 + 0.1],
      thatch ? 0.16 : 0.1,
      thatch ? 'bast' : 'wood',
      6,
    ),
  );
}

/** The same with its ridge from left to right. */
export const longRoof = ({ width, depth }: Plan, look: GableLook) =>
  gableRoof({ width: depth, depth: width }, look).move([0, 0, 0], [0, Math.PI / 2, 0]);

/** A pointed roof with flared eaves that stands on y = 0; `top` leaves it open for what stands on it. */
export function tentRoof(radius: number, height: number, colour: Colour, top = 0): Geometry {
  const line = lineThrough(
    points('0,1 .22,.66 .52,.3 1,0').map(([r, y]) => [top + r * (radius - top), y * height]),
  );
  const rows = Math.round(Math.hypot(radius - top, height) / SCALE);
  return all(
    roundScales(line, rows, Math.round(radius * 15), colour, { thick: 0.045, uneven: 0.5 }),
    turned(
      [
        [0, 0],
        [radius, 0],
      ],
      8,
      'woodDark',
    ),
  );
}

/** An onion of scales; every fourth is of the second colour. */
export const scaledOnion = (radius: number, colour: Colour, second: Colour) =>
  roundScales(onionLine(radius, radius * 1.7), 10, 18, colour, {
    uneven: 0.4,
    other: (row, column) => ((column + Math.floor(row / 2)) % 4 ? undefined : second),
  });

export const smoothOnion = (radius: number, colour: Colour = 'gold') =>
  turned('.55,0 .95,.25 1,.55 .62,.95 .18,1.3 0,1.9', 8, colour, 0.7).move(
    [0, 0, 0],
    [0, 0, 0],
    radius,
  );

/** A carved sun, flat on a wall or gable. */
export const sunSign = (radius: number) =>
  plate(starOutline(8, radius, radius * 0.6), 0.05, 'gold', { back: true, shade: 0.85 }).add(
    flat(disc(radius * 0.42), 'paintRed', 0.062, 0.7, 0.8),
  );

export function pennant(colour: Colour, height = 0.8): Geometry {
  const cloth = plate(points('0,0 .25,-.03 .55,.02 .4,.13 .55,.27 .25,.24 0,.3'), 0.02, colour, {
    back: true,
    shade: 0.8,
  });
  return all(
    pole([0, 0, 0], [0, height, 0], 0.025, 'gold', 4),
    blob(0.06, 'gold', [0, height, 0], 4),
    cloth.warp(([x, y, z]) => [x, y + height - 0.38, z + Math.sin(x * 9) * 0.05]),
  );
}

/** The horse's head on a ridge brings luck; it looks to the front. */
export const horseHead = () =>
  plate(
    points('-.4,-.1 .05,-.1 .1,.26 .36,.2 .46,.3 .2,.58 .16,.78 .05,.62 -.16,.54 -.3,.3'),
    0.16,
    'paintRed',
    { back: true, shade: 0.8 },
  )
    .add(
      plate(
        points(
          '-.4,-.1 -.28,.3 -.12,.52 .05,.62 -.14,.7 -.2,.6 -.36,.56 -.36,.42 -.5,.3 -.45,.18 -.56,.05',
        ),
        0.08,
        'paintYellow',
        { back: true },
      ).move([0, 0, 0.04]),
    )
    .add(pole([0.18, 0.44, -0.01], [0.18, 0.44, 0.17], 0.04, 'white'))
    .move([0.08, 0, 0], [0, -Math.PI / 2, 0]);

/** A cockerel seen from the side, as a weather vane. */
export const cockerel = () =>
  all(
    pole([0, 0, 0], [0, 0.25, 0], 0.02, 'goldDeep', 4),
    plate(
      points(
        '0,.2 .16,.3 .2,.5 .3,.53 .2,.6 .1,.6 .04,.42 -.08,.42 -.16,.62 -.32,.62 -.24,.53 -.36,.46 -.22,.4 -.16,.28',
      ),
      0.05,
      'gold',
      { back: true, tint: 0.8, shade: 0.8 },
    ).move([0, 0, -0.025]),
    blob([0.08, 0.06, 0.03], 'paintRed', [0.15, 0.63, 0], 4),
  );

export const chimney = (height: number, width = 0.5) =>
  all(
    // Up to its collar: two faces at one height would flicker.
    slab([width, height - 0.12, width], 'brick'),
    slab([width + 0.14, 0.12, width + 0.14], 'white', [0, height - 0.12, 0]),
    slab([width - 0.14, 0.02, width - 0.14], 'coal', [0, height, 0]),
  );

/** A roofed landing with steps before a door; the origin is the foot of the wall. */
export function porch(width: number, floor: number, look: Pick<GableLook, 'colour' | 'accent'>) {
  const plan = { width, depth: 0.8 };
  const eave = floor + 1.42;
  return all(
    slab([width + 0.2, floor, 0.9], 'wood', [0, 0, 0.45], 0.8),
    steps(width - 0.2, floor, 'woodPale').move([0, 0, 0.9]),
    column(eave - floor, 'white')
      .move([width / 2 - 0.04, floor, 0.76])
      .onBothSides(),
    gableRoof(plan, {
      ...look,
      eave,
      ridge: eave + width * 0.5,
      overhang: 0.2,
      boards: look.accent,
      joined: true,
    }).move([0, 0, 0.45]),
    sunSign(width * 0.11).move([0, eave + width * 0.1, 0.83]),
  );
}

/** Striped cloth that slopes down to the front from its upper rim, with a scalloped fringe. */
export function stripedAwning(width: number, reach: number, colour: Colour): Geometry {
  const stripes = Math.round(width / 0.6) * 2 + 1;
  const wide = width / stripes;
  const tipRad = 1.1;
  return times(stripes, i => {
    const cloth = (outline: number[][]) =>
      plate(outline, 0.015, i % 2 ? 'white' : colour, { back: true, shade: 0.78 });
    const fringe = points('-.5,0 -.5,-.1 -.2,-.19 .2,-.19 .5,-.1 .5,0').map(([x, y]) => [
      x * wide,
      y,
    ]);
    return all(
      cloth(upright(wide, reach, 0, -reach)).move([0, 0, 0], [-tipRad, 0, 0]),
      cloth(fringe).move([0, 0.01 - reach * Math.cos(tipRad), reach * Math.sin(tipRad)]),
    ).move([(i + 0.5) * wide - width / 2, 0, 0]);
  });
}

/** A bell under a pointed roof on four posts. */
export const belfry = (size: number, colour: Colour) =>
  all(
    around(4, () =>
      all(
        column(0.95, 'white', 0.075).move([0.42, 0, 0.42]),
        slab([0.9, 0.07, 0.06], 'white', [0, 0.22, 0.42]),
      ),
    ),
    turned('0,.3 .32,.24 .23,.4 .18,.68 0,.8', 8, 'glass', 0),
    pole([0, 0.75, 0], [0, 1, 0], 0.03, 'iron', 4),
    tentRoof(0.85, 1.3, colour).move([0, 0.95, 0]),
  ).move([0, 0, 0], [0, 0, 0], size);
