/*
 * Lists the models, textures and tree pictures of the 3D landscape. Rows of things become still
 * models and named grounds become textures, while four trees are also photographed for flat cards.
 * A card's camera and its target both stand at half the frame's height, so the picture starts at
 * the ground: the oak's 5.2 is looked at from 2.6 and shows 0 to 5.2. The photographed birch is
 * the one from nature/trees.ts, not the forest birch that becomes tree_birch.
 */
import type { ArtSet, Drawing, Photograph, StaticModel } from '../../art-set';
import { reeds, wildflowers } from '../../flat/land/cards';
import { dirt, grass, moss, rock, sand } from '../../flat/land/grounds';
import { heightmap, splatmap } from '../../flat/land/maps';
import { sky } from '../../flat/land/sky';
import { appleTree } from '../../nature/apple-tree';
import { aetherDeposit, goldDeposit, stoneDeposit } from '../../nature/deposits';
import { floweringBush } from '../../nature/flowering-bush';
import { broadTree, forestBirch, rowan, sacredBirch, willow } from '../../nature/groves';
import { mushrooms } from '../../nature/mushrooms';
import { swan } from '../../nature/swan';
import { birch, spruce } from '../../nature/trees';
import { DEER_CLIPS, walkingDeer } from '../../nature/walking-deer';
import { footbridge, footbridgePiles } from '../../props/footbridge';
import { wagon } from '../../props/wagon';

/**
 * The order of the columns is the order in which the set unpacks them. Name and source are both
 * plain text, so the compiler will not notice if they are swapped. Glow may be left out and is
 * then passed on as undefined; the footbridge and the aether deposit name the materials that have
 * it.
 */
type Row = [
  name: string,
  source: string,
  make: StaticModel['make'],
  triangles: number,
  glow?: StaticModel['glow'],
];

// biome-ignore format: a table
const THINGS: Row[] = [
  ['tree_spruce', 'nature/trees.ts', spruce, 400],
  ['tree_birch', 'nature/groves.ts', forestBirch, 480],
  ['sacred_birch_opt', 'nature/groves.ts', sacredBirch, 3600],
  ['tree_rowan_berry_opt', 'nature/groves.ts', rowan, 2400],
  ['tree_willow_opt', 'nature/groves.ts', willow, 1800],
  ['tree_apple', 'nature/apple-tree.ts', appleTree, 3000],
  ['bush_kalina_opt', 'nature/flowering-bush.ts', floweringBush, 1500],
  ['mushrooms_opt', 'nature/mushrooms.ts', mushrooms, 800],
  ['swan_opt', 'nature/swan.ts', swan, 1500],
  ['footbridge_opt', 'props/footbridge.ts', footbridge, 3200, ['glass']],
  ['footbridge_piles', 'props/footbridge.ts', footbridgePiles, 400],
  ['steppe_wagon_opt', 'props/wagon.ts', wagon, 2200],
  ['stone_deposit', 'nature/deposits.ts', stoneDeposit, 600],
  ['gold_deposit', 'nature/deposits.ts', goldDeposit, 900],
  ['aether_deposit', 'nature/deposits.ts', aetherDeposit, 600, ['aether']],
];

/**
 * The keys are complete file names, and their endings differ, jpg for two and webp for three. All
 * of these functions come from flat/land/grounds.ts; one from another file would get a wrong
 * source below.
 */
const GROUNDS = {
  'ground_grass.jpg': grass,
  'ground_dirt.jpg': dirt,
  'terrain_rock.webp': rock,
  'terrain_moss.webp': moss,
  'sand_painterly.webp': sand,
};

/**
 * The grounds carry no settings of their own. The sky asks for a quality of 94, and the height and
 * splat maps are marked exact, so keep that mark if these entries are ever folded into a shared
 * loop.
 */
const DRAWINGS: Drawing[] = [
  ...Object.entries(GROUNDS).map(([name, draw]) => ({
    file: `textures/${name}`,
    source: 'flat/land/grounds.ts',
    draw,
  })),
  { file: 'textures/sky_warm.webp', source: 'flat/land/sky.ts', draw: sky, quality: 94 },
  { file: 'textures/billboards/wildflowers.webp', source: 'flat/land/cards.ts', draw: wildflowers },
  { file: 'textures/billboards/reeds.webp', source: 'flat/land/cards.ts', draw: reeds },
  { file: 'assets/heightmap.png', source: 'flat/land/maps.ts', draw: heightmap, exact: true },
  { file: 'assets/splatmap.png', source: 'flat/land/maps.ts', draw: splatmap, exact: true },
];

/** A tree from the side, its foot on the picture's lower edge. */
const treeCard = (model: string, frame: number): Photograph => ({
  file: `textures/trees/${model}.webp`,
  width: 280,
  shot: {
    items: [{ model }],
    width: 420,
    height: 600,
    passes: 16,
    camera: { from: [0, frame / 2, 12], to: [0, frame / 2, 0], frame },
    lit: { at: [0, frame / 2, 0], radius: frame * 0.6 },
  },
});

/** The nature, ground and sky of the 3D world. */
export const SET: ArtSet = {
  folder: 'prototype_3d_empire',
  statics: THINGS.map(([name, source, make, triangles, glow]) => ({
    file: `buildings/${name}.glb`,
    source,
    make,
    triangles,
    glow,
    // Crowns have dropped what is buried already, and would get holes in their creases.
    hiddenWithin: 0,
  })),
  skinned: [
    {
      file: 'buildings/deer_rigged.glb',
      source: 'nature/walking-deer.ts',
      make: walkingDeer,
      triangles: 2500,
      clips: DEER_CLIPS,
    },
  ],
  drawings: DRAWINGS,
  models: {
    spruce: { source: 'nature/trees.ts', make: spruce },
    birch: { source: 'nature/trees.ts', make: () => birch() },
    oak: { source: 'nature/groves.ts', make: () => broadTree('green') },
    maple: { source: 'nature/groves.ts', make: () => broadTree('leafGold') },
  },
  photographs: [
    treeCard('spruce', 2.75),
    treeCard('birch', 3.2),
    treeCard('oak', 5.2),
    treeCard('maple', 5.2),
  ],
};
