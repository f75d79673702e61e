import { CircleGeometry, DoubleSide, MeshStandardMaterial, PlaneGeometry } from 'three';
import { mergeGeometries } from 'three/addons/utils/BufferGeometryUtils.js';
import { loadTexture } from '../assets/model-loading';
import { shadowMat } from './decals';
import { drawMany } from './instances';
import { planForest } from './layouts';
import { windPatch } from './wind';

const SPECIES = ['spruce', 'oak', 'birch', 'maple'];

/** The village's woods are painted trees, each on two crossed cards. */
export function addTreeCards(): void {
  const card = new PlaneGeometry(2.38, 3.4).translate(0, 1.7, 0);
  const crossed = mergeGeometries([card, card.clone().rotateY(Math.PI / 2)]);
  const spot = new CircleGeometry(1.05, 14).rotateX(-Math.PI / 2).translate(0, 0.04, 0);
  planForest().forEach((trees, i) => {
    loadTexture(`textures/trees/${SPECIES[i]}.webp`, map => {
      map.anisotropy = 8;
      // A higher cut-off would thin the far trunks away and leave their crowns afloat.
      const paint = { map, alphaTest: 0.3, roughness: 1, side: DoubleSide };
      drawMany(crossed, windPatch(new MeshStandardMaterial(paint)), trees).castShadow = true;
      drawMany(spot, shadowMat(), trees).renderOrder = -1;
    });
  });
}
