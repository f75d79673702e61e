/*
 * Builds an old man in a white chiton and a blue himation, calm or happy, and offers his head
 * separately through addOldHead. Beard, hair and cloth are functions of x, y and z that are
 * negative inside; they are melted together, cut or thickened before the figure gets them.
 * Wrinkles and mouth are drawn on the surface of the head instead. The mood changes eyes, brows,
 * moustache, mouth and the gap in the beard.
 */
import { addBastShoes, addHands, addNeck } from '../figure/body';
import { folded, sleeves, wearCloth } from '../figure/clothes';
import { addFace, headShape, spot, stroke } from '../figure/face';
import { Figure } from '../figure/figure';
import { addHair, lock } from '../figure/hair';
import { holdScroll } from '../figure/held';
import { ribbon } from '../figure/trims';
import type { Colour } from '../palette';
import { isFine } from '../shapes/detail';
import {
  carved,
  common,
  ellipsoid,
  melted,
  revolved,
  type Shape,
  strand,
  thicker,
} from '../shapes/distance';
import { Geometry } from '../shapes/geometry';
import { lerp, rad, smooth, type V3 } from '../shapes/math';
import { seeded } from '../shapes/random';

export type Mood = 'calm' | 'happy';

/**
 * Used by addFace and by ageLines. Both need the same form, or the wrinkles would not lie on the
 * face.
 */
const FORM = { jaw: 0.96, cheeks: 0.95, nose: 1.55 };
const SIDES = [1, -1];
const WHITE: Colour = 'hairWhite';

/** On the jaw, degrees round from the chin; the beard grows from here. */
function onJaw(around: number, y: number, out: number): V3 {
  const a = rad(around);
  // Below y -0.45 the beard draws in sideways, and below -0.8 in depth as well. At y -1.05 the
  // width factor is 0.7 and the depth factor 0.925.
  const narrow = 1 - Math.max(0, -0.45 - y) * 0.5;
  const flat = 1 - Math.max(0, -0.8 - y) * 0.3;
  return [Math.sin(a) * (0.82 + out) * narrow, y, 0.12 + Math.cos(a) * (0.74 + out) * flat];
}

function beardShape(happy: boolean): Shape {
  // The fixed seed gives the same beard each time. Each curl draws one number, so a curl added to
  // a row changes the length of those after it.
  const random = seeded(3);
  const curls: Shape[] = [];
  // start and length each hold a value for the side and an amount added towards the chin. In the
  // first row the middle curl starts at -0.18 - 0.5 = -0.68 and is 0.42 + 0.72 = 1.14 long before
  // the random factor; the outermost start near -0.2 and are about 0.45 long.
  const row = (
    count: number,
    span: number,
    start: [number, number],
    length: [number, number],
    thick: number,
    out: number,
  ) => {
    for (let i = 0; i < count; i++) {
      // A row needs at least two curls, since a count of 1 would divide zero by zero.
      const around = lerp(-span, span, i / (count - 1));
      const front = Math.max(0, Math.cos(rad(around)));
      const top = start[0] + start[1] * front;
      const long = (length[0] + length[1] * front) * (0.92 + random() * 0.16);
      // Neighbours sway in opposite directions. The changing sign of turn then bends each curl
      // into an S.
      const sway = (i % 2 ? 1 : -1) * 5;
      const at = (turn: number, down: number, lift: number, r: number) => [
        ...onJaw(around + sway * turn, top - long * down, out + lift),
        r,
      ];
      // The first point lies 0.04 below the row's surface, which buries the root; the last has a
      // radius of 0.012 for a fine tip.
      curls.push(
        strand([
          at(0, 0, -0.04, thick * 0.7),
          at(0.6, 0.3, 0.05, thick),
          at(-1, 0.62, 0.04, thick * 0.82),
          at(0.6, 0.86, 0.01, thick * 0.45),
          at(1.6, 1, 0.05, 0.012),
        ]),
      );
    }
  };
  row(9, 88, [-0.18, -0.5], [0.42, 0.72], 0.15, 0);
  row(8, 78, [-0.16, -0.5], [0.34, 0.44], 0.13, 0.09);
  row(3, 20, [0, -0.64], [0.42, 0], 0.1, 0.14);
  const core = ellipsoid([0, -0.78, 0.22], [0.66, 0.5, 0.6]);
  // Cut out of the beard so that the mouth from ageLines stays visible; the smile needs the taller
  // gap.
  const mouth = ellipsoid([0, -0.5, 0.95], [0.2, happy ? 0.16 : 0.1, 0.35]);
  return carved(0.05, melted(0.03, core, ...curls), mouth);
}

