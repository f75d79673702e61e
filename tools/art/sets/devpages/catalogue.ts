/*
 * Lists what is made for the developer pages: still models, a walking hero, crown pictures and a
 * data file about them. One table of candidates gives the names, sources and descriptions of the
 * crowns, so the pictures and the data file cannot disagree on a file name. The set's folder is
 * the root, so each path is written out in full.
 */
import { CANDIDATE_FOLDER } from '../../../../src/previews/devpages/icons/candidates';
import type { ArtSet, StaticModel } from '../../art-set';
import { MOTIONS } from '../../figure/motions';
import { posed } from '../../figure/poses';
import { crown } from '../../flat/emblems';
import { stoneDeposit } from '../../nature/deposits';
import { broadTree, kalina } from '../../nature/groves';
import { paladin } from '../../people/paladin';
import { HOUSES, onPlot } from '../city3d/catalogue';
import { CONCEPT_MODELS, CONCEPT_PICTURES, COTTAGE_B } from './concepts';
import { pixelCrown, silverCrown } from './crowns';

const model = (name: string) => `img/empire/models/${name}.glb`;

/** About what the city's own houses have. */
const EARTH_SHARE = 0.25;

/** So many triangles that nothing is thinned. */
const RAW = { triangles: 20_000, hiddenWithin: 0 };

/**
 * Order matters in these entries: the farm's 2500 stands after the spread and so replaces any
 * count that onPlot gave.
 */
const STATICS: StaticModel[] = [
  onPlot(model('bld_cottage2'), COTTAGE_B, EARTH_SHARE),
  { ...onPlot(model('bld_farm_test'), HOUSES.farm, EARTH_SHARE), triangles: 2500 },
  { file: model('env_rock'), source: 'nature/deposits.ts', make: stoneDeposit, ...RAW },
  { file: model('env_tree'), source: 'nature/groves.ts', make: () => broadTree('green'), ...RAW },
  { file: model('env_bush'), source: 'nature/groves.ts', make: kalina, ...RAW },
  {
    file: model('hero_paladin'),
    source: ['people/paladin.ts', 'figure/poses.ts'],
    // The figure comes with a skeleton and a bearing. A still model has no clips to move it, so
    // the pose is put into the mesh here.
    async make() {
      const { mesh, skeleton, bearing } = await paladin('boy');
      return posed(mesh, skeleton, bearing);
    },
    triangles: 5000,
  },
];

/**
 * The order of the rows sets the numbers in the file names and is relied on again below, where the
 * rows are taken out by position.
 */
const CANDIDATES = [
  ['Gold', 'drawing', 'flat/emblems.ts', "The game's own emblem."],
  ['Silver', 'drawing', 'sets/devpages/crowns.ts', 'The emblem with its gold exchanged.'],
  ['Pixels', 'bitmap', 'sets/devpages/crowns.ts', 'The emblem in 24 dots across, with hard edges.'],
].map(([label, api, model, description], index) => {
  // The first row becomes crown_01. The zero is fixed text, so a tenth row would give crown_010.
  const id = `crown_0${index + 1}`;
  return { id, ok: true, file: `${id}.png`, label, api, model, description };
});

/**
 * Taken by position: a row moved above would pair a crown with the wrong drawing function. Here
 * model is the row's source path, not the function of that name. The gold crown is drawn twice,
 * once with its file replaced by img/crown.png.
 */
const [GOLD, SILVER, PIXELS] = CANDIDATES.map(({ file, model }) => ({
  file: CANDIDATE_FOLDER + file,
  source: model,
}));

/** What only the developer pages show. The phone app leaves out every file of this set. */
export const SET: ArtSet = {
  folder: '.',
  statics: STATICS,
  skinned: [
    {
      file: 'assets/characters3d/hero_paladin/rig_walking_glb_url.glb',
      source: 'people/paladin.ts',
      make: () => paladin('boy', { armed: false }),
      clips: { Walk: MOTIONS.Walk, Idle: MOTIONS.Idle, Jog: MOTIONS.Jog },
      triangles: 5000,
    },
  ],
  drawings: [
    { ...GOLD, file: 'img/crown.png', draw: crown, width: 192 },
    { ...GOLD, draw: crown, width: 192 },
    { ...SILVER, draw: silverCrown, width: 192 },
  ],
  bitmaps: [{ ...PIXELS, paint: pixelCrown }],
  dataFiles: [{ file: `${CANDIDATE_FOLDER}meta.json`, data: CANDIDATES }],
  photographs: CONCEPT_PICTURES,
  models: CONCEPT_MODELS,
};
