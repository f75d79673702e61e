/*
 * Lists what can be built and which pictures are made of it. Models are kept under a name together
 * with a function that makes them; drawings carry a function returning SVG; photographs describe a
 * scene whose items refer to models by that name. Nearly everything is expanded from small tables
 * of ranks, mentors, moods and stages, so a new row there yields models and pictures alike. The
 * names are put together from strings in both places and have to agree.
 */
import { aetherTower } from './buildings/aether-tower';
import { izba } from './buildings/izba';
import { market, marketAt } from './buildings/market';
import type { Stage } from './buildings/stages';
import { townHall, townHallAt } from './buildings/town-hall';
import { windmill } from './buildings/windmill';
import type { Figure } from './figure/figure';
import type { PoseName } from './figure/poses';
import { appIcon, crown, divider, favicon, rosette, smallCoin, sunburst } from './flat/emblems';
import { iconSheet } from './flat/icons';
import { worldPictures } from './flat/worlds';
import { deer } from './nature/deer';
import { cloud, meadow } from './nature/meadow';
import { birch, spruce } from './nature/trees';
import { archimedes, type Mood } from './people/archimedes';
import { emperor } from './people/emperor';
import { monarch } from './people/king';
import { knight } from './people/knight';
import { noble } from './people/noble';
import { paladin } from './people/paladin';
import { peasant } from './people/peasant';
import type { Who } from './people/ruler';
import { scout } from './people/scout';
import { sofia } from './people/sofia';
import { coin } from './props/coin';
import { commonPrize, legendaryPrize, rarePrize } from './props/treasure';
import type { Geometry } from './shapes/geometry';
import type { V3 } from './shapes/math';
import type { Item, Shot } from './studio';

/**
 * A recipe, not a finished mesh: nothing is modelled until its function is called.
 */
export interface Model {
  /** The file that describes it; a change in it or in what it imports builds the model anew. */
  source: string;
  /**
   * Buildings may answer at once while people answer with a promise, so a caller has to await the
   * result in either case.
   */
  make: () => Figure | Geometry | Promise<Figure | Geometry>;
  /** Where somebody stands otherwise than in their portrait. */
  pose?: PoseName;
}

/**
 * A key serves three purposes: it begins the model name, it goes into the avatar's file name, and
 * it names the source file under people. That is why monarch is listed as king. Using satisfies
 * checks the signatures and still keeps the exact keys.
 */
const RANKS = {
  peasant,
  scout,
  knight,
  noble,
  king: monarch,
  paladin,
  emperor,
} satisfies Record<string, (who: Who) => Promise<Figure>>;

/**
 * The model name uses the first word and the picture file the second: the model peasant-girl ends
 * up in avatar_peasant_f.png, while the boy's file has no ending.
 */
const PEOPLE: [who: Who, ending: string][] = [
  ['boy', ''],
  ['girl', '_f'],
];

/**
 * As with ranks, the key must equal the name of the file under people, since the source path is
 * made from it.
 */
const MENTORS = { archimedes, sofia };
/**
 * Calm is the plain case without an ending: archimedes-calm is stored as mentor_archimedes.png,
 * and the happy one as mentor_archimedes_happy.png.
 */
const MOODS: [mood: Mood, ending: string][] = [
  ['calm', ''],
  ['happy', '_happy'],
];

const STAGES: Stage[] = [1, 2, 3, 4];

/**
 * Three subjects at four stages give twelve models and twelve teasers. These keys are apart from
 * the single models: the village uses town-hall and market, the teasers townhall-1 to townhall-4
 * and market-1 to market-4.
 */
const UPGRADES = {
  aether: { source: 'buildings/aether-tower.ts', at: aetherTower },
  townhall: { source: 'buildings/town-hall.ts', at: townHallAt },
  market: { source: 'buildings/market.ts', at: marketAt },
};

/**
 * Models that follow no pattern. The waving boy is the ordinary peasant boy under a second name,
 * because a pose belongs to the entry and not to the item in a shot.
 */
