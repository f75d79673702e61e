import type { Villager } from '../city';

export interface Toast {
  icon?: string;
  /** Runs between `<b>` and `</b>` are bold. */
  text?: string;
  ms?: number;
}

/** What the page's buttons call by name. */
export type Action =
  | 'cycleHeroRank'
  | 'cycleTownHall'
  | 'openBuildCatalog'
  | 'closeBuildCatalog'
  | 'closeBuildingPanel'
  | 'openMathFromPanel'
  | 'closeMath'
  | 'cancelPlacement'
  | 'rotatePlacement'
  | 'confirmPlacement'
  | 'openRecruit'
  | 'closeRecruit'
  | 'closeAssign';

export interface Entries extends Record<Action, () => void> {
  _sceneFirstFrame: boolean;
  notify(toast: Toast): void;
  __topModalClose(): boolean;
  _terrainHeightAt(x: number, z: number): number;
  openVillagerAssign(villager: Villager): void;
  assignVillager(index: number, key: string): void;
  unassignVillager(index: number): void;
  dismissVillager(index: number): void;
}

/**
 * Where the page's own scripts and the city's module meet. The module comes later, or not
 * at all, so each name is looked up when it is needed.
 */
export const entries = globalThis as Partial<Entries>;

export const notify = (icon: string, text: string, ms?: number): void =>
  entries.notify?.({ icon, text, ms });

/** For what the player has asked for, and does not get at once. */
export const tellOfDelay = (name: string): void =>
  notify('⚠️', `Failed to load ${name} — check connection`);
