import type { Colour } from '../palette';
import { isFine } from '../shapes/detail';
import {
  bothSides,
  common,
  ellipsoid,
  limb,
  melted,
  outward,
  revolved,
  ring,
  type Shape,
  thicker,
  walkTo,
} from '../shapes/distance';
import { clamp, smooth, type V3 } from '../shapes/math';
import { noise } from '../shapes/random';
import type { Figure, Piece } from './figure';
import type { GarmentFit } from './skin-weights';

/** Calm cloth still varies a little in tone. */
const clothTint = ([x, y, z]: V3) => clamp(0.35 + 0.3 * noise(x * 6, y * 6, z * 6));

/** Folds that grow toward the hem. */
export const folded =
  (cloth: Shape, folds: number, depth: number, hem: number, waist: number, start = 0): Shape =>
  (x, y, z) => {
    const share = smooth(waist, hem, y);
    if (share === 0) return cloth(x, y, z);
    const around = Math.atan2(x, z) * folds + start + Math.sin(y * 9) * 0.4;
    return cloth(x, y, z) - depth * share * Math.sin(around);
  };

/** Both sleeves, cut square at the wrist. `puff` blows them up at the shoulder. */
export function sleeves(shoulder: number, elbow: number, wrist: number, puff = 0): Shape {
  const parts = [
    limb([0.1, 0.985, 0], [0.25, 0.865, 0], shoulder, elbow),
    limb([0.25, 0.865, 0], [0.385, 0.73, 0.004], elbow, wrist),
  ];
  if (puff) {
    parts.push(ellipsoid([0.15, 0.97, 0], [puff, puff * 0.85, puff * 0.9], [0, 0, -0.7]));
  }
  const cut: Shape = (x, y) => (x - y) * Math.SQRT1_2 + 0.2645;
  return bothSides(common(0.022, melted(0.04, ...parts), cut));
}

/** The trunk of a belted coat or shirt, down to `hem` and `flare` wide there. */
export const coatBody = (hem: number, flare: number): Shape => {
  const waist = 0.675;
  const at = (t: number) => [hem + (waist - hem) * t, flare + (0.152 - flare) * t ** 0.9];
  return folded(
    revolved(
      [
        at(0),
        at(0.35),
        at(0.72),
        [waist, 0.152],
        [0.72, 0.168],
        [0.8, 0.172],
        [0.9, 0.168],
        [0.98, 0.145],
        [1.03, 0.09],
        [1.085, 0.069],
      ],
      0.8,
    ),
    9,
    0.008,
    hem,
    0.66,
  );
};

/** A long sleeveless gown from the chest to the hem. */
export const gownBody = (hem: number, flare: number): Shape =>
  folded(
    revolved(
      [
        [hem, flare],
        [0.3, flare * 0.86],
        [0.5, flare * 0.72],
        [0.66, 0.15],
        [0.73, 0.136],
        [0.82, 0.146],
        [0.9, 0.15],
        [0.955, 0.146],
      ],
      0.8,
    ),
    11,
    0.011,
    hem,
    0.68,
    0.4,
  );

/** The wide shirt worn under a gown. */
export const gownShirt = (): Shape =>
  melted(
    0.04,
    revolved(
      [
        [0.7, 0.11],
        [0.85, 0.125],
        [0.94, 0.13],
        [0.99, 0.12],
        [1.03, 0.088],
        [1.08, 0.067],
      ],
      0.8,
    ),
    sleeves(0.07, 0.08, 0.059, 0.085),
  );

export interface ClothLook extends GarmentFit {
  triangles?: number;
  step?: number;
  tint?: Piece['tint'];
  shade?: Piece['shade'];
}

/** Cuts and wears a garment that may reach from the ground to the neck and out to the wrists. */
export async function wearCloth(
  figure: Figure,
  cloth: Shape,
  colour: Colour,
  look: ClothLook = {},
) {
  const mesh = await figure.clay(cloth, colour, {
    low: [-0.48, 0.04, -0.42],
    high: [0.48, 1.15, 0.36],
    step: look.step ?? 0.008,
    triangles: look.triangles ?? 900,
    tint: look.tint ?? clothTint,
    shade: look.shade,
  });
  figure.wear(mesh, look);
}

/** Where a point lies on a coat of mail: which scale, and how far down on it. */
function scalePlace([x, y, z]: V3): { scale: number; drop: number } {
  const around = (Math.atan2(x, z) * MAIL_COLUMNS) / (Math.PI * 2);
  const row = -y / MAIL_ROW;
  const whole = Math.floor(row);
  const part = row - whole;
  const columnAt = (shift: number) => {
    const column = Math.floor(around + shift);
    return { column, across: around + shift - column - 0.5 };
  };
  const upper = columnAt((whole & 1) / 2);
  // The round lower edge of a scale lies over the next row.
  const edge = 0.95 - 1.9 * upper.across ** 2;
  if (part < edge) return { scale: whole * 31 + upper.column, drop: 0.42 + 0.58 * (part / edge) };
  const lower = columnAt(((whole + 1) & 1) / 2);
  return { scale: (whole + 1) * 31 + lower.column, drop: 0.42 * ((part - edge) / (1.2 - edge)) };
}

const MAIL_COLUMNS = 20;
const MAIL_ROW = 0.05;

