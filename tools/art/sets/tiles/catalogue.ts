/*
 * Lists the pictures of the tile world and the models they need. A photograph joins a file name to
 * a shot, and the shot finds its model by name in `SET.models`, so both sides are built from the
 * same keys. Buildings and decorations are made here and fitted to their frames, the heroes are
 * borrowed from the main set's `MODELS`, and the walking girl is made once for each step.
 */
import type { ArtSet, Model, Photograph } from '../../art-set';
import { farm } from '../../buildings/farm';
import { izba } from '../../buildings/izba';
import { market } from '../../buildings/market';
import { mine } from '../../buildings/mine';
import { school } from '../../buildings/school';
import { townHall } from '../../buildings/town-hall';
import { stoneDeposit } from '../../nature/deposits';
import { broadTree, kalina } from '../../nature/groves';
import { birch, spruce } from '../../nature/trees';
import { recoloured } from '../../shapes/recolour';
import { MODELS, PEOPLE, RANKS } from '../main/models';
import { buildingShot, decorShot, grownTo, onPlot, personShot, spreadTo } from './frames';
import { flowerPatch, hazel } from './plants';
import { walkingGirl } from './villager';

/**
 * Names `frames.ts` as a second source because the fitting done there decides the size and place
 * of the mesh as much as its maker does.
 */
const model = (source: string, make: Model['make']): Model => ({
  source: [source, 'sets/tiles/frames.ts'],
  make,
});

/**
 * A key is both the model's name and the picture's file name. The number given to `onPlot` is the
 * share of the plot's side of 5: at 1.15 the farm may grow to 5.75 and overhang its plot, unless
 * the limit on height stops it first.
 */
const BUILDINGS = {
  townhall: model('buildings/town-hall.ts', () => onPlot(townHall())),
  cottage: model('buildings/izba.ts', () => onPlot(izba())),
  market: model('buildings/market.ts', () => onPlot(market())),
  farm: model('buildings/farm.ts', () => onPlot(farm(), 1.15)),
  school: model('buildings/school.ts', () => onPlot(school('shingleTeal'), 1.03)),
  mine: model('buildings/mine.ts', () => onPlot(mine(), 1.03)),
};

// biome-ignore format: a table
const DECOR = {
  tree1: model('nature/trees.ts', () => grownTo(spruce(), 3.9)),
  tree2: model('nature/trees.ts', async () => grownTo(await birch(), 3.7)),
  tree3: model('nature/groves.ts', () => grownTo(broadTree('green'), 3.6)),
  tree4: model('nature/trees.ts', async () => grownTo(await birch('autumn'), 3.4)),
  rock1: model('nature/deposits.ts', () => spreadTo(stoneDeposit(), 3)),
  rock2: model('nature/deposits.ts', () => spreadTo(recoloured(stoneDeposit(), { stone: 'stoneDark' }), 2.5, 2)),
  bush1: model('nature/groves.ts', () => spreadTo(kalina(), 2.5)),
  bush2: model('sets/tiles/plants.ts', () => spreadTo(hazel(), 2.3)),
  flowers1: model('sets/tiles/plants.ts', () => spreadTo(flowerPatch(['white'], 'paintYellow', 1), 2.6)),
  flowers2: model('sets/tiles/plants.ts', () => spreadTo(flowerPatch(['paintRed', 'paintBlue'], 'paintYellow', 2), 2.6)),
};

/** Not quite in profile, so that both eyes show. */
const SIDEWAYS_RAD = 1.1;
const HERO_TURNS = { down: 0.15, up: Math.PI, left: -SIDEWAYS_RAD, right: SIDEWAYS_RAD };
/**
 * The same angles as the hero's under other names: `side` equals his `right` and `side2` his
 * `left`. The keys go into the file names.
 */
const GIRL_TURNS = { front: 0, back: Math.PI, side: SIDEWAYS_RAD, side2: -SIDEWAYS_RAD };
/**
 * Counted from 1 for the file names, then turned into phases of the walk by (step - 1) / 4, which
 * gives 0, 0.25, 0.5 and 0.75.
 */
const STEPS = [1, 2, 3, 4];

/**
 * `name` finds the model (`king-girl`), while `avatar` goes into the file name
 * (`hero_king_f_left.png`).
 */
const HEROES = Object.keys(RANKS).flatMap(rank =>
  PEOPLE.map(([who, ending]) => ({ name: `${rank}-${who}`, avatar: rank + ending })),
);

/**
 * 88 pictures: 6 buildings, 10 decorations, 4 * 4 of the girl and 14 * 4 of the heroes. The town
 * hall counts as 3 tiles and the others as 2, which puts its foot at 0.74 of the picture's height
 * instead of 0.70.
 */
const PHOTOGRAPHS: Photograph[] = [
  ...Object.keys(BUILDINGS).map(id => ({
    file: `buildings/${id}.png`,
    shot: buildingShot(id, id === 'townhall' ? 3 : 2),
  })),
  ...Object.keys(DECOR).map(name => ({ file: `decor/${name}.png`, shot: decorShot(name) })),
  ...Object.entries(GIRL_TURNS).flatMap(([facing, turnRad]) =>
    STEPS.map(step => ({
      file: `villagers/girl_${facing}_${step}.png`,
      shot: personShot(`walking-girl-${step}`, turnRad, 128, 0.92),
    })),
  ),
  ...HEROES.flatMap(({ name, avatar }) =>
    Object.entries(HERO_TURNS).map(([direction, turnRad]) => ({
      file: `villagers/hero_${avatar}_${direction}.png`,
      shot: personShot(name, turnRad, 256, 0.95),
    })),
  ),
];

/** The buildings, plants and people of the tile world. */
export const SET: ArtSet = {
  folder: 'img/empire/iso',
  photographs: PHOTOGRAPHS,
  models: {
    ...BUILDINGS,
    ...DECOR,
    ...Object.fromEntries(HEROES.map(({ name }) => [name, MODELS[name]])),
    ...Object.fromEntries(
      STEPS.map(step => [
        `walking-girl-${step}`,
        { source: 'sets/tiles/villager.ts', make: () => walkingGirl((step - 1) / STEPS.length) },
      ]),
    ),
  },
};
