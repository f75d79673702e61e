import type { Group } from 'three';
import type { SlotId } from './building-registry';
import type { PlacementDefinition } from './placement-definition';

/** Where a building stands or is going to stand; `ry` is its turn in radians. */
export interface Plot {
  def: PlacementDefinition;
  x: number;
  z: number;
  ry: number;
}

export interface PlacedBuilding extends Plot {
  group: Group;
  id: SlotId;
  level: number;
  /** Gold per minute as it stands now. */
  productionRate: number;
  siphoned?: boolean;
}

/** Paid for and still rising. */
export interface ConstructionSite extends Plot {
  /** Moves the work on; answers true once the building stands. */
  advance(dt: number): boolean;
}

/** The finished buildings, oldest first. Walls and the quests' buildings are not among them. */
export const placedBuildings: PlacedBuilding[] = [];
export const constructions: ConstructionSite[] = [];
/** The keys of the cells that hold a finished piece of wall. */
export const wallSet = new Set<string>();

// The treasury's figures are counted from what stands, so no restore or demolition can leave them wrong.

export const placedCount = (): number =>
  placedBuildings.length + constructions.length + wallSet.size;

export const townHalls = (): PlacedBuilding[] =>
  placedBuildings.filter(building => building.id === 'town_hall');

export const hallLevels = (): number => townHalls().reduce((sum, hall) => sum + hall.level, 0);

/** A site earns from the moment it is paid for. */
export const goldPerMin = (): number =>
  placedBuildings.reduce((sum, building) => sum + building.productionRate, 0) +
  constructions.reduce((sum, site) => sum + site.def.productionRate, 0);
