/*
 * Dresses a peasant boy or girl, two separate builds behind peasant. The boy wears one linen shirt
 * with bands, placket and sash ends; the girl wears a red gown with straps over a linen shirt, and
 * a headband. Each garment's shape is kept after it is worn, because the trims are measured on it.
 */
import { addBastShoes } from '../figure/body';
import { coatBody, gownBody, gownShirt, sleeves, wearCloth } from '../figure/clothes';
import { belt, cuffs, hem, panel, placket, sashEnds } from '../figure/trims';
import { melted } from '../shapes/distance';
import type { Paint } from '../shapes/geometry';
import { ruler, type Who } from './ruler';

const EMBROIDERY: Paint = { strip: 'embroidery', repeat: 3 };
const FESTIVE: Paint = { strip: 'festive', repeat: 3 };
const LONG_SKIRT = { skirt: 0.75 };

async function boy() {
  const { figure } = await ruler('boy', { bearing: 'modest' });
  await addBastShoes(figure, 'brownCloth');
  const body = coatBody(0.44, 0.2);
  const shirt = melted(0.05, body, sleeves(0.072, 0.066, 0.062));
  await wearCloth(figure, shirt, 'linen');
  const trims = [
    hem(body, 0.473, EMBROIDERY, { width: 0.046 }),
    hem(body, 0.675, FESTIVE, { width: 0.04, lift: 0.008, round: 0.008 }),
    hem(
      body,
      1.062,
      { strip: 'embroidery', repeat: 1 },
      { width: 0.038, lift: 0.008, reach: 0.12 },
    ),
    placket(
      body,
      { top: 1.05, bottom: 0.85, width: 0.042, x: 0.038 },
      { strip: 'embroidery', repeat: 0.75 },
    ),
    ...cuffs(shirt, { strip: 'embroidery', repeat: 1 }),
    ...sashEnds(body, 0.085, 0.665, { strip: 'festive', repeat: 0.6 }),
  ];
  for (const trim of trims) figure.wear(trim);
  return figure;
}

async function girl() {
  const { figure, hair } = await ruler('girl', { bearing: 'modest' });
  await addBastShoes(figure, 'linen');
  const shirt = gownShirt();
  await wearCloth(figure, shirt, 'linen', { triangles: 620 });
  // These trims belong to the shirt. The straps rise from y 0.94, just above the line of the
  // gown's upper band at 0.935, to 1.015 and drift outwards by 0.012 on the way.
  for (const trim of [
    ...cuffs(shirt, { strip: 'embroidery', repeat: 1 }),
    hem(shirt, 1.054, { strip: 'embroidery', repeat: 1 }, { width: 0.032, reach: 0.12 }),
    // The straps of the gown, in front and behind.
    ...[1, -1].flatMap(side =>
      [false, true].map(back =>
        panel(
          shirt,
          (a, b) => [side * (0.07 + (b - 0.5) * 0.034 + a * 0.012), 0.94 + a * 0.075],
          { colour: 'red' },
          { steps: 8, rows: 2, lift: 0.006, back },
        ),
      ),
    ),
  ]) {
    figure.wear(trim);
  }
  const gown = gownBody(0.1, 0.25);
  await wearCloth(figure, gown, 'red', { ...LONG_SKIRT, triangles: 800 });
  // The hem and placket of the skirt share the gown's fit; the bands at the top and the waist are
  // worn without it. The placket ends at 0.92, slightly under the upper band, which reaches down
  // to 0.917.
  for (const trim of [
    hem(gown, 0.145, { strip: 'floral', repeat: 3 }, { width: 0.056, steps: 90 }),
    placket(gown, { top: 0.92, bottom: 0.17, width: 0.06 }, { strip: 'floral', repeat: 2.4 }),
  ]) {
    figure.wear(trim, LONG_SKIRT);
  }
  for (const trim of [
    hem(gown, 0.935, { strip: 'jewels', repeat: 2 }, { width: 0.036 }),
    hem(gown, 0.735, { strip: 'jewels', repeat: 2 }, { width: 0.028, lift: 0.007, round: 0.005 }),
  ]) {
    figure.wear(trim);
  }
  // The headband is measured on the hair that ruler returns, so it needs a figure with hair. Its
  // height follows the head's own position, and the tilted axis lets it sit higher in front than
  // behind.
  const [x, y, z] = figure.head.at;
  const headband = belt(
    hair!,
    [x, y + 0.127, z],
    [0, 1, -0.34],
    { strip: 'festive', repeat: 4 },
    {
      width: 0.044,
      lift: 0.006,
      round: 0.004,
      taut: true,
    },
  );
  // Hung on the head, not worn like the trims of the clothes, so it belongs to the head's part of
  // the figure.
  figure.hang(headband, 'head');
  return figure;
}

export const peasant = (who: Who) => (who === 'boy' ? boy() : girl());
