import type { ArtSet } from '../../art-set';
import { smallBook } from '../../flat/book';
import { smallCoin } from '../../flat/emblems';
import { BUILDINGS } from './buildings';
import { CLIP_FILES, MARKET_WOMAN, SKINNED } from './characters';

/** The people and buildings of the 3D world. */
export const SET: ArtSet = {
  folder: 'prototype_3d_empire',
  skinned: SKINNED,
  clipFiles: CLIP_FILES,
  statics: [...BUILDINGS, MARKET_WOMAN],
  drawings: [
    { file: 'ui/coin.png', source: 'flat/emblems.ts', draw: smallCoin, width: 96 },
    { file: 'ui/book.png', source: 'flat/book.ts', draw: smallBook, width: 96 },
  ],
};