const SINGLE_MODELS: Record<string, Model> = {
  izba: { source: 'buildings/izba.ts', make: izba },
  windmill: { source: 'buildings/windmill.ts', make: windmill },
  'town-hall': { source: 'buildings/town-hall.ts', make: townHall },
  market: { source: 'buildings/market.ts', make: market },
  spruce: { source: 'nature/trees.ts', make: spruce },
  birch: { source: 'nature/trees.ts', make: () => birch() },
  'autumn-birch': { source: 'nature/trees.ts', make: () => birch('autumn') },
  meadow: { source: 'nature/meadow.ts', make: meadow },
  cloud: { source: 'nature/meadow.ts', make: cloud },
  deer: { source: 'nature/deer.ts', make: deer },
  coin: { source: 'props/coin.ts', make: coin },
  'legendary-prize': { source: 'props/treasure.ts', make: legendaryPrize },
  'rare-prize': { source: 'props/treasure.ts', make: rarePrize },
  'common-prize': { source: 'props/treasure.ts', make: commonPrize },
  'waving-boy': { source: 'people/peasant.ts', make: () => peasant('boy'), pose: 'waving' },
};

/**
 * Flattens the tables into one lookup, such as market-3 or knight-girl. Each function holds on to
 * its own stage, person or mood and runs only when called. Should two entries share a name, the
 * later one silently replaces the earlier, so names must stay unique across all groups.
 */
export const MODELS: Record<string, Model> = Object.fromEntries([
  ...Object.entries(SINGLE_MODELS),
  ...Object.entries(UPGRADES).flatMap(([subject, { source, at }]) =>
    STAGES.map(stage => [`${subject}-${stage}`, { source, make: () => at(stage) }]),
  ),
  ...Object.entries(RANKS).flatMap(([rank, make]) =>
    PEOPLE.map(([who]) => [
      `${rank}-${who}`,
      { source: `people/${rank}.ts`, make: () => make(who) },
    ]),
  ),
  ...Object.entries(MENTORS).flatMap(([id, make]) =>
    MOODS.map(([mood]) => [`${id}-${mood}`, { source: `people/${id}.ts`, make: () => make(mood) }]),
  ),
]);

/**
 * A flat picture that needs neither model nor camera.
 */
export interface Drawing {
  file: string;
  source: string;
  /** A picture in SVG; other file types are painted from it in the width given. */
  draw: () => string;
  /**
   * Set for the PNG icons only; the SVG entries leave it out because they are not painted at a
   * fixed size.
   */
  width?: number;
}

/**
 * Pairs a scene with the file it is saved to. Avatars, for instance, are shot 480 wide and stored
 * at 240, which leaves two shot pixels for each stored one across the width.
 */
export interface Photograph {
  file: string;
  shot: Shot;
  /** Width in the game; the shot itself is taken larger. */
  width: number;
  /** What lies behind, in SVG; without it the picture stays transparent. */
  backdrop?: string;
}

/**
 * The world pictures are produced as soon as this module loads, whereas the emblems and icons wait
 * until they are asked for. The three PNG icons share one drawing and differ in width alone.
 */
export const DRAWINGS: Drawing[] = [
  ...worldPictures().map(({ file, text }) => ({
    file,
    source: 'flat/worlds.ts',
    // The text already exists here; the function merely fits it to the common form.
    draw: () => text,
  })),
  ...Object.entries({
    'acoin.svg': smallCoin,
    'crown.svg': crown,
    'rosette.svg': rosette,
    'sunburst.svg': sunburst,
    'divider.svg': divider,
    'favicon.svg': favicon,
    'app-icon.svg': appIcon,
  }).map(([name, draw]) => ({ file: `ui/${name}`, source: 'flat/emblems.ts', draw })),
  { file: 'ui/icons.svg', source: 'flat/icons.ts', draw: iconSheet },
  ...[180, 192, 512].map(width => ({
    file: `ui/app-icon-${width}.png`,
    source: 'flat/emblems.ts',
    draw: appIcon,
    width,
  })),
];

