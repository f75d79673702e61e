/*
 * Dresses a noble in violet with brown fur, hat and cane. The boy's coat includes its sleeves; the
 * girl's gown goes over a white shirt. Trims are measured on the finished shapes, and the right
 * hand is closed in advance for the cane.
 */
import { addBoots } from '../figure/body';
import {
  addClasp,
  addFurCollar,
  coatBody,
  gownBody,
  gownShirt,
  sleeves,
  wearCloth,
} from '../figure/clothes';
import { addFurHat } from '../figure/headwear';
import { holdCane } from '../figure/held';
import { cuffs, hem, placket } from '../figure/trims';
import { melted } from '../shapes/distance';
import { ruler, type Who } from './ruler';

const JEWELS = { strip: 'jewels', repeat: 3 } as const;

/** A long violet coat or gown, brown fur and a cane. */
export async function noble(who: Who) {
  const { figure } = await ruler(who, {
    bearing: 'refined',
    underHat: true,
    closed: ['r'],
    ribbon: 'violet',
  });
  const girl = who === 'girl';
  const fit = { skirt: girl ? 0.75 : 0.65 };
  await addBoots(figure, girl ? 'linen' : 'wine', 'wine');
  const body = girl ? gownBody(0.08, 0.27) : coatBody(0.2, 0.245);
  const upper = girl ? gownShirt() : melted(0.05, body, sleeves(0.078, 0.074, 0.078));
  if (girl) await wearCloth(figure, upper, 'white');
  await wearCloth(figure, girl ? body : upper, 'violet', fit);
  // Sets the hem and, through it, the placket. The hem reaches 0.026 above this height and the
  // placket starts 0.02 above it, so they overlap.
  const foot = girl ? 0.125 : 0.24;
  for (const trim of [
    hem(body, foot, JEWELS, { width: 0.052, steps: 90 }),
    placket(
      body,
      { top: girl ? 0.94 : 1, bottom: foot + 0.02, width: 0.058 },
      { strip: 'jewels', repeat: 2.5 },
    ),
  ]) {
    figure.wear(trim, fit);
  }
  const waist = girl ? 0.735 : 0.69;
  figure.wear(hem(body, waist, JEWELS, { width: 0.04, lift: 0.009, round: 0.007 }));
  // Cuffs are measured on upper because it carries the sleeves in both cases: the shirt for the
  // girl, the coat for the boy.
  for (const trim of cuffs(upper, { strip: 'jewels', repeat: 1 })) figure.wear(trim);
  await addFurCollar(figure, 'furBrown');
  await addClasp(figure, 'amethyst');
  await addFurHat(figure, 'violet', 'furBrown', 'amethyst');
  holdCane(figure, 'r', 'amethyst');
  return figure;
}
