/*
 * Lists what the art set of the 3D city consists of, from houses and trees to people, terrain
 * bitmaps and one icon. File names, sinks and target heights come from the city's own modules, so
 * the models follow the values the city uses. HOUSES ties each catalogue key to a maker, `onPlot`
 * wraps a maker into an entry with its plot, and STATICS gathers these with the landmarks and
 * woods. Makers are passed as functions, so building waits until an entry's `make` or `details` is
 * called.
 */
import { BUILD_CATALOG } from '../../../../src/previews/city3d/buildings/catalogue';
import { _sinkForBuilding } from '../../../../src/previews/city3d/buildings/footprints';
import { TH_SINK, TOWN_HALL_URL } from '../../../../src/previews/city3d/buildings/landmarks';
import { natureFile } from '../../../../src/previews/city3d/land/species';
import type { ArtSet, StaticModel } from '../../art-set';
import { aetherTower } from '../../buildings/aether-tower';
import { bakery } from '../../buildings/bakery';
import { cottage } from '../../buildings/cottage';
import { farm } from '../../buildings/farm';
import { mine } from '../../buildings/mine';
import { library, school } from '../../buildings/school';
import { councilHouse } from '../../buildings/terem';
import { tradingRows } from '../../buildings/trading-rows';
import type { Geometry } from '../../shapes/geometry';
import { FLIGHT, flamingo } from './flamingo';
import { fountain, garden, greenhouse, royalPark } from './greens';
import { academy, observatory } from './learning';
import { HERO_CLIP_FILES, PEOPLE } from './people';
import { byDay, plotUnder } from './plot';
import { heights, hummocks } from './relief';
import { castle, castleKeep, lighthouse, palace, wizardTower } from './towers';
import { builderHut, fishingDock, goldStorage, hammer, workshop } from './trades';
import { WOODS } from './woods';

export type House = [source: string, make: () => Geometry];

const own = (name: string) => `sets/city3d/${name}.ts`;

/** By the keys of the city's catalogue. */
export const HOUSES: Record<string, House> = {
  cottage: ['buildings/cottage.ts', cottage],
  farm: ['buildings/farm.ts', farm],
  market: ['buildings/trading-rows.ts', tradingRows],
  bakery: ['buildings/bakery.ts', bakery],
  school: ['buildings/school.ts', () => school('paintRed')],
  goldmine: ['buildings/mine.ts', mine],
  builderhut: [own('trades'), builderHut],
  workshop: [own('trades'), workshop],
  library: ['buildings/school.ts', library],
  greenhouse: [own('greens'), greenhouse],
  fishingdock: [own('trades'), fishingDock],
  goldstorage: [own('trades'), goldStorage],
  academy: [own('learning'), academy],
  garden: [own('greens'), garden],
  fountain: [own('greens'), fountain],
  observatory: [own('learning'), observatory],
  lighthouse: [own('towers'), lighthouse],
  park: [own('greens'), royalPark],
  palace: [own('towers'), palace],
  aether_tower: ['buildings/aether-tower.ts', () => aetherTower(4)],
};

const HOUSE_TRIANGLES = 9000;

/** How far a lawn stands above the city's ground, in its units. */
const LAWN = 0.25;

/**
 * `share` is a part of the model's height, not a length; it is passed on to `plotUnder`.
 */
export const onPlot = (file: string, [source, make]: House, share: number) => ({
  file,
  // In the row, so that another height in the city makes the model anew.
  share,
  source: [source, own('plot')],
  make: () => byDay(make()),
  // The maker runs again here, so that the details start from a house of their own and not from
  // the one `byDay` was given.
  details: () => plotUnder(make(), share),
  triangles: HOUSE_TRIANGLES,
});

/**
 * The keys become file names: 'castle-keep' ends up as castle-keep.glb.
 */
const LANDMARKS = { castle, 'castle-keep': castleKeep, 'wizard-tower': wizardTower };

/**
 * Sink and lawn are heights in the city's units, divided by targetH to give a share: a sink of
 * 0.75 with a target of 5 would give (0.75 + 0.25) / 5 = 0.2. The town hall's value goes in
 * undivided. Every key of BUILD_CATALOG needs an entry in HOUSES; a missing one throws as soon as
 * this module loads.
 */
const STATICS: StaticModel[] = [
  onPlot(TOWN_HALL_URL, ['buildings/terem.ts', councilHouse], TH_SINK + 0.01),
  ...BUILD_CATALOG.map(({ key, url, targetH }) =>
    onPlot(url, HOUSES[key], (_sinkForBuilding(targetH) + LAWN) / targetH),
  ),
  ...Object.entries(LANDMARKS).map(([name, make]) => ({
    file: `assets/buildings/v1/${name}.glb`,
    source: [own('towers'), own('plot')],
    // Landmarks pass through `byDay` like the houses, but carry neither a share nor details; the
    // woods below use their makers as they are.
    make: () => byDay(make()),
    triangles: HOUSE_TRIANGLES,
  })),
  ...Object.entries(WOODS).map(([name, make]) => ({
    file: natureFile(name),
    source: own('woods'),
    make,
    triangles: 520,
    hiddenWithin: 0,
  })),
];

/** The 3D city. */
export const SET: ArtSet = {
  folder: '.',
  statics: STATICS,
  skinned: [
    ...PEOPLE,
    {
      file: 'img/empire/models/flamingo.glb',
      source: own('flamingo'),
      make: flamingo,
      clips: { fly: FLIGHT },
      triangles: 600,
      hiddenWithin: 0,
      size: 60,
    },
  ],
  clipFiles: HERO_CLIP_FILES,
  bitmaps: [
    {
      file: 'img/empire/terrain/canyon-height.png',
      source: own('relief'),
      paint: heights,
      exact: true,
    },
    { file: 'img/empire/terrain/canyon-normal.jpg', source: own('relief'), paint: hummocks },
  ],
  models: {
    hammer: {
      source: own('trades'),
      // The photograph below asks for this model by its key, 'hammer', and its camera is set for
      // the pose given here, so a change to either calls for a look at the other. The shot is 192
      // wide for a file of 96, two pixels for each one kept.
      make: () => hammer().faceOutward().move([0.33, 0.05, 0], [0, 0.3, 0.6]),
    },
  },
  photographs: [
    {
      file: 'img/empire/icons/hammer-build.png',
      width: 96,
      shot: {
        items: [{ model: 'hammer' }],
        width: 192,
        height: 192,
        passes: 16,
        camera: { from: [-0.05, 1.5, 6], to: [-0.05, 0.58, 0], frame: 1.3 },
        lit: { at: [0, 0.55, 0], radius: 0.9 },
      },
    },
  ],
};