/** Wrinkles and a mouth between moustache and beard. */
function ageLines(happy: boolean): Geometry {
  const face = headShape(FORM);
  const detail = isFine() ? 2 : 0.8;
  const lines = new Geometry();
  const wrinkle = (points: number[][], tint: number) =>
    lines.add(
      stroke(face, {
        points,
        colour: 'skinOld',
        lift: () => -0.004,
        height: 0.008,
        detail: detail * 0.6,
        tint,
      }),
    );
  for (const side of SIDES) {
    for (const k of [0, 1]) {
      wrinkle(
        [
          [side * (0.56 + k * 0.01), -0.02 - k * 0.1, 0.004],
          [side * 0.62, -0.015 - k * 0.125, 0.008],
          [side * 0.68, 0.02 - k * 0.17, 0.002],
        ],
        0.9,
      );
    }
    wrinkle(
      [
        [side * 0.22, -0.285, 0.003],
        [side * 0.33, -0.3, 0.008],
        [side * 0.45, -0.26, 0.003],
      ],
      0.8,
    );
  }
  for (const y of [0, 0.12]) {
    wrinkle(
      [
        [-0.26, 0.47 + y, 0.003],
        [0, 0.5 + y, 0.01],
        [0.26, 0.47 + y, 0.003],
      ],
      0.6,
    );
  }
  if (happy) {
    return lines.add(
      spot(face, {
        at: [0, -0.57],
        size: [0.15, 0.1],
        colour: 'mouth',
        lift: () => 0.03,
        detail,
        shade: () => 0.5,
        // Pulls points above y -0.53 down to that height, which gives the open mouth a straight
        // upper edge.
        clip: (x, y) => [x, Math.min(y, -0.53)],
      }),
      spot(face, {
        at: [0, -0.62],
        size: [0.08, 0.04],
        colour: 'tongue',
        // Higher than the 0.03 of the mouth, so the tongue shows in front of it.
        lift: () => 0.04,
        detail,
      }),
    );
  }
  const points = [
    [-0.12, -0.575, 0.01],
    [0, -0.6, 0.03],
    [0.12, -0.575, 0.01],
  ];
  return lines.add(stroke(face, { points, colour: 'lip', lift: () => 0.01, height: 0.03, detail }));
}

export async function addOldHead(figure: Figure, happy: boolean) {
  // Mouth and brows are switched off because ageLines and the strands below supply them.
  await addFace(figure, {
    skin: 'skinOld',
    brow: WHITE,
    iris: 'irisBrown',
    mouth: 'none',
    brows: 0,
    form: FORM,
    eyes: happy
      ? { closed: true, x: 0.34, y: -0.04, width: 0.16, height: 0.17 }
      : {
          x: 0.34,
          y: -0.06,
          width: 0.175,
          height: 0.18,
          lid: 0.14,
          lowerLid: 0.05,
          irisSize: 0.92,
          lookDown: -0.08,
          lash: 0.02,
        },
  });
  figure.wearOnHead(ageLines(happy));
  const raised = happy ? 0.07 : 0;
  const brows = SIDES.map(side =>
    strand([
      [side * 0.16, 0.2 + raised, 0.93, 0.05],
      [side * 0.3, 0.27 + raised * 1.3, 0.9, 0.075],
      [side * 0.45, 0.24 + raised, 0.8, 0.06],
      [side * 0.58, 0.12 + raised * 0.5, 0.68, 0.012],
    ]),
  );
  // The two inner points stay put and the outer three follow the smile: the tip rises from -0.47
  // to -0.365.
  const moustache = SIDES.map(side =>
    strand([
      [side * 0.02, -0.4, 1, 0.055],
      [side * 0.17, -0.44, 1, 0.085],
      [side * 0.34, -0.53 + raised, 0.9, 0.07],
      [side * 0.5, -0.56 + raised * 1.5, 0.8, 0.045],
      [side * 0.57, -0.47 + raised * 1.5, 0.78, 0.012],
    ]),
  );
  await addHair(figure, melted(0.02, ...brows, ...moustache), WHITE, { triangles: 360 });
  // Front curls end near y -1.82 before the random factor, so the box reaches down to -2. Longer
  // curls need a lower one.
  await addHair(figure, beardShape(happy), WHITE, {
    triangles: 900,
    low: [-1.3, -2, -0.6],
    high: [1.3, 0.2, 1.4],
  });
  // The crown is bald; curls run round the sides and the back.
  const curls = SIDES.flatMap(side => [
    ...Array.from({ length: 8 }, (_, i) => {
      // Eight locks run from 74 to 175.5 degrees on each side, so the two halves nearly meet at
      // the back. The six after them have more lift, 0.07 against 0.03, and lie on top.
      const around = 74 + i * 14.5;
      return lock(
        [side * (around - 4), i === 0 ? 58 : 50],
        [side * (around + (i % 2 ? 5 : -3)), i === 0 ? 92 : 114 + (i % 2) * 7],
        { thick: 0.1, tip: 0.1, lift: 0.03 },
      );
    }),
    ...Array.from({ length: 6 }, (_, i) =>
      lock([side * (80 + i * 18), 47], [side * (88 + i * 18), 86 + (i % 2) * 9], {
        thick: 0.085,
        tip: 0.1,
        lift: 0.07,
      }),
    ),
  ]);
  await addHair(figure, melted(0.02, ...curls), WHITE, { triangles: 700 });
}

