/*
 * Dresses a king or a queen, two separate builds behind monarch. Each starts from ruler and puts
 * on cloth, then bands measured on that cloth, then cloak, fur collar, clasp, headwear and
 * sceptre. The king's coat has its sleeves melted in; the queen's come from a shirt under the
 * gown.
 */
import { addBoots } from '../figure/body';
import {
  addClasp,
  addCloak,
  addFurCollar,
  coatBody,
  gownBody,
  gownShirt,
  sleeves,
  wearCloth,
} from '../figure/clothes';
import { addCrown, addKokoshnik } from '../figure/headwear';
import { holdSceptre } from '../figure/held';
import { cuffs, hem, placket } from '../figure/trims';
import { melted } from '../shapes/distance';
import { ruler, type Who } from './ruler';

const GOLD = { strip: 'jewels', repeat: 3 } as const;

async function king() {
  const { figure } = await ruler('boy', { bearing: 'royal', underHat: true, closed: ['r'] });
  await addBoots(figure, 'wine', 'wine');
  const body = coatBody(0.28, 0.235);
  // body is kept apart from coat: hems and placket are measured on the trunk without sleeves,
  // while the cuffs need the shape that has them.
  const coat = melted(0.05, body, sleeves(0.076, 0.07, 0.07));
  await wearCloth(figure, coat, 'red');
  for (const trim of [
    hem(body, 0.315, GOLD, { width: 0.054 }),
    hem(body, 0.69, GOLD, { width: 0.048, lift: 0.009, round: 0.008 }),
    placket(body, { top: 1, bottom: 0.31, width: 0.062 }, { strip: 'jewels', repeat: 2.4 }),
    ...cuffs(coat, { strip: 'jewels', repeat: 1 }),
  ]) {
    figure.wear(trim);
  }
  await addCloak(figure, 'blue');
  await addFurCollar(figure, 'fur');
  await addClasp(figure, 'ruby');
  await addCrown(figure, { gem: 'ruby', lining: 'wine' });
  holdSceptre(figure, 'r', 'ruby');
  return figure;
}

async function queen() {
  const { figure } = await ruler('girl', { bearing: 'royal', closed: ['r'], ribbon: 'blue' });
  await addBoots(figure, 'linen', 'wine');
  const shirt = gownShirt();
  await wearCloth(figure, shirt, 'white', { triangles: 620 });
  for (const trim of cuffs(shirt, { strip: 'jewels', repeat: 1 })) figure.wear(trim);
  const gown = gownBody(0.07, 0.275);
  // Shared by the gown and the two trims that run down the skirt, so that they are fitted alike.
  // The hem reaches up to 0.12 + 0.03 = 0.15, exactly where the placket begins.
  const fit = { skirt: 0.75 };
  await wearCloth(figure, gown, 'blue', fit);
  for (const trim of [
    hem(gown, 0.12, { strip: 'jewels', repeat: 4 }, { width: 0.06, steps: 90 }),
    placket(gown, { top: 0.95, bottom: 0.15, width: 0.062 }, { strip: 'jewels', repeat: 2.6 }),
  ]) {
    figure.wear(trim, fit);
  }
  figure.wear(hem(gown, 0.735, GOLD, { width: 0.032, lift: 0.007, round: 0.005 }));
  await addCloak(figure, 'wine');
  await addFurCollar(figure, 'fur');
  await addClasp(figure, 'sapphire');
  await addKokoshnik(figure, 'wine');
  holdSceptre(figure, 'r', 'sapphire');
  return figure;
}

/**
 * Hands back the promise of the chosen build, so callers have to await it.
 */
export const monarch = (who: Who) => (who === 'boy' ? king() : queen());
