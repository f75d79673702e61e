import type { Figure } from './figure/figure';
import { appIcon, crown, divider, favicon, rosette, smallCoin, sunburst } from './flat/emblems';
import { iconSheet } from './flat/icons';
import { worldPictures } from './flat/worlds';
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
import type { Geometry } from './shapes/geometry';
import type { Shot } from './studio';

export interface Model {
  /** The file that describes it; a change in it or in what it imports builds the model anew. */
  source: string;
  make: () => Promise<Figure | Geometry>;
}

const RANKS = {
  peasant,
  scout,
  knight,
  noble,
  king: monarch,
  paladin,
  emperor,
} satisfies Record<string, (who: Who) => Promise<Figure>>;

const PEOPLE: [who: Who, ending: string][] = [
  ['boy', ''],
  ['girl', '_f'],
];

const MENTORS = { archimedes, sofia };
const MOODS: [mood: Mood, ending: string][] = [
  ['calm', ''],
  ['happy', '_happy'],
];

export const MODELS: Record<string, Model> = Object.fromEntries([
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

export interface Drawing {
  file: string;
  source: string;
  /** A picture in SVG; other file types are painted from it in the width given. */
  draw: () => string;
  width?: number;
}

export interface Photograph {
  file: string;
  shot: Shot;
  /** Width in the game; the shot itself is taken larger. */
  width: number;
}

export const DRAWINGS: Drawing[] = [
  ...worldPictures().map(({ file, text }) => ({
    file,
    source: 'flat/worlds.ts',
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

export const PHOTOGRAPHS: Photograph[] = [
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
