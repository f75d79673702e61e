import type { Footprint } from './buildings/footprints';
import { noYields, type YieldMap, type YieldRecord, type YieldType } from './economy/yields';
import type { Role } from './villagers/roles';

/** A place on the ground; the Town Hall stands at 0, 0. */
export interface Spot {
  x: number;
  z: number;
}

export interface BuiltBuilding extends Spot {
  key: string;
  /** In radians, clockwise as seen from above, the way that ROTATE turns. */
  rot?: number;
}

/** What the panel tells of a building, and what the economy has worked out for it. */
export interface BuildingMeta {
  _key?: string;
  title: string;
  subtitle: string;
  icon: string;
  desc: string;
  perks: readonly string[];
  /** Base rates a second. A building without them produces nothing and cannot be studied in. */
  yields?: YieldMap;
  aura?: { range: number; multiplier: number };
  _adjacencyBonuses?: YieldMap;
  _adjacencyReasons?: { yield: YieldType; bonus: number; partner: string }[];
  _auraBonus?: number;
  _auraReasons?: { multiplier: number; source: string }[];
}

/** A building whose model has arrived. */
export interface Pickable {
  root: { position: Spot };
  meta: BuildingMeta;
}

export interface Villager extends Spot {
  role: Role;
  assignedKey: string | null;
  /** False until the figure has arrived. One who is still on the way is saved, but does not work. */
  present: boolean;
  target: Spot;
  headingRad: number;
  /** Seconds of rest left. */
  pauseTimer: number;
}

/** All that the rules know of the city. It is changed in place. */
export interface City {
  /** The Town Hall's level, 1 to 4. */
  level: number;
  _gameYields: YieldRecord;
  /** All that was ever earned. It opens the eras, and spending never lowers it. */
  _lifetimeYields: YieldRecord;
  _builtBuildings: BuiltBuilding[];
  _villagers: Villager[];
  /** The ground that is taken, in the order in which the models arrived. */
  buildings: Footprint[];
  pickables: Pickable[];
}

export const makeCity = (level: number): City => ({
  level,
  _gameYields: noYields(),
  _lifetimeYields: noYields(),
  _builtBuildings: [],
  _villagers: [],
  buildings: [],
  pickables: [],
});

export const distance = (a: Spot, b: Spot): number =>
  Math.sqrt((a.x - b.x) ** 2 + (a.z - b.z) ** 2);

export const builtAt = (city: City, key: string | null): BuiltBuilding | undefined =>
  city._builtBuildings.find(built => built.key === key);

/** A title as the rules compare it: its letters alone, in lower case. */
export const lettersOf = (title: string): string => title.toLowerCase().replace(/[^a-z]/g, '');
