import { showDispatch } from '../../shell/ground/hud/toasts';
import { state } from '../../shell/ground/state/player-state';
import { saveOwnChange } from '../../shell/ground/state/save';
import { type BuildingLevel, getBuildingLevelData } from '../catalogue/building-data';
import type { BuildingItem } from './city-records';
import { creditUpTo, getMaxGold, getMaxKP } from './storage-caps';

const HOUR_MS = 3_600_000;
const LONGEST_NIGHT_HOURS = 8;
/** A moment's absence is no news. */
const SHORTEST_NIGHT_HOURS = 0.01;
const NEWS_DELAY_MS = 2000;

export interface Amounts {
  gold: number;
  kp: number;
}

interface Yield {
  store: 'storedGold' | 'storedKP';
  perHour: number;
  capacity: number;
}

/** No building makes two kinds of goods. Food is stored as coins. */
function yieldOf(level: BuildingLevel): Yield | null {
  const { goldPerHour, kpPerHour, foodPerHour, capacity = 0, kpCapacity = 0 } = level;
  if (kpPerHour) return { store: 'storedKP', perHour: kpPerHour, capacity: kpCapacity };
  const perHour = goldPerHour || foodPerHour;
  return perHour ? { store: 'storedGold', perHour, capacity } : null;
}

function hoursWaited(building: BuildingItem, now: number): number {
  // The clock was ahead once. The building does not wait for that day to come.
  if (building.lastCollect > now) building.lastCollect = now;
  return (now - (building.lastCollect || now)) / HOUR_MS;
}

/**
 * Puts the whole coins or knowledge points of some hours into the building's store.
 * The rest of an hour stays uncounted, and what a full store cannot take is lost.
 */
function produce(building: BuildingItem, hours: number, now: number): void {
  const level = getBuildingLevelData(building.id, building.level || 1);
  const made = level && yieldOf(level);
  if (!made) return;
  const earned = Math.floor(hours * made.perHour);
  if (earned <= 0) return;
  building[made.store] = creditUpTo(made.capacity, building[made.store] || 0, earned);
  building.lastCollect = (building.lastCollect || now) + (earned / made.perHour) * HOUR_MS;
}

/** Brings a building's store up to date. One that is being raised goes on working. */
export function _tickProduction(building: BuildingItem, now = Date.now()): void {
  if (building.status === 'building') return;
  produce(building, hoursWaited(building, now), now);
}

export function _tickAllPassiveGold(): void {
  for (const building of state.empireBuildings) _tickProduction(building);
}

/** What the buildings have made since the last visit, up to one night, with a word to the player. */
export function _checkFarmProduction(): void {
  const now = Date.now();
  const before = storedInCity();
  for (const building of state.empireBuildings) {
    const hours = Math.min(hoursWaited(building, now), LONGEST_NIGHT_HOURS);
    const isFood = getBuildingLevelData(building.id, building.level)?.foodPerHour;
    if (building.status !== 'complete' || isFood || hours < SHORTEST_NIGHT_HOURS) continue;
    produce(building, hours, now);
  }
  const after = storedInCity();
  const news = amountsText(
    { gold: after.gold - before.gold, kp: after.kp - before.kp },
    '💰 ',
    '📚 ',
  );
  if (!news) return;
  saveOwnChange();
  setTimeout(
    () => showDispatch(`While you were away: ${news} — tap COLLECT ALL!`, '🏠'),
    NEWS_DELAY_MS,
  );
}

const storedInCity = (): Amounts => ({
  gold: state.empireBuildings.reduce((sum, { storedGold }) => sum + (storedGold || 0), 0),
  kp: state.empireBuildings.reduce((sum, { storedKP }) => sum + (storedKP || 0), 0),
});

/** Only what is there, such as "+120 gold, +4 KP". */
export const amountsText = ({ gold, kp }: Amounts, goldSign = '+', kpSign = '+'): string =>
  [gold > 0 && `${goldSign}${gold} gold`, kp > 0 && `${kpSign}${kp} KP`].filter(Boolean).join(', ');

/**
 * Empties a building's store into the player's purse as far as the caps allow; the rest stays.
 * Answers what the store held and what of it was paid, or null when there was nothing.
 */
export function collectFrom(
  building: BuildingItem,
  now: number,
): { found: Amounts; paid: Amounts } | null {
  _tickProduction(building, now);
  const found = { gold: Math.floor(building.storedGold), kp: Math.floor(building.storedKP) };
  if (found.gold <= 0 && found.kp <= 0) return null;
  const before = { gold: state.money, kp: state.kp };
  state.money = creditUpTo(getMaxGold(), state.money, found.gold);
  state.kp = creditUpTo(getMaxKP(), state.kp, found.kp);
  const paid = { gold: state.money - before.gold, kp: state.kp - before.kp };
  building.storedGold = found.gold - paid.gold;
  building.storedKP = found.kp - paid.kp;
  building.lastCollect = now;
  building.harvests = (building.harvests ?? 0) + 1;
  return { found, paid };
}
