/*
 * Stands two figures in the village and sways one of them. Both loads start at once without
 * holding up the caller, and swayMerchant does nothing until the merchant's plot has arrived.
 */
import type { Group } from 'three';
import { loadMaster } from '../../engine/assets/model-loading';
import { standFigure } from '../../engine/figure';
import { addShadow } from '../../engine/land/decals';
import { SOLIDS } from '../../engine/solid-circles';
import { clock } from '../../engine/view-state';
import { addPlot } from './plots';

const HEIGHT = 1.42;
export const MERCHANT = {
  file: 'merchant_lady2_opt',
  x: 13.4,
  z: 2.6,
  turnRad: -0.4 * Math.PI,
  shade: 0.8,
};
const GIRL = { file: 'village_girl_opt', x: 3.4, z: 6.2, turnRad: -0.42 * Math.PI, shade: 0.7 };

let merchant: Group | undefined;

async function stand({ file, x, z, turnRad, shade }: typeof GIRL): Promise<Group | undefined> {
  const master = await loadMaster(`characters/${file}.glb`);
  if (!master) return undefined;
  const plot = addPlot(x, z, turnRad);
  standFigure(master, plot, HEIGHT);
  addShadow(plot, shade);
  return plot;
}

export function addBystanders(): void {
  stand(MERCHANT).then(figure => (merchant = figure));
  // The obstacle comes only with the figure, so a model that fails to load leaves nothing unseen
  // to bump into.
  stand(GIRL).then(figure => figure && SOLIDS.push({ x: GIRL.x, z: GIRL.z, r: 0.6 }));
}

/** She breathes and looks about for customers. */
export function swayMerchant(): void {
  if (!merchant) return;
  merchant.position.y = 0.025 * Math.sin(1.8 * clock.bobT);
  // Worked out afresh from the clock, not added to the last angle, so she stays within 0.16 rad of
  // her own direction.
  merchant.rotation.y = MERCHANT.turnRad + 0.16 * Math.sin(0.55 * clock.bobT);
}
