import { BUILDING_DATA, type BuildingId } from './building-data';

export interface Allowance {
  /** How many may stand. */
  count: number;
  /** How far each may be raised. */
  maxLv: number;
}

type Cell = readonly [count: number, maxLv: number] | null;

/** What each town hall level, 1 to 5, allows of a building: how many, and up to which level. */
const ALLOWED: Readonly<Record<BuildingId, readonly [Cell, Cell, Cell, Cell, Cell]>> = {
  townhall: [
    [1, 5],
    [1, 5],
    [1, 5],
    [1, 5],
    [1, 5],
  ],
  builder_hut: [
    [2, 1],
    [3, 1],
    [4, 1],
    [5, 1],
    [5, 1],
  ],
  farm: [
    [1, 2],
    [2, 3],
    [3, 4],
    [4, 4],
    [5, 4],
  ],
  mine: [
    [1, 2],
    [2, 3],
    [3, 4],
    [4, 4],
    [5, 4],
  ],
  gold_storage: [
    [1, 2],
    [2, 3],
    [2, 4],
    [3, 4],
    [3, 4],
  ],
  market: [null, [1, 2], [2, 3], [2, 4], [3, 4]],
  kp_lab: [null, [1, 2], [1, 3], [2, 4], [2, 4]],
  library: [null, [1, 2], [2, 3], [2, 4], [3, 4]],
  cottage: [
    [2, 2],
    [3, 3],
    [4, 4],
    [5, 4],
    [6, 4],
  ],
  barracks: [null, null, [1, 2], [1, 3], [2, 4]],
  castle: [null, null, [1, 2], [1, 3], [1, 4]],
  cathedral: [null, null, [1, 2], [1, 3], [2, 4]],
  basilica: [null, null, null, [1, 2], [1, 4]],
  army: [null, null, null, [1, 2], [1, 4]],
  throne: [null, null, null, null, [1, 4]],
  archer_tower: [null, [1, 2], [2, 3], [2, 4], [3, 4]],
  garden: [
    [1, 2],
    [2, 3],
    [3, 4],
    [4, 4],
    [5, 4],
  ],
  fountain: [null, [1, 2], [2, 3], [2, 4], [3, 4]],
  greenhouse: [null, null, [1, 2], [2, 3], [3, 4]],
  fishing_dock: [
    [1, 2],
    [2, 3],
    [3, 4],
    [4, 4],
    [5, 4],
  ],
};

const allowedAt = (index: number): Partial<Record<BuildingId, Allowance>> =>
  Object.fromEntries(
    Object.entries(ALLOWED).flatMap(([id, cells]) => {
      const cell = cells[index];
      return cell ? [[id, { count: cell[0], maxLv: cell[1] }]] : [];
    }),
  );

/** Town hall level to what it allows; a building that is missing can be neither placed nor raised. */
export const TH_AVAILABILITY: Readonly<Record<number, Partial<Record<BuildingId, Allowance>>>> = {
  1: allowedAt(0),
  2: allowedAt(1),
  3: allowedAt(2),
  4: allowedAt(3),
  5: allowedAt(4),
};

const allowance = (id: string, townHallLevel: number | undefined): Allowance | undefined =>
  TH_AVAILABILITY[townHallLevel || 1]?.[id as BuildingId];

export const getBuildingMaxLevel = (id: string, townHallLevel?: number): number =>
  allowance(id, townHallLevel)?.maxLv ?? 0;

export const getBuildingMaxCount = (id: string, townHallLevel?: number): number =>
  allowance(id, townHallLevel)?.count ?? 0;

/** The catalogue as the city's messages and its placement read it. */
export const EMPIRE_BUILDINGS = Object.entries(BUILDING_DATA).map(([id, building]) => ({
  id: id as BuildingId,
  name: building.name,
  icon: building.icon,
  desc: '',
  cost: building.levels[0]?.cost ?? 0,
  /** The town hall level that first allows it. */
  thLevel: ALLOWED[id as BuildingId].findIndex(cell => cell !== null) + 1,
  /** More than one may stand in the end. */
  multi: getBuildingMaxCount(id, 5) > 1,
}));

/** Coins for each town hall level, level 1 first. */
export const TH_UPGRADE_COST: readonly number[] = BUILDING_DATA.townhall.levels.map(
  ({ cost }) => cost,
);
