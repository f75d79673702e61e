/*
 * Turns the player figure from ruler into a scout by putting on boots, a tunic with its trims, a
 * cape, a hat and a staff, in that order. The tunic is melted from body and sleeves, and body
 * alone then guides the hems, so a change to its shape moves cloth and edging together.
 */
import { addBoots } from '../figure/body';
import { addShoulderCape, coatBody, sleeves, wearCloth } from '../figure/clothes';
import { addFeatherHat } from '../figure/headwear';
import { holdStaff } from '../figure/held';
import { cuffs, hem, sashEnds } from '../figure/trims';
import { melted } from '../shapes/distance';
import { ruler, type Who } from './ruler';

/** The first who travels: green wool, high boots, a feather and a staff. */
export async function scout(who: Who) {
  const { figure } = await ruler(who, { bearing: 'alert', underHat: true, closed: ['r'] });
  const girl = who === 'girl';
  await addBoots(figure, girl ? 'linen' : 'brownCloth', 'boot', false);
  // The lowest hem follows the first number given here: 0.332 goes with 0.3 and 0.45 with 0.42.
  const body = girl ? coatBody(0.3, 0.235) : coatBody(0.42, 0.205);
  const tunic = melted(0.05, body, sleeves(0.074, 0.068, 0.064));
  await wearCloth(figure, tunic, 'green');
  for (const trim of [
    hem(body, girl ? 0.332 : 0.45, { strip: 'embroidery', repeat: 3 }, { width: 0.044 }),
    hem(body, 0.675, { strip: 'leather', repeat: 3 }, { width: 0.044, lift: 0.009, round: 0.007 }),
    ...cuffs(tunic, { strip: 'leather', repeat: 1 }, 0.05),
    ...sashEnds(body, 0.09, 0.665, { colour: 'leather' }),
  ]) {
    figure.wear(trim);
  }
  await addShoulderCape(figure, 'greenDeep');
  await addFeatherHat(figure, 'greenDeep', 'red');
  holdStaff(figure, 'r');
  return figure;
}
