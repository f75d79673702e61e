/*
 * Assembles one character step by step on a single figure, which each helper changes in place:
 * first the face, hair, headdress and limbs, then a shirt, then a gown over it. Each garment shape
 * is kept in a variable because its trims are cut from the same shape. The eyes are the one thing
 * that differs between her two forms.
 */
import { addBoots, addHands, addNeck } from '../../art/figure/body';
import { gownBody, gownShirt, wearCloth } from '../../art/figure/clothes';
import { addFace } from '../../art/figure/face';
import { Figure } from '../../art/figure/figure';
import { addBraidedHair } from '../../art/figure/hair';
import { addKokoshnik } from '../../art/figure/headwear';
import { cuffs, hem, placket } from '../../art/figure/trims';

/**
 * Proportions of the head under the face. A mouth modelled apart has to follow the same numbers to
 * lie on it.
 */
export const VASILISA_HEAD = { jaw: 0.94, cheeks: 0.92, nose: 0.9 };

/** The wise one: a chestnut braid under a red headdress. Her mouth is a model of its own. */
export async function vasilisa(eyes: 'open' | 'closed') {
  const figure = new Figure('adult', 'modest');
  await addFace(figure, {
    brow: 'hairBrown',
    iris: 'irisGreen',
    girl: true,
    mouth: 'none',
    form: VASILISA_HEAD,
    eyes: { x: 0.36, y: -0.08, width: 0.21, height: 0.2, lid: 0.1, closed: eyes === 'closed' },
  });
  await addBraidedHair(figure, 'hairBrown', { ribbon: 'goldCloth' });
  await addKokoshnik(figure, 'red');
  await addHands(figure, {});
  await addNeck(figure);
  await addBoots(figure, 'linen', 'wine');
  const shirt = gownShirt();
  await wearCloth(figure, shirt, 'linen', { triangles: 620 });
  // The cuffs come as several trims, hence the spread; the hem is one.
  for (const trim of [
    ...cuffs(shirt, { strip: 'embroidery', repeat: 1 }),
    hem(shirt, 1.054, { strip: 'embroidery', repeat: 1 }, { width: 0.032, reach: 0.12 }),
  ]) {
    figure.wear(trim);
  }
  const gown = gownBody(0.07, 0.275);
  // Shared by the gown and its trims below. With different values the bands would no longer move
  // along with the cloth they lie on.
  const fit = { skirt: 0.75, arms: 0 };
  await wearCloth(figure, gown, 'blue', fit);
  for (const trim of [
    hem(gown, 0.12, { strip: 'festive', repeat: 4 }, { width: 0.06, steps: 90 }),
    hem(gown, 0.935, { strip: 'jewels', repeat: 2 }, { width: 0.04 }),
    placket(gown, { top: 0.92, bottom: 0.15, width: 0.062 }, { strip: 'jewels', repeat: 2.6 }),
  ]) {
    figure.wear(trim, fit);
  }
  return figure;
}
