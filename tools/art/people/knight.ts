/*
 * Dresses a knight in layers from the inside out: shirt, mail, tabard, then helmet, shield and
 * pennon. The layers grow from one body shape, which is longer for the girl, so a change to it
 * moves them together. The mail uses the body without sleeves and leaves the shirt's arms visible.
 */
import { addBoots } from '../figure/body';
import { coatBody, sleeves, wearCloth, wearMail } from '../figure/clothes';
import { addHelmet } from '../figure/headwear';
import { carryShield, holdPennon } from '../figure/held';
import { cuffs, hem, panel } from '../figure/trims';
import { common, melted, thicker } from '../shapes/distance';
import { ruler, type Who } from './ruler';

/** Steel scales under a blue tabard with the plus. */
export async function knight(who: Who) {
  const { figure } = await ruler(who, { bearing: 'ready', underHat: true, closed: ['l', 'r'] });
  await addBoots(figure, 'brownCloth', 'boot');
  const body = who === 'girl' ? coatBody(0.3, 0.235) : coatBody(0.37, 0.215);
  const shirt = melted(0.05, body, sleeves(0.076, 0.07, 0.066));
  await wearCloth(figure, shirt, 'wine');
  for (const trim of cuffs(shirt, { strip: 'leather', repeat: 1 }, 0.05)) figure.wear(trim);
  await wearMail(figure, body, 'steel');
  // The tabard lies on the mail and leaves the sides and the hem open.
  const over = thicker(body, 0.02);
  const hemAt = who === 'girl' ? 0.38 : 0.45;
  // Keeps what lies inside all four shapes: the thickened body, the side limits, the hem and the
  // top at 1.045. Half the width is 0.125 down to y 0.7 and then grows, to 0.155 at the boy's hem
  // of 0.45.
  const tabard = common(
    0.012,
    over,
    (x, y) => Math.abs(x) - 0.125 - Math.max(0, 0.7 - y) * 0.12,
    (_x, y) => hemAt - y,
    (_x, y) => y - 1.045,
  );
  await wearCloth(figure, tabard, 'blue', { arms: 0.3 });
  // One bar centred at y 0.86; an upright and a level one make the sign.
  const plus = (wide: number, high: number) =>
    panel(
      tabard,
      (a, b) => [(b - 0.5) * wide, 0.86 + (0.5 - a) * high],
      { colour: 'gold' },
      { steps: 12, rows: 6, lift: 0.006 },
    );
  for (const trim of [
    hem(tabard, 0.675, { strip: 'jewels', repeat: 3 }, { width: 0.042, lift: 0.009, round: 0.007 }),
    plus(0.036, 0.13),
    plus(0.13, 0.036),
  ]) {
    figure.wear(trim, { arms: 0.3 });
  }
  await addHelmet(figure, 'steel', 'red');
  carryShield(figure, { field: 'paintBlue', rim: 'steel', sign: 'gold' });
  holdPennon(figure, 'r', 'red');
  return figure;
}
