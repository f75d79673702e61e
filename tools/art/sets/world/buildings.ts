/*
 * Turns two short tables into the full records for the building files of the 3D world. `modelOf`
 * fills in what all rows share. Rows in `HOUSES` also get `withDoorInPlace` as their finish, which
 * slides the house until its door meets the lit doorway, while rows in `OTHERS` stay where their
 * makers put them.
 */
import type { StaticModel } from '../../art-set';
import { bakery } from '../../buildings/bakery';
import { cottage } from '../../buildings/cottage';
import { henLegHut, stove } from '../../buildings/fairy-tale';
import { farm } from '../../buildings/farm';
import { greatHall } from '../../buildings/great-hall';
import { logHouse } from '../../buildings/log-house';
import { millSails, millTower } from '../../buildings/mill';
import { mine } from '../../buildings/mine';
import { rampart, wallGate } from '../../buildings/palisade';
import { quarry } from '../../buildings/quarry';
import { library, school } from '../../buildings/school';
import { shrine } from '../../buildings/shrine';
import { spire } from '../../buildings/spire';
import { councilHouse, terem } from '../../buildings/terem';
import { marketStall, tradingRows } from '../../buildings/trading-rows';
import { well } from '../../buildings/well';
import type { Geometry } from '../../shapes/geometry';
import { withDoorInPlace } from './doorway';

/**
 * `source` is the file in `buildings/` without its ending. `make` is called without arguments, so
 * colours are fixed by a wrapping function.
 */
type Row = [name: string, source: string, make: () => Geometry];

/** The hero can go into these. */
const HOUSES: Row[] = [
  ['town_center', 'great-hall', greatHall],
  ['izba_opt', 'log-house', logHouse],
  ['izba_blue', 'log-house', () => logHouse('shingleBlue', 'paintRed', 'paintYellow')],
  ['izba_moss', 'log-house', () => logHouse('shingleGreen', 'orange', 'paintBlue')],
  ['farm_warm', 'farm', farm],
  ['temple_ancestors_opt', 'shrine', shrine],
  ['cottage_warm', 'cottage', cottage],
  ['bakery_opt', 'bakery', bakery],
  ['mine_warm', 'mine', mine],
  ['quarry', 'quarry', quarry],
  ['gostiny_market', 'trading-rows', tradingRows],
  ['market_stand_opt', 'trading-rows', marketStall],
  ['civic_terem', 'terem', councilHouse],
  ['terem_opt', 'terem', terem],
  ['veles_library', 'school', library],
  ['school_warm', 'school', school],
  ['school_slav', 'school', () => school('shingleGreen', 'paintRed')],
];

/**
 * The mill belongs here although it has a door: its sails are a separate file, and sliding the
 * tower alone would shift it against them.
 */
const OTHERS: Row[] = [
  ['wall_gate', 'palisade', wallGate],
  ['oak_rampart_opt', 'palisade', rampart],
  ['well_warm_opt', 'well', () => well('shingleTeal', true)],
  ['well_warm', 'well', () => well('shingle')],
  ['windmill_body', 'mill', millTower],
  ['windmill_sails', 'mill', millSails],
  ['alatyr_spire', 'spire', spire],
  ['stove_warm', 'fairy-tale', stove],
  ['babahut_warm', 'fairy-tale', henLegHut],
];

/**
 * The row `izba_opt` becomes `buildings/izba_opt.glb` with `buildings/log-house.ts` as its first
 * source. The limit on triangles matches the last row of `BUDGETS` in `shipped.test.ts`.
 */
const modelOf = ([name, source, make]: Row): StaticModel => ({
  file: `buildings/${name}.glb`,
  source: [`buildings/${source}.ts`, 'sets/world/doorway.ts'],
  make,
  // They are built of so few that thinning could only harm them.
  triangles: 6000,
  glow: ['glass', 'flame', 'aether'],
});

export const BUILDINGS: StaticModel[] = [
  ...HOUSES.map(row => ({ ...modelOf(row), finish: withDoorInPlace })),
  ...OTHERS.map(modelOf),
];
