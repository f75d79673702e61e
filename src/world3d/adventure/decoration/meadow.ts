/*
 * Plans and grows the meadow, then seats it again on request. The clearings are planned first,
 * because the grass is planned from them and the first thirty also go to the ground paint. Grass,
 * flowers, reeds and mushrooms then join one module list of instanced layers, which the reseat
 * walks without knowing what each layer is. Until growMeadow has run that list is empty, and a
 * reseat answers 0.
 */
import { type InstancedMesh, Matrix4 } from 'three';
import { loadTexture } from '../../engine/assets/model-loading';
import { publish, toDecimals } from '../../engine/hooks/publish';
import { build3DGrass } from '../../engine/land/grass';
import { bankMushrooms, windBillboard } from '../../engine/land/ground-cover';
import { _reseatScatter } from '../../engine/land/instances';
import { getRiverWidthAt, riverDist } from '../../engine/world-layout';
import {
  planBankMushrooms,
  planBankReeds,
  planGrass,
  planGrassClearings,
  planPondReeds,
  planRiverReeds,
  planWildflowers,
} from './meadow-plans';
import { layPaths } from './paths';

const _scatterInsts: InstancedMesh[] = [];

/** Sets all that grows on the ground anew, and answers how much of it stood in water. */
export const reseatMeadow = (): number =>
  _scatterInsts.reduce((culled, layer) => culled + _reseatScatter(layer), 0);

/**
 * Reads the first eight instances at most, fewer when the layer holds fewer. The dry test compares
 * the unrounded numbers, so a plant with d and w both shown as 2.5 can still count as dry.
 */
function sampleOf(layer: InstancedMesh) {
  const matrix = new Matrix4();
  return Array.from({ length: Math.min(8, layer.count) }, (_, slot) => {
    layer.getMatrixAt(slot, matrix);
    // Elements 12 and 14 are the x and z of the matrix's translation. One matrix serves all slots,
    // so they are taken out before the next slot overwrites it.
    const [x, z] = [matrix.elements[12], matrix.elements[14]];
    const [d, w] = [riverDist(x, z), getRiverWidthAt(x, z)];
    return { d: toDecimals(d, 2), w: toDecimals(w, 2), dry: d > w };
  });
}

export function growMeadow(): void {
  const { random } = Math;
  const flowers = loadTexture('textures/billboards/wildflowers.webp');
  const reeds = loadTexture('textures/billboards/reeds.webp');
  const clearings = planGrassClearings(random);
  const grass = build3DGrass(planGrass(clearings, random));
  // The patches of colour lie under real grass.
  const grassClusters = clearings.slice(0, 30);
  // layPaths paints under the first ten of these, while the published list keeps up to thirty.
  layPaths(grassClusters);
  const bankReeds = windBillboard(
    { map: reeds, width: 0.8, height: 1.2, sway: 0.9 },
    planBankReeds(random),
  );
  const bankMush = bankMushrooms(planBankMushrooms(random));
  _scatterInsts.push(
    grass,
    windBillboard({ map: flowers, width: 0.7, height: 0.8, sway: 0.7 }, planWildflowers(random)),
    windBillboard({ map: reeds, width: 0.7, height: 1.05, sway: 0.8 }, planRiverReeds(random)),
    windBillboard({ map: reeds, width: 0.7, height: 1.15, sway: 0.8 }, planPondReeds(random)),
    bankReeds,
    bankMush,
  );
  publish({
    __grass: grass,
    __grassClusters: grassClusters,
    __grassCount: grass.count,
    __reseatScatter: reseatMeadow,
    __bankFoliage: {
      reeds: bankReeds.count,
      mushrooms: bankMush.count,
      draws: 2,
      sample: () => ({ reeds: sampleOf(bankReeds), mush: sampleOf(bankMush) }),
    },
  });
}
