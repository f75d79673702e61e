import type { Pathfinding } from '../pathfinding';

/**
 * What the renderer finds on the page. It may be a newer copy than the other scripts,
 * or run before them: look every name up at each use, and do without the missing ones.
 * The renderer changes none of the player's records. It asks or reports here, and the
 * other side hands the changed lists back.
 */
interface CityHost {
  /** True when the building is paid for and recorded. */
  _onEmpirePlaceRequest?(id: string, gx: number, gy: number): boolean;
  _onEmpireMoved?(id: string, gx: number, gy: number, origGx: number, origGy: number): void;
  _onEmpireWallsDrawn?(cells: { gx: number; gy: number }[], tier: number): void;
  _onEmpireWallTap?(gx: number, gy: number): void;
  _onEmpireCollect?(id: string, gx: number, gy: number): void;
  _onEmpireUpgrade?(id: string, gx: number, gy: number): void;
  _onEmpireCancel?(id: string, gx: number, gy: number): void;
  /** True when the tap has opened the building's interior. */
  _onBuildingTap?(id: string, gx: number, gy: number, level: number): boolean;

  _getTownHallLevel?(): number;
  getBuildingMaxLevel?(id: string, townHallLevel: number): number | undefined;
  getUpgradeCost?(id: string, level: number): { gold: number; kp: number } | null;
  formatCoins?(coins: number): string;
  _getAvatarStage?(): string;
  _getPlayerGender?(): string;

  /** Names of the optional pictures of buildings. */
  SPRITE_NAME_MAP?: Record<string, string>;
  BUILDING_DATA?: Record<
    string,
    { name?: string; desc?: string; gridW?: number; gridH?: number } | undefined
  >;
  Pathfinding?: typeof Pathfinding;
}

export const host = globalThis as unknown as CityHost;