/** The scholar: white chiton, blue himation over one shoulder, a scroll in the hand. */
export async function archimedes(mood: Mood) {
  const happy = mood === 'happy';
  const figure = new Figure('adult', 'scholar');
  await addOldHead(figure, happy);
  await addHands(figure, { skin: 'skinOld', closed: ['r'] });
  await addNeck(figure, 'skinOld');
  await addBastShoes(figure, 'white');
  const body = folded(
    revolved(
      [
        [0.1, 0.24],
        [0.4, 0.21],
        [0.66, 0.175],
        [0.78, 0.175],
        [0.9, 0.178],
        [0.98, 0.155],
        [1.03, 0.1],
        [1.07, 0.07],
      ],
      0.82,
    ),
    12,
    0.009,
    0.1,
    0.95,
  );
  const chiton = melted(0.05, body, sleeves(0.082, 0.085, 0.09));
  const pleated: Shape = (x, y, z) => {
    // Keeps the pleats to the middle of the chest. They are about 0.044 apart in x (2π / 144),
    // close to the cloth's step of 0.007, so they are used at fine detail only.
    const chest = smooth(1.06, 0.98, y) * smooth(0.2, 0.12, Math.abs(x));
    return chiton(x, y, z) - 0.004 * Math.sin((x * 1.2 + y * 0.25) * 120) * chest;
  };
  await wearCloth(figure, isFine() ? pleated : chiton, 'white', { step: 0.007 });

  // The same body, wider sleeves and 0.016 on top keep the blue cloth outside the white one, whose
  // pleats rise by 0.004 at most.
  const over = thicker(melted(0.06, body, sleeves(0.085, 0.09, 0.095)), 0.016);
  const draped: Shape = (x, y, z) => {
    // Slanting folds on the chest fade out downwards while the hanging ones fade in; both are
    // present between y 0.62 and 0.8.
    const chest = smooth(0.62, 0.85, y) * smooth(0.24, 0.14, Math.abs(x));
    const slanting = Math.sin((x * 0.78 - y * 0.62) * 105 + Math.sin((x + y) * 9) * 0.5);
    const hanging = Math.sin(Math.atan2(x, z) * 13 + y * 3);
    return over(x, y, z) - 0.007 * chest * slanting - 0.006 * smooth(0.8, 0.6, y) * hanging;
  };
  // Negative where cloth stays. In front that is x above -0.045 at y 0.9 but x above 0.035 at y 1,
  // so the shoulder on the negative side is bare. Behind, the edge lies 0.02 further out.
  const edge: Shape = (x, y, z) => -(x * 0.78 - (y - 0.9) * 0.62 + 0.035 + (z < 0 ? 0.02 : 0));
  const himation = common(0.03, draped, edge);
  await wearCloth(figure, himation, 'blue', { step: 0.007 });
  const across: V3 = [0.78, -0.62, 0];
  for (const side of [1, -1]) {
    const hem = ribbon(
      himation,
      along => {
        // Runs parallel to the edge and 0.034 inside it in front, which leaves room for a band
        // 0.04 wide. It climbs from y 0.754 to 1.062.
        const t = lerp(-0.16, 0.235, along);
        return [-0.0185 + 0.62 * t, 0.879 + 0.78 * t, 0];
      },
      [0, 0, side],
      across,
      0.04,
      { strip: 'jewels', repeat: 1.6 },
    );
    figure.wear(hem);
  }
  holdScroll(figure, 'r');
  return figure;
}
