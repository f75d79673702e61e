/** A kind of building that gold can buy. Its id is stored in saves. */
export interface BuildingSlot {
  name: string;
  /**
   * `slot` sets 1 here; the level of a building that stands is kept with that building.
   */
  level: number;
  /**
   * The price of level 1, from which upgrades are reckoned: a gold mine for 250 asks 425 for its
   * first upgrade.
   */
  costGold: number;
  /** Gold per minute at level 1. */
  productionRate: number;
  /**
   * `slot` builds it from the bare model name: `quarry` becomes `buildings/quarry.glb`.
   */
  modelPath: string;
  gridSize: { width: number; height: number };
  mathRoomId?: string;
  /** The region that must be open before it can be built. */
  requiredSector: number;
  /**
   * Set only for the Alatyr Spire, together with the two numbers below.
   */
  sentinel?: boolean;
  auraRadius?: number;
  slowFactor?: number;
}

/**
 * The optional fields are spread last, so `more` would also override a value set before it.
 */
const slot = (
  name: string,
  costGold: number,
  productionRate: number,
  model: string,
  [width, height]: [number, number],
  requiredSector: number,
  more: Partial<BuildingSlot> = {},
): BuildingSlot => ({
  name,
  level: 1,
  costGold,
  productionRate,
  modelPath: `buildings/${model}.glb`,
  gridSize: { width, height },
  requiredSector,
  ...more,
});

// biome-ignore format: a table reads best with one row a line
export const BuildingsRegistry = {
  town_hall: slot('Civic Terem', 500, 0, 'civic_terem', [3, 3], 1),
  cottage: slot('Cozy Timber Cottage', 100, 10, 'cottage_warm', [2, 2], 1),
  marketplace: slot('Gostiny Dvor', 300, 25, 'gostiny_market', [3, 3], 3, { mathRoomId: 'arithmetic_market' }),
  gold_mine: slot('Gold Mine', 250, 30, 'mine_warm', [2, 2], 1, { mathRoomId: 'multiplication_mine' }),
  bakery: slot('Village Bakery', 180, 15, 'bakery_opt', [2, 2], 3, { mathRoomId: 'fractions_bakery' }),
  windmill: slot('Grain Windmill', 220, 18, 'windmill_body', [2, 2], 1, { mathRoomId: 'ratios_mill' }),
  school: slot('Veles’ Hall of Memory', 400, 0, 'veles_library', [3, 3], 3, { mathRoomId: 'study_hall' }),
  quarry: slot('Stone Quarry', 200, 20, 'quarry', [2, 2], 3, { mathRoomId: 'geometry_quarry' }),
  farm: slot('Homestead Farm', 150, 12, 'farm_warm', [3, 2], 1),
  well: slot('Village Well', 80, 0, 'well_warm_opt', [1, 1], 1),
  shrine: slot('Ancestral Shrine', 350, 0, 'temple_ancestors_opt', [2, 2], 5, { mathRoomId: 'lore_shrine' }),
  oak_rampart: slot('Oak Rampart', 120, 0, 'oak_rampart_opt', [2, 1], 1),
  sentinel_spire: slot('Alatyr Spire', 300, 0, 'alatyr_spire', [2, 2], 3, { sentinel: true, auraRadius: 12, slowFactor: 0.4 }),
};

/**
 * Taken from the table's keys, so a new building will not compile until it has an icon in
 * `BLD_ICONS`. The palette's order is a plain list and must be extended by hand, or the building
 * gets no card.
 */
export type SlotId = keyof typeof BuildingsRegistry;

/**
 * Only the table's own keys pass; an inherited name such as `toString` does not.
 */
export const isSlotId = (id: unknown): id is SlotId =>
  typeof id === 'string' && Object.hasOwn(BuildingsRegistry, id);