/** The whole figure, feet on the lower edge; the same frame for every rank. */
const avatar = (rank: string, who: Who): Shot => ({
  items: [{ model: `${rank}-${who}`, turnRad: 0.3 }],
  width: 480,
  height: 720,
  camera: { from: [0, 1.02, 9], to: [0, 0.9, 0], angle: 11.9 },
  lit: { at: [0, 0.85, 0], radius: 1.1 },
  floorShadow: 0.6,
});

/** Head and shoulders that touch the lower edge. */
const portrait = (id: string, mood: Mood): Shot => ({
  items: [{ model: `${id}-${mood}`, turnRad: id === 'archimedes' ? 0.28 : 0.2 }],
  width: 640,
  height: 640,
  passes: 40,
  camera: { from: [0, 1.34, 6], to: [0.02, 1.205, 0], angle: id === 'archimedes' ? 8.3 : 8.9 },
  lit: { at: [0, 1.1, 0], radius: 0.85 },
});

/**
 * Turns each copy by 1.7 radians more than the one before, so neighbouring trees show different
 * sides. The turn depends on the position in the list: inserting a tree in the middle also turns
 * those after it.
 */
const around = (model: string, places: [x: number, z: number, size: number][]): Item[] =>
  places.map(([x, z, size], i) => ({ model, at: [x, 0, z], size, turnRad: i * 1.7 }));

/** The village from its path: people near, houses round the town hall, woods and hills behind. */
const VILLAGE: Item[] = [
  { model: 'meadow' },
  { model: 'town-hall', at: [0, 0, -6.5] },
  { model: 'izba', at: [-5.6, 0, -3], turnRad: 0.62 },
  { model: 'windmill', at: [5.9, 0, -4.2], turnRad: -0.5 },
  { model: 'market', at: [4.4, 0, 0.4], turnRad: -0.85, size: 0.82 },
  ...around('spruce', [
    [-9, -6, 1.7],
    [-7.5, -9, 2],
    [-11, -10, 2.2],
    [-4.6, -11.5, 1.9],
    [4.6, -11.5, 2.1],
    [9.5, -10, 2.2],
    [11.5, -7, 1.9],
    [8.8, -8, 1.6],
    [-13.5, -7, 2],
    [1.5, -13.5, 2],
    [-1.8, -14, 2.2],
    [13.5, -11, 2.3],
  ]),
  ...around('birch', [
    [-3.3, -7.6, 1.4],
    [3.4, -7.6, 1.35],
    [-9.4, -3, 1.35],
  ]),
  ...around('autumn-birch', [[8.6, -1.4, 1.3]]),
];

/**
 * Kept apart from the scenery but placed in the same coordinates. A larger z is nearer to the
 * camera, so the waving boy at 2.9 stands well in front of the king at 0.9.
 */
const VILLAGERS: Item[] = [
  { model: 'waving-boy', at: [-1.5, 0, 2.9], turnRad: 0.3 },
  { model: 'peasant-girl', at: [1.45, 0, 2.6], turnRad: -0.25 },
  { model: 'king-boy', at: [-2.9, 0, 0.9], turnRad: 0.45 },
  { model: 'deer', at: [-4.2, 0, 2.6], turnRad: 0.8, size: 0.85 },
];

/**
 * A square sky that is stretched to any frame, because its aspect ratio is not preserved. The
 * gradient reaches its last colour at 0.62, and the area below stays in that one tone.
 */
const DAY = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100" preserveAspectRatio="none"><defs><linearGradient id="s" x1="0" y1="0" x2="0" y2="1"><stop stop-color="#5fb0dc"/><stop offset=".38" stop-color="#a9d8ea"/><stop offset=".62" stop-color="#fbeccb"/></linearGradient></defs><path d="M0 0h100v100H0z" fill="url(#s)"/></svg>`;

/**
 * Both welcome pictures share scenery, standpoint, light and haze. Only the frame, the angle, the
 * aim and the clouds vary, so a change here alters the two alike.
 */
