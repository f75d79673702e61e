/*
 * Makes the people of the village, each as a figure that gets its head, hands, clothes and trims
 * in turn. The wanderer and the villager share one belted shirt, while the elder and the market
 * woman have clothes of their own and the village girl is a recoloured peasant. Those who walk
 * stay at rest with their skeleton. The two women who stand still are thinned and then posed, so
 * whatever is fitted to the rest pose has to be done before that, and whatever is placed in the
 * posed hand after it.
 */
import { all, blob, pole, times, turned } from '../buildings/carpentry';
import { addBastShoes, addBoots, addHands, addNeck, GRIP } from '../figure/body';
import { coatBody, gownBody, gownShirt, sleeves, wearCloth } from '../figure/clothes';
import { addFace } from '../figure/face';
import { Figure } from '../figure/figure';
import { addHair, addShortHair, hairCap, lock } from '../figure/hair';
import { addFurHat } from '../figure/headwear';

import { backToRest, POSES, type Pose, pointIn, posed } from '../figure/poses';
import { followBones } from '../figure/skin-weights';
import { thinnedPerson } from '../figure/thin-person';
import { cuffs, hem, panel, placket } from '../figure/trims';
import type { Colour } from '../palette';
import { bothSides, box, carved, ellipsoid, melted, sphere, strand } from '../shapes/distance';
import type { Paint } from '../shapes/geometry';
import { plate, starOutline } from '../shapes/joinery';
import { lerp } from '../shapes/math';
import { recoloured } from '../shapes/recolour';
import { withoutHidden } from '../shapes/thinning';
import { addOldHead } from './archimedes';
import { peasant } from './peasant';
import { ruler } from './ruler';

const embroidery = (repeat: number): Paint => ({ strip: 'embroidery', repeat });
const festive = (repeat: number): Paint => ({ strip: 'festive', repeat });
/**
 * Shared by the belts here; the elder and the market woman raise the lift so that theirs clears
 * the thicker clothes or trims.
 */
const SASH = { width: 0.046, lift: 0.008, round: 0.008 };

/** In the world people are seen from behind, where the hair of the portraits ends too high. */
const addNapeHair = (figure: Figure, colour: Colour) =>
  addHair(
    figure,
    melted(
      0.04,
      ...[0, 1, 2, 3, 4, 5, 6].map(i =>
        lock([126 + i * 18, 85], [132 + i * 16, 146 - Math.abs(i - 3) * 4], {
          thick: 0.17,
          tip: 0.08,
        }),
      ),
    ),
    colour,
    { triangles: 220 },
  );

/**
 * Dresses a figure that already has its head and hands, and hands the same figure back. Body is
 * kept apart from shirt because the hems and the placket run round the trunk alone, while the
 * cuffs need the sleeves.
 */
async function inBeltedShirt(figure: Figure, colour: Colour, trousers: Colour) {
  await addBoots(figure, trousers, 'boot', false);
  const body = coatBody(0.515, 0.215);
  const shirt = melted(0.05, body, sleeves(0.074, 0.068, 0.062));
  // The shirt is short and follows the thighs, or the knees come through it in a run.
  const fit = { skirt: 1 };
  await wearCloth(figure, shirt, colour, fit);
  for (const trim of [
    hem(body, 0.548, embroidery(3), { width: 0.046, lift: 0.008 }),
    hem(body, 0.675, { strip: 'leather', repeat: 3 }, SASH),
    hem(body, 1.062, embroidery(1), { width: 0.038, lift: 0.008, reach: 0.12 }),
    placket(body, { top: 1.04, bottom: 0.82, width: 0.05 }, embroidery(0.75)),
    ...cuffs(shirt, embroidery(1)),
  ]) {
    // The trims take the same fit as the cloth. With another one they would move differently from
    // the shirt under them and come away from it in a stride.
    figure.wear(trim, fit);
  }
  return figure;
}

/** The player. He is mostly seen from behind and above, where red tells him from grass and path. */
export async function wanderer() {
  const { figure } = await ruler('boy', { bearing: 'modest' });
  await addNapeHair(figure, 'hairBrown');
  const pack = await figure.clay(box([0, 0.86, -0.19], [0.105, 0.105, 0.06], 0.04), 'leather', {
    tint: 0.9,
    low: [-0.15, 0.7, -0.3],
    high: [0.15, 1, -0.1],
    step: 0.008,
    triangles: 90,
  });
  // The roll's underside is at 0.995 - 0.042 = 0.953 and the pack's top at 0.965, so it sinks in a
  // little and doesn't float.
  const blanket = pole([-0.15, 0.995, -0.185], [0.15, 0.995, -0.185], 0.042, 'teal', 7);
  // The pack's back lies at z -0.19 - 0.06 = -0.25, so the star sits right on it. The half turn
  // makes it face backwards, toward whoever follows him.
  const badge = plate(starOutline(5, 0.068, 0.032), 0.01, 'gold', { tint: 0.8, shade: 0.9 }).move(
    [0, 0.86, -0.249],
    [0, Math.PI, 0],
  );
  // Pack, blanket and badge hang as one piece on a single bone, so they stay rigid and can't drift
  // apart when the back bends.
  figure.hang(pack.add(blanket, badge), 'spine_03');
  return inBeltedShirt(figure, 'red', 'blue');
}

