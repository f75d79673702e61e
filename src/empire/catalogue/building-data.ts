/*
 * Turns hand-written building plans into the catalogue that the game reads, once, when the module
 * loads. Raw numbers in `PLANS` pass through the economy's tuning in `makeLevel`, and `ON_OFFER`
 * decides which buildings count as essential and which as deprecated. The id lookups start from
 * `getBuildingData`, so an unknown id gives null, false, 0 or the id itself instead of an error.
 * The tables and `makeLevel` must stand above `BUILDING_DATA`, which uses them at once.
 */
import { econGold, tunedCost, tunedCostKP, tunedYieldKP } from './economy-tuning';

/** One value for each level, level 1 first. */
type ByLevel = readonly number[];

/**
 * Numbers before tuning. The length of `cost` alone sets how many levels there are, so the other
 * lists must match it; the type check does not compare lengths, and a missing entry becomes 0 or
 * undefined.
 */
interface Plan {
  name: string;
  /** Stands where there is no picture of the building. */
  icon: string;
  /**
   * The footprint in tiles. The `army` entry, 3 by 2, is the one that is not square, so width and
   * height cannot be swapped.
   */
  gridW: number;
  gridH: number;
  /**
   * Coins before `tunedCost`: the market's 2500 becomes 1875, which rounds to the nearest 100 and
   * sells for 1900.
   */
  cost: ByLevel;
  /**
   * Takes the same rate as coins but rounds only to a whole point: the cottage's 50 at level 3
   * becomes 37.5, so 38.
   */
  costKP: ByLevel;
  /** Right answers that build a level. */
  buildWork: ByLevel;
  /**
   * Paid at the earning rate of 0.6: the mill's 40 at level 1 becomes 24.
   */
  goldPerHour?: ByLevel;
  /** Food is stored and collected as coins. */
  foodPerHour?: ByLevel;
  /**
   * Has a rate of its own, 0.7: the `library` entry's 35 at level 3 becomes 24.5, so 25.
   */
  kpPerHour?: ByLevel;
  /** What a building holds until it is collected. */
  capacity?: ByLevel;
  /**
   * Like `capacity`, this is not tuned, so lowering a yield lengthens the time to fill the store:
   * 500 points at 25 an hour are 20 hours' worth.
   */
  kpCapacity?: ByLevel;
  /** What a building adds to the player's own purse. */
  goldStorage?: ByLevel;
  /**
   * Not tuned either.
   */
  kpStorage?: ByLevel;
}