const village = (width: number, height: number, angle: number, to: V3, clouds: Item[]): Shot => ({
  items: [...VILLAGE, ...VILLAGERS, ...clouds],
  width,
  height,
  passes: 20,
  camera: { from: [0, 3, 12.6], to, angle },
  lit: { at: [0, 1.5, -2], radius: 15 },
  haze: { colour: '#e6dfc4', from: 18, to: 62 },
  light: { keyFrom: [-0.62, 0.6, 0.72], key: 2.75, sky: 0.72, saturation: 1.1 },
});

/** One building on transparent ground, seen a little from above. */
const building = (model: string, height: number, middle: number): Shot => ({
  items: [{ model, turnRad: -0.5 }],
  width: 720,
  height: 720,
  passes: 20,
  camera: { from: [0, middle + 7, 22], to: [0, middle, 0], angle: height },
  lit: { at: [0, 2, 0], radius: 4.5 },
  floorShadow: 0.6,
  light: { lamps: 0.25 },
});

/**
 * The size is passed on as the camera's angle, so a larger number takes in more space. The
 * legendary prize gets 15.5 and the common one 8.4, each framed by its own extent. The middle is
 * the height the camera aims at.
 */
const prize = (model: string, size: number, middle: number): Shot => ({
  items: [{ model, turnRad: -0.35 }],
  width: 480,
  height: 480,
  camera: { from: [0, 2.6, 7], to: [0, middle, 0], angle: size },
  lit: { at: [0, 0.4, 0], radius: 1.3 },
  floorShadow: 0.6,
  light: { mirror: 0.7 },
});

/**
 * Shots with settings of their own. Only the two welcome pictures have a backdrop; the others stay
 * transparent.
 */
const PLACES = [
  {
    file: 'ui/acoin.png',
    width: 256,
    shot: {
      items: [{ model: 'coin' }],
      width: 512,
      height: 512,
      passes: 48,
      camera: { from: [0.35, 0.25, 9], to: [0, 0, 0], angle: 13.1 },
      lit: { at: [0, 0, 0], radius: 1.5 },
      light: { mirror: 1 },
    },
  },
  { file: 'prize_legendary.png', width: 240, shot: prize('legendary-prize', 15.5, 0.62) },
  { file: 'prize_rare.png', width: 240, shot: prize('rare-prize', 12.5, 0.4) },
  { file: 'prize_common.png', width: 240, shot: prize('common-prize', 8.4, 0.16) },
  {
    file: 'welcome-wide.webp',
    width: 1280,
    backdrop: DAY,
    shot: village(
      1440,
      1080,
      34,
      [0, 3.15, 0],
      [
        { model: 'cloud', at: [-13, 9, -30], size: 1.7 },
        { model: 'cloud', at: [14.5, 10.5, -32], size: 1.9 },
      ],
    ),
  },
  {
    file: 'welcome-tall.webp',
    width: 800,
    backdrop: DAY,
    shot: village(
      960,
      1120,
      37,
      [0, 3.4, 0],
      [
        { model: 'cloud', at: [-9, 10, -30], size: 1.4 },
        { model: 'cloud', at: [9.5, 8.5, -32], size: 1.5 },
      ],
    ),
  },
] satisfies Photograph[];

/**
 * Joins the single shots with the generated series. All teasers use the same angle of 17 and the
 * same middle of 2.6, so the stages of a building can be compared in size. Model names and file
 * names are formed side by side here: noble with girl takes the model noble-girl and writes
 * avatar_noble_f.png.
 */
export const PHOTOGRAPHS: Photograph[] = [
  ...PLACES,
  ...Object.keys(UPGRADES).flatMap(subject =>
    STAGES.map(stage => ({
      file: `teaser/${subject}-${stage}.webp`,
      shot: building(`${subject}-${stage}`, 17, 2.6),
      width: 480,
    })),
  ),
  ...Object.keys(RANKS).flatMap(rank =>
    PEOPLE.map(([who, ending]) => ({
      file: `avatar_${rank}${ending}.png`,
      shot: avatar(rank, who),
      width: 240,
    })),
  ),
  ...Object.keys(MENTORS).flatMap(id =>
    MOODS.map(([mood, ending]) => ({
      file: `mentors/mentor_${id}${ending}.png`,
      shot: portrait(id, mood),
      width: 320,
    })),
  ),
];