/** A sunburnt man with a great moustache and a straw hat. */
export async function villager() {
  const figure = new Figure('adult', 'modest');
  const skin = 'skinTan';
  await addFace(figure, {
    skin,
    brow: 'hairDark',
    iris: 'irisGreen',
    brows: 1.4,
    form: { nose: 1.45 },
    eyes: { width: 0.2, height: 0.2 },
  });
  await addHands(figure, { skin });
  await addNeck(figure, skin);
  await addShortHair(figure, 'hairDark', true);
  await addNapeHair(figure, 'hairDark');
  // Only one half is drawn. It starts at x 0.02 with a thickness of 0.05, so the mirrored half
  // overlaps it under the nose and no gap is left.
  const moustache = strand([
    [0.02, -0.39, 0.98, 0.05],
    [0.18, -0.42, 0.96, 0.07],
    [0.36, -0.46, 0.86, 0.05],
    [0.48, -0.36, 0.8, 0.012],
  ]);
  await addHair(figure, bothSides(moustache), 'hairDark', { triangles: 120 });
  const hat = turned('.9,.6 1.5,.5 1.52,.56 1.06,.7 .95,1.1 .55,1.32 0,1.38', 14, 'straw', 0.7);
  // The red band is added before the hat is tilted, so both lean together.
  figure.wearOnHead(hat.add(turned('1.08,.69 1.03,.88', 14, 'red')).move([0, 0, 0], [-0.16, 0, 0]));
  return inBeltedShirt(figure, 'blue', 'greenDeep');
}

/** Grandfather: fur hat, long teal coat and a staff with the sun on it. */
export async function elder() {
  const figure = new Figure('adult', 'royal');
  await addOldHead(figure, false);
  await addHands(figure, { skin: 'skinOld', closed: ['r'] });
  await addBoots(figure, 'brownCloth', 'boot', false);
  const body = coatBody(0.16, 0.245);
  const coat = melted(0.05, body, sleeves(0.08, 0.078, 0.078));
  // Cloth and trims share this fit, as in the belted shirt, but the long coat follows the legs
  // less than the short shirt does.
  const fit = { skirt: 0.65 };
  await wearCloth(figure, coat, 'teal', { ...fit, triangles: 700 });
  for (const trim of [
    hem(body, 0.2, embroidery(3), { width: 0.06 }),
    placket(body, { top: 0.95, bottom: 0.23, width: 0.06 }, embroidery(2.4)),
    hem(body, 0.68, festive(3), { ...SASH, lift: 0.012 }),
    ...cuffs(coat, embroidery(1), 0.05),
  ]) {
    figure.wear(trim, fit);
  }
  await addFurHat(figure, 'wine', 'furBrown', 'emerald');
  const { skeleton, bearing } = figure;
  // Finds the grip of the right hand as it is in his bearing, not at rest, because the staff has
  // to stand on the ground in that pose. GRIP is measured for the left hand, so its x is turned
  // round here.
  const [x, y, z] = pointIn(skeleton, bearing, 'hand_r', [-GRIP[0], GRIP[1], GRIP[2]]);
  // The pole runs from the ground at y 0 to half a unit above the fist and leans slightly. The
  // star and its stone sit 0.06 above its upper end.
  const staff = all(
    pole([x + 0.03, 0, z], [x - 0.018, y + 0.5, z], 0.018, 'wood', 6),
    plate(starOutline(8, 0.085, 0.052), 0.03, 'gold', { back: true, tint: 0.8 }).move([
      x - 0.02,
      y + 0.56,
      z - 0.015,
    ]),
    blob([0.034, 0.034, 0.026], 'ruby', [x - 0.02, y + 0.56, z]),
  );
  // The staff was built in the posed world. It is carried back to the rest pose first, so that the
  // hand's own movement brings it upright again; hung as it is, it would be turned twice.
  figure.hang(backToRest(staff, skeleton, bearing, 'hand_r'), 'hand_r');
  return figure;
}

/** Who never moves is shipped as she stands, not with her arms spread. */
const standing = async ({ mesh, skeleton }: Figure, pose: Pose, triangles: number) =>
  posed(await thinnedPerson(withoutHidden(mesh, 0.05), triangles), skeleton, pose);

/**
 * The origin is where the hand holds it: both handles end at y 0 and the bowl hangs below, down to
 * -0.25. Moving it to the fist is therefore enough. The four apples lie a quarter turn apart, the
 * first and last yellow.
 */
