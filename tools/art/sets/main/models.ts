/*
 * Gathers the makers of figures, buildings, plants and props into one table, `MODELS`, in which a
 * picture finds its model by name. Single models are listed by hand, while three families are
 * generated: buildings by stage (`aether-3`), ranks by person (`king-girl`) and mentors by mood
 * (`sofia-happy`). Each entry holds a function, so filling the table calls no maker. The smaller
 * tables are exported too, so that other code can run through the same ranks, people, moods and
 * stages.
 */
import type { Model } from '../../art-set';
import { aetherTower } from '../../buildings/aether-tower';
import { izba } from '../../buildings/izba';
import { market, marketAt } from '../../buildings/market';
import type { Stage } from '../../buildings/stages';
import { townHall, townHallAt } from '../../buildings/town-hall';
import { windmill } from '../../buildings/windmill';
import type { Figure } from '../../figure/figure';
import { deer } from '../../nature/deer';
import { cloud, meadow } from '../../nature/meadow';
import { birch, spruce } from '../../nature/trees';
import { archimedes, type Mood } from '../../people/archimedes';
import { emperor } from '../../people/emperor';
import { monarch } from '../../people/king';
import { knight } from '../../people/knight';
import { noble } from '../../people/noble';
import { paladin } from '../../people/paladin';
import { peasant } from '../../people/peasant';
import type { Who } from '../../people/ruler';
import { scout } from '../../people/scout';
import { sofia } from '../../people/sofia';
import { coin } from '../../props/coin';
import { aetherSign, arithmetic, arrow, marketSign, townHallSign } from '../../props/signs';
import { commonPrize, legendaryPrize, rarePrize } from '../../props/treasure';

/**
 * The key serves twice in `MODELS`, as the start of the model's name and as the file in `people/`,
 * which is why `monarch` from `king.ts` stands under `king`. `satisfies` checks each maker but
 * keeps the exact keys.
 */
export const RANKS = {
  peasant,
  scout,
  knight,
  noble,
  king: monarch,
  paladin,
  emperor,
} satisfies Record<string, (who: Who) => Promise<Figure>>;

/**
 * `MODELS` uses only the first part. The ending is for file names: the tile catalogue joins `king`
 * and `_f` to `king_f`.
 */
export const PEOPLE: [who: Who, ending: string][] = [
  ['boy', ''],
  ['girl', '_f'],
];

/**
 * As with the ranks, a key must equal the file's name in `people/`, because the source path is
 * built from it.
 */
export const MENTORS = { archimedes, sofia };
export const MOODS: [mood: Mood, ending: string][] = [
  ['calm', ''],
  ['happy', '_happy'],
];

/**
 * Each building in `UPGRADES` is crossed with these, so three buildings give twelve models, from
 * `aether-1` to `market-4`.
 */
export const STAGES: Stage[] = [1, 2, 3, 4];

/** What the teaser shows growing. `frame` is the camera's angle that holds the finished building. */
export const UPGRADES = {
  aether: { source: 'buildings/aether-tower.ts', at: aetherTower, frame: 18.5, middle: 3 },
  townhall: { source: 'buildings/town-hall.ts', at: townHallAt, frame: 20, middle: 2.9 },
  market: { source: 'buildings/market.ts', at: marketAt, frame: 15, middle: 1.6 },
};

/**
 * `town-hall` and `market` are here without a stage, beside `townhall-1` or `market-1` from
 * `UPGRADES`. Keys must stay different across all the groups, because `Object.fromEntries` lets a
 * later duplicate replace an earlier one silently.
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
  arithmetic: { source: 'props/signs.ts', make: arithmetic },
  arrow: { source: 'props/signs.ts', make: arrow },
  'aether-sign': { source: 'props/signs.ts', make: aetherSign },
  'townhall-sign': { source: 'props/signs.ts', make: townHallSign },
  'market-sign': { source: 'props/signs.ts', make: marketSign },
  'legendary-prize': { source: 'props/treasure.ts', make: legendaryPrize },
  'rare-prize': { source: 'props/treasure.ts', make: rarePrize },
  'common-prize': { source: 'props/treasure.ts', make: commonPrize },
  'waving-boy': { source: 'people/peasant.ts', make: () => peasant('boy'), pose: 'waving' },
};

/** Everything that can stand in a picture. A new person or house is a file of its own and a row here. */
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
