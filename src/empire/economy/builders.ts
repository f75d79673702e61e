import { state } from '../../shell/ground/state/player-state';
import type { BuildingItem } from './city-records';

export const findBuilding = (id: string, gx: number, gy: number): BuildingItem | undefined =>
  state.empireBuildings.find(item => item.id === id && item.gx === gx && item.gy === gy);

export const getBuildingCount = (id: string): number =>
  state.empireBuildings.filter(building => building.id === id).length;

/** Buildings that are being built or raised, in the order in which builders take them up. */
export const activeConstructions = (): BuildingItem[] =>
  state.empireBuildings.filter(({ status }) => status === 'building' || status === 'upgrading');

export const getActiveBuilderCount = (): number => activeConstructions().length;

/** One builder works even without a hut. */
export const getBuilderCount = (): number =>
  Math.max(
    1,
    state.empireBuildings.filter(({ id, status }) => id === 'builder_hut' && status === 'complete')
      .length,
  );

export const _getTownHallLevel = (): number =>
  state.empireBuildings.find(({ id }) => id === 'townhall')?.level || 1;