/** Ids are stored in saves and stay; names and pictures may change. The order is that of the build palette's older part. */
const PLANS = {
  townhall: {
    name: 'Town Hall',
    icon: '🏛',
    gridW: 3,
    gridH: 3,
    cost: [0, 12_000, 40_000, 120_000, 320_000],
    costKP: [0, 0, 500, 2000, 5000],
    buildWork: [0, 50, 120, 250, 400],
    goldStorage: [5000, 15_000, 50_000, 150_000, 300_000],
    kpStorage: [500, 1500, 5000, 15_000, 30_000],
  },
  builder_hut: {
    name: 'Builder Hut',
    icon: '👷',
    gridW: 2,
    gridH: 2,
    cost: [0],
    costKP: [0],
    buildWork: [0],
  },
  farm: {
    name: 'Grain Mill',
    icon: '🌾',
    gridW: 2,
    gridH: 2,
    cost: [1000, 2000, 5000, 12_000],
    costKP: [0, 0, 100, 300],
    buildWork: [15, 30, 60, 100],
    goldPerHour: [40, 70, 120, 200],
    capacity: [300, 600, 1200, 2400],
  },
  mine: {
    name: 'Gold Mine',
    icon: '⛏️',
    gridW: 2,
    gridH: 2,
    cost: [1600, 3200, 8000, 20_000],
    costKP: [0, 0, 150, 400],
    buildWork: [20, 40, 75, 120],
    goldPerHour: [60, 120, 200, 350],
    capacity: [500, 1200, 3000, 6000],
  },
  gold_storage: {
    name: 'Gold Storage',
    icon: '💰',
    gridW: 2,
    gridH: 2,
    cost: [1500, 4000, 12_000, 30_000],
    costKP: [0, 0, 200, 600],
    buildWork: [15, 35, 70, 120],
    goldStorage: [10_000, 30_000, 80_000, 200_000],
  },
  market: {
    name: 'Antiquarian Market',
    icon: '🏪',
    gridW: 2,
    gridH: 2,
    cost: [2500, 6000, 15_000, 35_000],
    costKP: [0, 100, 300, 700],
    buildWork: [40, 70, 110, 160],
    goldPerHour: [80, 150, 250, 400],
    capacity: [600, 1500, 4000, 8000],
  },
  kp_lab: {
    name: 'Academy',
    icon: '🏫',
    gridW: 2,
    gridH: 2,
    cost: [5000, 12_000, 30_000, 60_000],
    costKP: [0, 100, 400, 1000],
    buildWork: [50, 90, 140, 200],
    kpPerHour: [20, 40, 75, 120],
    kpCapacity: [200, 500, 1200, 2500],
  },
  library: {
    name: 'School',
    icon: '🏫',
    gridW: 2,
    gridH: 2,
    cost: [9000, 20_000, 45_000, 90_000],
    costKP: [100, 300, 700, 1500],
    buildWork: [100, 150, 220, 300],
    kpPerHour: [10, 20, 35, 55],
    kpCapacity: [100, 250, 500, 800],
  },
  cottage: {
    name: 'Cottage',
    icon: '🏡',
    gridW: 2,
    gridH: 2,
    cost: [800, 1800, 4000, 10_000],
    costKP: [0, 0, 50, 150],
    buildWork: [12, 25, 45, 80],
  },
  barracks: {
    name: 'Grand Bakery',
    icon: '🍞',
    gridW: 2,
    gridH: 2,
    cost: [14_000, 30_000, 60_000, 120_000],
    costKP: [200, 500, 1000, 2000],
    buildWork: [120, 180, 260, 350],
  },
  castle: {
    name: 'Candlemaker Workshop',
    icon: '🕯️',
    gridW: 3,
    gridH: 3,
    cost: [22_000, 50_000, 100_000, 200_000],
    costKP: [300, 700, 1500, 3000],
    buildWork: [150, 220, 320, 420],
  },
  cathedral: {
    name: 'Royal Library',
    icon: '📚',
    gridW: 3,
    gridH: 3,
    cost: [34_000, 70_000, 140_000, 280_000],
    costKP: [500, 1000, 2000, 4000],
    buildWork: [200, 280, 380, 500],
    kpPerHour: [30, 55, 90, 140],
    kpCapacity: [400, 800, 1500, 2500],
  },
  basilica: {
    name: 'Park & Fountain',
    icon: '⛲',
    gridW: 3,
    gridH: 3,
    cost: [52_000, 110_000, 220_000, 440_000],
    costKP: [800, 1600, 3200, 6000],
    buildWork: [250, 350, 460, 580],
  },
  army: {
    name: 'Observatory',
    icon: '🔭',
    gridW: 3,
    gridH: 2,
    cost: [72_000, 150_000, 300_000, 600_000],
    costKP: [1000, 2000, 4000, 8000],
    buildWork: [200, 300, 420, 550],
  },
  throne: {
    name: 'Grand Museum',
    icon: '🏛️',
    gridW: 4,
    gridH: 4,
    cost: [140_000, 300_000, 600_000, 1_200_000],
    costKP: [2000, 5000, 10_000, 20_000],
    buildWork: [300, 450, 600, 800],
  },
  archer_tower: {
    name: 'Clock Tower',
    icon: '🕰️',
    gridW: 2,
    gridH: 2,
    cost: [3600, 8000, 18_000, 40_000],
    costKP: [50, 150, 350, 700],
    buildWork: [75, 120, 180, 250],
  },
  garden: {
    name: 'Garden',
    icon: '🌸',
    gridW: 2,
    gridH: 2,
    cost: [2000, 5000, 12_000, 28_000],
    costKP: [0, 50, 150, 400],
    buildWork: [25, 45, 75, 120],
  },
  fountain: {
    name: 'Fountain',
    icon: '⛲',
    gridW: 2,
    gridH: 2,
    cost: [4500, 10_000, 22_000, 50_000],
    costKP: [50, 150, 350, 700],
    buildWork: [40, 70, 110, 160],
  },
  greenhouse: {
    name: 'Greenhouse',
    icon: '🌿',
    gridW: 2,
    gridH: 2,
    cost: [18_000, 40_000, 80_000, 160_000],
    costKP: [200, 500, 1000, 2000],
    buildWork: [140, 200, 280, 380],
    goldPerHour: [100, 180, 300, 450],
    capacity: [1000, 2500, 5000, 9000],
  },
  fishing_dock: {
    name: 'Fishing Dock',
    icon: '🎣',
    gridW: 2,
    gridH: 2,
    cost: [3000, 7000, 16_000, 35_000],
    costKP: [0, 100, 250, 600],
    buildWork: [30, 55, 90, 140],
    foodPerHour: [30, 60, 100, 180],
    capacity: [200, 500, 1200, 2400],
  },
} as const satisfies Record<string, Plan>;

