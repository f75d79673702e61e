/*
 * Holds the fixed data of the buildings: price, build time, income, unlocking and the neighbours
 * that pay. The rules read it by id and keep the changing state, such as level and position,
 * elsewhere. Income and adjacency amounts are per second, while the pages show them per minute.
 * Changing a number here therefore changes the game directly, including figures the tests expect.
 */
import type { TerrainType } from '../map/terrain';
import type { Amounts, Resource } from './resources';

/**
 * BuildingId is made from this list, and BUILDINGS must have an entry for each id. Adding one here
 * fails to compile until its definition exists.
 */
export const BUILD_ORDER = ['cottage', 'farm', 'market', 'school', 'mine', 'townhall'] as const;
export type BuildingId = (typeof BUILD_ORDER)[number];
/**
 * Adjacency rules can refer to these: the town hall and the market both earn from neighbours of
 * the category 'home'.
 */
type Category = 'special' | 'home' | 'food' | 'knowledge' | 'gold';

/** Pays `per` each second for every neighbouring tile, or building, of the kinds named. */
export interface AdjacencyRule {
  /**
   * Counts tiles of these terrains. When it is set, countFor looks at nothing else, so a rule that
   * names `cat` or `ids` as well would ignore them.
   */
  match?: TerrainType[];
  /**
   * Counts neighbouring buildings. One that fits either `cat` or `ids` is enough, and it counts
   * once even if it fits both.
   */
  cat?: Category[];
  ids?: BuildingId[];
  res: Resource;
  /**
   * Multiplied by the count and later by the level: three meadow tiles at 0.4 give a level 1 farm
   * 1.2 food per second, or 72 a minute.
   */
  per: number;
  label: string;
}

export interface BuildingDefinition {
  /**
   * Has to equal the key in BUILDINGS, because definitionOf searches by this field while other
   * code looks up by key. The picture's file name comes from it too.
   */
  id: BuildingId;
  name: string;
  category: Category;
  /**
   * In tiles, reaching from the building's ox and oy towards larger x and y. It also sets the size
   * of the ring that earns a bonus: 12 tiles for 2×2, 16 for 3×3.
   */
  footprint: { width: number; height: number };
  cost: { gold: number };
  /** In seconds. */
  buildTime: number;
  /** Per second, at level 1. */
  yields: Amounts;
  /**
   * The key under which the picture is listed. Changing it leaves the file path as it is.
   */
  spriteKey: string;
  /** `at` counts right answers in the main view. */
  unlock: { topic: string; at: number };
  /**
   * Rules are counted independently, so one tile can pay under several of them, as a mountain does
   * for the mine.
   */
  adjacency: AdjacencyRule[];
  desc: string;
  subject: string;
  study: string | null;
  studyLabel: string | null;
}

export const BUILDINGS: Record<BuildingId, BuildingDefinition> = {
  townhall: {
    id: 'townhall',
    name: 'Town Hall',
    category: 'special',
    footprint: { width: 3, height: 3 },
    cost: { gold: 0 },
    buildTime: 20,
    yields: { knowledge: 0.5, gold: 0.5 },
    spriteKey: 'b_townhall',
    unlock: { topic: 'Core', at: 0 },
    adjacency: [{ cat: ['home'], res: 'gold', per: 0.3, label: 'loyal homes' }],
    desc: 'Heart of your empire.',
    subject: 'core',
    study: null,
    studyLabel: null,
  },
  cottage: {
    id: 'cottage',
    name: 'Cottage',
    category: 'home',
    footprint: { width: 2, height: 2 },
    cost: { gold: 25 },
    buildTime: 8,
    yields: { food: 0.4, gold: 0.3 },
    spriteKey: 'b_cottage',
    unlock: { topic: 'Basic Arithmetic', at: 0 },
    adjacency: [
      {
        match: ['meadow', 'grass', 'grass_dark'],
        res: 'food',
        per: 0.2,
        label: 'green surroundings',
      },
    ],
    desc: 'A cozy home for your people. Cosier on open green land.',
    subject: 'add_sub',
    study: 'add',
    studyLabel: 'Practice Addition',
  },
  farm: {
    id: 'farm',
    name: 'Farm',
    category: 'food',
    footprint: { width: 2, height: 2 },
    cost: { gold: 40 },
    buildTime: 12,
    yields: { food: 1.5 },
    spriteKey: 'b_farm',
    unlock: { topic: 'Basic Arithmetic', at: 0 },
    adjacency: [
      { match: ['river', 'water'], res: 'food', per: 0.6, label: 'riverside irrigation' },
      { match: ['meadow'], res: 'food', per: 0.4, label: 'rich meadow' },
    ],
    desc: 'Grows food — rows × columns of crops. Thrives beside water & meadow.',
    subject: 'multiply',
    study: 'multiply',
    studyLabel: 'Practice Multiplication',
  },
  school: {
    id: 'school',
    name: 'Schoolhouse',
    category: 'knowledge',
    footprint: { width: 2, height: 2 },
    cost: { gold: 50 },
    buildTime: 14,
    yields: { knowledge: 1 },
    spriteKey: 'b_school',
    unlock: { topic: 'Basic Arithmetic', at: 0 },
    adjacency: [
      { match: ['ruins'], res: 'knowledge', per: 0.6, label: 'ancient ruins' },
      { match: ['forest'], res: 'knowledge', per: 0.2, label: 'quiet groves' },
    ],
    desc: 'Share knowledge fairly. Inspired by nearby ruins & groves.',
    subject: 'core',
    study: 'divide',
    studyLabel: 'Practice Division',
  },
  market: {
    id: 'market',
    name: 'Market',
    category: 'gold',
    footprint: { width: 2, height: 2 },
    cost: { gold: 60 },
    buildTime: 15,
    yields: { gold: 1.6 },
    spriteKey: 'b_market',
    unlock: { topic: 'Multiplication', at: 30 },
    adjacency: [
      { match: ['path'], res: 'gold', per: 0.4, label: 'road trade' },
      { cat: ['home'], res: 'gold', per: 0.4, label: 'nearby customers' },
    ],
    desc: 'Trade brings prosperity. Place on a road, near homes.',
    subject: 'money',
    study: 'subtract',
    studyLabel: 'Practice Subtraction',
  },
  mine: {
    id: 'mine',
    name: 'Gold Mine',
    category: 'gold',
    footprint: { width: 2, height: 2 },
    cost: { gold: 45 },
    buildTime: 12,
    yields: { gold: 1.7, tools: 0.4 },
    spriteKey: 'b_mine',
    unlock: { topic: 'Multiplication', at: 30 },
    adjacency: [
      { match: ['mountain'], res: 'gold', per: 0.5, label: 'gold veins' },
      { match: ['mountain', 'stone'], res: 'tools', per: 0.4, label: 'rich rock' },
    ],
    desc: 'Dig deep for riches. Best dug into mountains & stone.',
    subject: 'speed',
    study: 'multiply',
    studyLabel: 'Speed Multiplication',
  },
};

/**
 * Accepts any value and gives undefined for one that is no building id. Comparing the id fields
 * also means that a word like "toString", which a plain object lookup would find, gives no match.
 */
export const definitionOf = (id: unknown): BuildingDefinition | undefined =>
  Object.values(BUILDINGS).find(def => def.id === id);
