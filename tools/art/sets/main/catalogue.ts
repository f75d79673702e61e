/*
 * Lists the pictures of the app itself: a walking hero, emblems and icons, and photographs of
 * people, prizes and buildings. Most photographs are not written out but come from crossing
 * tables, such as ranks with people or subjects with stages. The shots refer to their models by
 * name, and the set hands over the table of models beside them, so a renamed model must be renamed
 * in both.
 */
import type { ArtSet, Drawing, Photograph, SkinnedModel } from '../../art-set';
import { MOTIONS } from '../../figure/motions';
import { appIcon, crown, divider, favicon, rosette, smallCoin, sunburst } from '../../flat/emblems';
import { iconSheet } from '../../flat/icons';
import { daySky, nightSky } from '../../flat/skies';
import { worldPictures } from '../../flat/worlds';
import { paladin } from '../../people/paladin';
import { MENTORS, MODELS, MOODS, PEOPLE, RANKS, STAGES, UPGRADES } from './models';
import {
  avatar,
  building,
  diagram,
  portrait,
  prize,
  quarter,
  row,
  skyline,
  village,
} from './scenes';

const SKINNED: SkinnedModel[] = [
  {
    file: 'hero_walk.glb',
    source: 'people/paladin.ts',
    // On a walk the arms swing, so the hands are free.
    make: () => paladin('boy', { armed: false }),
    triangles: 5000,
    clips: { Walk: MOTIONS.Walk },
  },
];

/**
 * World pictures, emblems and icons in one list. The app icon appears once as SVG and then as
 * three PNG files that differ only in width.
 */
const DRAWINGS: Drawing[] = [
  ...worldPictures().map(({ file, text }) => ({
    file,
    source: 'flat/worlds.ts',
    // The text was already made when the list was built, so drawing only returns it.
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
/**
 * Pictures with settings of their own. The outer width is that of the saved file and the one in
 * the shot is that of the rendering: the coin is rendered at 512 and saved at 256. The check with
 * satisfies keeps the exact types of the entries while still holding them to Photograph.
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
  { file: 'prize_legendary.png', width: 240, shot: prize('legendary-prize', 17, 0.58) },
  { file: 'prize_rare.png', width: 240, shot: prize('rare-prize', 13.5, 0.38) },
  { file: 'prize_common.png', width: 240, shot: prize('common-prize', 8.4, 0.16) },
  {
    file: 'welcome-wide.webp',
    width: 1280,
    backdrop: daySky(),
    quality: 74,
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
    width: 700,
    backdrop: daySky(),
    quality: 39,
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
  { file: 'teaser/skyline.webp', width: 1120, backdrop: nightSky(), shot: skyline },
  {
    file: 'teaser/ecosystem-title.webp',
    width: 400,
    shot: row([{ model: 'arithmetic' }], 400, 120, 1.45),
  },
  { file: 'teaser/ecosystem-diagram.webp', width: 800, shot: diagram },
  { file: 'teaser/ecosystem-tower.webp', width: 440, shot: building('aether-4', 18.5, 3) },
  { file: 'teaser/ecosystem-buildings.webp', width: 640, shot: quarter },
  ...Object.keys(UPGRADES).map(subject => ({
    file: `teaser/${subject}-title.webp`,
    width: 400,
    shot: row([{ model: `${subject}-sign` }], 400, 120, 1.5),
  })),
] satisfies Photograph[];

/**
 * Adds the crossed tables to the single pictures. Frame and middle belong to the subject, so all
 * its stages are taken at the same scale and can be compared. The sign above is saved as the
 * subject's name with -title, so no stage may be called title, or two entries would share a file.
 * The endings of people and moods go straight into the file names and must differ within their
 * table for the same reason.
 */
const PHOTOGRAPHS: Photograph[] = [
  ...PLACES,
  ...Object.entries(UPGRADES).flatMap(([subject, { frame, middle }]) =>
    STAGES.map(stage => ({
      file: `teaser/${subject}-${stage}.webp`,
      shot: building(`${subject}-${stage}`, frame, middle),
      width: 440,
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

export const SET: ArtSet = {
  folder: 'img',
  skinned: SKINNED,
  drawings: DRAWINGS,
  photographs: PHOTOGRAPHS,
  models: MODELS,
};