/** A sleeveless coat of overlapping scales, worn over a padded shirt of the same cut. */
export const wearMail = (figure: Figure, shirt: Shape, colour: Colour, look: ClothLook = {}) => {
  const coat = common(0.01, thicker(shirt, 0.006), (_x, y) => y - 1.025);
  const scaled: Shape = (x, y, z) => {
    const d = coat(x, y, z);
    return Math.abs(d) < 0.03 ? d - 0.006 * scalePlace([x, y, z]).drop : d;
  };
  return wearCloth(figure, isFine() ? scaled : coat, colour, {
    step: 0.0046,
    arms: 0.3,
    ...look,
    triangles: isFine() ? 7500 : (look.triangles ?? 700),
    tint: p => 0.25 + 0.55 * ((Math.sin(scalePlace(p).scale * 12.9898) * 43758.5) % 1) ** 2,
    shade: p => 0.36 + 0.42 * scalePlace(p).drop,
  });
};

const cloakShape = (): Shape => {
  const outer = folded(
    revolved(
      [
        [0.09, 0.31],
        [0.3, 0.28],
        [0.55, 0.245],
        [0.72, 0.222],
        [0.84, 0.205],
        [0.91, 0.178],
        [0.97, 0.14],
        [1.03, 0.09],
      ],
      0.9,
      [0, -0.045],
    ),
    13,
    0.014,
    0.1,
    0.95,
    1,
  );
  const cloth: Shape = (x, y, z) => Math.abs(outer(x, y, z) + 0.008) - 0.008;
  const behind: Shape = (x, y, z) => z + 0.02 + Math.abs(x) * 0.25 - smooth(0.9, 1.02, y) * 0.09;
  return common(0.012, cloth, (x, y, z) => Math.max(behind(x, y, z), 0.125 - y));
};

export const addCloak = (figure: Figure, colour: Colour) =>
  wearCloth(figure, cloakShape(), colour, {
    step: 0.0075,
    triangles: 640,
    skirt: 0.35,
    arms: 0.25,
  });

const collarShape = (): Shape =>
  revolved(
    [
      [0.905, 0.192],
      [0.93, 0.208],
      [0.97, 0.198],
      [1.02, 0.15],
      [1.06, 0.112],
      [1.095, 0.095],
    ],
    0.85,
    [0, -0.005],
  );

/** A broad collar of fur; white fur carries the black tails of ermine. */
export async function addFurCollar(figure: Figure, colour: 'fur' | 'furBrown') {
  const collar = collarShape();
  const shaggy: Shape = (x, y, z) =>
    collar(x, y, z) -
    0.0035 * noise(x * 80, y * 60, z * 80) -
    0.006 * noise(x * 34, y * 30, z * 34);
  await wearCloth(figure, isFine() ? shaggy : collar, colour, {
    step: 0.005,
    triangles: 420,
    tint: p => clamp(0.5 + 0.5 * noise(p[0] * 40, p[1] * 30, p[2] * 40)),
  });
  if (colour !== 'fur' || !isFine()) return;
  const surface = thicker(collar, 0.006);
  for (let i = 0; i < 20; i++) {
    const a = (i / 20) * Math.PI * 2 + 0.16;
    const y = i % 2 ? 0.958 : 1.018;
    const out: V3 = [Math.sin(a), 0, Math.cos(a)];
    const r = 0.4 - walkTo(surface, [out[0] * 0.4, y, out[2] * 0.4], [-out[0], 0, -out[2]]);
    const n = outward(surface, out[0] * r, y, out[2] * r, 0.004);
    const hanging = (t: number): V3 => [
      out[0] * (r - n[1] * t),
      y + Math.hypot(n[0], n[2]) * t,
      out[2] * (r - n[1] * t),
    ];
    const [x, , z] = hanging(0);
    const tail = await figure.clay(
      limb(hanging(0.008), hanging(-0.012), 0.0035, 0.0075),
      'ermine',
      {
        low: [x - 0.03, y - 0.03, z - 0.03],
        high: [x + 0.03, y + 0.03, z + 0.03],
        step: 0.003,
        triangles: 20,
      },
    );
    figure.wear(tail);
  }
}

/** The clasp that holds a cloak; it lies on the fur collar or, further back, on the coat. */
export async function addClasp(figure: Figure, gem: Colour, on: 'fur' | 'coat' = 'fur') {
  const z = on === 'fur' ? 0.172 : 0.142;
  const room = { low: [-0.06, 0.9, 0.08] as V3, high: [0.06, 1.03, 0.22] as V3, step: 0.004 };
  const rim = ring([0, 0.965, z], 0.03, 0.009, [Math.PI / 2 - 0.25, 0, 0]);
  figure.wear(await figure.clay(rim, 'gold', { ...room, triangles: 120, tint: 0.6 }));
  const stone = ellipsoid([0, 0.965, z + 0.006], [0.028, 0.028, 0.014]);
  figure.wear(await figure.clay(stone, gem, { ...room, triangles: 60, tint: 0.6 }));
}

/** A short cape over the shoulders with a pointed rim, and its hood resting on the back. */
export async function addShoulderCape(figure: Figure, colour: Colour) {
  const over = revolved(
    [
      [0.8, 0.232],
      [0.87, 0.226],
      [0.94, 0.2],
      [1, 0.156],
      [1.05, 0.104],
      [1.09, 0.092],
    ],
    0.86,
  );
  const rim: Shape = (x, y, z) =>
    (0.868 - 0.05 * Math.abs(((Math.atan2(x, z) * 14) / (Math.PI * 2)) % 1) - y) * 0.8;
  const cape = common(0.008, over, rim);
  const hood = melted(
    0.05,
    ellipsoid([0, 1.02, -0.15], [0.13, 0.085, 0.075], [0.5, 0, 0]),
    ellipsoid([0, 0.94, -0.2], [0.07, 0.09, 0.035], [0.1, 0, 0]),
  );
  await wearCloth(figure, melted(0.03, cape, hood), colour, {
    step: 0.006,
    triangles: 520,
    arms: 0.5,
  });
}