/**
 * Drawn from the keys of `PLANS`, so a new plan fails the type check until the town hall's table
 * and the sprite names have an entry for it too. `ON_OFFER` is partial and asks for nothing.
 */
export type BuildingId = keyof typeof PLANS;

/**
 * Having one is what puts a building on offer; see `makeBuilding`.
 */
interface Art {
  /**
   * Often differs from the id, as `grain_mill` does for `farm`, and is not the same as the name in
   * `SPRITE_NAME_MAP`.
   */
  slug: string;
  hasMystery: boolean;
}

/** The buildings on offer and their pictures, in the order of the build palette. All others are kept for older saves. */
const ON_OFFER: Partial<Record<BuildingId, Art>> = {
  townhall: { slug: 'town_hall', hasMystery: false },
  builder_hut: { slug: 'builder_hut', hasMystery: false },
  cottage: { slug: 'cottage', hasMystery: false },
  farm: { slug: 'grain_mill', hasMystery: true },
  barracks: { slug: 'bakery', hasMystery: true },
  market: { slug: 'market', hasMystery: true },
  cathedral: { slug: 'royal_library', hasMystery: true },
  castle: { slug: 'workshop', hasMystery: true },
  archer_tower: { slug: 'clock_tower', hasMystery: true },
  throne: { slug: 'grand_museum', hasMystery: true },
};

/**
 * Object keys that are not whole numbers keep the order in which they were written, so moving a
 * line in `ON_OFFER` moves the building here.
 */
export const ESSENTIAL_BUILDING_ORDER = Object.keys(ON_OFFER) as readonly BuildingId[];

/**
 * One row as the game uses it, after tuning. An optional field is undefined where the plan has no
 * such list.
 */
export interface BuildingLevel {
  /**
   * Counts from 1, so it is one more than the row's index.
   */
  level: number;
  cost: number;
  costKP: number;
  /**
   * May be 0, as for the first town hall; starting such a level then asks for `LEAST_WORK`
   * instead.
   */
  buildWork: number;
  goldPerHour?: number;
  foodPerHour?: number;
  kpPerHour?: number;
  /**
   * Serves coins and food alike: the fishing dock yields food and has only this limit.
   */
  capacity?: number;
  kpCapacity?: number;
  goldStorage?: number;
  kpStorage?: number;
}

/**
 * What the rest of the game sees of a plan: the fixed facts are copied, and the lists by level are
 * turned into rows.
 */
export interface Building extends Pick<Plan, 'name' | 'icon' | 'gridW' | 'gridH'> {
  art?: Art;
  /**
   * The exact opposite of `deprecated`; both come from whether there is art.
   */
  essential: boolean;
  /** Kept for older saves. */
  deprecated: boolean;
  levels: readonly BuildingLevel[];
}

