/*
 * Types the global object through which the game and the page call each other. The page puts its
 * callbacks there and calls the game through ZQWorld. Everything on it is optional, so callers
 * have to allow for the other side being absent.
 */
import type { WorldApi } from './api';
import type { BuildingDefinition } from './rules/catalogue';
import type { PlacementPreview } from './rules/placement';
import type { Resources } from './rules/resources';
import type { VillagerView } from './rules/villagers';
import type { Building } from './rules/world';

export interface PageCallbacks {
  ZQtoast(message: string): void;
  ZQsyncGold(gold: number): void;
  ZQonResources(res: Resources): void;
  ZQonPlacePreview(preview: PlacementPreview): void;
  /**
   * Without goldLeft the page works out the remaining gold from the amount it shows.
   */
  ZQonBuildingPlaced(def: BuildingDefinition, goldLeft?: number): void;
  ZQonBuildingTap(building: Building | string): void;
  ZQonBuilders(free: number, total: number): void;
  ZQonVillagerTap(villager: VillagerView | null): void;
  ZQonDiscovery(find: { title: string; detail: string; icon: string }): void;
}

/** The world and its page meet only by these globals, and each runs without the other. */
export const link = globalThis as Partial<PageCallbacks> & {
  ZQWorld?: WorldApi;
  _zqGame?: unknown;
};
