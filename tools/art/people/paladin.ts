/*
 * Dresses a paladin in a white shirt, golden mail and a white surcoat, then adds cloak, clasp and
 * circlet. Shirt, mail and surcoat are derived from one body shape, so they stay nested when it
 * changes. Without arms the same figure is returned with open hands.
 */
import { addBoots } from '../figure/body';
import { addClasp, addCloak, coatBody, sleeves, wearCloth, wearMail } from '../figure/clothes';
import { addWingedCirclet } from '../figure/headwear';
import { carryShield, holdSceptre } from '../figure/held';
import { cuffs, hem, placket } from '../figure/trims';
import { common, melted, thicker } from '../shapes/distance';
import { ruler, type Who } from './ruler';

/** Golden scales under white, a blue cloak and wings on the brow. */
export async function paladin(who: Who, { armed = true } = {}) {
  const { figure } = await ruler(who, {
    bearing: 'ready',
    underHat: true,
    closed: armed ? ['l', 'r'] : [],
    ribbon: 'blue',
  });
  const girl = who === 'girl';
  await addBoots(figure, 'white', 'white');
  const body = girl ? coatBody(0.26, 0.245) : coatBody(0.33, 0.225);
  const shirt = melted(0.05, body, sleeves(0.076, 0.07, 0.068));
  await wearCloth(figure, shirt, 'white');
  for (const trim of cuffs(shirt, { strip: 'jewels', repeat: 1 }, 0.05)) figure.wear(trim);
  await wearMail(figure, body, 'gold');
  const hemAt = girl ? 0.3 : 0.38;
  // Half the width is 0.115 down to y 0.7 and widens by 0.2 for each unit below: the boy's hem at
  // 0.38 gives 0.115 + 0.064 = 0.179.
  const surcoat = common(
    0.012,
    thicker(body, 0.02),
    (x, y) => Math.abs(x) - 0.115 - Math.max(0, 0.7 - y) * 0.2,
    (_x, y) => hemAt - y,
    (_x, y) => y - 1.04,
  );
  await wearCloth(figure, surcoat, 'white', { arms: 0.3 });
  for (const trim of [
    placket(
      surcoat,
      { top: 0.93, bottom: hemAt + 0.02, width: 0.07 },
      { strip: 'sums', repeat: 1.7 },
    ),
    hem(surcoat, 0.68, { strip: 'jewels', repeat: 3 }, { width: 0.05, lift: 0.01, round: 0.008 }),
  ]) {
    figure.wear(trim, { arms: 0.3 });
  }
  await addCloak(figure, 'blue');
  await addClasp(figure, 'sapphire', 'coat');
  await addWingedCirclet(figure, 'sapphire');
  // Has to agree with closed above: hands are closed just when shield and sceptre follow.
  if (!armed) return figure;
  carryShield(figure, { field: 'white', rim: 'gold', sign: 'gold', round: true });
  holdSceptre(figure, 'r', 'sapphire');
  return figure;
}