function makeBuilding(id: BuildingId, plan: Plan): Building {
  const { name, icon, gridW, gridH } = plan;
  const art = ON_OFFER[id];
  // One row for each entry of `cost`: five for the town hall, one for the builder hut.
  const levels = plan.cost.map((_, index) => makeLevel(plan, index));
  const isOffered = art !== undefined;
  return { name, icon, gridW, gridH, art, essential: isOffered, deprecated: !isOffered, levels };
}

/** A field that the building lacks is undefined, so it adds nothing anywhere. */
const makeLevel = (plan: Plan, index: number): BuildingLevel => ({
  level: index + 1,
  cost: tunedCost(plan.cost[index] ?? 0),
  costKP: tunedCostKP(plan.costKP[index] ?? 0),
  buildWork: plan.buildWork[index] ?? 0,
  goldPerHour: plan.goldPerHour && econGold(plan.goldPerHour[index]),
  foodPerHour: plan.foodPerHour && econGold(plan.foodPerHour[index]),
  kpPerHour: plan.kpPerHour && tunedYieldKP(plan.kpPerHour[index] ?? 0),
  capacity: plan.capacity?.[index],
  kpCapacity: plan.kpCapacity?.[index],
  goldStorage: plan.goldStorage?.[index],
  kpStorage: plan.kpStorage?.[index],
});

/** All buildings, with the prices and yields that the game uses. */
export const BUILDING_DATA = Object.fromEntries(
  Object.entries(PLANS).map(([id, plan]) => [id, makeBuilding(id as BuildingId, plan)]),
) as Readonly<Record<BuildingId, Building>>;

/** The entry of an id out of a save, or null for one that the catalogue does not know. */
export const getBuildingData = (id: string): Building | null =>
  Object.hasOwn(BUILDING_DATA, id) ? BUILDING_DATA[id as BuildingId] : null;

/**
 * Searches by level rather than by index, so level 0, a level above the top and an unknown id all
 * give null.
 */
export const getBuildingLevelData = (id: string, level: number): BuildingLevel | null =>
  getBuildingData(id)?.levels.find(row => row.level === level) ?? null;

/** The price of the level after `level`, or null at the top. */
export function getUpgradeCost(
  id: string,
  level: number,
): { gold: number; kp: number; buildWork: number } | null {
  // Level 0 therefore asks for the price of placing the building. For a town hall at level 1 this
  // finds row 2: 12,000 coins tuned to 9000, and 50 right answers.
  const next = getBuildingLevelData(id, level + 1);
  return next && { gold: next.cost, kp: next.costKP, buildWork: next.buildWork };
}

/**
 * Gives 0 both for a free level and where there is no next one; `getUpgradeCost` tells the two
 * apart.
 */
export const _getEmpireUpgradeCost = (id: string, level: number): number =>
  getUpgradeCost(id, level)?.gold ?? 0;

/** Right answers that build level 1 of each building. */
export const BUILD_WORK: Readonly<Record<string, number>> = Object.fromEntries(
  Object.entries(BUILDING_DATA).map(([id, { levels }]) => [id, levels[0]?.buildWork ?? 0]),
);

/**
 * Hands out a copy, so a caller may sort or cut it without disturbing the shared order.
 */
export const getEssentialBuildingIds = (): BuildingId[] => [...ESSENTIAL_BUILDING_ORDER];
/**
 * An unknown id is neither essential nor deprecated: both questions answer false.
 */
export const isBuildingEssential = (id: string): boolean => getBuildingData(id)?.essential === true;
export const isBuildingDeprecated = (id: string): boolean =>
  getBuildingData(id)?.deprecated === true;
/**
 * Buildings without art, and ids that the catalogue does not know, keep their own id as the slug.
 */
export const getBuildingArtSlug = (id: string): string => getBuildingData(id)?.art?.slug ?? id;