const basket = () =>
  all(
    turned('0,-.25 .09,-.25 .135,-.13 .115,-.13 0,-.16', 9, 'bast', 0.2),
    pole([0, -0.13, 0.12], [0, 0, 0.03], 0.01, 'bast', 4),
    pole([0, -0.13, -0.12], [0, 0, -0.03], 0.01, 'bast', 4),
    times(4, i =>
      blob(0.05, i % 3 ? 'paintRed' : 'paintYellow', [
        Math.sin(i * 1.57) * 0.06,
        -0.125,
        Math.cos(i * 1.57) * 0.06,
      ]),
    ),
  );

/** She laughs under a red headscarf and has a basket of apples on her arm. */
export async function marketWoman() {
  const figure = new Figure('adult', 'modest');
  await addFace(figure, {
    brow: 'hairRed',
    iris: 'irisGreen',
    girl: true,
    mouth: 'laugh',
    freckles: true,
    form: { cheeks: 1.12 },
  });
  await addHands(figure, { closed: ['l'] });
  await addNeck(figure);
  const fringe = [0, 1, 2, 3].map(i =>
    lock([4, 26], [26 + i * 16, 66 + i * 11], { thick: 0.1, tip: 0.02, curl: 0.5 }),
  );
  await addHair(figure, melted(0.03, hairCap(0.2), bothSides(melted(0.02, ...fringe))), 'hairRed', {
    triangles: 450,
  });
  // The carving takes away whatever lies in front of z = 0.1 + 0.42 * y. At y 0 that frees the
  // face from z 0.1 on, at y 1 only from 0.52, so the cloth still covers the top of the head. The
  // sphere and the two ellipsoids form the knot and its ends.
  const scarf = melted(
    0.08,
    carved(
      0.06,
      ellipsoid([0, 0.14, -0.14], [1.15, 1.13, 1.12]),
      (_x, y, z) => (0.1 + y * 0.42 - z) * 0.9,
    ),
    sphere([0, 1.14, 0.42], 0.16),
    bothSides(ellipsoid([0.3, 1.24, 0.42], [0.28, 0.13, 0.09], [0, 0, 0.5])),
  );
  await addHair(figure, scarf, 'red', { triangles: 420, high: [1.4, 1.7, 1.4] });
  await addBastShoes(figure, 'linen');
  const shirt = gownShirt();
  await wearCloth(figure, shirt, 'linen', { triangles: 560 });
  const gown = melted(0.08, gownBody(0.1, 0.28), ellipsoid([0, 0.66, 0], [0.185, 0.2, 0.155]));
  await wearCloth(figure, gown, 'green', { triangles: 600, arms: 0 });
  for (const trim of [
    hem(gown, 0.145, { strip: 'floral', repeat: 3 }, { width: 0.06, steps: 90 }),
    hem(gown, 0.93, festive(2), { width: 0.04 }),
    hem(gown, 0.75, festive(3), { ...SASH, lift: 0.016 }),
    panel(
      gown,
      (a, b) => [(b - 0.5) * lerp(0.2, 0.3, a), lerp(0.74, 0.32, a)],
      { colour: 'white' },
      { rows: 24, lift: 0.008 },
    ),
    panel(gown, (a, b) => [(a - 0.5) * 0.3, 0.3 + b * 0.05], embroidery(1), { lift: 0.016 }),
  ]) {
    // The gown has no sleeves, so neither it nor its trims may follow the arms. The cuffs below
    // belong to the shirt and go on without this.
    figure.wear(trim, { arms: 0 });
  }
  for (const trim of cuffs(shirt, embroidery(1))) figure.wear(trim);
  const pose: Pose = { ...POSES.waving, armDown: [14, -20], armForward: [10, 10], elbow: [74, 84] };
  // The same pose must be used here and in standing, or the basket hangs beside the hand. It is
  // added after the thinning, so its triangles come on top of the 4800.
  const fist = pointIn(figure.skeleton, pose, 'hand_l', GRIP);
  return (await standing(figure, pose, 4800)).add(basket().move(fist));
}

/** A girl with a dark braid and a yellow dress, who waves. */
export async function villageGirl() {
  const figure = await peasant('girl');
  recoloured(figure.mesh, {
    skin: 'skinDeep',
    hairBlond: 'hairDark',
    irisBlue: 'irisBrown',
    red: 'goldCloth',
  });
  const { mesh, skeleton } = figure;
  // Her headband is cut for the fuller hair of the pictures.
  mesh.colour.forEach((colour, i) => {
    // Touches only points with a negative colour at height 1.3 or more, and draws them in to 95
    // percent of their distance from the upright axis. The height test holds for the rest pose, so
    // this has to come before standing.
    if (colour >= 0 || mesh.position[i * 3 + 1] < 1.3) return;
    for (const axis of [0, 2]) mesh.position[i * 3 + axis] *= 0.95;
  });
  return {
    mesh: followBones(await standing(figure, POSES.waving, 5000), skeleton, ['root']),
    skeleton,
  };
}
