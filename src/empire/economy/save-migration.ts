import { state } from '../../shell/ground/state/player-state';
import { saveOwnChange } from '../../shell/ground/state/save';
import { getBuildingLevelData } from '../catalogue/building-data';
import { getBuildingCount } from './builders';
import type { BuildingItem } from './city-records';
import { _resolveOverlaps } from './overlaps';

/** What old saves tell of a building. */
type OldItem = Partial<BuildingItem> & Pick<BuildingItem, 'id' | 'gx' | 'gy'>;

/** Where the oldest saves, plain lists of ids, had their buildings. */
const FIRST_PLACES = [
  [10, 10],
  [8, 8],
  [12, 7],
  [7, 11],
  [11, 13],
  [5, 8],
  [13, 10],
  [8, 14],
  [14, 13],
  [10, 6],
] as const;

const NUMBERS = [
  'level',
  'progress',
  'totalWork',
  'storedGold',
  'storedKP',
  'lastCollect',
] as const;

const TOWN_HALL: OldItem = { id: 'townhall', gx: 21, gy: 21 };

/** Lifts a city of any age to today's records and today's map, and founds the city of a new player. */
export function _migrateEmpireBuildings(now = Date.now()): void {
  const items: (string | OldItem)[] = state.empireBuildings ?? [];
  const isOldest = typeof items[0] === 'string';
  const buildings = items.map(withPlace);
  if (isOldest || !buildings.some(({ id }) => id === 'townhall')) {
    buildings.unshift({ ...TOWN_HALL });
  }
  state.empireBuildings = buildings.map(item => fillIn(item, now));
  state.kp ??= 0;

  // Each step leads to the next one, so an old save runs through all of them.
  if (!(state._infraVersion >= 2)) _migrateInfraV2(now);
  if (state._infraVersion === 2) _migrateInfraV3();
  if (state._infraVersion === 3) _migrateInfraV4();
}

function withPlace(item: string | OldItem, index: number): OldItem {
  if (typeof item !== 'string') return item;
  const [gx, gy] = FIRST_PLACES[index] ?? [3 + index, 3 + index];
  return { id: item, gx, gy };
}

/** Adds in place what the record lacks, or holds as something that is no number. */
function fillIn(item: OldItem, now: number): BuildingItem {
  for (const field of NUMBERS) if (!Number.isFinite(item[field])) delete item[field];
  item.level ||= 1;
  item.status ??= 'complete';
  item.progress ??= 0;
  item.totalWork ||= getBuildingLevelData(item.id, item.level)?.buildWork || 1;
  item.storedGold ??= 0;
  item.storedFood ??= 0;
  item.storedKP ??= 0;
  item.lastCollect ||= now;
  if (item.id === 'farm' && item.storedFood > 0) {
    item.storedGold += Math.floor(item.storedFood / 2);
    item.storedFood = 0;
  }
  return item as BuildingItem;
}

/** Everybody has two builder huts, and buildings stand on more tiles than before. */
export function _migrateInfraV2(now = Date.now()): void {
  const huts = getBuildingCount('builder_hut');
  if (huts < 1) state.empireBuildings.push(newHut(18, 18, now));
  if (huts < 2) state.empireBuildings.push(newHut(18, 26, now));
  if (state.kp === 0) state.kp = Math.floor(state.totalCorrect / 2);
  finishStep(2);
}

const newHut = (gx: number, gy: number, now: number): BuildingItem => ({
  id: 'builder_hut',
  gx,
  gy,
  level: 1,
  status: 'complete',
  progress: 0,
  totalWork: 0,
  storedGold: 0,
  storedKP: 0,
  lastCollect: now,
});

/** From a map of 100 tiles a side to one of 45. */
export function _migrateInfraV3(): void {
  moveAll(place => Math.round((place - 50) * 0.45 + 22), 40, 21);
  finishStep(3);
}

/** From 45 tiles a side to 90. */
export function _migrateInfraV4(): void {
  moveAll(place => Math.round(place * 2), 86, 44);
  for (const wall of state.empireWalls ?? []) {
    wall.gx *= 2;
    wall.gy *= 2;
  }
  finishStep(4);
}

function moveAll(move: (place: number) => number, last: number, townHall: number): void {
  const moved = (place: number) => Math.max(3, Math.min(last, move(place)));
  for (const building of state.empireBuildings) {
    const isTownHall = building.id === 'townhall';
    building.gx = isTownHall ? townHall : moved(building.gx);
    building.gy = isTownHall ? townHall : moved(building.gy);
  }
}

function finishStep(version: number): void {
  _resolveOverlaps(state.empireBuildings);
  state._infraVersion = version;
  saveOwnChange();
}
