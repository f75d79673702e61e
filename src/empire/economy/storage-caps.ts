import { state } from '../../shell/ground/state/player-state';
import { type BuildingLevel, getBuildingLevelData } from '../catalogue/building-data';

const LEAST_GOLD = 5000;
const LEAST_KP = 500;

/** The most coins that rewards can raise the purse to. */
export const getMaxGold = (): number =>
  Math.max(
    LEAST_GOLD,
    sumOverCity(level => level.goldStorage ?? 0),
  );

/** The same for knowledge points. What an academy holds uncollected counts, too. */
export const getMaxKP = (): number =>
  Math.max(
    LEAST_KP,
    sumOverCity(level => (level.kpStorage ?? 0) + (level.kpCapacity ?? 0)),
  );

/** A building under construction stores nothing yet; one that is being raised stores as before. */
const sumOverCity = (storageOf: (level: BuildingLevel) => number): number =>
  state.empireBuildings
    .filter(({ status }) => status === 'complete' || status === 'upgrading')
    .map(({ id, level }) => getBuildingLevelData(id, level))
    .reduce((total, level) => total + (level ? storageOf(level) : 0), 0);

/** The balance after a reward. A balance that is above its cap already stays as it is. */
export const creditUpTo = (cap: number, balance: number, gain: number): number =>
  Math.min(balance + gain, Math.max(balance, cap));

export function creditPlayer({ gold, kp }: { gold: number; kp: number }): void {
  state.money = creditUpTo(getMaxGold(), state.money, gold);
  state.kp = creditUpTo(getMaxKP(), state.kp, kp);
}

export const canAfford = (gold = 0, kp = 0): boolean => state.money >= gold && state.kp >= kp;
