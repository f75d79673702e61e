/*
 * Dresses a figure from ruler in cloth of gold. The boy's coat and sleeves are one garment, while
 * the girl wears a gold gown over a white shirt that brings the sleeves. Cloth goes on first, then
 * trims measured on the same shapes, then cloak, collar, clasp and crown. Both hands are closed
 * from the start, ready for sceptre and orb.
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
import { addCrown } from '../figure/headwear';
import { holdOrb, holdSceptre } from '../figure/held';
import { cuffs, hem, placket } from '../figure/trims';
import { melted } from '../shapes/distance';
import { ruler, type Who } from './ruler';

/** Cloth of gold, the arched crown, orb and sceptre. */
export async function emperor(who: Who) {
  const { figure } = await ruler(who, {
    bearing: 'imperial',
    underHat: true,
    closed: ['l', 'r'],
    ribbon: 'wine',
  });
  const girl = who === 'girl';
  const fit = { skirt: girl ? 0.75 : 0.65 };
  await addBoots(figure, 'wine', 'wine');
  const body = girl ? gownBody(0.06, 0.285) : coatBody(0.14, 0.255);
  const upper = girl ? gownShirt() : melted(0.05, body, sleeves(0.08, 0.078, 0.082));
  if (girl) await wearCloth(figure, upper, 'white');
  await wearCloth(figure, girl ? body : upper, 'goldCloth', fit);
  // Height of the lower hem, from which the placket follows. For the boy the hem reaches up to
  // 0.185 + 0.032 = 0.217 and the placket starts at 0.215, so no gap shows.
  const foot = girl ? 0.115 : 0.185;
  for (const trim of [
    hem(body, foot, { strip: 'festive', repeat: 4 }, { width: 0.064, steps: 90 }),
    placket(
      body,
      { top: girl ? 0.94 : 1, bottom: foot + 0.03, width: 0.07 },
      { strip: 'festive', repeat: 2.4 },
    ),
  ]) {
    figure.wear(trim, fit);
  }
  figure.wear(
    hem(
      body,
      girl ? 0.735 : 0.69,
      { strip: 'festive', repeat: 3 },
      {
        width: 0.044,
        lift: 0.009,
        round: 0.008,
      },
    ),
  );
  for (const trim of cuffs(upper, { strip: 'festive', repeat: 1 })) figure.wear(trim);
  await addCloak(figure, 'wine');
  await addFurCollar(figure, 'fur');
  await addClasp(figure, 'emerald');
  await addCrown(figure, { gem: 'ruby', lining: 'wine', height: 0.56, imperial: true });
  holdSceptre(figure, 'r', 'ruby');
  holdOrb(figure, 'l', 'sapphire');
  return figure;
}
