import { host } from '../host';

/**
 * The city is complete without any of these pictures. Whoever adds one under its
 * name sees it in place of the drawn art from the next start of the city on.
 */
const numbered = (name: string, count: number) =>
  Array.from({ length: count }, (_, i) => `${name}${String(i).padStart(2, '0')}`);
const LEVELS = [1, 2, 3, 4];
export const TOWN_HALL_STAGES = ['foundation', 'structure', 'near_complete', 'completed'] as const;

export const _HERO_STAGES = ['peasant', 'scout', 'knight', 'noble', 'king', 'paladin', 'emperor'];
export const ROAD_TIER_DIRS = ['dirt', 'stone', 'aether'];
const WALL_TIERS = ['fence', 'hedge', 'stone'];

export const _TEX_FILES = {
  grass: 'texture_grass_lush.png',
  grass_dense: 'texture_grass_dense.png',
  grass_flowers: 'texture_grass_wildflower.png',
  dirt: 'texture_dirt_path.png',
  soil: 'texture_soil_tilled.png',
  soil_dark: 'texture_soil_dark.png',
  cobblestone: 'texture_cobblestone.png',
  sand: 'texture_sand_beach.png',
  sand_tan: 'texture_sand_tan.png',
  water_deep: 'texture_water_deep.png',
  water_shallow: 'texture_water_shallow.png',
} as const;
export type Texture = keyof typeof _TEX_FILES;

// biome-ignore format: lists of names
export const SPRITE_MANIFEST = {
  buildings: {
    folder: 'img/buildings/',
    names: [
      'townhall', 'farm', 'market', 'library', 'barracks', 'castle', 'cathedral', 'basilica', 'army', 'throne',
      'archer_tower', 'mine', 'cottage', 'garden', 'fountain', 'greenhouse', 'builder_hut', 'gold_storage', 'kp_lab',
      'fishing_dock',
    ].flatMap(id => LEVELS.map(level => `${id}_lv${level}.png`)),
  },
  tiles: {
    folder: 'img/tiles/tile_',
    names: [
      'grass_01', 'grass_02', 'grass_03', 'grass_flowers', 'dirt', 'farm_soil', 'stone', 'water_shallow', 'water_deep',
      'sand', 'edge_grass_water', 'cobblestone',
    ].map(name => `${name}.png`),
  },
  textures: { folder: 'img/empire/textures/', names: Object.values(_TEX_FILES) },
  villagers: {
    folder: 'img/villagers/',
    names: ['farmer', 'scholar', 'guard', 'merchant', 'miner', 'fisherman'].flatMap(name => [
      `${name}.png`, ...LEVELS.map(frame => `${name}_walk_${frame}.png`),
    ]),
  },
  heroes: { folder: 'img/empire/hero/hero_', names: _HERO_STAGES.flatMap(stage => [`${stage}_m.png`, `${stage}_f.png`]) },
  trees: {
    folder: 'img/trees/tree_',
    names: [
      'oak_01', 'oak_02', 'birch_01', 'birch_02', 'cherry_blossom', 'pine_01', 'pine_02', 'willow', 'autumn',
      'flowering', 'cypress', 'wisteria',
    ].map(name => `${name}.png`),
  },
  walls: {
    folder: 'img/walls/',
    names: WALL_TIERS.flatMap(tier => Array.from({ length: 16 }, (_, mask) => `${tier}_${mask}.png`)),
  },
  roads: { folder: 'img/roads/', names: ROAD_TIER_DIRS.flatMap(tier => numbered(`${tier}/road_`, 12).map(png)) },
  river: {
    folder: 'img/river/river_',
    names: ['ew', 'ns', 'ne', 'nw', 'se', 'sw', 't', 'x', 'waterfall', 'wide'].map(png),
  },
  overlays: { folder: 'img/nature/', names: [...numbered('ndecor_', 16), ...numbered('rock_bush_', 12)].map(png) },
  waterOverlays: {
    folder: 'img/water_overlays/',
    names: [...numbered('reed_', 6), ...numbered('lilypad_', 8), ...numbered('riverbed_', 6)].map(png),
  },
  forestOverlays: {
    folder: 'img/forest_overlays/',
    names: [
      ...numbered('log_', 2), ...numbered('stump_', 4), ...numbered('moss_', 3), ...numbered('root_', 3),
      ...numbered('fern_', 3), ...numbered('bush_', 3), ...numbered('debris_', 3), ...numbered('needles_', 3),
    ].map(png),
  },
  bridges: { folder: 'img/bridges/', names: [...numbered('stone/bridge_', 14), ...numbered('fantasy/bridge_', 14)].map(png) },
} as const;

function png(name: string): string {
  return `${name}.png`;
}

export const MASTER_TERRAIN = 'img/empire/master_terrain.jpg';

export const stagePicture = (id: string, state: 'foundation' | 'building' | 'complete'): string =>
  `img/buildings/${host.SPRITE_NAME_MAP?.[id] ?? id}_${state}.webp`;

export const townHallPicture = (level: number, stage: number): string =>
  `img/empire/buildings/town_hall/lvl${level}/building_town_hall_lvl${level}_stage${stage + 1}_${TOWN_HALL_STAGES[stage]}.png`;

const allFiles = (): string[] => [
  ...Object.values(SPRITE_MANIFEST).flatMap(({ folder, names }) =>
    names.map(name => folder + name),
  ),
  ...Object.keys(host.SPRITE_NAME_MAP ?? {}).flatMap(id =>
    (['foundation', 'building', 'complete'] as const).map(state => stagePicture(id, state)),
  ),
  ...LEVELS.flatMap(level => TOWN_HALL_STAGES.map((_, stage) => townHallPicture(level, stage))),
  MASTER_TERRAIN,
];

const loaded = new Map<string, HTMLImageElement>();

/** Asks for every picture at once; missing ones stay missing in silence. */
export function loadPictures(onArrival: (file: string) => void): void {
  for (const file of allFiles()) {
    const image = new Image();
    image.onload = () => {
      if (image.naturalWidth === 0) return;
      loaded.set(file, image);
      onArrival(file);
    };
    image.src = file;
  }
}

export const picture = (file: string): HTMLImageElement | undefined => loaded.get(file);

/** Usually there are none; then nobody needs to put their names together in every frame. */
export const hasPictures = (): boolean => loaded.size > 0;
