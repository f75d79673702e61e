import { state } from '../../shell/ground/state/player-state';
import type { ToastEntry } from '../../shell/ground/state/run-variables';
import { getBuildingData, getUpgradeCost } from '../catalogue/building-data';
import { getBuildingMaxCount, getBuildingMaxLevel } from '../catalogue/town-hall';
import {
  _getTownHallLevel,
  getActiveBuilderCount,
  getBuilderCount,
  getBuildingCount,
} from './builders';
import type { BuildingItem } from './city-records';
import { creditPlayer } from './storage-caps';

/** For levels that the catalogue builds without work. */
const LEAST_WORK = 20;

export const buildingName = (id: string): string => getBuildingData(id)?.name ?? id;

/** Why nothing more of this kind can be placed, as the player reads it. */
export interface PlacementRefusal extends ToastEntry {
  /** The player can do nothing about it here, so looking for a place ends. */
  isFinal: boolean;
}

export function placementRefusal(id: string): PlacementRefusal | null {
  const price = getUpgradeCost(id, 0);
  if (!price) return null;
  if (state.money < price.gold) {
    return { msg: 'NOT ENOUGH A+ COINS!', icon: '❌', isFinal: false };
  }
  if (state.kp < price.kp) {
    return {
      msg: `NOT ENOUGH KNOWLEDGE POINTS! Need ${price.kp} KP`,
      icon: '📚',
      isFinal: false,
    };
  }
  if (getBuildingCount(id) >= getBuildingMaxCount(id, _getTownHallLevel())) {
    const name = buildingName(id).toUpperCase();
    return { msg: `MAX ${name} REACHED! Upgrade Town Hall for more.`, icon: '🏗', isFinal: true };
  }
  if (areBuildersBusy()) {
    const advice = 'Solve math to finish current builds first!';
    return { msg: `${buildersBusyText()} ${advice}`, icon: '🔨', isFinal: true };
  }
  return null;
}

/** Pays for a building and begins it. Whether it may stand there is the map's matter. */
export function startBuilding(id: string, gx: number, gy: number, now: number): BuildingItem {
  const building: BuildingItem = {
    id,
    gx,
    gy,
    level: 1,
    status: 'building',
    progress: 0,
    totalWork: payForLevel(id, 1),
    storedGold: 0,
    storedKP: 0,
    lastCollect: now,
  };
  state.empireBuildings.push(building);
  return building;
}

/** Why a building cannot be raised, as the player reads it. */
export function upgradeRefusal({ id, level, status }: BuildingItem): ToastEntry | null {
  if (status !== 'complete') {
    return { msg: 'This building is still under construction!', icon: '🔨' };
  }
  if (level >= getBuildingMaxLevel(id, _getTownHallLevel())) {
    return { msg: 'ALREADY MAX LEVEL! Upgrade Town Hall for more.', icon: '⭐' };
  }
  const price = getUpgradeCost(id, level);
  if (!price) return { msg: 'ALREADY MAX LEVEL!', icon: '⭐' };
  if (state.money < price.gold) {
    return { msg: `NOT ENOUGH A+ COINS! Need ${price.gold}`, icon: '❌' };
  }
  if (state.kp < price.kp) {
    return { msg: `NOT ENOUGH KP! Need ${price.kp} Knowledge Points`, icon: '📚' };
  }
  return areBuildersBusy() ? { msg: buildersBusyText(), icon: '🔨' } : null;
}

/** The building works and stores as before until the new level is done. */
export function startUpgrade(building: BuildingItem): void {
  const target = building.level + 1;
  building.totalWork = payForLevel(building.id, target);
  building.progress = 0;
  building.status = 'upgrading';
  building._upgradingToLevel = target;
}

/** Takes the price of a level and answers the work it needs. */
function payForLevel(id: string, level: number): number {
  const { gold, kp, buildWork } = getUpgradeCost(id, level - 1) ?? { gold: 0, kp: 0, buildWork: 0 };
  state.money -= gold;
  state.kp -= kp;
  return buildWork || LEAST_WORK;
}

const areBuildersBusy = () => getActiveBuilderCount() >= getBuilderCount();
const buildersBusyText = () => `🔨 ALL ${getBuilderCount()} BUILDER(S) BUSY!`;

/**
 * Breaks off a construction, which then disappears, or an upgrade, and gives back half
 * of its price. Answers the refund, or null for an upgrade that the catalogue no longer knows.
 */
export function cancelWork(building: BuildingItem): { gold: number; kp: number } | null {
  const isNew = building.status === 'building';
  const price = isNew
    ? (getUpgradeCost(building.id, 0) ?? { gold: 0, kp: 0 })
    : getUpgradeCost(building.id, building.level);
  const refund = price && { gold: Math.floor(price.gold / 2), kp: Math.floor(price.kp / 2) };
  if (refund) creditPlayer(refund);
  if (isNew) {
    state.empireBuildings.splice(state.empireBuildings.indexOf(building), 1);
  } else {
    building.status = 'complete';
    building.progress = 0;
    building.totalWork = 0;
    delete building._upgradingToLevel;
  }
  return refund;
}
